namespace Ostrel;

/// <summary>Turns the carrier's mana into a shield against hits while it has enough of it.</summary>
public class ManaAbsorb : LoopSkill
{
    /// <summary>The share of a hit that the shield takes, and the hit points that one point of mana absorbs.</summary>
    public ProtectedInt percent = 0;
    public ProtectedInt point = 0;

    public override SkillComputer stubClone() => new ManaAbsorb { percent = percent, point = point };

    public override bool checkSub() => SkillParameters.accept(percent > 0 && point > 0, $"percent={percent} point={point}");

    /// <summary>Switches the shield; never counts as work done, so that it takes no other skill's turn.</summary>
    public override bool loopCompute(Monster skillMonster)
    {
        if (skillMonster.contiansSkill(skillID))
        {
            if (skillMonster.residualMP == 0)
            {
                skillMonster.removeSkillInfo(skillID);
            }
        }
        else if (skillMonster.basicHP / 10 < skillMonster.residualMP)
        {
            skillMonster.addSkillInfoNoRepeat(this, 0, skillMonster, false, true);
        }

        return false;
    }

    public override void beSkillCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        factor.mp_hp = point;
        factor.manaAbsorbPercent = percent;
    }
}
