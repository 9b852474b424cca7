namespace Ostrel.Game;

/// <summary>Whether an effect can be seen. Fights off the screen keep none at work.</summary>
internal static class EffectSight
{
    /// <summary>Where no battle camera looks, as on a stage, everything counts as seen.</summary>
    internal static bool sees(Vector3 position) =>
        CameraHelper.kVisibleDetector is not { } detector || !detector.Alive() || detector.isInVision(position, false);
}
