namespace Ostrel;

/// <summary>
/// Releases a round's attackers onto a seat's lane one after the other. Order and spacing are part
/// of the battle that all clients share.
/// </summary>
public sealed class AssailantGenerator : IDisposable
{
    private const int FramesBetween = 3;
    private const int Near = 1;

    private readonly CreepGenerator builder_;
    private readonly LinkedList<Monster> monsters_ = new();
    private bool is_completed_;
    private int next_generate_frame_;

    public AssailantGenerator(CreepGenerator builder) => builder_ = builder;

    /// <summary>Queues near wood monsters, then computer monsters, then all other wood monsters. Monsters still queued are dropped.</summary>
    public void initGenerator(List<Monster>? computerMonsters, List<Monster>? woodMonsters)
    {
        is_completed_ = false;
        monsters_.Clear();
        queueWood(woodMonsters, near: true);
        foreach (var monster in computerMonsters ?? [])
        {
            monsters_.AddLast(monster);
        }

        queueWood(woodMonsters, near: false);
        next_generate_frame_ = LogicTime.frameCount;
    }

    /// <summary>Called in every logic frame; releases at most one monster.</summary>
    public void generatePerioldly()
    {
        if (is_completed_ || monsters_.Count == 0 || !checkTime())
        {
            return;
        }

        var monster = monsters_.First!.Value;
        monsters_.RemoveFirst();
        is_completed_ = monsters_.Count == 0;
        builder_.buildCreep(monster);
    }

    /// <summary>True from the frame of the last release until the next fill; never after a fill without monsters.</summary>
    public bool isCompleted() => is_completed_;

    public bool checkTime()
    {
        if (LogicTime.frameCount < next_generate_frame_)
        {
            return false;
        }

        next_generate_frame_ = LogicTime.frameCount + FramesBetween;
        return true;
    }

    public void Dispose() => monsters_.Clear();

    private void queueWood(List<Monster>? woodMonsters, bool near)
    {
        foreach (var monster in woodMonsters ?? [])
        {
            if (monster.basicFarOrNear == Near != near)
            {
                continue;
            }

            Logger.Log($"initGenerator, wood monster:{monster.name}");
            monsters_.AddLast(monster);
        }
    }
}
