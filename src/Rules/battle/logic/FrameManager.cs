/*
 * Converts between logic frames and time, and holds the play speed of the current battle. The
 * conversions use the fixed rate and leave the play speed out; only adjustedFrameCount includes
 * it.
 */
namespace Ostrel;

/// <summary>The logic frame rate: 32 a second, times the play speed in a replay. Conversions truncate.</summary>
public static class FrameManager
{
    public enum PlaySpeed { Normal = 1, Double = 2, Three = 3, Quadruple = 4 }

    public const int kFixedFrameCount = 32;
    public const int kRenderFrameCount = 40;
    public const float kRenderFrameTime = 0.025f;
    public const int kRenderFrameTimeMS = 25;
    public const int kTimeUpFactor = 1000;
    public const float kTimeDownFactor = 0.001f;
    public const int kDesignWidth = 1280;
    public const int kDesignHeight = 720;

    /// <summary>Can be changed only while a record plays.</summary>
    public static PlaySpeed playSpeed
    {
        get => Battle.Current.playSpeed;
        // Outside a replay the new value is silently ignored.
        set
        {
            if (isReplaying)
            {
                Battle.Current.playSpeed = value;
            }
        }
    }

    public static int adjustedFrameCount => kFixedFrameCount * (int)playSpeed;

    private static bool isReplaying => ComputeContext.battleManager._replay;

    /// <summary>
    /// Multiplying first keeps the precision: 3 frames give 3000 / 32 = 93 ms. Above 2,147,483
    /// frames the product overflows int.
    /// </summary>
    public static int fixedFrameToMS(int frames) => frames * kTimeUpFactor / kFixedFrameCount;

    public static int fixedFrameToSec(int frames) => frames / kFixedFrameCount;

    /// <summary>
    /// 100 ms give 3200 / 32's inverse step, 3200 / 1000 = 3 frames, so a trip there and back can
    /// lose time.
    /// </summary>
    public static int msToFixedFrames(int ms) => ms * kFixedFrameCount / kTimeUpFactor;
}
