/*
 * Takes down what belongs to a state of the interface when it is left. In leave a switch first
 * does what single states need, with leaveRoom and leaveBattle for the two longest cases, and then
 * the windows listed in windowsOf are destroyed. The state that follows decides much of it:
 * whether the server hears that the player left his team, and whether a battle is ended in one
 * step or in two.
 */
namespace Ostrel.Game;

// What goes with each screen.
public static partial class UI_PrefabMgr
{
    private const string BattleOver = "BattleReport MSG Recved";
    private const string BattleTaken = "Kicked by server";

    /// <summary>
    /// Leaving must come before entering, as some lists hold the next state's own screen: LOBBY
    /// destroys WND.MAIL, which entering MAIL opens. LOGIN and BATTLE have no list, so destroyWnd
    /// gets null for them; the login fades out by itself and leaveBattle destroys its own windows.
    /// WND.LOBBY is in no list because it is only hidden.
    /// </summary>
    private static readonly Dictionary<UISTATE, WND[]> windowsOf = new()
    {
        [UISTATE.LOBBY] = [WND.ACTIVITY, WND.IMAGEOFHERO, WND.MAIL, WND.GUIDE_PACKAGE_SHOW],
        [UISTATE.OSTREL_CREATE] = [WND.OSTRELCREATE],
        [UISTATE.OSTREL_MEMBER] = [WND.OSTRELMEMBER],
        [UISTATE.BACK_PACK] = [WND.BACKPACK],
        [UISTATE.EQUIPMENT] = [WND.EQUIPMENT, WND.GUIDE_PLANTING],
        [UISTATE.MONSTERCENTER] = [WND.MONSTERCENTER],
        [UISTATE.SHOPPINGCENTER] = [WND.SHOPPINGCENTER],
        [UISTATE.ENTER] = [WND.ENTER_RULE, WND.ENTER],
        [UISTATE.READY] = [WND.WND_RACE_INVITE, WND.WND_READY_INVITE, WND.PLAYER_INFO_HINT, WND.READY],
        [UISTATE.FINAL] = [WND.FINAL, WND.FINAL_LOST_EFFACT, WND.FINAL_WIN_EFFACT, WND.FINAL_RACETEAMWIN_EFFACT],
        [UISTATE.HERO_WEAR] = [WND.HEROWEAR],
        [UISTATE.RANKLIST] = [WND.RANKLIST],
        [UISTATE.SETTINGS] = [WND.SETTINGS],
        [UISTATE.ACHIVEMENT] = [WND.ACHIVEMENT],
        [UISTATE.MAIL] = [WND.MAIL],
        [UISTATE.ACTIVITY] = [WND.ACTIVITY],
        [UISTATE.ACITIVITYFORMNET] = [WND.ENTER_RULE],
        [UISTATE.RECORD] = [WND.RECORD],
        [UISTATE.VIP] = [WND.WND_VIP],
        [UISTATE.DAILY_SIGN] = [WND.SIGN],
        [UISTATE.ZOV_SHARE] = [WND.ZOV_SHARE],
        [UISTATE.IMAGE_PLAYER] = [WND.IMAGEOFHERO],
        [UISTATE.LOBBYNOUI] = [WND.WND_LOBBYNOUI],
        [UISTATE.RACE_TEAM_CREAT] = [WND.RACE_AREA_LIST, WND.ENTER_RULE, WND.RACE_CREATE, WND.WND_RACE_TOPN],
        [UISTATE.RACE_MANAGE] = [WND.WND_READY_INVITE, WND.RACE_AREA_LIST, WND.ENTER_RULE, WND.RACE_MANAGE, WND.WND_RACE_TOPN, WND.PLAYER_INFO_HINT],
    };

    private static void leave(UISTATE state, UISTATE next, bool teamIsGone)
    {
        switch (state)
        {
            case UISTATE.LOGIN when next != UISTATE.LOGIN && getWndVisable(WND.USERLOGIN):
                getWndComponent<UI_LoginController>(WND.USERLOGIN).SetFeadout();
                break;
            case UISTATE.LOBBY:
                // Hidden, not destroyed, so it can be shown again; leaveHeroScene destroys it on
                // the way to LOGIN or BATTLE.
                hideWnd(WND.LOBBY);
                HeroLobbyController.instance?.HeroRotateReset();
                break;
            case UISTATE.READY:
                leaveRoom(next, teamIsGone);
                break;
            case UISTATE.BATTLE:
                leaveBattle(next);
                break;
            case UISTATE.FINAL:
                // The second half of a battle's end. On the way to FINAL leaveBattle calls only
                // gameOverLogic, and the part for the interface waits until the result screen is
                // left.
                App.Instance.gameOverUI(BattleOver);
                if (next == UISTATE.READY)
                {
                    Keep3DLobbyAndDisableHero();
                }

                break;
            case UISTATE.ACITIVITYFORMNET:
                destroyActivityWnd(SpecialActivity);
                break;
            case UISTATE.ZOV_SHARE when next != UISTATE.LOBBY:
                destroyWnd(WND.LOBBY);
                break;
        }

        destroyWnd(windowsOf.GetValueOrDefault(state));
    }

    /// <summary>
    /// Going into battle keeps the team and only lets the loading screen close. On other ways out
    /// the team is left too, unless teamIsGone says there is none any more or the player goes to
    /// LOGIN. From READY to LOBBY with teamIsGone false, leaveTeam is sent; with true it isn't.
    /// </summary>
    private static void leaveRoom(UISTATE next, bool teamIsGone)
    {
        if (next == UISTATE.BATTLE)
        {
            UI_Controler3DLoading.StartCloseTaa();
            return;
        }

        UI_Controler3DLoading.Show(false, false);

        // He may have been on his way to a table, and what it says would still throw him out of wherever he is.
        NetConnAdmin.Instance.stopCompute();
        if (next != UISTATE.LOGIN && !teamIsGone)
        {
            Logger.Log("UI send leaveTeam 2 server");
            TeamAction.Instance.leaveTeam();
        }
    }

    private static void leaveBattle(UISTATE next)
    {
        destroyWnd(WND.DETIAL_INFO);
        Logger.Log("EXIT BTL STATE");
        TuMain.endTutorial();
        UIManager.ResetGuildSetting();
        // Despite its name isBattle gives an object, or null when there is none. It is fetched
        // while the battle's window still stands, because the guide and the minimap are cleared
        // through it before that window is destroyed.
        var hud = isBattle();
        hud?.FiniGuide();
        if (next != UISTATE.LOGIN)
        {
            PlatformSupporter.showButton(0.8f, 0.5f);
        }

        hud?.minimap.ForceClearMiniMapItems();
        UIManager.ClearHpBars();
        // With FINAL next, only the logic ends here and the interface part follows when FINAL is
        // left. With any other state next, such as LOBBY, no result screen will do that, so both
        // halves run now, with BattleTaken as the reason.
        if (next == UISTATE.FINAL)
        {
            App.Instance.gameOverLogic(BattleOver, App.QuitMode.BattleEnd);
        }
        else
        {
            foreach (var cover in (ReadOnlySpan<SceneObject>)[UI_Root.Instance.screenTopCover, UI_Root.Instance.screenBottomCover])
            {
                cover.Active = true;
                Tween.RestartAll(cover);
            }

            App.Instance.gameOverLogic(BattleTaken, App.QuitMode.BattleEnd);
            App.Instance.gameOverUI(BattleTaken);
        }

        UIManager.ClearFlyItems();
        destroyWnd(WND.ROUND_ALERT, WND.ALERT_MSG, WND.PK_VICTORY_EFFECT, WND.PK_DRAW_EFFECT, WND.PK_FAILURE_EFFECT);
        ctlBtl = null;
        destroyWnd(WND.BTL_REPLAY, WND.BATTLE, WND.CHOOSE_WOOD_MONSTER, WND.WND_BTL_SEL_MONSTER);
        // Both flags are static and outlive the battle's window; left set, they would carry over
        // into the next battle.
        App.countPaused = false;
        App._pvcPaused = false;
    }
}
