namespace Ostrel.Game;

/// <summary>Events of goods and equipment. A screen adds its method when it opens and removes it when it closes.</summary>
public partial class GoodsDelegate
{
    public delegate void BackpackGoods(List<Goods> goodsList);
    public delegate void SlotInfo(List<SlotPack> slotList);
    public delegate void DoEquipment(GoodsAction.ActionType type, Goods goods);
    public delegate void BuyPropResult(Goods.GoodsType goodsType, int id, int quantity);
    public delegate void NovicePacksResponse(List<Goods> goodsList);
    public delegate void GetDiftResponse(LinkedList<GoodsPack>? goodsPacks, string giftName);

    private static GoodsDelegate? ins_;

    public BackpackGoods? backpack;
    public SlotInfo? slotInfo;
    public DoEquipment? doEquipment;
    public BuyPropResult? buyPropResult_;
    public NovicePacksResponse? novicePacksResponse;
    public GetDiftResponse? getDiftResponse;

    public static GoodsDelegate Instance => ins_ ??= new GoodsDelegate();

    public void showBuyPropResult(Goods.GoodsType goodsType, int id, int quantity) => buyPropResult_?.Invoke(goodsType, id, quantity);

    public void getDiftRes(LinkedList<GoodsPack>? goodsPacks, string giftName) => getDiftResponse?.Invoke(goodsPacks, giftName);

    public void showBackpack() => backpack?.Invoke(PlayerManager.Instance.getGoods());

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
