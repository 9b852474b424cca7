/*
 * Summons up to count units of one kind when the carrier dies, and shows the effect on the
 * carrier's list of summoned units.
 */
namespace Ostrel;

/// <summary>Units rise where the carrier dies.</summary>
public class DeadSummon : HookSkill
{
    public string monsterName;
    public ProtectedInt count = 0;

    public override SkillComputer stubClone() => new DeadSummon { monsterName = monsterName, count = count };

    public override bool checkSub() => SkillParameters.accept(
        !string.IsNullOrEmpty(monsterName) && count > 0,
        $"monsterName={monsterName} count={count}");

    public override void deadCompute(Monster monster)
    {
        monster.summonMonsters ??= [];
        lock (Table._tl)
        {
            // The condition does the work, so the body is empty: the first failed summon ends the
            // loop. With count 3 and a null on the second call, one unit rises.
            for (var i = 0; i < count && monster.summon(monsterName) != null; i++)
            {
            }
        }

        if (hasEffects())
        {
            show(monster, monster.summonMonsters, MsgLevel.Effect, Monster.SkillType.kSummonFront);
        }
    }
}
