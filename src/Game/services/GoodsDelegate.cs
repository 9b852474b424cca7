namespace Ostrel.Game;

/// <summary>Events of goods, equipment and the farm. A screen adds its method when it opens and removes it when it closes.</summary>
public partial class GoodsDelegate
{
    public delegate void BackpackGoods(List<Goods> goodsList);
    public delegate void FarmInfo(List<FarmPack> farmList);
    public delegate void SlotInfo(List<SlotPack> slotList);
    public delegate void DoEquipment(GoodsAction.ActionType type, Goods goods);
    public delegate void DoFarmResult(FarmPack farm, GoodsAction.DoFarmType type, LinkedList<HarvestResultPack>? hrPacks);
    public delegate void BuyPropResult(Goods.GoodsType goodsType, int id, int quantity);
    public delegate void HeroEquipmentResult(GoodsAction.DoHeroEquipmentType type);
    public delegate void HeroEquipmentsResponse(LinkedList<HeroEquipmentPack> heroEquipments);
    public delegate void NovicePacksResponse(List<Goods> goodsList);
    public delegate void SellGoodsResponse(GoodsPack goodsPack, GoodsPack? spritPack);
    public delegate void GetDiftResponse(LinkedList<GoodsPack>? goodsPacks, string giftName);

    private static GoodsDelegate? ins_;

    public BackpackGoods? backpack;
    public FarmInfo? farmInfo;
    public SlotInfo? slotInfo;
    public DoEquipment? doEquipment;
    public DoFarmResult? doFarmResult_;
    public BuyPropResult? buyPropResult_;
    public HeroEquipmentResult? heroEquipmentResult_;
    public HeroEquipmentsResponse? heroEquipmentRes;
    public NovicePacksResponse? novicePacksResponse;
    public SellGoodsResponse? sellGoodsResponse;
    public GetDiftResponse? getDiftResponse;

    public static GoodsDelegate Instance => ins_ ??= new GoodsDelegate();

    public void showDoFarmResult(FarmPack farm, GoodsAction.DoFarmType type, LinkedList<HarvestResultPack>? hrPacks) =>
        doFarmResult_?.Invoke(farm, type, hrPacks);

    public void showBuyPropResult(Goods.GoodsType goodsType, int id, int quantity) => buyPropResult_?.Invoke(goodsType, id, quantity);

    public void showHeroEquipment(GoodsAction.DoHeroEquipmentType type) => heroEquipmentResult_?.Invoke(type);

    public void showHeroEquipments(LinkedList<HeroEquipmentPack> heroEquipments) => heroEquipmentRes?.Invoke(heroEquipments);

    public void sellGoodsRes(GoodsPack goodsPack, GoodsPack? spritPack) => sellGoodsResponse?.Invoke(goodsPack, spritPack);

    public void getDiftRes(LinkedList<GoodsPack>? goodsPacks, string giftName) => getDiftResponse?.Invoke(goodsPacks, giftName);

    public void showBackpack() => backpack?.Invoke(PlayerManager.Instance.getGoods());

    public void showFarm() => farmInfo?.Invoke(PlayerManager.Instance.getFarms());

    public void showSlot() => slotInfo?.Invoke(PlayerManager.Instance.getSlots());

    /// <summary>What is used up was no result.</summary>
    public void showDoEquipmentResult(GoodsAction.ActionType type, Goods? goods)
    {
        if (goods != null)
        {
            doEquipment?.Invoke(type, goods);
        }
    }

    /// <summary>The lobby hears of the fighters on trial before the gift is shown.</summary>
    public void showNovicePacks(List<Goods> goodsList)
    {
        UI_TolvManager.IfAny?.allTryMonsterList = PlayerManager.Instance.getTreeTryMonsters();

        novicePacksResponse?.Invoke(goodsList);
    }
}
