namespace Ostrel;

/// <summary>Spends mana to howl at several enemies around the attacker in place of its attack.</summary>
public class Howl : ManaSalvo
{
    public ProtectedInt mpRate = 0;

    public override SkillComputer stubClone() => new Howl { mana = mana, count = count, point = point, mpRate = mpRate };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && point > 0 && count > 0 && mpRate > 0,
        $"mana={mana} point={point} count={count} mpRate={mpRate}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (!monster.isDead && fire(monster, 111141, 26))
        {
            factor.isContinue = false;
        }
    }
}
