namespace Ostrel;

/// <summary>Where a unit goes: another monster, or a fixed point with a name.</summary>
public sealed class AgentAndTransform
{
    public Monster? monster;

    /// <summary>The target's own logic, when the target is a unit that has one.</summary>
    public IAgent? agent;
    public string transformName_ = "";
    public AstarDef.V2 transformPos_;

    public AstarDef.V2 posV2
    {
        get => monster is null ? transformPos_ : monster.logicPosV2;
        set => transformPos_ = value;
    }

    public string transformName
    {
        get => monster is null ? transformName_ : monster.name;
        set => transformName_ = value;
    }

    /// <summary>Monsters are compared by id, points by their place; names and logics don't count.</summary>
    public static bool operator ==(AgentAndTransform? a, AgentAndTransform? b)
    {
        if (a is null || b is null)
        {
            return a is null && b is null;
        }

        if (a.monster is null || b.monster is null)
        {
            return a.monster is null && b.monster is null && a.transformPos_ == b.transformPos_;
        }

        return a.monster.monsterID == b.monster.monsterID;
    }

    public static bool operator !=(AgentAndTransform? a, AgentAndTransform? b) => !(a == b);

    public override bool Equals(object? obj)
    {
        Logger.Assert(false, "Use ==");
        return false;
    }

    public override int GetHashCode()
    {
        Logger.Assert(false, "not support");
        return 0;
    }

    public override string? ToString() => transformName;
}
