namespace Ostrel.Game;

/// <summary>The logic frame rate: 32 a second, times the play speed in a replay.</summary>
public partial class FrameManager
{
    public enum PlaySpeed { Normal = 1, Double = 2, Three = 3, Quadruple = 4 }

    public static int adjustedFrameCount => throw new NotImplementedException();
    public static int fixedFrameToMS(int frames) => throw new NotImplementedException();
}
