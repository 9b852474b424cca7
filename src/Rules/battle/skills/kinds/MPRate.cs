/*
 * Units picked by getMonsters gain percent on mpChangePercent in addAura and lose the same amount
 * in removeAura.
 */
namespace Ostrel;

/// <summary>Raises the mana regeneration of the carrier and its friends in range.</summary>
public class MPRate : AuraSkill
{
    public ProtectedInt percent = 0;

    public override SkillComputer stubClone() => new MPRate { percent = percent };

    public override bool checkSub() => SkillParameters.accept(percent > 0, $"point={percent}");

    public override List<Monster> getMonsters(Monster skillMonster, int caller) =>
        skillMonster.searchSurroundings(false, true, range, 111146);

    public override void addAura(Monster monster) => monster.mpChangePercent += percent;

    /// <summary>
    /// Has to mirror addAura exactly, or a unit would keep a changed rate; the level argument plays
    /// no part.
    /// </summary>
    public override void removeAura(Monster monster, int maxLevelIndex) => monster.mpChangePercent -= percent;
}
