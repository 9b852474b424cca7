namespace Ostrel;

/// <summary>From the second attack on, spends mana to hit several enemies around the attacker as well.</summary>
public class FanOfKnives : ManaSalvo
{
    public override SkillComputer stubClone() => new FanOfKnives { mana = mana, count = count, point = point };

    public override bool checkSub() => SkillParameters.accept(
        mana > 0 && count > 0 && range > 0,
        $"mana={mana} count={count} range={range}");

    public override void fightCompute(Monster monster, Monster targetMonster, ComputeFactor factor)
    {
        if (monster.attackCount >= 2)
        {
            fire(monster, 111130, 18);
        }
    }
}
