namespace Ostrel.Engine;

/// <summary>All running routines, in the order of their start.</summary>
internal static class Routines
{
    private static readonly List<Routine> running = new();

    internal static void Add(Routine routine)
    {
        running.Add(routine);
        routine.Step();
    }

    internal static void Step(bool endOfFrame)
    {
        // Those that start on the way have had their step already.
        var count = running.Count;
        for (var i = 0; i < count; i++)
        {
            if (running[i].IsDue(endOfFrame))
            {
                running[i].Step();
            }
        }

        running.RemoveAll(static routine => routine.Done);
    }
}
