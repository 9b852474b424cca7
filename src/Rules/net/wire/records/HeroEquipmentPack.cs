namespace Ostrel;

/// <summary>The equipment that one hero of one player wears, one equipment id per body position.</summary>
[Record(0xC191B084)]
public sealed partial class HeroEquipmentPack
{
    public long playerid_;
    public string heroname_;
    public int helmet_; // equipment id worn as helmet
    public int ring_; // equipment id worn as ring
    public int weapon_; // equipment id worn as weapon
    public int caliga_; // equipment id worn as boots
    public int armor_; // equipment id worn as armour
    public int belt_; // equipment id worn as belt
}
