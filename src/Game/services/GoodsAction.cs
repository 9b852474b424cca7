namespace Ostrel.Game;

/// <summary>Requests of goods, equipment and the farm. Answers come as events of <see cref="GoodsDelegate"/>.</summary>
public partial class GoodsAction
{
    /// <summary>How a purchase is paid.</summary>
    public const byte ByDiamonds = 0, BySpiritSouls = 1;

    public enum ActionType { Smelt = 1, Upgrade, Transform }
    public enum DoFarmType { DigUp = 1, Plant, SpeedUp, Clear, Harvest, Steal, Unlock }
    public enum DoHeroEquipmentType { PutOn = 1, TakeOff }

    private static GoodsAction? ins_;

    public static GoodsAction Instance => ins_ ??= new GoodsAction();

    private static RequestListener? listener => CommandLayer.Instance.getRequestListener();

    private static long playerID => PlayerManager.myPlayer?.playerID ?? 0;

    public void getGoods() => listener?.backpack(playerID);

    public void getNovicePacks() => listener?.getNovicePack(playerID);

    public void getGift(string cdKey) => listener?.getGift(LogicTime.frameCount, playerID, cdKey);

    public void smeltFruit(int quantity, int fruitID) => listener?.fruitSmelt(playerID, fruitID, quantity);

    public void upgradeEquipment(int equipmentID) => listener?.upgradeEquipment(playerID, equipmentID);

    public void transformEquipment(int equipmentID) => listener?.transformEquipment(playerID, equipmentID);

    [NoCaller("for a smithy that makes the slots of heroes stronger; today's makes what they wear")]
    public void strengthenSlot(byte position) => listener?.strengthenSlot(playerID, position);

    [NoCaller("for a smithy that makes the slots of heroes stronger; today's makes what they wear")]
    public void getSlots() => listener?.slotList(playerID);

    public void getHeroEquipments() => listener?.heroEquipmentList(playerID);

    public void putOnEquipment(int equipmentID, int oldEquipmentID, string heroName) => listener?.putonEquipment(playerID, equipmentID, oldEquipmentID, heroName);

    public void takeOffEquipment(int equipmentID, string heroName) => listener?.takeoffEquipment(playerID, equipmentID, heroName);

    /// <summary>Also goes out during battles against the computer.</summary>
    public void buyGoods(Goods.GoodsType goodsType, int id, int quantity, byte buyType) =>
        CommandLayer.Instance.getNetRequestListener()?.buyProp(playerID, (short)goodsType, id, quantity, buyType);

    public void sellGoods(Goods.GoodsType goodsType, int id, int quantity) =>
        listener?.sellGoods(playerID, new GoodsPack { id_ = id, type_ = (byte)goodsType, quantity_ = quantity });

    public void getFarms() => listener?.farmList(playerID);

    public void plant(short clNO, int seedID) => listener?.plant(playerID, seedID, clNO);

    public void harvest(short clNO) => listener?.harvest(playerID, clNO);

    public void clearFarm(short clNO) => listener?.clearFarm(playerID, clNO);

    public void unlockFarm(short clNO) => listener?.unlock(playerID, clNO);

    [NoCaller("for a field that one gives up before it is ripe")]
    public void digUpFarm(short clNO) => listener?.digUp(playerID, clNO);

    public void speedUp(short clNO, int propID) => listener?.speedUpFarm(playerID, clNO, propID);
}
