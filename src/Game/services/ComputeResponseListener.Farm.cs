namespace Ostrel.Game;

/// <summary>The farm.</summary>
public partial class ComputeResponseListener
{
    public void farmList(LinkedList<FarmPack> farms)
    {
        account.intFarms(farms);
        goodsDelegate.showFarm();
    }

    /// <summary>The field's new record goes to the screen only; the account learns it with the next list.</summary>
    public void plant(FarmPack farm, int seedID, int quantity, int idleQuantity)
    {
        if (isThere(farm) && arePlausible(quantity, idleQuantity))
        {
            account.changeGoods(Goods.GoodsType.Seed, seedID, quantity);
            account.setIdleQuantity(idleQuantity);
            goodsDelegate.showDoFarmResult(farm, GoodsAction.DoFarmType.Plant, null);
        }
    }

    public void harvest(LinkedList<HarvestResultPack>? hrPacks, FarmPack farmPack, int idleQuantity)
    {
        if (hrPacks != null && isThere(farmPack) && arePlausible(idleQuantity))
        {
            takeFruits(hrPacks);
            account.changeFarm(farmPack);
            account.setIdleQuantity(idleQuantity);
            goodsDelegate.showDoFarmResult(farmPack, GoodsAction.DoFarmType.Harvest, hrPacks);
        }
    }

    public void clearFarm(FarmPack farmPack)
    {
        if (isThere(farmPack))
        {
            account.changeFarm(farmPack);
            goodsDelegate.showDoFarmResult(farmPack, GoodsAction.DoFarmType.Clear, null);
        }
    }

    public void digUp(FarmPack farmPack, long diamond)
    {
        if (isThere(farmPack))
        {
            PlayerManager.myPlayer.diamonds = diamond;
            account.changeFarm(farmPack);
            goodsDelegate.showDoFarmResult(farmPack, GoodsAction.DoFarmType.DigUp, null);
        }
    }

    public void unlock(FarmPack farmPack, long diamondQuantity)
    {
        if (!isThere(farmPack))
        {
            return;
        }

        if (diamondQuantity < 0)
        {
            Logger.Log($"param is illegal:diamondQuantity={diamondQuantity}");
            return;
        }

        PlayerManager.myPlayer.diamonds = diamondQuantity;
        account.changeFarm(farmPack);
        goodsDelegate.showDoFarmResult(farmPack, GoodsAction.DoFarmType.Unlock, null);
    }

    /// <summary>The field is another player's.</summary>
    public void stealFruit(FarmPack farmPack, LinkedList<HarvestResultPack>? hrPacks, int idleQuantity)
    {
        if (hrPacks != null && isThere(farmPack) && arePlausible(idleQuantity))
        {
            takeFruits(hrPacks);
            account.setIdleQuantity(idleQuantity);
            goodsDelegate.showDoFarmResult(farmPack, GoodsAction.DoFarmType.Steal, null);
        }
    }

    public void speedUpFarm(FarmPack farmPack, int fertilizerQuantity, int propID)
    {
        if (isThere(farmPack) && arePlausible(fertilizerQuantity))
        {
            account.changeGoods(Goods.GoodsType.Prop, propID, fertilizerQuantity);
            account.changeFarm(farmPack);
            goodsDelegate.showDoFarmResult(farmPack, GoodsAction.DoFarmType.SpeedUp, null);
        }
    }

    private static bool isThere(FarmPack? farm)
    {
        if (farm == null)
        {
            Logger.Log("param is illegal:farm is null");
        }

        return farm != null;
    }

    private static void takeFruits(LinkedList<HarvestResultPack> fruits)
    {
        foreach (var fruit in fruits)
        {
            account.changeGoods(Goods.GoodsType.Fruit, fruit.fruitid_, fruit.quantity_);
        }
    }
}
