namespace Ostrel;

/// <summary>A player's unit with its logic position.</summary>
[Record(0x548E81AD)]
public sealed partial class PlayerMonsterPack
{
    public int id_;
    public string name_;
    public int xpoint_;
    public int zpoint_;
    public byte level_;
    public HeroEquipmentPack? equipment_; // the hero's equipment; null for other units
}
