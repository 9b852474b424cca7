namespace Ostrel;

/// <summary>The states of a unit; also the slots of its state machine.</summary>
public enum AgentStateID : byte
{
    None = 0,
    Idle = 1,
    Walk = 2,
    Attack = 3,
    WalkToPortal = 4,
    Leak = 5,
    WalkToPKPoint = 6,
    Dead = 7,
    kSkillState = 8,
    kHideState = 9,
    kImmoveable = 10,
    kTravel = 11,
    kMaxID = 20,
}

/// <summary>What a state reports to its unit when its phase is over.</summary>
public enum AgentConditionID : byte
{
    None = 0,
    SawAgent = 1,
    ReachedAgent = 2,
    LostAgent = 3,
    kMaxID = 5,
}
