namespace Ostrel;

/// <summary>Places creeps at the start of a lane and sets them on their way.</summary>
public sealed class CreepSpawnerLogic
{
    /// <summary>Creeps come in within so much of the middle of their entry, on each axis.</summary>
    public const int kRangeX = 6500, kRangeZ = 5000;
    private const int kMaxOffset = 200;

    private AgentAndTransform[] waypoints_ = null!;
    private V2 position_;
    private int offset_index_;

    public AgentAndTransform[] waypoints => waypoints_;

    private static int[] offsets => Battle.Current.creepOffsets ??= drawOffsets();

    public void init(Vector3 position, AgentAndTransform[] waypoints)
    {
        position_ = AstarDef.v3ToV2(position);
        waypoints_ = waypoints;
        offset_index_ = 0;

        // Their draws belong to the battle's beginning.
        _ = offsets;
    }

    /// <summary>In a PK the creep joins its side's line-up instead.</summary>
    public void spawn(AgentManager<CreepLogic> creepMgr, Monster monsterData, bool pk, byte playerPos)
    {
        var point = pk ? PKManagerLogic.getLineupPosition(monsterData.kingPos) : position_ + nextOffset();
        monsterData.setPosition(point, false);
        var creep = monsterData.addLogicBehaviour<CreepLogic>();
        if (creep == null)
        {
            Logger.Log($"spawn failed, pk:{pk}, monster:{monsterData.name} destroyed:{monsterData.destroyed} dead:{monsterData.isDead}");
            return;
        }

        Logger.Log($"spawn, pk:{pk}, monster:{monsterData.name}");
        creep.init(creepMgr, waypoints_, monsterData, playerPos);
    }

    /// <summary>Every round the creeps take the same places in the same order.</summary>
    public void resetWaypointIndex() => offset_index_ = 0;

    public void logicDestroy()
    {
        offset_index_ = 0;
        waypoints_ = null!;
    }

    private V2 nextOffset()
    {
        V2 offset = new(offsets[offset_index_], offsets[offset_index_ + 1]);
        offset_index_ = (offset_index_ + 2) % kMaxOffset;
        return offset;
    }

    private static int[] drawOffsets()
    {
        var offsets = new int[kMaxOffset];
        for (var i = 0; i < kMaxOffset; i += 2)
        {
            offsets[i] = AgentHelper.RandomRange(-kRangeX, kRangeX);
            offsets[i + 1] = AgentHelper.RandomRange(-kRangeZ, kRangeZ);
        }

        return offsets;
    }
}
