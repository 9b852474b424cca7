namespace Ostrel.Game;

/// <summary>What is left of a time, as all screens write it.</summary>
public static class TimeText
{
    public static string Hours(int seconds) => $"{seconds / 3600:00}:{Minutes(seconds % 3600)}";

    public static string Minutes(int seconds) => $"{seconds / 60:00}:{seconds % 60:00}";
}
