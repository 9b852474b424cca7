namespace Ostrel.Game;

// A whole forest at work is heard as one axe after another.
public sealed partial class FellerSpawner
{
    /// <summary>Into the clip, when the axe meets the tree.</summary>
    private const float StrikeSeconds = 0.7f;
    private const float ShortestPause = 2, LongestPause = 5;

    private static readonly int strike = AudioElement.idOf("lumberjack strikes");

    private ClipState? chopping_;
    private SceneObject? chopper_;
    private float lastTime_;
    private float nextStrike_;

    private void soundChopping()
    {
        if (Frame.RealTime < nextStrike_)
        {
            return;
        }

        if (!chopper_.Alive())
        {
            chopper_ = felling_objs_.Values.ElementAtOrDefault(Random.Shared.Next(Math.Max(1, felling_objs_.Count)));
            chopping_ = chopper_.Alive() ? chopper_.Get<ModelAnimation>()?[ChopClip] : null;
            lastTime_ = float.MaxValue;
        }

        var time = chopping_?.Time ?? 0;
        if (lastTime_ < StrikeSeconds && time >= StrikeSeconds)
        {
            if (chopper_.Alive() && CameraHelper.isInVision(chopper_.Position, false))
            {
                AudioManager.playAudioAt(strike, chopper_.Position, 0);
            }

            nextStrike_ = Frame.RealTime + float.Lerp(ShortestPause, LongestPause, Random.Shared.NextSingle());
            chopper_ = null;
        }

        lastTime_ = time;
    }
}
