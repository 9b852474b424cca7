namespace Ostrel;

/// <summary>Lets the carrier and its friends of one attack class steal life, by the same share at every level.</summary>
public class SuckBlood : AuraSkill
{
    public ProtectedInt percent = 0;
    public byte farOrNear;

    public override SkillComputer stubClone() => new SuckBlood { percent = percent, farOrNear = farOrNear };

    public override bool checkSub() => SkillParameters.accept(
        percent > 0 && range > 0 && farOrNear != 0,
        $"percent={percent} range={range} farOrNear={farOrNear}");

    public override List<Monster> getMonsters(Monster skillMonster, int caller) =>
        skillMonster.searchSurroundings(false, true, range, caller);

    public override bool isEffect(Monster monster) => monster.basicFarOrNear == farOrNear;

    public override void addAura(Monster monster) => monster.addSuckBloodPercent(percent, 20);

    public override void removeAura(Monster monster, int maxLevelIndex) => monster.addSuckBloodPercent(-percent, 21);
}
