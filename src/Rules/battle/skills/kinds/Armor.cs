/*
 * Gives a fixed number of armour points to each unit that getMonsters finds, and takes them back
 * through removeAura.
 */
namespace Ostrel;

/// <summary>Raises the armour of the carrier's friends in range.</summary>
public class Armor : AuraSkill
{
    public ProtectedInt point = 0;
    public byte containSelf;

    public override SkillComputer stubClone() => new Armor { point = point, containSelf = containSelf };

    public override bool checkSub() => SkillParameters.accept(point > 0 && range > 0, $"point={point} range={range}");

    /// <summary>
    /// Only a containSelf of 1 counts the carrier among its friends.
    /// </summary>
    public override List<Monster> getMonsters(Monster skillMonster, int caller) =>
        skillMonster.searchSurroundings(false, containSelf == 1, range, caller);

    public override void addAura(Monster monster) => monster.addArmorPoint(point, 8);

    /// <summary>
    /// Must subtract the very amount addAura gave, or armour is left over.
    /// </summary>
    public override void removeAura(Monster monster, int maxLevelIndex) => monster.addArmorPoint(-point, 9);
}
