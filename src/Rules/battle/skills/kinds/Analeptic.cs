/*
 * Raises the carrier's attack percentage and full hit points once, in startCompute, and has no
 * step that takes them back.
 */
namespace Ostrel;

/// <summary>Gives the carrier more hit points and attack for the fight.</summary>
public class Analeptic : HookSkill
{
    public ProtectedInt lumber = 0;
    public ProtectedInt attackPercent = 0;
    public ProtectedInt hpPercent = 0;

    public override SkillComputer stubClone() => new Analeptic { lumber = lumber, attackPercent = attackPercent, hpPercent = hpPercent };

    public override bool checkSub() => SkillParameters.accept(
        lumber > 0 && attackPercent > 0 && hpPercent > 0,
        $"lumber={lumber} attackPercent={attackPercent} hpPercent={hpPercent}");

    public override void startCompute(Monster monster)
    {
        monster.addAttackPercent(attackPercent, 3);
        // The gain is a share of the present maximum: 150 at 20 percent becomes 180. Filling comes
        // after, so that it reaches the new maximum.
        monster.hp += monster.hp * hpPercent / 100;
        monster.makeHpFull(7);
        if (hasEffects())
        {
            show(monster, monster);
        }
    }
}
