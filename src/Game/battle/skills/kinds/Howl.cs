/*
 * Walks the units around the attacker in fightCompute, queues the loss of point on up to count of
 * them, and then pays the mana once and stops the attack from continuing, but both only if
 * somebody was hit.
 */
namespace Ostrel.Game;

/// <summary>Spends mana to howl at several enemies around the attacker in place of its attack.</summary>
public class Howl : HookSkill
{
    public ProtectedInt mana = 0;
    public ProtectedInt count = 0;
    public ProtectedInt point = 0;
    public ProtectedInt mpRate = 0;

    public override SkillComputer stubClone() => new Howl { mana = mana, count = count, point = point, mpRate = mpRate };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && point > 0 && count > 0 && mpRate > 0,
        $"mana={mana} point={point} count={count} mpRate={mpRate}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (monster.isDead || monster.residualMP < mana)
        {
            return;
        }
        using var hits = HitList.take();
        foreach (var unit in monster.searchSurroundings(true, false, range, 111141))
        {
            // The test comes before the count, so with count 3 and one immune unit in range three
            // others can still be hit.
            if (unit.isMagicImmune)
            {
                continue;
            }
            unit.queueHP(-point, delayFrame, monster, 26);
            hits.units.Add(unit);
            if (hits.units.Count == count)
            {
                break;
            }
        }
        if (hits.units.Count > 0)
        {
            monster.residualMP -= mana;
            show(monster, hits.units, MsgLevel.Animation);
            // Stays untouched when the search finds nobody or only immune units, so the howl
            // replaces the attack only when it had an effect.
            factor.isContinue = false;
        }
    }
}
