namespace Ostrel;

/// <summary>A component of a logic object, run once per logic frame on the logic thread.</summary>
public interface LogicBehaviour
{
    void fixedUpdate(LogicObject lo);

    /// <summary>The owner is being destroyed: release what the behaviour holds. A mere removal doesn't call it.</summary>
    void logicDestroy();

    /// <summary>The sort key among the owner's behaviours; constant for a behaviour.</summary>
    BehaviourID logicBehaviourID();
}
