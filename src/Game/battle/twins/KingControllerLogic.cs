/*
 * Declares a king's behavior, found under BehaviourID.KingCtr, which ties the king's monster to
 * its side in kingPos.
 */
namespace Ostrel.Game;

/// <summary>The logic half of a king: whom it fights and who attacks it.</summary>
public partial class KingControllerLogic : LogicBehaviour
{
    public class AttackerInfo
    {
        public Monster monster;
    }

    public Monster myData;
    public KingBattle.KingPos kingPos;
    public BehaviourID logicBehaviourID() => BehaviourID.KingCtr;

    public void battleStart(Monster monster, AttackKing ak) => throw new NotImplementedException();
    /// <summary>
    /// Static and given both monsters, so it can be asked without a controller at hand.
    /// </summary>
    public static bool monsterInRangeUI(Monster m, Monster king) => throw new NotImplementedException();
    /// <summary>
    /// The flag separates a target picked by the user from one chosen by the logic.
    /// </summary>
    public bool changeAttackTarget(Monster attackingMonster, bool userSelect) => throw new NotImplementedException();
    public static int nearbyAttackingKing(KingBattle.KingPos fighterKingPos, AstarDef.V2 fromPos) => throw new NotImplementedException();
    public void fixedUpdate(LogicObject owner) => throw new NotImplementedException();
    public void logicDestroy() => throw new NotImplementedException();
}
