namespace Ostrel.Game;

// What outlives the room's window.
public partial class UI_WndReadyControler
{
    private const int SeatCount = 8;
    private const long Nobody = -1;

    /// <summary>Who sits where; below 0 for an empty seat.</summary>
    public static readonly long[] playerIdList = [.. Enumerable.Repeat(Nobody, SeatCount)];

    private static RoomVisit visit => Session.Current.Part<RoomVisit>();

    public static byte amIsInvitedPos { get => visit.invitedPos; set => visit.invitedPos = value; }

    public static TeamGroupPack? joinTableFaileDataNeedSendToServer { get => visit.failedTeam; set => visit.failedTeam = value; }

    /// <summary>Numbers the ready room's operations.</summary>
    public static long GetOpID() => visit.opID;

    public static long GetOpID_Add() => visit.opID = visit.opID + 1 == long.MaxValue ? 0 : visit.opID + 1;

    /// <summary>Another account begins to count anew.</summary>
    public static void ResetOpID() => visit.opID = 0;

    public static bool CheckPlayerAlreadyInList(long id) => Array.IndexOf(playerIdList, id) >= 0;

    /// <summary>He goes elsewhere, and not back to the room whose battle he has missed.</summary>
    public static void ClearFaileSavePack() => joinTableFaileDataNeedSendToServer = null;

    /// <summary>The battle was there, but this player didn't get in: he goes back to his room and tries again.</summary>
    public static void OnJoinTableFail(TeamGroupPack team)
    {
        if (UI_WndFinalControler.pvc || UI_PrefabMgr.getCurState() is not (UISTATE.READY or UISTATE.BATTLE))
        {
            return;
        }

        Logger.Log("UI GET JoinTableFail MSG");
        UIAction.Instance.leave();
        NetConnAdmin.Instance.stopCompute();

        // The room that has just given way to the battle may still be fading.
        UI_PrefabMgr.destroyWnd(WND.INVITE_NOTICE, WND.READY);
        UI_PrefabMgr.showWnd(WND.READY);
        var hub = UI_TolvManager._instance;
        hub.RoomChat.Clear();
        hub.chatLastState = UI_TolvManager.ChatLastState.GROUP;
        joinTableFaileDataNeedSendToServer = team;
        UI_Controler3DLoading.Show(false, false);
        UI_Controler_Enter.ReTriger();
    }
}
