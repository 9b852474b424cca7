namespace Ostrel.Game;

/// <summary>Guilds.</summary>
public partial class UINetCom
{
    private void listGuild()
    {
        answer<GetGuilds.Answer>(answer => listener.ostrelList(
            answer.guilds, answer.neededLevel, answer.diamondPrice, answer.page, answer.appliedGuilds, answer.joinLevelLimit));
        answer<CreateGuild.Answer>(answer => listener.createOstrel(answer.guild, answer.member, answer.diamonds));
        success<DisbandGuild>(() => listener.cancelOstrel());
        answer<TransferGuild.Answer>(answer => listener.transferOstrelRes(answer.guild, answer.member));
        answer<GetGuildMembers.Answer>(answer => listener.ostrelMemberList(
            answer.members, answer.page, answer.contribution, answer.salaryCashed, answer.rank, answer.guild, answer.isNotMine, answer.weekDay));
        answer<GetGuildApplications.Answer>(answer => listener.applicationList(answer.applications, answer.page));
        success<ApplyForGuild>(() => listener.applyJoinOstrel());
        answer<AdmitToGuild.Answer>(answer => listener.modifyOstrel(answer.guild, AdmitToGuild.ID));
        success<ClearGuildApplications>(() => listener.clearApplications());
        answer<ExpelFromGuild.Answer>(answer => listener.modifyOstrel(answer.guild, ExpelFromGuild.ID));
        answer<AppointInGuild.Answer>(answer => listener.appoint(answer.member));
        answer<ChangeGuildBadge.Answer>(answer => listener.modifyOstrelBadge(answer.guild, answer.diamonds));
        answer<ChangeGuildSlogan.Answer>(answer => listener.modifyOstrel(answer.guild, ChangeGuildSlogan.ID));
        success<LeaveGuild>(() => listener.leaveOstrel());
        answer<CashGuildSalary.Answer>(answer => listener.cashDailyOstrelSalaryRes(answer.spiritSouls, answer.salary));
        answer<GetGuildContribution.Answer>(answer => listener.getOstrelContributionRes(
            answer.leftContributions, answer.score, answer.rewardScores, answer.rewards, answer.guild, answer.neededSpiritSouls, answer.neededDiamonds,
            answer.cashStatus, answer.contribution, answer.leftCount, answer.isNotMine));
        answer<ContributeToGuild.Answer>(answer => listener.contributeRes(
            answer.leftContributions, answer.spiritSouls, answer.diamonds, answer.neededDiamonds, answer.contribution, answer.score, answer.guild,
            answer.cashStatus, answer.leftCount));
        answer<CashGuildReward.Answer>(answer => listener.cashOstrelRewardRes(
            answer.cashStatus, answer.reward, answer.contribution, answer.score, answer.guild));
        answer<GetGuildTechs.Answer>(answer => listener.getOstrelTechsRes(answer.techs, answer.contribution, answer.isNotMine, answer.guild));
        asked<UpgradeGuildTech>();
        asked<GetGuildFighters>();
        answer<RefreshGuildFighters.Answer>(answer => listener.freshOstrelMonstersRes(answer.fighters, answer.diamonds, answer.purchases, answer.leftCount));
        asked<BuyGuildFighter>();
        asked<GetPlayersToInvite>();
        answer<InviteToGuild.Answer>(answer => listener.invitePlayerToOstrelRes(answer.members, answer.guild));
        answer<AnswerGuildInvitation.Answer>(answer => listener.agreeJoinOstrelRes(answer.members, answer.guild, answer.member));
        asked<GetGuildLog>();
        answer<GetGuildRanking.Answer>(answer => listener.ostrelsRank(answer.page, answer.zippedRows ?? answer.rows, answer.mine, answer.appliedGuilds));
    }
}
