namespace Ostrel;

// Guilds.

/// <summary>A search has page 0 and a name.</summary>
[Command(260, Replaces = true)]
public partial record GetGuilds(long playerID, int page, string name)
{
    public partial record Answer(
        LinkedList<OstrelPack> guilds, int neededLevel, int diamondPrice, PagePack page, LinkedList<long> appliedGuilds, int joinLevelLimit);
}

[Command(261, Replaces = true)]
public partial record CreateGuild(long playerID, string name, string badge)
{
    public partial record Answer(OstrelPack guild, OstrelMemberPack member, long diamonds);
}

[Command(262)]
public partial record DisbandGuild(long playerID, long guildID);

[Command(263)]
public partial record TransferGuild(long playerID, long guildID, long toPlayerID)
{
    public partial record Answer(OstrelPack guild, OstrelMemberPack member);
}

/// <summary>Of the player's own guild all members come together.</summary>
[Command(264, Replaces = true)]
public partial record GetGuildMembers(long playerID, long guildID, int page)
{
    /// <summary>In place of a page.</summary>
    public const int All = 0;

    public partial record Answer(
        LinkedList<OstrelMemberPack> members, OstrelPack guild, PagePack page, long contribution, byte salaryCashed, RankOstrelInfoPack rank,
        byte isNotMine, long weekDay);
}

[Command(265, Replaces = true)]
public partial record GetGuildApplications(long playerID, long guildID, int page)
{
    public partial record Answer(LinkedList<ApplicationPack> applications, PagePack page);
}

[Command(266, Replaces = true)]
public partial record ApplyForGuild(long playerID, long guildID, byte isCancel);

[Command(267)]
public partial record AdmitToGuild(long playerID, long guildID, long applicantID)
{
    public partial record Answer(OstrelPack guild);
}

[Command(268, Replaces = true)]
public partial record ClearGuildApplications(long playerID, long guildID);

[Command(269)]
public partial record ExpelFromGuild(long playerID, long guildID, long memberID)
{
    public partial record Answer(OstrelPack guild);
}

[Command(270)]
public partial record AppointInGuild(long playerID, long guildID, long memberID, byte rank)
{
    public partial record Answer(OstrelMemberPack member);
}

/// <summary>Without a name only badge and joining level change.</summary>
[Command(271, Replaces = true)]
public partial record ChangeGuildBadge(long playerID, long guildID, string badge, string name, short joinLevel)
{
    public partial record Answer(OstrelPack guild, long diamonds);
}

[Command(272, Replaces = true)]
public partial record ChangeGuildSlogan(long playerID, long guildID, string slogan)
{
    public partial record Answer(OstrelPack guild);
}

[Command(273, Replaces = true)]
public partial record LeaveGuild(long playerID, long guildID);

[Command(274, Replaces = true)]
public partial record CashGuildSalary(long playerID, long guildID)
{
    public partial record Answer(long spiritSouls, int salary);
}

/// <summary>Scores, rewards and their states run in parallel.</summary>
[Command(275, Replaces = true)]
public partial record GetGuildContribution(long playerID, long guildID)
{
    public partial record Answer(
        short leftContributions, short score, LinkedList<short> rewardScores, LinkedList<GoodsPack> rewards, OstrelPack guild, long neededSpiritSouls,
        long neededDiamonds, byte[] cashStatus, long contribution, short leftCount, byte isNotMine);
}

/// <summary>Type 1 is paid in spirit souls, 2 in diamonds.</summary>
[Command(276)]
public partial record ContributeToGuild(long playerID, long guildID, byte type)
{
    public partial record Answer(
        short leftContributions, long spiritSouls, long diamonds, long neededDiamonds, long contribution, short score, OstrelPack guild,
        byte[] cashStatus, short leftCount);
}

[Command(277)]
public partial record CashGuildReward(long playerID, long guildID, byte level)
{
    public partial record Answer(byte[] cashStatus, GoodsPack reward, long contribution, short score, OstrelPack guild);
}

[Command(278, Replaces = true)]
public partial record GetGuildTechs(long playerID, long guildID)
{
    public partial record Answer(LinkedList<OstrelTechPack> techs, long contribution, byte isNotMine, OstrelPack guild);
}

[Command(279)]
public partial record UpgradeGuildTech(long playerID, long guildID, byte type)
{
    public partial record Answer(LinkedList<OstrelTechPack> techs, long contribution);
}

[Command(280, Replaces = true)]
public partial record GetGuildFighters(long playerID, long guildID)
{
    /// <summary>Bit i of the purchases belongs to the i-th name.</summary>
    public partial record Answer(
        LinkedList<string> fighters, long contribution, int neededContribution, int neededDiamonds, int purchases, byte leftCount);
}

[Command(281, Replaces = true)]
public partial record RefreshGuildFighters(long playerID, long guildID)
{
    public partial record Answer(LinkedList<string> fighters, long diamonds, int purchases, byte leftCount);
}

[Command(282)]
public partial record BuyGuildFighter(long playerID, long guildID, string fighter)
{
    public partial record Answer(string fighter, LinkedList<string> fighters, long contribution, int purchases);
}

[Command(283, Replaces = true)]
public partial record GetPlayersToInvite(long playerID, int page)
{
    public partial record Answer(LinkedList<PlayerInfoPack> players);
}

[Command(284)]
public partial record InviteToGuild(long playerID, long invitedID)
{
    public partial record Answer(LinkedList<OstrelMemberPack> members, OstrelPack guild);
}

[Command(285)]
public partial record AnswerGuildInvitation(long playerID, long guildID, byte isAgreed, long inviterID)
{
    public partial record Answer(LinkedList<OstrelMemberPack> members, OstrelPack? guild, OstrelMemberPack? member);
}

[Command(286, Replaces = true)]
public partial record GetGuildLog(long playerID, long guildID, int page)
{
    public partial record Answer([Zipped] LinkedList<OstrelLogPack> entries);
}

/// <summary>The compressed rows take the place of the plain ones when they are there.</summary>
[Command(328, Replaces = true)]
public partial record GetGuildRanking(int page, long guildID, long playerID)
{
    public partial record Answer(
        LinkedList<RankOstrelInfoPack> rows, RankOstrelInfoPack? mine, PagePack page, LinkedList<long> appliedGuilds,
        [Zipped] LinkedList<RankOstrelInfoPack>? zippedRows);
}
