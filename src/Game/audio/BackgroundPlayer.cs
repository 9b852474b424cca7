namespace Ostrel.Game;

/// <summary>Music: begins anew at its end, and stays below what happens.</summary>
public sealed class BackgroundPlayer : BasePlayer
{
    private const float Quieter = 0.6f;

    public BackgroundPlayer(string audioName, SceneObject parent) : base(audioName, parent)
    {
        source_.Positional = false;
        source_.Loop = true;
        source_.Volume *= Quieter;
        default_volume_ = source_.Volume;
    }

    public override AudioPlayMode getType() => AudioPlayMode.kBackground;

    protected override void sound(Vector3 position)
    {
        source_.Clip = clip_;
        owner_game_object_.Active = true;
        source_.Play();
    }

    /// <summary>Tunes are long: one that has ended is not kept.</summary>
    protected override void silence()
    {
        var forget = isPlaying;
        base.silence();
        if (forget)
        {
            source_.Clip = clip_ = null;
        }
    }
}
