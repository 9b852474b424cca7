/*
 * Registers profile, achievement, sign-in, task and record commands. Lists and look-ups are mostly
 * asked entries, heard by the caller of Lobby.Ask alone, while answers with rewards or changed
 * balances also go to the listener. Two broadcasts, for log reports and joined players, arrive
 * through handleBroadcast.
 */
namespace Ostrel.Game;

/// <summary>The player's profile, achievements, sign-in, tasks and recorded battles.</summary>
public partial class UINetCom
{
    private void listLobby()
    {
        asked<GetPlayerRanking>();
        // One operation serves the draw answer as a whole: leftCount and leftTenCount travel
        // together, as do the next spirit soul and diamond draws.
        answer<DrawFighters.Answer>(answer => listener.collectMonsterRes(
            answer.spiritSouls, answer.diamonds, answer.fighter, answer.goods, answer.idleQuantity, answer.nextSpiritSoulDraw,
            answer.nextDiamondDraw, answer.leftCount, answer.leftTenCount, answer.playerCrypt));
        answer<GetActivatedFighters.Answer>(answer => listener.getActivatedMonstersRes(answer.fighters, answer.freeRaces));
        answer<BuyHero.Answer>(answer => listener.buyHeroRes(answer.spiritSouls, answer.diamonds, answer.hero));
        // Covers the direct answer only; the broadcast of the same change is registered in
        // listFriends and calls another operation.
        answer<ChangeNameOrImage.Answer>(answer => listener.setPlayerAvatarRes(answer.diamonds, answer.name, answer.image));
        asked<GetVipInfo>();
        answer<RefreshPlayer.Answer>(answer => listener.refreshPlayerRes(answer.player, answer.playerCrypt));
        answer<GetShareStatus.Answer>(answer => listener.appShareRes(answer.diamonds));
        answer<VerifyRealName.Answer>(answer => listener.varifyRealNameRes(answer.result, answer.idCard, answer.realName));
        // ReportLog.ID itself is claimed through the constructor's unread list, as no answer
        // handler is registered for it.
        broadcast<ReportLog.Broadcast>(log => listener.reportLogBroadcast(log.address, log.from, log.to, log.prefix, log.duringBattle));

        asked<GetLobbyTags>();
        asked<GetAchievements>();
        answer<CashAchievement.Answer>(answer => listener.cashAchievementRes(answer.diamonds, answer.achievement));
        asked<GetSignInCalendar>();
        answer<SignIn.Answer>(answer => listener.signInRes(answer.signedDays, answer.reward));
        asked<GetDailyTasks>();
        // Passes the tasks along with the score, so the listener can redraw both from one call.
        answer<CashDailyTask.Answer>(answer => listener.cashDailyTaskRewardRes(answer.tasks, answer.score, answer.spiritSouls, answer.diamonds));

        asked<GetRecords>();
        asked<DownloadRecord>();
        answer<EndComputerBattle.Answer>(answer => listener.pvcShowDownRes(
            answer.addedExperience, answer.experience, answer.neededExperience, answer.level, answer.operationID));
        broadcast<JoinedPlayers.Broadcast>(joined => listener.joinedPlayers(joined.players));
    }
}
