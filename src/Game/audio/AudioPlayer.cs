namespace Ostrel.Game;

/// <summary>A sound of the field, heard from its place.</summary>
public sealed class AudioPlayer : BasePlayer
{
    private const float FullWithin = 7, SilentFrom = 300;

    /// <summary>A blow that is heard twenty times a second must not be the same one each time.</summary>
    private const float LowestPitch = 0.92f, HighestPitch = 1.08f;

    public AudioPlayer(string audioName, SceneObject parent) : base(audioName, parent)
    {
        (source_.FullWithin, source_.SilentFrom, source_.Volume) = (FullWithin, SilentFrom, 1);
    }

    public override AudioPlayMode getType() => AudioPlayMode.k3DAudio;

    protected override void sound(Vector3 position)
    {
        owner_game_object_.Active = true;
        owner_game_object_.Position = position;

        // A crowd is heard as one: ten equal blows at once must not drown the music.
        var share = 1 / MathF.Sqrt(1 + source_.Playing);
        source_.PlayOnce(clip_, float.Lerp(LowestPitch, HighestPitch, Random.Shared.NextSingle()), share);
    }
}
