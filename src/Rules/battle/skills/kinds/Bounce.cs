namespace Ostrel;

/// <summary>Lets the carrier and its friends in range return a part of the damage to near attackers.</summary>
public class Bounce : AuraSkill
{
    public ProtectedInt percent = 0;

    public override SkillComputer stubClone() => new Bounce { percent = percent };

    public override bool checkSub() => SkillParameters.accept(percent > 0 && range > 0, $"percent={percent} range={range}");

    public override List<Monster> getMonsters(Monster skillMonster, int caller) =>
        skillMonster.searchSurroundings(false, true, range, caller);

    public override void addAura(Monster monster) => monster.addBouncePercent(percent, 1);

    public override void removeAura(Monster monster, int maxLevelIndex) => monster.addBouncePercent(-percent, 2);
}
