/*
 * Brings up what belongs to a state of the interface when it is entered. Control starts in enter:
 * prepare destroys what would be in the way, the window named by screenOf is shown, a switch does
 * what single states need, and at last the heroes' camp is asked for where the state has one. The
 * order counts, because prepare may destroy the very window that is shown next, and the switch
 * takes components from windows that must already be open.
 */
namespace Ostrel.Game;

// What comes with each screen.
public static partial class UI_PrefabMgr
{
    /// <summary>
    /// BATTLE and ACITIVITYFORMNET have no entry: enterBattle opens its window as its last step,
    /// and the activity's window comes out of a package through showActivitySysnc.
    /// </summary>
    private static readonly Dictionary<UISTATE, WND> screenOf = new()
    {
        [UISTATE.LOGIN] = WND.USERLOGIN,
        [UISTATE.LOBBY] = WND.LOBBY,
        [UISTATE.OSTREL_CREATE] = WND.OSTRELCREATE,
        [UISTATE.OSTREL_MEMBER] = WND.OSTRELMEMBER,
        [UISTATE.BACK_PACK] = WND.BACKPACK,
        [UISTATE.EQUIPMENT] = WND.EQUIPMENT,
        [UISTATE.MONSTERCENTER] = WND.MONSTERCENTER,
        [UISTATE.SHOPPINGCENTER] = WND.SHOPPINGCENTER,
        [UISTATE.ENTER] = WND.ENTER,
        [UISTATE.READY] = WND.READY,
        [UISTATE.FINAL] = WND.FINAL,
        [UISTATE.HERO_WEAR] = WND.HEROWEAR,
        [UISTATE.RANKLIST] = WND.RANKLIST,
        [UISTATE.SETTINGS] = WND.SETTINGS,
        [UISTATE.ACHIVEMENT] = WND.ACHIVEMENT,
        [UISTATE.MAIL] = WND.MAIL,
        [UISTATE.ACTIVITY] = WND.ACTIVITY,
        [UISTATE.RECORD] = WND.RECORD,
        [UISTATE.VIP] = WND.WND_VIP,
        [UISTATE.DAILY_SIGN] = WND.SIGN,
        [UISTATE.ZOV_SHARE] = WND.ZOV_SHARE,
        [UISTATE.IMAGE_PLAYER] = WND.IMAGEOFHERO,
        [UISTATE.LOBBYNOUI] = WND.WND_LOBBYNOUI,
        [UISTATE.RACE_TEAM_CREAT] = WND.RACE_CREATE,
        [UISTATE.RACE_MANAGE] = WND.RACE_MANAGE,
    };

    /// <summary>What rooms open over themselves. The player closes it before he goes, but he can also be called away.</summary>
    private static readonly WND[] dialogs =
    [
        WND.TEMP_INFO_TOLV, WND.MSG_DIAMOND_LACK, WND.MSG_DIAMOND_LACK_TO_Mall, WND.MSG_JINGPO_LACK, WND.WND_QUICKBUY, WND.SELF_BUY_CONFIRM,
        WND.DIAMOND_MALL_WAIT_CD, WND.WND_FRIENDADDTOASTPANEL, WND.WND_GUIDEMONSEREXPERIENCE, WND.ITEMSKILLDIS, WND.BOXEFFECT, WND.EFFECT_CONTENT,
    ];

    /// <summary>
    /// The flag download matters for LOGIN alone; other states ignore it.
    /// </summary>
    private static void enter(UISTATE state, bool download)
    {
        prepare(state);
        if (screenOf.TryGetValue(state, out var screen))
        {
            showWnd(screen);
        }

        var hub = UI_TolvManager._instance;
        switch (state)
        {
            case UISTATE.LOGIN:
                enterLogin(download);
                break;
            case UISTATE.LOBBY:
                hub.chatLastState = UI_TolvManager.ChatLastState.WORLD;
                break;
            // Here screen is the window found in the table above, so these three states need their
            // entries in screenOf; without one it would be the enum's default value.
            case UISTATE.EQUIPMENT or UISTATE.MONSTERCENTER or UISTATE.SHOPPINGCENTER:
                getWndComponent<EffectSmeltIn>(screen).ShowEffectIn();
                break;
            case UISTATE.READY:
                // Each room starts with an empty chat, and the chat turns to the group until LOBBY
                // sets it back to WORLD.
                hub.RoomChat.Clear();
                hub.chatLastState = UI_TolvManager.ChatLastState.GROUP;
                break;
            case UISTATE.BATTLE:
                enterBattle();
                break;
            case UISTATE.ACITIVITYFORMNET:
                // Needs setCurrActiviy and setActivityPrefabIdx beforehand: without a current
                // activity nothing opens, and the index picks the place the window is stored
                // under. It arrives some frames later, so it can't be used right after this call.
                showActivitySysnc(SpecialActivity, UI_Root.Instance.go, null, activityPrefabIdx);
                break;
        }

        if (state is UISTATE.LOBBY or UISTATE.LOBBYNOUI)
        {
            OpenHeroAndPlayIdle();
        }
        else if (isStateGot3DLobbyObject(state))
        {
            // States such as MAIL or READY keep the camp as a background without heroes. For a
            // state without a camp, such as RANKLIST, neither branch runs, and hiding it is left
            // to leaveHeroScene.
            Keep3DLobbyAndDisableHero();
        }
    }

    /// <summary>Clears away what must not stand beside the new screen.</summary>
    private static void prepare(UISTATE state)
    {
        // In other states open dialogs are left alone: going from LOBBY to MAIL, for example,
        // doesn't touch them here.
        if (state is UISTATE.LOGIN or UISTATE.BATTLE or UISTATE.FINAL or UISTATE.READY or UISTATE.RACE_MANAGE)
        {
            destroyWnd(dialogs);
        }

        switch (state)
        {
            case UISTATE.LOGIN:
                destroyWnd(WND.WND_3DLOADING_STATUS, WND.MICROPHONE, WND.INVITE_NOTICE, WND.LOBBY);
                if (savedState != UISTATE.LOGIN)
                {
                    // Whoever is sent back at once finds it still fading, and would be left without any.
                    destroyWnd(WND.USERLOGIN);
                }

                break;
            case UISTATE.LOBBY or UISTATE.ENTER:
                destroyWnd(WND.WND_3DLOADING_STATUS);
                break;
            case UISTATE.READY:
                destroyWnd(WND.INVITE_NOTICE);
                break;
        }
    }

    /// <summary>
    /// Takes the component from WND.USERLOGIN, so enter must have shown that window first.
    /// </summary>
    private static void enterLogin(bool download)
    {
        var login = getWndComponent<UI_LoginController>(WND.USERLOGIN);
        if (download)
        {
            login.startDownload();
        }
        else
        {
            login.SetToLogin();
        }
    }

    private static void enterBattle()
    {
        destroyWnd(WND.WND_3DLOADING_STATUS);
        Logger.Log("ENTER BTL STATE");
        PlatformSupporter.hideButton();
        destroyWnd(WND.LOBBY, WND.INVITE_NOTICE);
        LogicEventListener.initListener();
        Logger.Log("ENTER BTL STATE DONE.");

        // Whoever comes back to a battle is in it before the login has faded.
        destroyWnd(WND.USERLOGIN);
        // Once this window is visible, checkIsNo3DLobbyObjState holds, and a camp whose loading
        // ends only now is dropped instead of appearing behind the battle.
        showWnd(WND.BATTLE);
    }
}
