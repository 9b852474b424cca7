namespace Ostrel.Game;

// The heroes' camp behind the lobby's windows. It is loaded once and stays while the player moves among them.
public static partial class UI_PrefabMgr
{
    public const string path3DLobbyScene = "HeroRoot_Lobby";

    /// <summary>A change of screens can be followed by another one at once, so the camp goes some frames later.</summary>
    private const int FramesUntilGone = 3;

    private const float FlashSeconds = 2;

    /// <summary>Frames until the camp is hidden or destroyed; 0 for never.</summary>
    public static int delayDisable3DLobbySceneIdx;
    public static int delayDestroy3DLobbySceneIdx;

    /// <summary>The player can be elsewhere before the camp is loaded.</summary>
    private static bool isCampAwaited;

    public static void initLobby3DScene(Action<SceneObject> completed)
    {
        if (UI_TolvManager.Lobby_HeroGo.Alive())
        {
            completed(UI_TolvManager.Lobby_HeroGo);
            return;
        }

        UI_SaveUIRootGameObject.bkg();
        getPrefabWithNameAsync(path3DLobbyScene, template =>
        {
            if (checkIsNo3DLobbyObjState())
            {
                return;
            }

            if (!isCampAwaited)
            {
                FixFlash_End();
                return;
            }

            if (!UI_TolvManager.Lobby_HeroGo.Alive())
            {
                UI_TolvManager.Lobby_HeroGo = template.Copy();
            }

            completed(UI_TolvManager.Lobby_HeroGo);
        });
    }

    public static void OpenHeroAndPlayIdle()
    {
        show3DLobby(static heroes =>
        {
            heroes.enableHeros();
            heroes.PlayHeroIdle();
            heroes.CloseHeroAuraGo();

            // Whoever was called away from the choice of battles had stepped closer there.
            heroes.CameraHeroBack();
        });
    }

    /// <summary>The camp stays in sight, the heroes don't stand in the window's way.</summary>
    public static void Keep3DLobbyAndDisableHero() => show3DLobby(static heroes => heroes.disableHeros());

    public static bool isStateGot3DLobbyObject(UISTATE state) => state is UISTATE.LOBBY or UISTATE.ENTER or UISTATE.READY or UISTATE.MAIL
        or UISTATE.ACTIVITY or UISTATE.VIP or UISTATE.DAILY_SIGN or UISTATE.ZOV_SHARE or UISTATE.IMAGE_PLAYER or UISTATE.LOBBYNOUI
        or UISTATE.RACE_TEAM_CREAT or UISTATE.RACE_MANAGE;

    public static bool checkIsNo3DLobbyObjState() => getWndVisable(WND.BATTLE) || getWndVisable(WND.WND_3DLOADING);

    /// <summary>What the white flash covered is there: it may fade.</summary>
    public static void FixFlash_End()
    {
        foreach (var flash in (ReadOnlySpan<WND>)[WND.WND_FIX_SCREEN_FLASH, WND.WND_FIX_SCREEN_FLASH_LOGIN])
        {
            getShownComponent<TweenAlpha>(flash)?.Duration = FlashSeconds;
        }
    }

    /// <summary>Once a frame.</summary>
    public static void countDown3DLobby()
    {
        if (delayDestroy3DLobbySceneIdx > 0 && --delayDestroy3DLobbySceneIdx == 0 && UI_TolvManager.Lobby_HeroGo.Alive())
        {
            // Where another scene has taken its place already, nobody sees it go.
            if (UI_TolvManager.Lobby_HeroGo.ActiveInTree)
            {
                UI_SaveUIRootGameObject.bkg();
            }

            UI_TolvManager.Lobby_HeroGo.ReleaseNow();
            UI_TolvManager.Lobby_HeroGo = null;
            FixFlash_End();
        }

        if (delayDisable3DLobbySceneIdx > 0 && --delayDisable3DLobbySceneIdx == 0 && UI_TolvManager.Lobby_HeroGo.Alive())
        {
            hide3DLobby();
        }
    }

    private static void leaveHeroScene(UISTATE newState)
    {
        isCampAwaited &= isStateGot3DLobbyObject(newState);
        if (!isStateGot3DLobbyObject(newState) && UI_TolvManager.Lobby_HeroGo.Alive())
        {
            // These bring a scene of their own, and the camp's clouds would hang in its sky.
            if (newState is UISTATE.HERO_WEAR or UISTATE.EQUIPMENT or UISTATE.BATTLE)
            {
                hide3DLobby();
            }
            else
            {
                delayDisable3DLobbySceneIdx = FramesUntilGone;
            }
        }

        if (newState is UISTATE.LOGIN or UISTATE.BATTLE)
        {
            delayDestroy3DLobbySceneIdx = FramesUntilGone;
            destroyWnd(WND.LOBBY);
        }
    }

    private static void show3DLobby(Action<HeroLobbyController> arrange)
    {
        (delayDisable3DLobbySceneIdx, delayDestroy3DLobbySceneIdx, isCampAwaited) = (0, 0, true);
        initLobby3DScene(scene =>
        {
            if (!scene.ActiveInTree)
            {
                UI_SaveUIRootGameObject.bkg();
            }

            scene.Active = true;
            if (scene.GetInTree<HeroLobbyController>() is { } heroes)
            {
                arrange(heroes);
            }

            FixFlash_End();
        });
    }

    private static void hide3DLobby()
    {
        UI_SaveUIRootGameObject.bkg();
        UI_TolvManager.Lobby_HeroGo?.Active = false;
        FixFlash_End();
    }
}
