namespace Ostrel.Engine;

/// <summary>What is being loaded; looked at once a frame.</summary>
internal static class Requests
{
    private static readonly List<Func<bool>> running = new();

    internal static bool Any => running.Count > 0;

    internal static void Add(Func<bool> poll) => running.Add(poll);

    internal static void Step()
    {
        // What a finished request starts is looked at in the next frame.
        for (var i = running.Count - 1; i >= 0; i--)
        {
            if (running[i]())
            {
                running.RemoveAt(i);
            }
        }
    }
}
