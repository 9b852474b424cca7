/*
 * Raises the carrier's hp by a fixed amount when startCompute runs, then refills it.
 */
namespace Ostrel;

/// <summary>Gives the carrier more hit points for the fight.</summary>
public class ChangeOver : HookSkill
{
    public ProtectedInt hp = 0;
    public ProtectedInt minAttack = 0;
    public ProtectedInt maxAttack = 0;

    public override SkillComputer stubClone() => new ChangeOver { hp = hp, minAttack = minAttack, maxAttack = maxAttack };

    public override bool checkSub() => SkillParameters.accept(
        hp > 0 && minAttack > 0 && maxAttack > 0,
        $"hp={hp} minAttack={minAttack} maxAttack={maxAttack}");

    public override void startCompute(Monster monster)
    {
        // The raise has to come before makeHpFull, or the refill would not take the added hp into
        // account.
        monster.hp += hp;
        monster.makeHpFull(8);
    }
}
