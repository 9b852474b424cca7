namespace Ostrel.Engine;

/// <summary>What is laid out before the frame is drawn: anchors from the top of the tree down, then arrangements from the innermost outwards, then lists.</summary>
internal static class LayoutQueue
{
    private static readonly List<Arrangement> waiting = new();

    internal static List<Anchor> Anchors { get; } = new();
    internal static List<ScrollView> Lists { get; } = new();

    internal static void Add(Arrangement arrangement) => waiting.Add(arrangement);

    internal static void Run()
    {
        for (var i = 0; i < Anchors.Count; i++)
        {
            Frame.Guard(Anchors[i], static anchor => ((Anchor)anchor).LayOut());
        }

        // Laying out an outer one does the inner ones first.
        for (var i = 0; i < waiting.Count; i++)
        {
            if (waiting[i].Waiting && waiting[i].Working)
            {
                Frame.Guard(waiting[i], static arrangement => ((Arrangement)arrangement).LayOut());
            }
        }

        waiting.Clear();

        for (var i = 0; i < Lists.Count; i++)
        {
            Frame.Guard(Lists[i], static list => ((ScrollView)list).Settle());
        }
    }
}
