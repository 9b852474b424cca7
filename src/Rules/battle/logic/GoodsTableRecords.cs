namespace Ostrel;

/// <summary>A seed for the farm.</summary>
[FromData]
public class Seed
{
    public enum SeedType : byte { Random, Blood, Brutal, Frost, Ghost, Sacred }

    public byte type;
    public byte level;
    public int quantity;

    /// <summary>How many harvests one planted seed yields.</summary>
    public int harvesttimes;
    public int growsec;
    public int steal;
    public int totalsteal;
    public int protectsec;
    public string name;
    public int diamond;
    public int spiritsoul;

    public int getID() => level | type << 16;
}

/// <summary>A stone that smelting, strengthening, transforming or upgrading uses up.</summary>
[FromData]
public class Stone
{
    public enum StoneType : byte { Smelt = 1, Strengthen, Transform, Upgrade }
    public enum StoneLevel : byte { Junior = 1, Intermediate, Senior }

    public byte type;
    public byte level;
    public string name;
    public int diamond;

    public int getID() => level | type << 16;
}

/// <summary>One step of strengthening a monster slot.</summary>
public class SlotStrengthen
{
    public byte star;
    public byte maxlevel;
    public int stoneid;
    public int firstmaxstone;
}

/// <summary>A table of draws: how many there may be and what each costs in lumber. The battle reads both from its other tables.</summary>
[FromData]
public class ProphesyInfo
{
    public int maxCount;
    public int[] lumbers;
}

/// <summary>A prop of the shop.</summary>
[FromData]
public class PropInfo
{
    public enum PropID : byte { ProphsyCard = 1, Fertilizer, Trumpet, HighFertilizer }

    public int id;
    public string name;
    public int diamond;
    public int spiritsoul;
}
