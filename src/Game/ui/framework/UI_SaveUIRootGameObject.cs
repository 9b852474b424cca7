namespace Ostrel.Game;

/// <summary>The life of the interface's root: it follows the screen's shape and hides changes of the scene behind the windows.</summary>
public class UI_SaveUIRootGameObject : Component
{
    public static UI_SaveUIRootGameObject? ins;

    /// <summary>A log-out is due, also at the platform or not.</summary>
    public static bool trigerRelogin;
    public static bool reloginParm = true;

    public SceneObject tsSubPanel;

    /// <summary>The camp out of focus, behind all windows; its fade hides it again.</summary>
    public SceneObject cover;

    /// <summary>Two halves before the scene and behind all windows, which draw apart.</summary>
    public SceneObject screenTopCover, screenBottomCover;

    /// <summary>The scene behind the login's windows; the login screen replaces it.</summary>
    public SceneObject? Login3DGo;

    private (int, int) size_;

    /// <summary>Frames until everything is drawn anew: what the graphics card held may be gone after a pause.</summary>
    private int idx;

    /// <summary>Hides the scene at once and lets it appear slowly: a battle out of the black, all others out of the ground that rooms have.</summary>
    public static void bkg()
    {
        if (ins.Alive())
        {
            ins.cover.Active = true;
            ins.cover.Need<Widget>().Colour = UI_PrefabMgr.isBattle() == null ? Vector4.One : Vector4.UnitW;
            ins.cover.Need<TweenAlpha>().Restart();
        }
    }

    /// <summary>The units that a screen of this shape has, and how large they are.</summary>
    public static void setupUIRoot(int width, int height)
    {
        if (width == 0 || height == 0)
        {
            return;
        }

        var design = 9 * width > 16 * height ? (int)(width * InterfaceRoot.DesignHeight / height) : (int)InterfaceRoot.DesignWidth;
        UI_Root.screenW = UI_Root.nscreenW = design;
        UI_Root.screenH = (float)height * design / width;
    }

    protected override void OnCreated()
    {
        ins = this;
        UI_Root.Instance.OnLoadResult(Object, tsSubPanel, Need<SoundListener>(), screenTopCover, screenBottomCover);
        followScreen();
        Frame.Suspended += onApplicationPause;
        AtEnd(() => Frame.Suspended -= onApplicationPause);
    }

    protected override void OnUpdate()
    {
        followScreen();
        UI_PrefabMgr.countDown3DLobby();
        if (idx > 0 && --idx == 0)
        {
            InterfaceRoot.DrawAnew();
        }

        PlatformSupporter.updateApi();
        if (trigerRelogin)
        {
            trigerRelogin = false;
            UIManager.Logout(false, reloginParm);
            reloginParm = true;
        }
    }

    protected override void OnDestroyed() => ins = null;

    private void onApplicationPause(bool paused)
    {
        PlatformSupporter.setAppPauseStatus(paused);
        if (!paused)
        {
            idx = 2;
        }
    }

    private void followScreen()
    {
        if (size_ != (Screen.Width, Screen.Height))
        {
            size_ = (Screen.Width, Screen.Height);
            setupUIRoot(Screen.Width, Screen.Height);
        }
    }
}
