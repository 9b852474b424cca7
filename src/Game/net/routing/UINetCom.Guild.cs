/*
 * Registers the guild requests, all in the answer table. Those marked asked leave the result to
 * Lobby.Ask, while the others also call a listener operation, which take runs before Lobby.Hear.
 * Guild news that the server sends under GuildMessage.ID goes through handleMessage instead.
 */
namespace Ostrel.Game;

/// <summary>Guilds.</summary>
public partial class UINetCom
{
    private void listGuild()
    {
        asked<GetGuilds>();
        answer<CreateGuild.Answer>(answer => listener.createOstrel(answer.guild, answer.member, answer.diamonds));
        // Matched by id alone; the content of the answer is not read, since error code 0 already
        // means success.
        success<DisbandGuild>(() => listener.cancelOstrel());
        answer<TransferGuild.Answer>(answer => listener.transferOstrelRes(answer.guild, answer.member));
        // Members, contribution and techs all end in lookAtOstrel, so the call does not tell the
        // listener which of the three was requested.
        answer<GetGuildMembers.Answer>(answer => listener.lookAtOstrel(answer.guild, answer.isNotMine));
        asked<GetGuildApplications>();
        asked<ApplyForGuild>();
        // Admitting, expelling, a new slogan and inviting share modifyOstrel, which gets the guild
        // as the answer carries it.
        answer<AdmitToGuild.Answer>(answer => listener.modifyOstrel(answer.guild));
        asked<ClearGuildApplications>();
        answer<ExpelFromGuild.Answer>(answer => listener.modifyOstrel(answer.guild));
        asked<AppointInGuild>();
        // Has its own operation because the answer carries diamonds besides the guild.
        answer<ChangeGuildBadge.Answer>(answer => listener.modifyOstrelBadge(answer.guild, answer.diamonds));
        answer<ChangeGuildSlogan.Answer>(answer => listener.modifyOstrel(answer.guild));
        success<LeaveGuild>(() => listener.leaveOstrel());
        answer<CashGuildSalary.Answer>(answer => listener.cashDailyOstrelSalaryRes(answer.spiritSouls));
        answer<GetGuildContribution.Answer>(answer => listener.lookAtOstrel(answer.guild, answer.isNotMine));
        answer<ContributeToGuild.Answer>(answer => listener.contributeRes(answer.spiritSouls, answer.diamonds, answer.guild));
        answer<CashGuildReward.Answer>(answer => listener.cashOstrelRewardRes(answer.reward, answer.guild));
        answer<GetGuildTechs.Answer>(answer => listener.lookAtOstrel(answer.guild, answer.isNotMine));
        asked<UpgradeGuildTech>();
        asked<GetGuildFighters>();
        answer<RefreshGuildFighters.Answer>(answer => listener.freshOstrelMonstersRes(answer.fighters, answer.diamonds, answer.purchases, answer.leftCount));
        answer<BuyGuildFighter.Answer>(answer => listener.buyOstrelMonstersRes(answer.fighter));
        asked<GetPlayersToInvite>();
        answer<InviteToGuild.Answer>(answer => listener.modifyOstrel(answer.guild));
        answer<AnswerGuildInvitation.Answer>(answer => listener.agreeJoinOstrelRes(answer.guild, answer.member));
        asked<GetGuildLog>();
        asked<GetGuildRanking>();
    }
}
