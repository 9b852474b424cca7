using EM_Net_Cmd = Ostrel.Game.UI_TolvManager.EM_Net_Cmd;

namespace Ostrel.Game;

/// <summary>Sends the requests of the special activities, and remembers each one in case it has to go out again.</summary>
public static class ActivitySendCmdHelper
{
    public static int activityPond_;
    public static (int activityID, byte spinType, byte spinCount) bonusInstance_;
    public static (int activityID, byte detailID) activityGod_;

    private static UI_TolvManager hub => UI_TolvManager._instance;

    public static void getActivitySpListHelper()
    {
        begin(EM_Net_Cmd.ActivitySpListCmdId, ref hub.ActivitySpListResponse);
        PlayerAction.Instance.getActivitySpList();
    }

    public static void getActivityPondHelper(int activityId)
    {
        activityPond_ = activityId;
        begin(EM_Net_Cmd.ActivityPondCmdId, ref hub.ActivityPondResponse);
        PlayerAction.Instance.getPond(activityId);
    }

    public static void getActivityBonusHelper(int activityID, byte spinType, byte spinCount)
    {
        bonusInstance_ = (activityID, spinType, spinCount);
        begin(EM_Net_Cmd.ActivityBonuCmdId, ref hub.ActivityBonusResponse);
        PlayerAction.Instance.spinBonus(activityID, spinType, spinCount);
    }

    public static void ActivityGodHelper(int activityID, byte detailID)
    {
        activityGod_ = (activityID, detailID);
        begin(EM_Net_Cmd.ActivityGodCmdId, ref hub.ActivityGodResponse);
        PlayerAction.Instance.cashActivity(activityID, detailID);
    }

    /// <summary>An answer has come after all.</summary>
    public static void closeCmdErrorTimeOut()
    {
        if (hub.CurNetCmd is >= EM_Net_Cmd.ActivitySpListCmdId and <= EM_Net_Cmd.ActivityGodCmdId)
        {
            hub.CloseWndErrorValidTimeOut();
        }
    }

    private static void begin(EM_Net_Cmd request, ref bool answered)
    {
        hub.Await(request);
        answered = false;
    }
}
