namespace Ostrel.Game;

/// <summary>What several screens ask about the special activities.</summary>
public static class ActivitySendCmdHelper
{
    /// <summary>Which ones run, and how the player stands in them.</summary>
    public static void getActivitySpListHelper(this Component asker, Action<LinkedList<ActivityPack>?> show, bool quietly = false) => asker.Ask(
        new GetSpecialActivities(Lobby.Me, App.systemLanguage, (byte)NetPerference.Instance.loginType), answer => show(answer.activities), quietly);
}
