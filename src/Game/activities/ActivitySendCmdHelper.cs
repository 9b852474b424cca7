using EM_Net_Cmd = Ostrel.Game.UI_TolvManager.EM_Net_Cmd;

namespace Ostrel.Game;

/// <summary>Sends the requests of the special activities, and takes their answers in: the first one to each counts.</summary>
public static class ActivitySendCmdHelper
{
    private static UI_TolvManager hub => UI_TolvManager._instance;

    public static void getActivitySpListHelper()
    {
        begin(EM_Net_Cmd.ActivitySpListCmdId, ref hub.ActivitySpListResponse);
        PlayerAction.Instance.getActivitySpList();
    }

    /// <summary>The pot that was asked for last.</summary>
    public static int activityPond { get; private set; }

    /// <summary>For the first answer, without which nobody can play. How the pot grows afterwards is asked without waiting.</summary>
    public static void getActivityPondHelper(int activityId)
    {
        activityPond = activityId;
        begin(EM_Net_Cmd.ActivityPondCmdId, ref hub.ActivityPondResponse);
        PlayerAction.Instance.getPond(activityId);
    }

    /// <param name="price">In diamonds, as the player has seen it; 0 for a ticket.</param>
    public static void getActivityBonusHelper(int activityID, byte spinType, byte spinCount, int price)
    {
        begin(EM_Net_Cmd.ActivityBonuCmdId, ref hub.ActivityBonusResponse);
        PlayerAction.Instance.spinBonus(activityID, spinType, spinCount, price);
    }

    public static void ActivityGodHelper(int activityID, byte detailID)
    {
        begin(EM_Net_Cmd.ActivityGodCmdId, ref hub.ActivityGodResponse);
        PlayerAction.Instance.cashActivity(activityID, detailID);
    }

    /// <summary>An answer has come, perhaps after all. False when its request was answered before.</summary>
    public static bool isFirst(ref bool answered)
    {
        hub.EndRotate();
        if (hub.CurNetCmd is >= EM_Net_Cmd.ActivitySpListCmdId and <= EM_Net_Cmd.ActivityGodCmdId)
        {
            hub.CloseWndErrorValidTimeOut();
        }

        var before = answered;
        answered = true;
        return !before;
    }

    private static void begin(EM_Net_Cmd request, ref bool answered)
    {
        hub.Await(request);
        answered = false;
    }
}
