namespace Ostrel.Game;

/// <summary>A player's unit with its logic position.</summary>
[Record(0x548E81AD)]
public sealed partial class PlayerMonsterPack
{
    public int id_; // unit id
    public string name_; // name of the unit's kind
    public int xpoint_; // x of the logic position
    public int zpoint_; // z of the logic position
    public byte level_; // the unit's level
    public HeroEquipmentPack equipment_; // the hero's equipment; null for other units
}
