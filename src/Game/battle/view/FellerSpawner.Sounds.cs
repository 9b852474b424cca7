/*
 * Plays the axe sound for one randomly picked lumberjack at a time, following the time of his chop
 * clip. OnUpdate calls it while the forest is shown; after a strike it waits two to five seconds
 * and picks anew.
 */
namespace Ostrel.Game;

// A whole forest at work is heard as one axe after another.
public sealed partial class FellerSpawner
{
    /// <summary>Into the clip, when the axe meets the tree.</summary>
    private const float StrikeSeconds = 0.7f;
    private const float ShortestPause = 2, LongestPause = 5;

    private static readonly int strike = AudioElement.idOf("lumberjack strikes");

    private ClipState? chopping;
    private SceneObject? chopper;
    private float lastTime_;
    private float nextStrike;

    private void soundChopping()
    {
        if (Frame.RealTime < nextStrike)
        {
            return;
        }

        if (!chopper.Alive())
        {
            // May give null, with nobody there or a model still loading; the next call then picks
            // again.
            chopper = felling_objs_.Values.ElementAtOrDefault(Random.Shared.Next(Math.Max(1, felling_objs_.Count)));
            chopping = chopper.Alive() ? chopper.Get<ModelAnimation>()?[ChopClip] : null;
            // Keeps a clip picked at 0.9 from counting as having just passed 0.7.
            lastTime_ = float.MaxValue;
        }

        var time = chopping?.Time ?? 0;
        if (lastTime_ < StrikeSeconds && time >= StrikeSeconds)
        {
            if (chopper.Alive() && CameraHelper.isInVision(chopper.Position, false))
            {
                AudioManager.playAudioAt(strike, chopper.Position, 0);
            }

            // Runs for a strike out of sight too, which passes unheard.
            nextStrike = Frame.RealTime + float.Lerp(ShortestPause, LongestPause, Random.Shared.NextSingle());
            chopper = null;
        }

        lastTime_ = time;
    }
}
