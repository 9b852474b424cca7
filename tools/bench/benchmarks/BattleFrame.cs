namespace Ostrel.Bench;

/// <summary>
/// One logic frame of path finding, walking and view search on the ground of the big map, with a thousand units that walk, meet,
/// fight and walk on, next to a plain A* that plans each of their ways once. The plain one leads nobody around others and sees no enemy.
/// </summary>
public sealed class BattleFrame : Benchmark
{
    private const int UnitsPerLane = 125;
    private const int FramesToSettle = 640;
    private const int FramesToRecord = 256;

    public override string Title => "Battle frame, 1,000 units";

    public override IEnumerable<Way> Ways()
    {
        var crowd = new Crowd(UnitsPerLane);
        for (var i = 0; i < FramesToSettle; i++)
        {
            crowd.Frame();
        }

        var requests = new List<PlainAstar.Request>[FramesToRecord];
        for (var i = 0; i < FramesToRecord; i++)
        {
            crowd.Frame();
            requests[i] = crowd.WaysBegun();
        }

        var plain = new PlainAstar();
        var at = 0;
        yield return new Way("plain A*, each way planned once", 1, () => plain.Find(requests[at++ % FramesToRecord]));
        yield return new Way("path finding, walking and view search", 1, () =>
        {
            crowd.Frame();
            return crowd;
        });
    }
}
