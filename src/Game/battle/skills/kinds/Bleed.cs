/*
 * Punishes the targets of a badly hurt carrier with two effects that end separately. fightCompute
 * starts both on a hit; removeTimeLimitSkill gives the attack rate back, and removeMonsterID the
 * health rate. Each ending passes the opposite of the starting amount, so the parameters must not
 * change in between.
 */
namespace Ostrel.Game;

/// <summary>While the carrier is badly hurt, its hits make the target attack slower and bleed.</summary>
/// <remarks>The slow is one for all carriers of the skill; each carrier lets its targets bleed by itself.</remarks>
public class Bleed : HookSkill
{
    public ProtectedInt hpPercent = 0;
    public ProtectedInt hpChangeRate = 0;
    public ProtectedInt attackRate = 0;
    public ProtectedInt durationMS = 0;

    private readonly LinkedList<IntKeyValuePair> monsterIDs = new();

    public override SkillComputer stubClone() => new Bleed
    {
        hpPercent = hpPercent,
        hpChangeRate = hpChangeRate,
        attackRate = attackRate,
        durationMS = durationMS,
    };

    public override bool checkSub() => SkillParameters.accept(
        hpPercent > 0 && hpChangeRate > 0 && attackRate > 0 && durationMS > 0,
        $"hpPercent={hpPercent} hpChangeRate={hpChangeRate} attackRate={attackRate} durationMS={durationMS}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        // With hp 500 and hpPercent 30 the limit is 150: a carrier at 151 does nothing more, one
        // at 150 goes on.
        if (monster.residualHP > monster.hp * hpPercent / 100)
        {
            return;
        }

        var isNew = layOrRenew(targetMonster, monster);
        if (!findMonsterID(monsterIDs, targetMonster.monsterID))
        {
            targetMonster.changeHPRate(-hpChangeRate, this);
        }

        targetMonster.lastMonster = monster;
        // A renewed slow skips this, so repeated hits do not add up and one removal restores the
        // full rate.
        if (isNew)
        {
            targetMonster.setAttackRate(-attackRate, 10);
            show(monster, targetMonster);
        }
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        monster.setAttackRate(attackRate, 11);
        hide(monster);
        return true;
    }

    public override bool removeMonsterID()
    {
        // When the helper returns null, no health rate is restored. The result is true once no
        // target is left in the list.
        removeMonsterID(monsterIDs, durationMS)?.changeHPRate(hpChangeRate, this);
        return monsterIDs.Count == 0;
    }

    public override void resetSkill(Monster monster) => monsterIDs.Clear();
}
