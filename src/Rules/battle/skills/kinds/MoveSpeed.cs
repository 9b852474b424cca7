/*
 * Adds a signed percentage to the speed of units that the aura reaches and takes it off again when
 * they lose it.
 */
namespace Ostrel;

/// <summary>Makes friends in range walk faster or enemies slower.</summary>
public class MoveSpeed : SideAura
{
    public ProtectedInt percent = 0;

    public override SkillComputer stubClone() => new MoveSpeed { percent = percent, skillToSide = skillToSide };

    public override bool checkSub() => SkillParameters.accept(
        percent > 0 && skillToSide > 0,
        $"percent={percent} skillToSide={skillToSide}");

    public override void addAura(Monster monster) => monster.setMoveSpeed(signed(percent), 44);

    /// <summary>
    /// Negates the very value that addAura gave, so the two cancel out.
    /// </summary>
    public override void removeAura(Monster monster, int maxLevelIndex) => monster.setMoveSpeed(-signed(percent), 46);
}
