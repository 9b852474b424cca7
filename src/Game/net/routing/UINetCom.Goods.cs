/*
 * Unpacks answers about goods, equipment and farm fields into calls of the lobby listener. It uses
 * the answer table alone, so nothing here reacts to a broadcast. Each lambda looks up the listener
 * when it runs, not when it is registered, so a listener replaced in the meantime gets the call.
 * Arguments go by position, and neighbours of the same type can be swapped without a compiler
 * error.
 */
namespace Ostrel.Game;

/// <summary>Goods, equipment and the farm.</summary>
public partial class UINetCom
{
    private void listGoods()
    {
        answer<GetBackpack.Answer>(answer => listener.backpack(answer.backpack, answer.goods));
        answer<GetSlots.Answer>(answer => listener.slotList(answer.slots));
        answer<SmeltFruit.Answer>(answer => listener.fruitSmelt(
            answer.results, answer.fruitID, answer.quantity, answer.stoneID, answer.stoneQuantity, answer.idleQuantity));
        // Order: the resulting equipment with its quantity, the old one with its quantity, the
        // stone with its quantity, then idleQuantity. transformEquipment takes the same seven.
        answer<UpgradeEquipment.Answer>(answer => listener.upgradeEquipment(
            answer.equipmentID, answer.quantity, answer.oldEquipmentID, answer.oldQuantity, answer.stoneID, answer.stoneQuantity, answer.idleQuantity));
        answer<TransformEquipment.Answer>(answer => listener.transformEquipment(
            answer.equipmentID, answer.quantity, answer.oldEquipmentID, answer.oldQuantity, answer.stoneID, answer.stoneQuantity, answer.idleQuantity));
        answer<StrengthenSlot.Answer>(answer => listener.strengthenSlot(answer.slot, answer.stoneID, answer.stoneQuantity, answer.idleQuantity));
        // The cast from the wire number is unchecked: a number without a GoodsType member still
        // reaches buyProp as an undefined value.
        answer<BuyGoods.Answer>(answer => listener.buyProp(
            (Goods.GoodsType)answer.goodsType, answer.id, answer.quantity, answer.idleQuantity, answer.diamonds, answer.crypt, answer.spiritSouls,
            answer.playerCrypt));
        answer<PutOnEquipment.Answer>(answer => listener.putonEquipment(
            answer.hero, answer.equipmentID, answer.quantity, answer.oldEquipmentID, answer.oldQuantity, answer.idleQuantity));
        // Unlike putonEquipment, this passes one equipment and quantity, with no old pair.
        answer<TakeOffEquipment.Answer>(answer => listener.takeoffEquipment(answer.hero, answer.equipmentID, answer.quantity, answer.idleQuantity));
        answer<GetHeroEquipments.Answer>(answer => listener.heroEquipmentList(answer.heroes));
        answer<GetNovicePack.Answer>(answer => listener.getNovicePacks(answer.goods, answer.trialFighters));
        answer<CashGiftCode.Answer>(answer => listener.getGiftRes(answer.goods, answer.idleQuantity, answer.giftName));
        answer<CashMailGoods.Answer>(answer => listener.cashMailGoodsRes(answer.goods, answer.chestGoods));
        answer<SellGoods.Answer>(answer => listener.sellGoodsRes(answer.goods, answer.spiritSouls));

        answer<PlantSeed.Answer>(answer => listener.plant(answer.seedID, answer.quantity, answer.idleQuantity));
        // Hands over the whole list of farms, while the field operations below that pass a farm
        // pass a single one.
        answer<GetFarms.Answer>(answer => listener.farmList(answer.farms));
        answer<HarvestField.Answer>(answer => listener.harvest(answer.fruits, answer.farm, answer.idleQuantity));
        answer<ClearField.Answer>(answer => listener.clearFarm(answer.farm));
        answer<UnlockField.Answer>(answer => listener.unlock(answer.farm, answer.diamonds));
        answer<DigUpField.Answer>(answer => listener.digUp(answer.farm, answer.diamonds));
        answer<StealFruit.Answer>(answer => listener.stealFruit(answer.fruits, answer.idleQuantity));
        // Here the quantity comes before the id, the reverse of plant, which takes seedID and then
        // quantity.
        answer<SpeedUpField.Answer>(answer => listener.speedUpFarm(answer.farm, answer.fertilizerQuantity, answer.propID));
    }
}
