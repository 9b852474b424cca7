/*
 * Declares a king's attack as a behavior found under BehaviourID.KA, with the current opponent in
 * enemy.
 */
namespace Ostrel.Game;

/// <summary>A king's own fight against one attacker at a time.</summary>
public partial class KingAttackerLogic : LogicBehaviour
{
    /// <summary>
    /// The values are set by hand and leave out 2 and 3, so do not count through them.
    /// </summary>
    public enum Status { NONE = 0, WALK = 1, ATTACK = 4 }

    public Monster enemy;
    public BehaviourID logicBehaviourID() => BehaviourID.KA;

    public void walk(Monster myData) => throw new NotImplementedException();
    public void startAttack(Monster myData, Monster enemyData, KingBattle.KingPos kingPos) => throw new NotImplementedException();
    public void endAttack(Status newS) => throw new NotImplementedException();
    public void fixedUpdate(LogicObject owner) => throw new NotImplementedException();
    public void logicDestroy() => throw new NotImplementedException();
}
