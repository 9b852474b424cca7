namespace Ostrel.Game;

/// <summary>The root of a battle scene: names the seats' views and the two sides' wood stages.</summary>
public sealed partial class Participant : Component
{
    private static Participant? kInstance_;

    /// <summary>By seat: index = seat - 1; on the small map west, then east.</summary>
    public PlayerController[] players = [];
    public SceneObject eastWoodStage;
    public SceneObject westWoodStage;

    /// <summary>Scenery of which each side sees its half; may be missing.</summary>
    public SceneObject? environment;
    public Vector3 evn_effect_location;

    /// <summary>Opposite corners, x and z, of the ground that the camera may look at.</summary>
    public Vector2 cameraFrom, cameraTo;

    /// <summary>The side whose half of the scenery shows.</summary>
    private KingBattle.KingPos east_or_west_;
    private EnvController? env_controller_;

    /// <summary>Who heard before the battle.</summary>
    private SoundListener? previous_audio_listener_;

    /// <summary>None while no battle scene is up.</summary>
    public static Participant? getInstance => kInstance_.Alive() ? kInstance_ : null;

    public void showMyTeam(KingBattle.KingPos side)
    {
        east_or_west_ = side;
        showTeam(side);
    }

    private void showTeam(KingBattle.KingPos side)
    {
        if (side == KingBattle.KingPos.East)
        {
            env_controller_?.showRight();
        }
        else
        {
            env_controller_?.showLeft();
        }
    }

    protected override void OnCreated()
    {
        App.Instance.players = players;
        kInstance_ = this;
        if (Object.Parent?.GetInTree<SoundListener>() is { } camera)
        {
            previous_audio_listener_ = AudioManager.currentListener;
            AudioManager.currentListener = camera;
        }
    }

    protected override void OnStarted()
    {
        if (environment != null)
        {
            env_controller_ = environment.Copy(parent: Object, position: evn_effect_location).Get<EnvController>();
            showTeam(east_or_west_);
        }
    }

    protected override void OnDisabled()
    {
        kInstance_ = null;
        AudioManager.currentListener = previous_audio_listener_;
    }
}
