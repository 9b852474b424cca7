/*
 * Carries guild actions to the service: founding, membership, offices, badge and slogan, rewards,
 * techs, fighters, invitations and ranking. Each method wraps its arguments in one message and
 * gives it to CommandSender.toService. Rights, levels and costs aren't tested here, and no guild
 * state is kept, so the caller has to supply the ids each time.
 */
namespace Ostrel.Game;

/// <summary>Guilds.</summary>
public partial class NetComponent
{
    public void ostrelList(long playerID, int pageNumber, string ostrelName) => CommandSender.toService(new GetGuilds(playerID, pageNumber, ostrelName));

    public void createOstrel(long playerID, string ostrelName, string badgePath) => CommandSender.toService(new CreateGuild(playerID, ostrelName, badgePath));

    /// <summary>
    /// Sends the message that disbands the guild. To withdraw an application, use applyJoinOstrel
    /// with its isCancel argument.
    /// </summary>
    public void cancelOstrel(long playerID, long ostrelID) => CommandSender.toService(new DisbandGuild(playerID, ostrelID));

    /// <summary>
    /// Three longs in a row: the acting player, the guild, then the player it passes to. The
    /// compiler can't notice a mix-up.
    /// </summary>
    public void transferOstrel(long playerID, long ostrelID, long transferPlayerID) =>
        CommandSender.toService(new TransferGuild(playerID, ostrelID, transferPlayerID));

    public void ostrelMemberList(long playerID, long ostrelID, int pageNumber) => CommandSender.toService(new GetGuildMembers(playerID, ostrelID, pageNumber));

    public void applicationList(long playerID, long ostrelID, int pageNumber) =>
        CommandSender.toService(new GetGuildApplications(playerID, ostrelID, pageNumber));

    /// <summary>
    /// One message serves both applying and taking the application back; isCancel is sent as given
    /// and decides which.
    /// </summary>
    public void applyJoinOstrel(long playerID, long ostrelID, byte isCancel) => CommandSender.toService(new ApplyForGuild(playerID, ostrelID, isCancel));

    public void permitJoinOstrel(long playerID, long ostrelID, long applyPlayerID) => CommandSender.toService(new AdmitToGuild(playerID, ostrelID, applyPlayerID));

    public void clearApplications(long playerID, long ostrelID) => CommandSender.toService(new ClearGuildApplications(playerID, ostrelID));

    public void kickOutOstrel(long playerID, long ostrelID, long kickOutPlayerID) => CommandSender.toService(new ExpelFromGuild(playerID, ostrelID, kickOutPlayerID));

    /// <summary>
    /// The player who appoints comes first and the one appointed third, with the guild between
    /// them.
    /// </summary>
    public void appoint(long playerID, long ostrelID, long appointPlayerID, byte position) =>
        CommandSender.toService(new AppointInGuild(playerID, ostrelID, appointPlayerID, position));

    /// <summary>
    /// Badge, name and join level travel together in one message. None is filled in here, so a
    /// caller who changes only one must still pass values for the others.
    /// </summary>
    public void modifyBadge(long playerID, long ostrelID, string badgePath, string ostrelName, short joinLevel) =>
        CommandSender.toService(new ChangeGuildBadge(playerID, ostrelID, badgePath, ostrelName, joinLevel));

    public void modifySlogan(long playerID, long ostrelID, string slogan) => CommandSender.toService(new ChangeGuildSlogan(playerID, ostrelID, slogan));

    public void leaveOstrel(long playerID, long ostrelID) => CommandSender.toService(new LeaveGuild(playerID, ostrelID));

    public void cashDailyOstrelSalary(long playerID, long ostrelID) => CommandSender.toService(new CashGuildSalary(playerID, ostrelID));

    public void getOstrelContribution(long playerID, long ostrelID) => CommandSender.toService(new GetGuildContribution(playerID, ostrelID));

    public void contribute(long playerID, long ostrelID, byte type) => CommandSender.toService(new ContributeToGuild(playerID, ostrelID, type));

    public void cashOstrelReward(long playerID, long ostrelID, byte level) => CommandSender.toService(new CashGuildReward(playerID, ostrelID, level));

    public void getOstrelTechs(long playerID, long ostrelID) => CommandSender.toService(new GetGuildTechs(playerID, ostrelID));

    public void upgradeOstrelTech(long playerID, long ostrelID, byte type) => CommandSender.toService(new UpgradeGuildTech(playerID, ostrelID, type));

    public void getOstrelMonsters(long playerID, long ostrelID) => CommandSender.toService(new GetGuildFighters(playerID, ostrelID));

    public void freshOstrelMonsters(long playerID, long ostrelID) => CommandSender.toService(new RefreshGuildFighters(playerID, ostrelID));

    /// <summary>
    /// The fighter is chosen by name, not by a number.
    /// </summary>
    public void buyOstrelMonsters(long playerID, long ostrelID, string monsterName) => CommandSender.toService(new BuyGuildFighter(playerID, ostrelID, monsterName));

    public void getInvitePlayers(long playerID, int page) => CommandSender.toService(new GetPlayersToInvite(playerID, page));

    /// <summary>
    /// The guild isn't named in this message, nor in the request for players to invite; only player
    /// ids are sent.
    /// </summary>
    public void invitePlayerToOstrel(long playerID, long invitedPlayerID) => CommandSender.toService(new InviteToGuild(playerID, invitedPlayerID));

    /// <summary>
    /// The inviter comes last, after the answer, and isn't the player who answers.
    /// </summary>
    public void agreeJoinOstrel(long playerID, long ostrelID, byte isAgreed, long inviterPlayerID) =>
        CommandSender.toService(new AnswerGuildInvitation(playerID, ostrelID, isAgreed, inviterPlayerID));

    public void getOstrelLogs(long playerID, long ostrelID, int page) => CommandSender.toService(new GetGuildLog(playerID, ostrelID, page));

    /// <summary>
    /// The order is reversed here: page, guild, then player. The other methods put the player
    /// before the guild, and as both are long, a call written in that habit would compile with the
    /// ids exchanged.
    /// </summary>
    public void getOstrelsRank(int pageNumber, long ostrelID, long playerID) => CommandSender.toService(new GetGuildRanking(pageNumber, ostrelID, playerID));
}
