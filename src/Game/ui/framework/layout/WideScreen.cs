namespace Ostrel.Game;

/// <summary>How much wider than the design a screen is.</summary>
internal static class WideScreen
{
    internal static bool is16To9Exceeded => Screen.Height > 0 && Screen.Height * 16 < Screen.Width * 9;

    /// <summary>In whole units, halves to the even one.</summary>
    internal static int halfWidth => (int)MathF.Round(UI_Root.nscreenW * 0.5f);
}
