namespace Ostrel;

/// <summary>A unit's logic as its states and path finding see it.</summary>
public interface IAgent
{
    AgentAndTransform? getTarget();
    bool setTarget(AgentAndTransform? targetNPC);
    AstarCylinderObject getPathFinder();
    void transitionWithCondition(AgentConditionID conditionID);
    Monster getMonsterData();
    string name();
    void attachAttacker(IAgent attacker);
    void detachAttacker(IAgent attacker);
    LinkedList<IAgent> getAttackers();

    /// <summary>The waypoint to go to next, or null.</summary>
    LinkedListNode<AgentAndTransform>? getWaypoint();
    void pkWalk(string targetName, AstarDef.V2 targetPos);
    void setWalkEnterPos(AstarDef.V2 pos);
    void goAndAttackKing(AttackKing? attackKing, Monster? targetKing, Monster monster);
}
