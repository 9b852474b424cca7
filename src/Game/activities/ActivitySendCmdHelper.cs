namespace Ostrel.Game;

/// <summary>What several screens ask about activities.</summary>
public static class ActivitySendCmdHelper
{
    /// <summary>Which special ones run, and how the player stands in them.</summary>
    public static void getActivitySpListHelper(this Component asker, Action<LinkedList<ActivityPack>?> show, bool quietly = false) => asker.Ask(
        new GetSpecialActivities(Lobby.Me, App.systemLanguage, (byte)NetPerference.Instance.loginType), answer => show(answer.activities), quietly);

    /// <summary>The player takes what a step of an activity has brought him.</summary>
    public static void ActivityGodHelper(this Component asker, int activityID, byte detailID, Action<CashActivity.Answer> show) =>
        asker.Ask(new CashActivity(Lobby.Me, activityID, detailID), show);
}
