using System.Diagnostics;

namespace Ostrel.Server;

/// <summary>
/// How many bytes a link may send whatever else comes from its address: more than a player's game does, with a voice now and then. So a flood
/// from his own school or house doesn't keep him waiting.
/// </summary>
internal sealed class Allowance
{
    private const double InSecond = 8 << 10, Most = 64 << 10;

    /// <summary>Enough to log in. Whoever opens link after link gets little.</summary>
    private double left = 8 << 10;
    private long since = Stopwatch.GetTimestamp();

    /// <returns>How many of them are too many.</returns>
    public double Exceed(int bytes)
    {
        left = Math.Min(Most, left + (Stopwatch.GetElapsedTime(since).TotalSeconds * InSecond));
        since = Stopwatch.GetTimestamp();
        var excess = Math.Max(0, bytes - left);
        left -= bytes - excess;
        return excess;
    }
}
