/*
 * Declares the PK phase as a behavior under BehaviourID.PKMan, next to static members that callers
 * reach without an instance.
 */
namespace Ostrel.Game;

/// <summary>The phase in which both sides' fighters meet on the PK ground.</summary>
public partial class PKManagerLogic : LogicBehaviour
{
    /// <summary>
    /// Static like pkGround, so both hold one value for the whole process and outlive any single
    /// instance.
    /// </summary>
    public static bool battling;
    public static AstarDef.V2 pkGround;
    public BehaviourID logicBehaviourID() => BehaviourID.PKMan;

    public static void startPK() => throw new NotImplementedException();
    public static AstarDef.V2 getLineupPosition(KingBattle.KingPos kingPos) => throw new NotImplementedException();
    public static void reportResult() => throw new NotImplementedException();
    public static void resetPKPosition() => throw new NotImplementedException();
    /// <summary>
    /// Both out values are assigned on every normal return, so callers need not set them first.
    /// </summary>
    public static void nextTarget(Monster monster, AstarDef.V2 reachedTarget, bool battleFinished, out string name, out AstarDef.V2 pos) => throw new NotImplementedException();
    public void fixedUpdate(LogicObject owner) => throw new NotImplementedException();
    public void logicDestroy() => throw new NotImplementedException();
}
