namespace Ostrel.Game;

/// <summary>The shop or platform that a mobile client runs under. A desktop has none, so nothing happens here.</summary>
public static partial class PlatformSupporter
{
    /// <summary>Places the platform's floating button, in shares of the screen.</summary>
    public static void showButton(float x, float y)
    {
    }

    public static void hideButton()
    {
    }

    public static void updateApi()
    {
    }

    public static void logout()
    {
    }
}
