namespace Ostrel.Game;

// Invitations, and players who leave.
public partial class UIManager
{
    /// <summary>The server calls every other second.</summary>
    private const int QuietSeconds = 60;

    private static RoomVisit visit => Session.Current.Part<RoomVisit>();

    public static int RoomCreatorEscapeMsgBox_ruleID { get => visit.hostlessRule; set => visit.hostlessRule = value; }

    /// <summary>Whoever comes back to the game takes the day's gift first: his own battle calls again.</summary>
    public static void InviteJoinInfo(string playerName, int ruleID, byte modelID, string version, TeamGroupPack team, byte position)
    {
        var state = UI_PrefabMgr.getCurState();
        if (state == UISTATE.LOGIN || !UI_PrefabMgr.AcceptInvite())
        {
            return;
        }

        if (modelID == (byte)ModelType.Personal)
        {
            (visit.calledRule, visit.calledUntil) = (ruleID, Frame.RealTime + UI_InviteNotice.BattleSeconds);
            if (state == UISTATE.DAILY_SIGN || Frame.RealTime < visit.quietUntil)
            {
                return;
            }
        }

        UI_WndReadyControler.amIsInvitedPos = position;
        visit.invitation = (team, ruleID, (ModelType)modelID);
        UI_PrefabMgr.showWnd(WND.INVITE_NOTICE);
        UI_PrefabMgr.getWndComponent<UI_InviteNotice>(WND.INVITE_NOTICE).Setup(playerName, ruleID, modelID);
    }

    /// <summary>His battle goes on without him, and he is told no more of it for a while.</summary>
    public static void StayAway() => visit.quietUntil = Frame.RealTime + QuietSeconds;

    /// <summary>Whoever enters a room loses the battle that goes on without him. He may have closed its notice only to be left in peace.</summary>
    /// <param name="enter">Enters the room, unless he would rather keep his battle.</param>
    public static void LeaveBattleFor(int rule, ModelType mode, Action enter)
    {
        // The same quick match leads back into that battle.
        if (Frame.RealTime >= visit.calledUntil || (mode == ModelType.Personal && rule == visit.calledRule))
        {
            enter();
            return;
        }

        Ask($"{UI_InviteNotice.TellOfBattle(visit.calledRule)}\n{Texts.Get("BtlConfirmExit")}", agreed =>
        {
            if (agreed)
            {
                visit.calledUntil = 0;
                enter();
            }
            else
            {
                // Now he may want the way back.
                visit.quietUntil = 0;
            }
        }, "DialogBtn_Leave");
    }

    /// <summary>Asks whether he comes, for as long as the notice stood. Whoever else invites him before he answers has a notice of his own.</summary>
    public static void AskAboutInvitation(string question)
    {
        var (invitation, seat) = (visit.invitation, UI_WndReadyControler.amIsInvitedPos);
        Ask(question, () => LeaveBattleFor(invitation.rule, invitation.mode, () =>
        {
            (visit.invitation, UI_WndReadyControler.amIsInvitedPos) = (invitation, seat);
            InviteMessageBoxResult(true);
        }), "invite.join").EndAfter(UI_InviteNotice.RoomSeconds);
    }

    /// <summary>Leaves whatever the player does, except a battle among people. One that loads has begun for the others.</summary>
    public static void InviteMessageBoxResult(bool ok)
    {
        if (!ok || !UI_PrefabMgr.AcceptInvite())
        {
            return;
        }

        if (UI_PrefabMgr.getCurState() == UISTATE.BATTLE)
        {
            // The rounds against the computer that were played count, as by the battle's own way out.
            UIAction.Instance.closePVC();
        }

        if (UI_PrefabMgr.getCurState() == UISTATE.READY)
        {
            UIAction.Instance.clearAllCmdResend();
            if (visit.invitation.mode != ModelType.Personal)
            {
                // The new room may be gone, and the old one would begin its battle with him all the same. His own battle calls him from no room.
                TeamAction.Instance.leaveTeam();
            }

            UI_PrefabMgr.destroyWnd(WND.READY);
            UI_PrefabMgr.showWnd(WND.READY);
            UI_TolvManager._instance.RoomChat.Clear();

            // The new room has come up in front of it.
            UI_Chat_Manager.instance?.isShowWhoFold(false, false);
        }

        UI_PrefabMgr.setState(UISTATE.READY, false);
        var (team, rule, mode) = visit.invitation;
        UI_Controler_Enter.saveTypeID = mode;
        UI_Controler_Enter.prevOperation = 0;
        UI_WndReadyControler.ClearFaileSavePack();
        UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY).Setup(rule, mode, team);
        visit.invitation.team = null;
    }

    /// <param name="player">None for this player himself.</param>
    public static void OnPlayerLeave(Player? player, bool destroyFlag)
    {
        Logger.Log($"OnPlayerLeave player={(player == null ? "null" : "valid")} UISTATE={UI_PrefabMgr.getCurState()}");
        if (player == null)
        {
            // What was still asked in the name of who has logged out leads nowhere. Who has only just logged in has to do it again.
            if (UI_PrefabMgr.getCurState() == UISTATE.LOGIN)
            {
                UI_PrefabMgr.getShownComponent<UI_LoginController>(WND.USERLOGIN)?.OfferWaysIn();
                return;
            }

            // A change of the screen closes boxes, so the lobby comes first.
            var isPutOut = (UI_PrefabMgr.isBattle() != null || UI_PrefabMgr.getWndVisable(WND.WND_3DLOADING)) && !App.Instance.surrender;
            App.Instance.leaveLoadingBattle("put out on the way");
            UI_PrefabMgr.setState(UISTATE.LOBBY, false);
            App.Instance.resetQuitStep();
            if (isPutOut)
            {
                tell(Texts.Get("UAreKickedServer"));
            }
        }
        else if (UI_PrefabMgr.getWndVisable(WND.READY))
        {
            leaveRoom(player, UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY));
        }
        else
        {
            UI_PrefabMgr.isBattle()?.StartRoutine(tellLater($"{Texts.Get("SystemMsgTitle")}{player.playerName} {Texts.Get("PlayerEscaped")}"));
        }

        // He is missed when a round begins. Its own news, which come in the same moment, would push this out before anybody has read it.
        static IEnumerator tellLater(string text)
        {
            const float AfterNews = 3;
            yield return Wait.Seconds(AfterNews);
            ShowAlertMsg(text);
        }
    }

    public static void OnRoomCreatorEscapeMsgBoxResult(bool ok)
    {
        if (!ok || UI_PrefabMgr.getCurState() != UISTATE.ENTER)
        {
            return;
        }

        var modes = UI_PrefabMgr.getWndComponent<UI_Controler_Enter>(WND.ENTER);
        UI_Controler_Enter.ruleID = RoomCreatorEscapeMsgBox_ruleID;
        UI_Controler_Enter.saveTypeID = ModelType.Personal;
        switch (RoomCreatorEscapeMsgBox_ruleID)
        {
            case UI_TolvManager.RL_1V1:
                modes.On1v1_Fast_Clicked();
                break;
            case UI_TolvManager.RL_2V2:
                modes.On2v2_Fast_Clicked();
                break;
            case UI_TolvManager.RL_4V4:
                modes.On4v4_Fast_Clicked();
                break;
        }
    }

    /// <summary>Only the host's leaving ends the room.</summary>
    private static void leaveRoom(Player player, UI_WndReadyControler room)
    {
        if (player.playerID != room.teamCreatorId || player.playerID == getLobbyData().myPlayerID)
        {
            return;
        }

        if (room.mode == ModelType.Race)
        {
            tell(Texts.Get("RoomCreatorEscaped_NoAgain"));
            return;
        }

        Logger.Log("UI GET PlayerLeave of RoomCreator");
        UI_WndReadyControler.ClearFaileSavePack();
        RoomCreatorEscapeMsgBox_ruleID = room.ruleId;
        UI_PrefabMgr.setState(UISTATE.ENTER, false);
        CreatMessageBox(true, Texts.Get("RoomCreatorEscaped"), OnRoomCreatorEscapeMsgBoxResult, 0);
    }

    /// <summary>A box that needs no answer.</summary>
    private static void tell(string text) => CreatMessageBox(false, text, null, OkAndCancel);
}
