/*
 * Changes the attack percentage of units in range, upwards or downwards depending on the side that
 * the aura serves.
 */
namespace Ostrel;

/// <summary>Strengthens the attacks of friends or weakens those of enemies in range.</summary>
public class AttackPercent : SideAura
{
    public ProtectedInt percent = 0;

    public override SkillComputer stubClone() => new AttackPercent { percent = percent, skillToSide = skillToSide };

    public override bool checkSub() => SkillParameters.accept(
        percent > 0 && range > 0 && skillToSide > 0,
        $"percent={percent} range={range} skillToSide={skillToSide}");

    public override void addAura(Monster monster) => monster.addAttackPercent(signed(percent), 15);

    /// <summary>
    /// Negating the same signed value undoes the change for either side: +20 is followed by -20,
    /// and -20 by +20.
    /// </summary>
    public override void removeAura(Monster monster, int maxLevelIndex) => monster.addAttackPercent(-signed(percent), 17);
}
