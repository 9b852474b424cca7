namespace Ostrel.Game;

/// <summary>Gives the player spoken and written hints during a battle. A new battle makes a new one.</summary>
public sealed class TipsManager : IDisposable
{
    /// <summary>More than there are children: every hint gets its turn in each frame, and the whole never ends.</summary>
    private const int kMax = 30;
    private const int GroupMax = 10;

    /// <summary>From this level on players know the game.</summary>
    private const int Experienced = 2;

    private static TipsManager? kInstance_;

    private readonly List<ITips> tips_ = [];
    private readonly TreeBuilder tree_builder_ = new();
    private readonly ITreeNode tip_tree_;
    private readonly SceneObject updater_ = new("__TIPS_ROOT__");

    private TipsManager()
    {
        tree_builder_.parallel("Root", kMax, kMax);
        tree_builder_.sequence("startup sequence");
        tips_.Add(new StartupTips(tree_builder_));
        tree_builder_.end().parallel("player tips parallel", GroupMax, GroupMax);
        tips_.Add(new PlayerTips(tree_builder_));
        tree_builder_.end();
        if (PlayerManager.myPlayer?.level < Experienced)
        {
            tree_builder_.parallel("system tips parallel", GroupMax, GroupMax);
            tips_.Add(new SystemTips(tree_builder_));
            tree_builder_.end();
        }

        tip_tree_ = tree_builder_.end().build();
        updater_.Add<TipsUpdate>().onUpdate += tick;
    }

    public static TipsManager initManager() => kInstance_ ??= new TipsManager();

    public static void finiManager()
    {
        kInstance_?.Dispose();
        kInstance_ = null;
    }

    public void Dispose()
    {
        TipsAudioPlayer.stop();
        updater_.ReleaseNow();
        tree_builder_.Dispose();
        foreach (var tips in tips_)
        {
            tips.Dispose();
        }

        tips_.Clear();
    }

    /// <summary>Shows a hint above the battle, and speaks it if nothing else is being said.</summary>
    internal static void tell(string key, int audioID, bool playAudio)
    {
        UIManager.ShowAlertMsg(Texts.Get("SystemMsgTitle") + Texts.Get(key));
        if (playAudio)
        {
            TutorialIDHelper.playAudio(audioID, false);
        }
    }

    private void tick()
    {
        if (!App._pvcPaused)
        {
            tip_tree_.tick(new TimeData(Frame.Delta));
        }
    }
}
