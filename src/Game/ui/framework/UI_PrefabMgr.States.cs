using UI_ChatState = Ostrel.Game.UI_TolvManager.UI_ChatState;

namespace Ostrel.Game;

// The client shows one screen at a time and remembers the one before.
public static partial class UI_PrefabMgr
{
    public enum UISTATE
    {
        INVALID = 0,
        LOGIN = 1,
        LOBBY = 2,
        OSTREL_CREATE = 3,
        OSTREL_MEMBER = 4,
        BACK_PACK = 5,
        EQUIPMENT = 6,
        MONSTERCENTER = 7,
        SHOPPINGCENTER = 8,
        ENTER = 9,
        READY = 10,
        BATTLE = 11,
        FINAL = 12,
        HERO_WEAR = 13,
        RANKLIST = 14,
        SETTINGS = 15,
        ACHIVEMENT = 16,
        MAIL = 17,
        ACTIVITY = 18,
        RECORD = 19,
        ACITIVITYFORMNET = 20,
        VIP = 21,
        DAILY_SIGN = 22,
        ZOV_SHARE = 23,
        IMAGE_PLAYER = 24,
        LOBBYNOUI = 25,
        RACE_TEAM_CREAT = 26,
        RACE_MANAGE = 27,
    }

    private static UISTATE savedState = UISTATE.LOGIN;
    private static UISTATE savedOldState = UISTATE.INVALID;

    /// <summary>The first screen after the start has no requests behind it that could still wait for an answer.</summary>
    private static bool clearCmdResendTag;

    /// <summary>Raised before anything of the old screen is closed; <see cref="getCurState"/> still names it.</summary>
    public static event Action? onStateChangeEvent;

    public static UISTATE getCurState() => savedState;

    public static UISTATE getSavedOldState() => savedOldState;

    /// <param name="newState">The screen to show.</param>
    /// <param name="parm">Leaving a room: its team is gone already. Going to the login: the new version is to be downloaded.</param>
    public static void setState(UISTATE newState, bool parm)
    {
        if (newState is UISTATE.OSTREL_CREATE or UISTATE.OSTREL_MEMBER)
        {
            // He may have joined a guild or lost it since the way back was remembered.
            newState = PlayerManager.Instance.group == null ? UISTATE.OSTREL_CREATE : UISTATE.OSTREL_MEMBER;
        }

        if (newState == savedState && newState != UISTATE.LOGIN)
        {
            return;
        }

        // The hub comes with the root.
        _ = UI_Root.Instance.go;
        flash(newState);
        if (newState != savedState)
        {
            destroyWnd(WND.PLAYER_INFO_HINT);
            Logger.Log($"{savedState}->{newState}", "UI STATE CHANGE");
            onStateChangeEvent?.Invoke();
        }

        OnToolTipEnd();
        if (newState == UISTATE.BATTLE && savedState == UISTATE.LOGIN)
        {
            UI_Controler3DLoading.Show(false, false);
            return;
        }

        savedOldState = savedState;
        if (newState is not (UISTATE.READY or UISTATE.BATTLE))
        {
            if (clearCmdResendTag)
            {
                UIAction.Instance.clearAllCmdResend();
            }

            clearCmdResendTag = true;
        }

        leave(savedState, newState, parm);
        enter(newState, parm);
        leaveHeroScene(newState);
        openChat(newState);
        if (savedState is UISTATE.BATTLE or UISTATE.FINAL && newState is not (UISTATE.BATTLE or UISTATE.FINAL))
        {
            // The whole battlefield is garbage now.
            Window.Current?.GiveMemoryBack();
        }
        else if (newState != savedState)
        {
            // So are the windows of any other screen, and nobody misses a frame during the change.
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Optimized, blocking: false);
        }

        savedState = newState;
        if (newState == UISTATE.LOBBY)
        {
            UIManager.getLobbyData().askAboutInvitation();
            UI_TolvManager._instance.askAboutGuilds();
        }
        else if (newState == UISTATE.BATTLE)
        {
            UI_TolvManager._instance.EndWaits();
        }
    }

    /// <summary>Back to the screen before; a second time leads to the lobby. So does what is over by then: a battle, a room, a race team.</summary>
    public static void WndReturn()
    {
        var isOver = savedOldState is UISTATE.LOGIN or UISTATE.READY or UISTATE.BATTLE or UISTATE.FINAL
            || (savedOldState == UISTATE.RACE_MANAGE && UIManager.getLobbyData().raceTeamID == 0);
        setState(isOver ? UISTATE.LOBBY : savedOldState, false);
        savedOldState = UISTATE.LOBBY;
    }

    /// <summary>Whether an invitation may come up now: never in a battle among people.</summary>
    public static bool AcceptInvite() => savedState == UISTATE.BATTLE
        ? UI_WndFinalControler.pvc || ComputeContext.battleManager._replay
        : !getWndVisable(WND.WND_3DLOADING);

    /// <summary>The interface has ended; the next one starts at the login.</summary>
    internal static void forgetStates()
    {
        (savedState, savedOldState, clearCmdResendTag) = (UISTATE.LOGIN, UISTATE.INVALID, false);
        (delayDisable3DLobbySceneIdx, delayDestroy3DLobbySceneIdx, isCampAwaited) = (0, 0, false);
        onStateChangeEvent = null;
        UI_TolvManager.Lobby_HeroGo?.ReleaseNow();
        UI_TolvManager.Lobby_HeroGo = null;
    }

    private static void flash(UISTATE newState)
    {
        if (savedState is UISTATE.BATTLE or UISTATE.FINAL && newState is not (UISTATE.BATTLE or UISTATE.FINAL))
        {
            showWnd(WND.WND_FIX_SCREEN_FLASH);
        }

        if (newState == UISTATE.LOGIN && savedState != UISTATE.LOGIN)
        {
            showWnd(WND.WND_FIX_SCREEN_FLASH_LOGIN);
        }
    }

    /// <summary>The chat waits as an icon on every screen but the title, and not while the guide speaks.</summary>
    private static void openChat(UISTATE newState)
    {
        var inBattle = newState == UISTATE.BATTLE;
        var isMoved = inBattle || savedState == UISTATE.BATTLE;
        if (!UI_Chat_Manager.isOffered || newState is UISTATE.LOGIN or UISTATE.LOBBYNOUI || (inBattle && !UIManager.novicePacksStateInLogin))
        {
            hideWnd(WND.MICROPHONE);
            return;
        }

        showWindowAsync(WND.MICROPHONE, null, UI_Root.Instance.go, _ =>
        {
            meetInChat(newState);
            UI_Chat_Manager.instance?.isShowWhoFold(inBattle, isMoved);
        });
    }

    /// <summary>A room says itself who talks there, and after a battle its players talk on.</summary>
    private static void meetInChat(UISTATE state)
    {
        var hub = UI_TolvManager._instance;
        if (state == UISTATE.BATTLE && ComputeContext.battleManager is { _replay: false, table.isPVC: false })
        {
            hub.BattleChat.Clear();
            (hub.chatLastState, hub.ui_chatState) = (UI_TolvManager.ChatLastState.BATTLE, UI_ChatState.BATTLE);
        }
        else if (state is not (UISTATE.READY or UISTATE.FINAL))
        {
            hub.ui_chatState = UI_ChatState.COMMON;
        }
    }
}
