/*
 * On each aura tick this gives the living friends in range a higher hit point rate and withdraws
 * it from those who left. auraCompute sorts the units by health for display and passes them to the
 * base class, which applies the rate through value and change. The healing covers healthy units
 * too; only the shown effect depends on wounds.
 */
namespace Ostrel;

/// <summary>Heals the carrier and its friends in range second by second, and shows it on the wounded ones.</summary>
public class RejuvenationAura : CounterpartAura
{
    public ProtectedInt point = 0;

    protected override int value => point;

    public override SkillComputer stubClone() => new RejuvenationAura
    {
        point = point,
        otherSkillName = otherSkillName,
        priority = priority,
    };

    public override bool checkSub() => SkillParameters.accept(
        point > 0 && !string.IsNullOrEmpty(otherSkillName) && priority > 0,
        $"point={point} otherSkillName={otherSkillName} priority={priority}");

    public override bool auraCompute(Monster skillMonster)
    {
        if (skillMonster.isDead || !isAuraTime)
        {
            return false;
        }

        // The inherited collections serve other purposes here: they hold who shows the effect, who
        // stops showing it and who is in range.
        var wounded = addMonsterList;
        var healthy = removeMonsterList;
        var inRange = compareMonsterDic;
        foreach (var unit in skillMonster.searchSurroundings(false, true, range, 111152))
        {
            if (unit.isDead)
            {
                // A dead unit never enters inRange, so it does not count as reached in this tick.
                continue;
            }

            if (unit.residualHP < unit.hp)
            {
                wounded.Add(unit);
            }
            else if (unit.residualHP == unit.hp)
            {
                healthy.Add(unit);
            }

            reach(unit, inRange, skillMonster);
        }

        withdrawFromLeavers(inRange, skillMonster);
        skillMonster.notifyOfAddSkills(wounded, skillName, Monster.SkillType.kNormal, MsgLevel.Animation);
        skillMonster.notifyOfRemoveSkills(healthy, skillName, Monster.SkillType.kNormal);
        return true;
    }

    public override void removeAura(Monster skillMonster)
    {
        if (skillToMonsters.Count != 0)
        {
            base.removeAura(skillMonster);
            skillMonster.notifyOfRemoveSkills(skillToMonsters, skillName, Monster.SkillType.kNormal);
        }
    }

    /// <summary>
    /// The rate is booked under this skill, so caller is not needed.
    /// </summary>
    protected override void change(Monster unit, int amount, int caller) => unit.changeHPRate(amount, this);

    protected override void lost(Monster unit) => unit.notifyOfRemoveSkill(unit, skillName, Monster.SkillType.kNormal);
}
