namespace Ostrel.Game;

/// <summary>Whether an effect can be seen. Fights off the screen keep none at work.</summary>
internal static class EffectSight
{
    /// <summary>Where no battle camera looks, as on a stage, everything counts as seen.</summary>
    internal static bool sees(Vector3 position) =>
        CameraHelper.kVisibleDetector is not { } detector || !detector.Alive() || detector.isInVision(position, false);

    /// <summary>
    /// Of a fight one hears what one sees. Against the computer, and in replays, nothing is hidden, and eight lanes at once would leave no
    /// room for the sounds of the one that the player looks at.
    /// </summary>
    /// <param name="id">The sound's number.</param>
    internal static void sound(int id, Vector3 position, float delay)
    {
        if (sees(position))
        {
            AudioManager.playAudioAt(id, position, delay);
        }
    }
}
