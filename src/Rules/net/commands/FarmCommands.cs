namespace Ostrel;

// The farm.

[Command(232)]
public partial record PlantSeed(long playerID, int seedID, short field)
{
    public partial record Answer(FarmPack farm, int seedID, int quantity, int idleQuantity);
}

[Command(233, Replaces = true)]
public partial record GetFarms(long playerID)
{
    public partial record Answer(LinkedList<FarmPack> farms);
}

[Command(234)]
public partial record HarvestField(long playerID, short field)
{
    public partial record Answer(LinkedList<HarvestResultPack> fruits, FarmPack farm, int idleQuantity);
}

[Command(235)]
public partial record ClearField(long playerID, short field)
{
    public partial record Answer(FarmPack farm);
}

[Command(244)]
public partial record UnlockField(long playerID, short field)
{
    public partial record Answer(FarmPack farm, long diamonds);
}

[Command(245)]
public partial record DigUpField(long playerID, short field)
{
    public partial record Answer(FarmPack farm, long diamonds);
}

/// <summary>The only farm command whose field has 32 bits.</summary>
[Command(246)]
public partial record StealFruit(long playerID, long farmPlayerID, int field)
{
    public partial record Answer(FarmPack farm, LinkedList<HarvestResultPack> fruits, int idleQuantity);
}

[Command(247)]
public partial record SpeedUpField(long playerID, short field, int propID)
{
    public partial record Answer(FarmPack farm, int fertilizerQuantity, int propID);
}
