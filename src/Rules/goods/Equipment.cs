namespace Ostrel;

/// <summary>One kind of hero equipment.</summary>
[FromData]
public class Equipment
{
    public enum EquipmentType { Unknown, Blood, Brutal, Frost, Ghost, Sacred }
    public enum EquipmentLevel { Unknown, Bronze, Silver, Gold, DarkGold }
    public enum EquipmentPosition { Unknown, Helmet, Necklace, Weapon, Armor, Belt, Caliga }

    /// <summary>Around the set's number they make the skill name of the set's aura.</summary>
    public const string ES_Prefix = "h_";
    public const string ES_Suffix = "_xp";

    /// <summary>The VIP levels from which the packs hold better pieces.</summary>
    private const int GoldFrom = 10, SilverFrom = 7;

    public byte type;
    public byte level;
    public byte position;
    public int[] points = [];
    public int range;
    public int durationMS;
    public int bossDurationMS;
    public int probability;
    public string name;

    public int getID() => position << 24 | type << 16 | level;

    /// <summary>Of the pieces in the pack of a VIP level.</summary>
    public static EquipmentLevel gradeOfVip(int level) =>
        level >= GoldFrom ? EquipmentLevel.Gold : level >= SilverFrom ? EquipmentLevel.Silver : EquipmentLevel.Bronze;

    public static void getLevel(int id, out byte level) => level = (byte)id;
}
