namespace Ostrel.Game;

/// <summary>What all windows hang below, and the screen as they see it.</summary>
public sealed class UI_Root
{
    private const string Template = "ui/ui_root";

    private static UI_Root? instance_;

    public static float screenW = 1504;
    public static float screenH = 846;
    public static int nscreenW = 1504;

    /// <summary>Hears the sounds while no battle's camera does.</summary>
    public static SoundListener? audioListener;

    private SceneObject? ownRoot;

    public static UI_Root Instance => instance_ ??= new UI_Root();

    /// <summary>The root object. The first one who needs it brings it on the stage, and the lobby hub with it.</summary>
    public SceneObject go => ownRoot.Alive() ? ownRoot : Templates.Load(Template).Copy();

    public SceneObject tsSubPanel { get; private set; } = null!;

    /// <summary>They hide how a battle goes that was taken away, and draw apart by themselves.</summary>
    public SceneObject screenTopCover { get; private set; } = null!;

    public SceneObject screenBottomCover { get; private set; } = null!;

    public void OnLoadResult(SceneObject root, SceneObject tsPanel, SoundListener theAudioListener, SceneObject topCover, SceneObject bottomCover)
    {
        (ownRoot, tsSubPanel, screenTopCover, screenBottomCover) = (root, tsPanel, topCover, bottomCover);
        AudioManager.currentListener = audioListener = theAudioListener;
    }

    public static void End()
    {
        if (instance_?.ownRoot is { } root && root.Alive())
        {
            root.ReleaseNow();
        }

        instance_ = null;
        UI_PrefabMgr.forgetStates();
    }
}
