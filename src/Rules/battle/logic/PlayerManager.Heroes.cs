/*
 * Keeps the equipment packs of the heroes, looked up by hero name, and derives from them the aura
 * of a full set. Changes swap in a new list through withChange. getCurrentValue builds on
 * getHeroEquipmentAura, which supplies both the skill name and the level to compute with.
 */
namespace Ostrel;

/// <summary>What the account's heroes wear.</summary>
public partial class PlayerManager
{
    public List<HeroEquipmentPack> heroEquipmentPacks = [];

    /// <summary>
    /// Null keeps the present packs, an empty collection clears them.
    /// </summary>
    public void initHeroEquipments(IReadOnlyCollection<HeroEquipmentPack> heroEquipments) =>
        heroEquipmentPacks = heroEquipments == null ? heroEquipmentPacks : [.. heroEquipments];

    public void changeHeroEquipments(HeroEquipmentPack heroEquipment)
    {
        if (heroEquipment != null)
        {
            lock (gate)
            {
                heroEquipmentPacks = withChange(heroEquipmentPacks, heroEquipment, old => old.heroname_ == heroEquipment.heroname_);
            }
        }
    }

    public void buyHeroAddEquipPack(HeroEquipmentPack heroEquipPack) => changeHeroEquipments(heroEquipPack);

    public HeroEquipmentPack? getHeroEquipment(string heroName) =>
        string.IsNullOrEmpty(heroName) ? null : heroEquipmentPacks.Find(pack => pack.heroname_ == heroName);

    /// <summary>
    /// The skill name of the aura that six pieces of one set give, and the level of the weakest piece; none and 0 without
    /// a full set.
    /// </summary>
    public string? getHeroEquipmentAura(string heroName, out int equipmentLevel)
    {
        equipmentLevel = 0;
        var worn = getHeroEquipment(heroName);
        if (worn == null)
        {
            return null;
        }

        byte type = 0;
        var level = 0;
        foreach (var id in new[] { worn.armor_, worn.belt_, worn.caliga_, worn.helmet_, worn.ring_, worn.weapon_ })
        {
            var equipment = id <= 0 ? null : ComputeContext.scriptDataManager.getEquipment(id);
            // An empty place, an unknown id or a piece of another set ends the search, with the
            // level still 0.
            if (equipment == null || (type != 0 && equipment.type != type))
            {
                return null;
            }

            // Type 0 marks that no piece has been seen yet, so the level must be worked out before
            // the type is taken over. Pieces of levels 5, 3 and 4 give 5, then 3, then 3.
            level = type == 0 ? equipment.level : Math.Min(level, equipment.level);
            type = equipment.type;
        }

        equipmentLevel = level;
        return Equipment.ES_Prefix + type + Equipment.ES_Suffix;
    }

    /// <summary>The values of that aura.</summary>
    public int[]? getCurrentValue(string heroName)
    {
        var aura = getHeroEquipmentAura(heroName, out var level);
        // Also null when the script data has no computer for the aura's skill.
        return aura == null ? null : ComputeContext.scriptDataManager.getSkillComputer(aura)?.getCurrentValue(level);
    }
}
