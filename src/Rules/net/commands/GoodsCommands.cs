namespace Ostrel;

// Goods and equipment. Quantities in answers are what the account holds afterwards. The frame numbers the client's
// purchases, so that the server can tell two equal ones apart.

[Command(230, Replaces = true)]
public partial record GetBackpack(long playerID)
{
    public partial record Answer(BackpackPack backpack, LinkedList<GoodsPack> goods);
}

[Command(231, Replaces = true)]
public partial record GetSlots(long playerID)
{
    public partial record Answer(LinkedList<SlotPack> slots);
}

[Command(236)]
public partial record SmeltFruit(long frame, long playerID, int fruitID, int quantity)
{
    public partial record Answer(
        LinkedList<FruitSmeltResultPack> results, int fruitID, int quantity, int stoneID, int stoneQuantity, int idleQuantity);
}

[Command(237)]
public partial record UpgradeEquipment(long frame, long playerID, int equipmentID)
{
    public partial record Answer(
        int equipmentID, int quantity, int oldEquipmentID, int oldQuantity, int stoneID, int stoneQuantity, int idleQuantity);
}

[Command(238)]
public partial record TransformEquipment(long frame, long playerID, int equipmentID)
{
    public partial record Answer(
        int equipmentID, int quantity, int oldEquipmentID, int oldQuantity, int stoneID, int stoneQuantity, int idleQuantity);
}

[Command(239)]
public partial record StrengthenSlot(long frame, long playerID, byte position)
{
    public partial record Answer(SlotPack slot, int stoneID, int stoneQuantity, int idleQuantity);
}

/// <summary>Paid in diamonds for type 0, in spirit souls for 1. The answer's tokens replace the client's.</summary>
[Command(240)]
public partial record BuyGoods(long frame, long playerID, short goodsType, int id, int quantity, byte buyType)
{
    public partial record Answer(
        short goodsType, int id, int quantity, int idleQuantity, long diamonds, byte[] crypt, long spiritSouls, byte[] playerCrypt);
}

[Command(241)]
public partial record PutOnEquipment(long playerID, int equipmentID, int oldEquipmentID, string heroName)
{
    public partial record Answer(
        HeroEquipmentPack hero, int equipmentID, int quantity, int oldEquipmentID, int oldQuantity, int idleQuantity);
}

[Command(242)]
public partial record TakeOffEquipment(long playerID, int equipmentID, string heroName)
{
    public partial record Answer(HeroEquipmentPack hero, int equipmentID, int quantity, int idleQuantity);
}

[Command(243, Replaces = true)]
public partial record GetHeroEquipments(long playerID)
{
    public partial record Answer(LinkedList<HeroEquipmentPack> heroes);
}

/// <summary>The gift of a new account, after its first battle.</summary>
[Command(339, Replaces = true)]
public partial record GetNovicePack(long playerID, string version)
{
    public partial record Answer(LinkedList<GoodsPack> goods, [Key(4)] LinkedList<FreeTryMonsterPack> trialFighters);
}

[Command(348)]
public partial record CashGiftCode(long frame, long playerID, string code)
{
    public partial record Answer(LinkedList<GoodsPack> goods, int idleQuantity, string giftName);
}

[Command(352)]
public partial record CashMailGoods(long playerID, long mailID)
{
    public partial record Answer(LinkedList<GoodsPack> goods, LinkedList<GoodsPack> chestGoods);
}

/// <summary>The second record of the answer holds the account's spirit souls.</summary>
[Command(360)]
public partial record SellGoods(long frame, long playerID, GoodsPack? goods)
{
    public partial record Answer(GoodsPack goods, GoodsPack spiritSouls);
}
