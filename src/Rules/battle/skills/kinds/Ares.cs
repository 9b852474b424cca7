/*
 * Watches the carrier's hit points through hpCompute and, at the first fall to the limit, adds
 * flat amounts to its armour, hit points and attack.
 */
namespace Ostrel;

/// <summary>A badly hurt carrier rises once in a fight, with more hit points, armour and attack.</summary>
public class Ares : HookSkill
{
    public ProtectedInt armor = 0;
    public ProtectedInt hp = 0;
    public ProtectedInt attack = 0;
    public ProtectedInt hpLimit = 0;

    public override SkillComputer stubClone() => new Ares { armor = armor, hp = hp, attack = attack, hpLimit = hpLimit };

    public override bool checkSub() => SkillParameters.accept(
        armor > 0 && hp > 0 && attack > 0 && hpLimit > 0,
        $"armor={armor} hp={hp} attack={attack} hpLimit={hpLimit}");

    public override void hpCompute(Monster monster)
    {
        // With 200 full hit points and a limit of 30, 60 left is enough and 61 isn't. The skill
        // entry serves as the once-only mark, so it must be tried last: laid earlier, it would use
        // up the rise on a healthy carrier.
        if (monster.isDead || monster.residualHP > monster.hp * hpLimit / 100 ||
            !monster.addSkillInfoNoRepeat(this, LogicTime.frameCount, monster, false, false))
        {
            return;
        }

        monster.addArmorPoint(armor, 7);
        monster.hp += hp;
        monster.addResidualHP(hp, null, 8, null);
        monster.attackPoint += attack;
        if (hasEffects())
        {
            show(monster, monster);
        }
    }
}
