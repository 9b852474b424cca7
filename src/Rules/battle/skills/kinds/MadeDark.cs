/*
 * After a kill, the carrier summons monsterName at the spot where the victim lies, and the cap is
 * applied afterwards.
 */
namespace Ostrel;

/// <summary>Raises a unit where a victim of the carrier fell; one too many ends the oldest.</summary>
public class MadeDark : HookSkill
{
    public string monsterName;
    public ProtectedInt maxCount = 0;

    public override SkillComputer stubClone() => new MadeDark { monsterName = monsterName, maxCount = maxCount };

    public override bool checkSub() => SkillParameters.accept(
        !string.IsNullOrEmpty(monsterName) && maxCount > 0,
        $"monsterName={monsterName} maxCount={maxCount}");

    public override void fightEndComputeForDead(Monster monster, Monster targetMonster, ComputeFactor? factor)
    {
        if (!targetMonster.isDead || ComputeContext.battleManager.table == null)
        {
            return;
        }

        var summoned = monster.summon(monsterName);
        // Without a new unit, nothing is placed and the cap is left alone.
        if (summoned == null)
        {
            return;
        }

        summoned.setPosition(targetMonster.logicPosV2, false);
        // With maxCount 3, a list of four loses its first entry; one call ends at most one unit.
        if (monster.summonMonsters is { } all && all.Count > maxCount)
        {
            all[0].setDead(Monster.DeadCaller.Skill);
        }

        show(monster, summoned, Monster.SkillType.kSummonFront);
    }
}
