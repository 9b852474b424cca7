/*
 * Wraps each request about the player's account into a command object and hands it to
 * CommandSender.toService; no method waits for or returns a result. Arguments go into the command
 * as the caller gives them, without a check here. A few methods add what the client knows about
 * itself, such as its version, platform, language or last login type. Only the real name check
 * touches requests already under way.
 */
namespace Ostrel.Game;

/// <summary>The player's profile and collection, achievements, sign-in and tasks.</summary>
public partial class NetComponent
{
    public void getPlayersRank(byte rankType, int pageNumber, long playerID) =>
        CommandSender.toService(new GetPlayerRanking(rankType, pageNumber, playerID, App.systemLanguage));

    public void collectMonster(long opseq, long playerID, byte collectType, byte collectCount) =>
        CommandSender.toService(new DrawFighters(opseq, playerID, collectType, collectCount));

    public void buyHero(long opseq, long playerID, byte collectType, string heroName) =>
        CommandSender.toService(new BuyHero(opseq, playerID, collectType, heroName));

    public void getActivatedMonsters(long playerID) => CommandSender.toService(new GetActivatedFighters(playerID));

    public void setPlayerAvatar(long playerID, string playerName, string imagePath) =>
        CommandSender.toService(new ChangeNameOrImage(playerID, playerName, imagePath));

    public void getVipInfo(long playerID) => CommandSender.toService(new GetVipInfo(playerID));

    public void refreshPlayer(long playerID) => CommandSender.toService(new RefreshPlayer(playerID));

    /// <summary>
    /// Apart from the player, everything in this request describes the client. The login type is
    /// narrowed to a byte for the command.
    /// </summary>
    public void getShareStatus(long playerID) => CommandSender.toService(
        new GetShareStatus(playerID, m_clientVersion, App.platform, Device.OperatingSystem, (byte)lastLoginType_, App.systemLanguage));

    /// <summary>At most one check is on its way, and it goes out once.</summary>
    public void varifyRealName(long playerID, string idCard, string realName)
    {
        // Ends the repetition of an earlier check, both on the connections and at the gateway.
        // This has to come before the new check is sent, since it goes by command ID and would hit
        // the new one as well.
        cancelCmdResend(CommandSender.GameName, VerifyRealName.ID);
        CommandSender.toService(new VerifyRealName(playerID, idCard, realName));
    }

    public void QueryLobbyShowTag(long playerID) => CommandSender.toService(new GetLobbyTags(playerID, App.Instance.logicVersion, Record.Version));

    public void getAchievements(long playerID) => CommandSender.toService(new GetAchievements(playerID));

    public void cashAchievement(long playerID, short achievementType, byte achievementLevel) =>
        CommandSender.toService(new CashAchievement(playerID, achievementType, achievementLevel));

    public void getSignInCalendar(long playerID) => CommandSender.toService(new GetSignInCalendar(playerID));

    public void signIn(long playerID, byte curMonth, byte curDay) => CommandSender.toService(new SignIn(playerID, curMonth, curDay));

    /// <summary>
    /// Version and language come from the caller here, unlike in getPlayersRank, which takes the
    /// language from App.
    /// </summary>
    public void getDailyTasks(long playerID, byte isCardsTask, string clientVer, byte clientLanguage) =>
        CommandSender.toService(new GetDailyTasks(playerID, isCardsTask, clientVer, clientLanguage));

    public void cashDailyTaskReward(long playerID, byte type, string clientVer, byte clientLanguage) =>
        CommandSender.toService(new CashDailyTask(playerID, type, clientVer, clientLanguage));
}
