/*
 * Asks the service to change or list what a player owns: the backpack, slots, equipment, gifts and
 * the fields of a farm. Each method puts its arguments into one message for
 * CommandSender.toService and returns without a result. Calls that smelt, upgrade, transform,
 * strengthen, buy or sell also carry the logic frame, read anew at each call. Nothing is changed
 * or checked locally.
 */
namespace Ostrel.Game;

/// <summary>Goods, equipment and the farm.</summary>
public partial class NetComponent
{
    /// <summary>Numbers purchases, so that the server can tell two equal ones apart.</summary>
    private static long frame => LogicTime.frameCount;

    public void backpack(long playerID) => CommandSender.toService(new GetBackpack(playerID));

    public void slotList(long playerID) => CommandSender.toService(new GetSlots(playerID));

    public void heroEquipmentList(long playerID) => CommandSender.toService(new GetHeroEquipments(playerID));

    /// <summary>
    /// The frame comes before the player in the message. Both are long, so swapping them would
    /// compile unnoticed. Calls at frames 120 and 121 differ in their number, while two calls
    /// within one frame share it.
    /// </summary>
    public void fruitSmelt(long playerID, int fruitID, int quantity) => CommandSender.toService(new SmeltFruit(frame, playerID, fruitID, quantity));

    public void upgradeEquipment(long playerID, int equipmentID) => CommandSender.toService(new UpgradeEquipment(frame, playerID, equipmentID));

    public void transformEquipment(long playerID, int equipmentID) => CommandSender.toService(new TransformEquipment(frame, playerID, equipmentID));

    public void strengthenSlot(long playerID, byte position) => CommandSender.toService(new StrengthenSlot(frame, playerID, position));

    public void buyProp(long playerID, short goodsType, int id, int quantity, byte buyType) =>
        CommandSender.toService(new BuyGoods(frame, playerID, goodsType, id, quantity, buyType));

    public void sellGoods(long playerID, GoodsPack goodsPack) => CommandSender.toService(new SellGoods(frame, playerID, goodsPack));

    /// <summary>
    /// The new piece comes before the one it replaces, and both are plain ints, so keep the order.
    /// No frame is sent for putting on or taking off.
    /// </summary>
    public void putonEquipment(long playerID, int equipmentID, int oldEquipmentID, string heroName) =>
        CommandSender.toService(new PutOnEquipment(playerID, equipmentID, oldEquipmentID, heroName));

    public void takeoffEquipment(long playerID, int equipmentID, string heroName) =>
        CommandSender.toService(new TakeOffEquipment(playerID, equipmentID, heroName));

    public void getNovicePack(long playerID) => CommandSender.toService(new GetNovicePack(playerID, m_clientVersion));

    /// <summary>
    /// The number of the operation comes from the caller here and not from the logic frame.
    /// </summary>
    public void getGift(long op, long playerID, string cdKey) => CommandSender.toService(new CashGiftCode(op, playerID, cdKey));

    public void cashMailGoods(long playerID, long mailID) => CommandSender.toService(new CashMailGoods(playerID, mailID));

    public void farmList(long playerID) => CommandSender.toService(new GetFarms(playerID));

    public void plant(long playerID, int seedID, short clNO) => CommandSender.toService(new PlantSeed(playerID, seedID, clNO));

    public void harvest(long playerID, short clNO) => CommandSender.toService(new HarvestField(playerID, clNO));

    public void clearFarm(long playerID, short clNO) => CommandSender.toService(new ClearField(playerID, clNO));

    public void unlock(long playerID, short clNO) => CommandSender.toService(new UnlockField(playerID, clNO));

    public void digUp(long playerID, short clNO) => CommandSender.toService(new DigUpField(playerID, clNO));

    /// <summary>
    /// Two players are named: first the one who acts, then the one whose farm it is. The field
    /// number belongs to the second.
    /// </summary>
    public void stealFruit(long playerID, long farmPlayerID, short clNO) => CommandSender.toService(new StealFruit(playerID, farmPlayerID, clNO));

    public void speedUpFarm(long playerID, short clNO, int propID) => CommandSender.toService(new SpeedUpField(playerID, clNO, propID));
}
