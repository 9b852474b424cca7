/*
 * Queues a heal for the carrier at the end of each attack whose number is a multiple of count.
 */
namespace Ostrel;

/// <summary>Heals the carrier with every n-th attack.</summary>
public class Bite : HookSkill
{
    public ProtectedInt count = 0;
    public ProtectedInt hp = 0;

    public override SkillComputer stubClone() => new Bite { count = count, hp = hp };

    public override bool checkSub() => SkillParameters.accept(count > 0 && hp > 0, $"count={count} hp={hp}");

    public override void fightEndCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        // With a count of 3, attacks 3, 6 and 9 heal. checkSub keeps count above zero, which the
        // remainder needs.
        if (!monster.isDead && monster.attackCount % count == 0)
        {
            monster.queueHP(hp, factor.hpChangeDelayFrame, monster, 11);
        }
    }
}
