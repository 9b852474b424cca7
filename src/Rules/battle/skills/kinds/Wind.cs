namespace Ostrel;

/// <summary>Catches an enemy in a whirlwind: it freezes and loses hit points, until the time is up or the holder is gone.</summary>
public class Wind : SingleCastSkill
{
    /// <summary>Hit points lost each second.</summary>
    public ProtectedInt point = 0;
    public ProtectedInt durationMS = 0;

    public override SkillComputer stubClone() => new Wind { mana = mana, point = point, durationMS = durationMS };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && point > 0 && durationMS > 0 && range > 0,
        $"mana={mana} hp={point} durationMS={durationMS} range={range}");

    protected override void cast(Monster holder, Monster unit)
    {
        unit.changeHPRate(-point, this);
        unit.lastMonster = holder;
        skillToMonsters.Add(unit);
        show(holder, unit, Monster.SkillType.kFreeze);
    }

    public override void deadCompute(Monster monster)
    {
        foreach (var unit in skillToMonsters)
        {
            if (!unit.isDead && unit.removeSkillInfo(skillID))
            {
                release(unit);
            }
        }
    }

    public override bool removeTimeLimitSkill(Monster monster, SkillInfo skillInfo)
    {
        if (skillInfo.getDurationMS() < durationMS)
        {
            return false;
        }

        skillToMonsters.Remove(monster);
        release(monster);
        return true;
    }

    /// <summary>A living holder left the table.</summary>
    public override void removeAura(Monster monster, int maxLevelIndex) => release(monster);

    private void release(Monster unit)
    {
        unit.changeHPRate(point, this);
        hide(unit, Monster.SkillType.kFreeze);
    }
}
