/*
 * Shifts the attack percentage of monsters around the carrier for as long as the aura holds them.
 * getMonsters picks whom it reaches, addAura applies the shift and removeAura applies its
 * opposite. The two cancel out only if percent and skillToSide stay the same in between.
 */
namespace Ostrel.Game;

/// <summary>Strengthens the attacks of friends or weakens those of enemies in range.</summary>
public class AttackPercent : AuraSkill
{
    public ProtectedInt percent = 0;
    public ProtectedInt skillToSide = 0;

    public override SkillComputer stubClone() => new AttackPercent { percent = percent, skillToSide = skillToSide };

    public override bool checkSub() => SkillParameters.accept(
        percent > 0 && range > 0 && skillToSide > 0,
        $"percent={percent} range={range} skillToSide={skillToSide}");

    public override List<Monster> getMonsters(Monster skillMonster, int caller)
    {
        // Any side but FRIENDS makes the search look for enemies.
        bool friends = skillToSide == FRIENDS;
        return skillMonster.searchSurroundings(!friends, friends, range, caller);
    }

    public override void addAura(Monster monster)
    {
        if (skillToSide == NEUTRALS)
        {
            monster.addAttackPercent(-percent, 14);
        }
        else
        {
            monster.addAttackPercent(percent, 15);
        }
    }

    public override void removeAura(Monster monster, int maxLevelIndex)
    {
        // Must mirror addAura: with percent 20 and NEUTRALS, -20 went on and +20 comes off.
        if (skillToSide == NEUTRALS)
        {
            monster.addAttackPercent(percent, 16);
        }
        else
        {
            monster.addAttackPercent(-percent, 17);
        }
    }
}
