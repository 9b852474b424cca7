namespace Ostrel;

[FromData]
public class Fruit
{
    public enum FruitType { Blood = 1, Brutal, Frost, Ghost, Sacred }

    public byte type;
    public byte level = 1;
    public string name;

    public int getID() => getID(type, level);

    public static int getID(byte type, byte level) => type << 16 | level;
}

/// <summary>What smelting one kind of fruit costs.</summary>
public class FruitSmelt
{
    public byte type;
    public byte level;
    public int quantity;
    public int stoneid;
    public int stonequantity;
}

/// <summary>What upgrading equipment of one grade costs.</summary>
public class EquipmentUpgrade
{
    public int level;
    public int quantity;
    public int stoneid;
    public int stonequantity;
}

/// <summary>What turning equipment of one grade into another set costs.</summary>
public class EquipmentTransform
{
    public int level;
    public int stoneid;
    public int quantity;
}

/// <summary>One plot of the farm.</summary>
public class Farm
{
    public short clno;
    public int unlockdiamond;
    public int unlocklevel;
}

public class Backpack
{
}
