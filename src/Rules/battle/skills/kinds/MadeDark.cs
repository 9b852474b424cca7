namespace Ostrel;

/// <summary>Raises a unit where a victim of the carrier fell; the sixth one ends the oldest.</summary>
public class MadeDark : HookSkill
{
    private const int mostSummons = 5;

    public string monsterName;
    public ProtectedInt maxCount = 0;

    public override SkillComputer stubClone() => new MadeDark { monsterName = monsterName };

    public override bool checkSub() => SkillParameters.accept(!string.IsNullOrEmpty(monsterName), $"monsterName={monsterName}");

    public override void fightEndComputeForDead(Monster monster, Monster targetMonster, ComputeFactor? factor)
    {
        if (!targetMonster.isDead || ComputeContext.battleManager.table == null)
        {
            return;
        }

        var summoned = monster.summon(monsterName);
        if (summoned == null)
        {
            return;
        }

        summoned.setPosition(targetMonster.logicPosV2, false);
        if (monster.summonMonsters?.Count > mostSummons)
        {
            monster.summonMonsters[0].setDead(Monster.DeadCaller.Skill);
        }

        show(monster, summoned, Monster.SkillType.kSummonFront);
    }
}
