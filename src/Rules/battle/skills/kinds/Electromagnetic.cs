namespace Ostrel;

/// <summary>Gains mana with every attack and discharges it in stronger ones.</summary>
public class Electromagnetic : HookSkill
{
    /// <summary>Up to this version of the battle logic bosses take no discharge.</summary>
    private const int lastVersionSparingBosses = 10;

    public ProtectedInt mana = 0;
    public ProtectedInt point = 0;
    public ProtectedInt manaPoint = 0;

    public override SkillComputer stubClone() => new Electromagnetic { mana = mana, point = point, manaPoint = manaPoint };

    public override bool checkSub() => SkillParameters.accept(
        point > 0 && mana > 0 && manaPoint > 0,
        $"point={point} mana={mana} manaPoint={manaPoint}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        monster.residualMP += manaPoint;
        if (BattleMode.logicVersion <= lastVersionSparingBosses && targetMonster.isBoss)
        {
            return;
        }

        if (monster.residualMP < mana)
        {
            return;
        }

        factor.increaseAttackPoint += point;
        monster.residualMP -= mana;
        if (hasEffects())
        {
            show(monster, targetMonster);
        }
    }
}
