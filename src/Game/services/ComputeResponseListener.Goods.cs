/*
 * Brings the account's goods, slots and worn equipment in line with the server's answers and then
 * tells the goods screen where it has something to show. Methods that check quantities do so
 * before writing anything, so an answer is taken whole or not at all. The account is written
 * before the delegate is called, because the screen should find the new state. arePlausible is
 * shared with the farm answers.
 */
namespace Ostrel.Game;

/// <summary>Goods and equipment. Quantities are what the account has now; an implausible answer changes nothing.</summary>
public partial class ComputeResponseListener
{
    private static GoodsDelegate goodsDelegate => GoodsDelegate.Instance;

    public void backpack(BackpackPack backpack, LinkedList<GoodsPack> goods)
    {
        account.initBackPack(backpack, goods);
        goodsDelegate.showBackpack();
    }

    public void slotList(LinkedList<SlotPack> slots)
    {
        account.initSlots(slots);
        goodsDelegate.showSlot();
    }

    public void fruitSmelt(LinkedList<FruitSmeltResultPack>? fsrPacks, int fruitID, int quantity, int stoneID, int stoneQuantity, int idleQuantity)
    {
        // A missing result list refuses the whole answer, but an empty one is accepted: fruit,
        // stone and idle quantity are then updated and no result is shown.
        if (fsrPacks == null || !arePlausible(quantity, stoneQuantity, idleQuantity))
        {
            return;
        }

        account.changeGoods(Goods.GoodsType.Fruit, fruitID, quantity);
        account.changeGoods(Goods.GoodsType.Stone, stoneID, stoneQuantity);
        account.setIdleQuantity(idleQuantity);
        // Each result is written and shown in turn, after the fruit and stones, so even the first
        // one shown finds the materials already paid.
        foreach (var result in fsrPacks)
        {
            goodsDelegate.showDoEquipmentResult(
                GoodsAction.ActionType.Smelt, account.changeGoods(Goods.GoodsType.Equipment, result.equipmentid_, result.quantity_));
        }
    }

    public void upgradeEquipment(int equipmentID, int newQuantity, int oldEquipmentID, int oldQuantity, int stoneID, int stoneQuantity, int idleQuantity)
    {
        // One is taken off newQuantity because the account must own at least one of the new piece.
        // A newQuantity of 0 becomes -1 and is refused, while 1 becomes 0 and passes. The
        // refusal's log line shows the lowered number too.
        if (!arePlausible(newQuantity - 1, oldQuantity, stoneQuantity, idleQuantity))
        {
            return;
        }

        account.changeGoods(Goods.GoodsType.Equipment, oldEquipmentID, oldQuantity);
        var upgraded = account.changeGoods(Goods.GoodsType.Equipment, equipmentID, newQuantity);
        account.changeGoods(Goods.GoodsType.Stone, stoneID, stoneQuantity);
        account.setIdleQuantity(idleQuantity);
        goodsDelegate.showDoEquipmentResult(GoodsAction.ActionType.Upgrade, upgraded);
    }

    /// <summary>A piece may turn into its own kind again.</summary>
    public void transformEquipment(int equipmentID, int newQuantity, int oldEquipmentID, int oldQuantity, int stoneID, int stoneQuantity, int idleQuantity)
    {
        if (!arePlausible(newQuantity - 1, oldQuantity, stoneQuantity, idleQuantity))
        {
            return;
        }

        // When the piece turns into its own kind, both ids are equal and oldQuantity alone is
        // written. For 7 into 7 with oldQuantity 3, the account gets 3 and that entry is shown.
        // For 7 into 9, the entry for 9 is written afterwards and shown in its place.
        var transformed = account.changeGoods(Goods.GoodsType.Equipment, oldEquipmentID, oldQuantity);
        account.changeGoods(Goods.GoodsType.Stone, stoneID, stoneQuantity);
        account.setIdleQuantity(idleQuantity);
        if (equipmentID != oldEquipmentID)
        {
            transformed = account.changeGoods(Goods.GoodsType.Equipment, equipmentID, newQuantity);
        }

        goodsDelegate.showDoEquipmentResult(GoodsAction.ActionType.Transform, transformed);
    }

    public void putonEquipment(HeroEquipmentPack heroEquipment, int equipmentID, int newQuantity, int oldEquipmentID, int oldQuantity, int idleQuantity)
    {
        // Here newQuantity may be 0, unlike in an upgrade, since the last spare piece may be the
        // one put on. oldQuantity has to be non-negative even when no piece was replaced.
        if (!arePlausible(newQuantity, oldQuantity, idleQuantity))
        {
            return;
        }

        account.changeHeroEquipments(heroEquipment);
        account.changeGoods(Goods.GoodsType.Equipment, equipmentID, newQuantity);
        // An id of 0 or less means that the hero wore nothing in that place, so there is no old
        // piece to give back to the backpack.
        if (oldEquipmentID > 0)
        {
            account.changeGoods(Goods.GoodsType.Equipment, oldEquipmentID, oldQuantity);
        }

        account.setIdleQuantity(idleQuantity);
    }

    public void takeoffEquipment(HeroEquipmentPack? heroEquipment, int equipmentID, int newQuantity, int idleQuantity)
    {
        // The null test comes first, so an answer without the hero's equipment is dropped without
        // a log line.
        if (heroEquipment == null || !arePlausible(newQuantity, idleQuantity))
        {
            return;
        }

        account.changeHeroEquipments(heroEquipment);
        account.changeGoods(Goods.GoodsType.Equipment, equipmentID, newQuantity);
        account.setIdleQuantity(idleQuantity);
    }

    public void strengthenSlot(SlotPack slot, int stoneID, int stoneQuantity, int idleQuantity)
    {
        if (!arePlausible(stoneQuantity, idleQuantity))
        {
            return;
        }

        account.changeSlot(slot);
        account.changeGoods(Goods.GoodsType.Stone, stoneID, stoneQuantity);
        account.setIdleQuantity(idleQuantity);
    }

    public void heroEquipmentList(LinkedList<HeroEquipmentPack> heroEquipments) => account.initHeroEquipments(heroEquipments);

    public void buyProp(Goods.GoodsType goodsType, int id, int quantity, int idleQuantity, long diamond, byte[] crypt, long spiritSoul, byte[] playerCrypt)
    {
        // The check stands before the balances as well, so a refused purchase leaves diamonds,
        // jinPo and both crypt values as they were.
        if (!arePlausible(quantity, idleQuantity))
        {
            return;
        }

        var me = PlayerManager.myPlayer;
        me.jinPo = spiritSoul;
        me.playerCrypt = playerCrypt;
        me.diamonds = diamond;
        account.crypt_ = crypt;
        account.changeGoods(goodsType, id, quantity);
        account.setIdleQuantity(idleQuantity);
        goodsDelegate.showBuyPropResult(goodsType, id, quantity);
    }

    public void getNovicePacks(LinkedList<GoodsPack>? goodsPacks, LinkedList<FreeTryMonsterPack> freetrymonsters)
    {
        // Returning here also leaves isGetNovicePacks unset, so an answer without goods doesn't
        // mark the packs as received.
        if (goodsPacks == null)
        {
            return;
        }

        account.changeGoods(goodsPacks);
        account.setTreeTryMonsters(freetrymonsters);
        PlayerManager.myPlayer.isGetNovicePacks = 1;
        goodsDelegate.showNovicePacks([.. goodsPacks.Select(Goods.ofReward)]);
    }

    public void getGiftRes(LinkedList<GoodsPack>? goods, int idlequantity, string giftName)
    {
        // A gift without goods counts as an empty list for the account, and the idle quantity is
        // still set. The delegate gets the original value, so it has to cope with null.
        account.changeGoods(goods ?? []);
        account.setIdleQuantity(idlequantity);
        goodsDelegate.getDiftRes(goods, giftName);
    }

    public void sellGoodsRes(GoodsPack? goodsPack, GoodsPack? spritPack)
    {
        // The goods and the payment are applied independently; either may be missing without
        // holding back the other.
        if (goodsPack != null)
        {
            account.changeGoods((Goods.GoodsType)goodsPack.type_, goodsPack.id_, (int)goodsPack.quantity_);
        }

        if (spritPack != null)
        {
            PlayerManager.myPlayer.jinPo = spritPack.quantity_;
        }
    }

    public void cashMailGoodsRes(LinkedList<GoodsPack> mailsGoods, LinkedList<GoodsPack> goodBaoXiang)
    {
        account.changeGoods(mailsGoods);
        account.changeGoods(goodBaoXiang);
    }

    /// <summary>
    /// True when no quantity is negative; zero passes, since goods may be used up. With 4, -1 and 2
    /// it stops at -1 but logs all three. Callers with a stricter lower limit shift the value
    /// before passing it.
    /// </summary>
    private static bool arePlausible(params ReadOnlySpan<int> quantities)
    {
        foreach (var quantity in quantities)
        {
            if (quantity < 0)
            {
                Logger.Log($"param is illegal:quantities={string.Join(' ', quantities.ToArray())}");
                return false;
            }
        }

        return true;
    }
}
