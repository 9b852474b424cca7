/*
 * Declares what a fighter has beyond AgentLogic: a place and facing of its own, the way to a
 * portal, and overrides for waypoints, the king's attack and behavior.
 */
namespace Ostrel.Game;

/// <summary>The logic half of a fighter.</summary>
public partial class FighterLogic : AgentLogic
{
    public AstarDef.V2 OriginalPositionV2 { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public int OriginalEulerAngleY { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public void initPortal(PortalMonitorLogic monitor) => throw new NotImplementedException();
    public void changeStateToIdle() => throw new NotImplementedException();
    /// <summary>
    /// The angle is in degrees, like the -90 and 90 used for facing in the camps.
    /// </summary>
    public void moveToDestination(AstarDef.V2 posV2, int eulerAngleY) => throw new NotImplementedException();
    public void walkToPortal() => throw new NotImplementedException();
    /// <summary>
    /// Returns a list node instead of its value, so a caller can step on to the next waypoint.
    /// </summary>
    public override LinkedListNode<AgentAndTransform> getWaypoint() => throw new NotImplementedException();
    public override void goAndAttackKing(AttackKing attackKing, Monster targetKing, Monster monster) => throw new NotImplementedException();
    public override void generateBehavior() => throw new NotImplementedException();
}
