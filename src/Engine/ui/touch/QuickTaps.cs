namespace Ostrel.Engine;

/// <summary>
/// Quick taps on one place mean one thing. If it closes under the first of them, the next one would go through to what it covered; nobody
/// could have seen that, so it isn't meant.
/// </summary>
internal sealed class QuickTaps
{
    /// <summary>Between two of them: less than it takes to see that something has gone, and to press again.</summary>
    private const float Pause = 0.35f;

    /// <summary>So long after the one that counted. Whoever goes on means what he sees.</summary>
    private const float Longest = 0.7f;

    /// <summary>In units: a finger doesn't come down twice on the same point.</summary>
    private const float Near = 30;

    private TouchArea[] covered = [];
    private Vector2 place;
    private float counted, last;

    /// <summary>Whether a touch that begins now was meant for what lay over the area.</summary>
    internal bool GoThroughTo(TouchArea? area, Vector2 pixel)
    {
        var (now, before) = (Frame.RealTime, last);
        last = now;
        if (area != null && covered.Contains(area) && now - before < Pause && now - counted < Longest
            && Vector2.Distance(pixel, place) < Near * InterfaceRoot.PixelsPerUnit)
        {
            return true;
        }

        var point = InterfaceRoot.ToWorld(pixel);
        covered = TouchArea.Known.Where(other => other != area && other.Covers(point)).ToArray();
        (place, counted) = (pixel, now);
        return false;
    }
}
