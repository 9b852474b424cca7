/*
 * Queues the loss of point on up to count units near the attacker in one fightCompute call, and
 * takes the mana once for the whole volley instead of once for each unit.
 */
namespace Ostrel.Game;

/// <summary>From the second attack on, spends mana to hit several enemies around the attacker as well.</summary>
public class FanOfKnives : HookSkill
{
    public ProtectedInt mana = 0;
    public ProtectedInt count = 0;
    public ProtectedInt point = 0;

    public override SkillComputer stubClone() => new FanOfKnives { mana = mana, count = count, point = point };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && count > 0 && range > 0,
        $"mana={mana} count={count} range={range}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (monster.attackCount < 2 || monster.residualMP < mana)
        {
            return;
        }
        using var hits = HitList.take();
        foreach (var unit in monster.searchSurroundings(true, false, range, 111130))
        {
            // Passed over before the list grows, so an immune unit takes up none of the count.
            if (unit.isMagicImmune)
            {
                continue;
            }
            unit.queueHP(-point, delayFrame, monster, 18);
            hits.units.Add(unit);
            if (hits.units.Count == count)
            {
                break;
            }
        }
        // If nobody was hit, the mana stays. With residualMP 100 and mana 30, one hit or five
        // leave 70.
        if (hits.units.Count > 0)
        {
            monster.residualMP -= mana;
            show(monster, hits.units, MsgLevel.Animation);
        }
    }
}
