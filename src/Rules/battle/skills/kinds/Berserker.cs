namespace Ostrel;

/// <summary>The fewer hit points the carrier has left, the faster it attacks.</summary>
public class Berserker : HookSkill
{
    /// <summary>The percentages of the maximum hit points at which the levels begin, falling, and the levels' haste.</summary>
    public ProtectedInt[] hpPercents;
    public ProtectedInt[] atackSpeeds;

    /// <summary>The level whose haste the carrier holds; 0 for none.</summary>
    private int skillLevel;

    public override SkillComputer stubClone() => new Berserker { hpPercents = hpPercents, atackSpeeds = atackSpeeds };

    public override bool checkSub() => SkillParameters.accept(
        hpPercents is { Length: > 0 } && atackSpeeds != null && hpPercents.Length == atackSpeeds.Length,
        $"ranges={ConvertUtil.convertIntArrayToString(hpPercents)} percents={ConvertUtil.convertIntArrayToString(atackSpeeds)}");

    /// <summary>The last level stays until the reset, heals included; lower ones follow the hit points at each loss.</summary>
    public override void hpCompute(Monster monster)
    {
        if (monster.isDead || skillLevel == hpPercents.Length)
        {
            return;
        }

        var level = hpPercents.Length;
        while (level > 0 && monster.residualHP > monster.hp * hpPercents[level - 1] / 100)
        {
            level--;
        }

        if (level == 0 || level == skillLevel)
        {
            return;
        }

        int held = skillLevel == 0 ? 0 : atackSpeeds[skillLevel - 1];
        skillLevel = level;
        monster.setAttackRate(atackSpeeds[level - 1] - held, 9);
        if (hasEffects())
        {
            monster.notifyOfAddSkill(monster, skillName + skillLevel, Monster.SkillType.kNormal, 0);
        }
    }

    public override void resetSkill(Monster monster) => skillLevel = 0;
}
