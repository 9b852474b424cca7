/*
 * Answers questions about goods from two local sources. PlayerManager knows what the player owns,
 * and gameData knows the fixed data: seeds, stones, farms and the rules for smelting, upgrading
 * and transforming. A nullable result means that a lookup may find nothing, so callers have to
 * check it.
 */
namespace Ostrel.Game;

/// <summary>What the account holds and what the game data says of it. Nothing here asks the server.</summary>
public partial class GoodsAction
{
    private static ScriptDataManager gameData => ComputeContext.scriptDataManager;

    public Seed[] getSeeds() => gameData.goodsData.seeds;

    public Stone[] getStones() => gameData.goodsData.stones;

    /// <summary>
    /// Game data without props gives an empty array, so callers can loop without a check.
    /// </summary>
    public PropInfo[] getProps() => gameData.goodsData.prop ?? [];

    public Farm[] getFarmBasicData() => gameData.goodsData.farms;

    /// <summary>What can be smelted, upgraded or transformed.</summary>
    public List<Goods> getGoods(ActionType type) => type switch
    {
        ActionType.Smelt => PlayerManager.Instance.getGoodsForSmelt(),
        ActionType.Upgrade => PlayerManager.Instance.getGoodsForUpgrade(),
        ActionType.Transform => PlayerManager.Instance.getGoodsForTransform(),
        _ => [],
    };

    /// <summary>0 stands for any.</summary>
    [NoCaller("for lists of one kind of equipment")]
    public List<Goods> filterGoods(Equipment.EquipmentType type, Equipment.EquipmentLevel level, Equipment.EquipmentPosition postion) =>
        PlayerManager.Instance.getFilterGoods((int)type, (int)level, (int)postion);

    public List<Goods> getEquipmentByPos(Equipment.EquipmentPosition position) => PlayerManager.Instance.getEquipmentByPosition((int)position);

    public Goods? getGoods(Goods.GoodsType goodsType, int id) => PlayerManager.Instance.getGoods(goodsType, id);

    public FruitSmelt? getSmeltFruit(int fruitID) => gameData.getFruitSmelt(fruitID);

    /// <summary>
    /// Upgrade rules are kept by level, not by piece, so two pieces of the same level share one
    /// rule. The level comes out as a byte, which picks the overload below; an int would call this
    /// method again.
    /// </summary>
    public EquipmentUpgrade? getEquipmentUpgrade(int equipmentID)
    {
        Equipment.getLevel(equipmentID, out var level);
        return getEquipmentUpgrade(level);
    }

    public EquipmentUpgrade? getEquipmentUpgrade(byte level) => gameData.getEquipmentUpgrade(level);

    /// <summary>
    /// Goes from id to level in the same way, but looks in the table for transforming.
    /// </summary>
    public EquipmentTransform? getEquipmentTransform(int equipmentID)
    {
        Equipment.getLevel(equipmentID, out var level);
        return gameData.getEquipmentTransform(level);
    }

    public Seed? getSeed(int seedID) => gameData.getSeed(seedID);

    public int getUpgradeQuantity() => PlayerManager.Instance.getUpgradeQuantity();

    public Equipment? getEquipmentByID(int id) => gameData.getEquipment(id);
}
