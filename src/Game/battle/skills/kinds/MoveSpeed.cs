/*
 * Answers two questions for an aura: getMonsters says which units it covers, and the add and
 * remove methods change their speed by equal and opposite amounts.
 */
namespace Ostrel.Game;

/// <summary>Makes friends in range walk faster or enemies slower.</summary>
public class MoveSpeed : AuraSkill
{
    /// <summary>
    /// Must not change while the aura lies on a unit, because removeAura passes the present value:
    /// 20 added and 30 taken off would leave -10.
    /// </summary>
    public ProtectedInt percent = 0;
    public ProtectedInt skillToSide = 0;

    public override SkillComputer stubClone() => new MoveSpeed { percent = percent, skillToSide = skillToSide };

    public override bool checkSub() => SkillParameters.accept(
        percent > 0 && skillToSide > 0,
        $"percent={percent} skillToSide={skillToSide}");

    public override List<Monster> getMonsters(Monster skillMonster, int caller)
    {
        // One flag feeds both search arguments, so a search covers friends or the other side, not
        // both.
        bool friends = skillToSide == FRIENDS;
        return skillMonster.searchSurroundings(!friends, friends, range, 111148);
    }

    public override void addAura(Monster monster)
    {
        if (skillToSide == NEUTRALS)
        {
            monster.setMoveSpeed(-percent, 43);
        }
        else
        {
            monster.setMoveSpeed(percent, 44);
        }
    }

    public override void removeAura(Monster monster, int maxLevelIndex)
    {
        // Has to test the same side as addAura, or the signs would no longer cancel out.
        if (skillToSide == NEUTRALS)
        {
            monster.setMoveSpeed(percent, 45);
        }
        else
        {
            monster.setMoveSpeed(-percent, 46);
        }
    }
}
