namespace Ostrel.Game;

/// <summary>A sound that is the same everywhere, like a button's.</summary>
public sealed class UIAudioPlayer : BasePlayer
{
    public UIAudioPlayer(string audioName, SceneObject parent) : base(audioName, parent) => source_.Positional = false;

    public override AudioPlayMode getType() => AudioPlayMode.k2DAudio;

    protected override void sound(Vector3 position)
    {
        owner_game_object_.Active = true;
        source_.PlayOnce(clip_);
    }
}
