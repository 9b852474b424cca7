/*
 * Applies farm answers to the account: goods, idle quantity, diamonds and the changed field. Each
 * method that checks its answer does so before the first write, so a refused answer leaves no
 * half-made change. The checks log what they refuse, through isThere for a field and arePlausible
 * for quantities.
 */
namespace Ostrel.Game;

/// <summary>The farm.</summary>
public partial class ComputeResponseListener
{
    public void farmList(LinkedList<FarmPack> farms) => account.intFarms(farms);

    /// <summary>The field itself the account learns with the next list.</summary>
    public void plant(int seedID, int quantity, int idleQuantity)
    {
        if (arePlausible(quantity, idleQuantity))
        {
            account.changeGoods(Goods.GoodsType.Seed, seedID, quantity);
            account.setIdleQuantity(idleQuantity);
        }
    }

    public void harvest(LinkedList<HarvestResultPack>? hrPacks, FarmPack farmPack, int idleQuantity)
    {
        // The checks run left to right and stop at the first failure: without a fruit list nothing
        // is logged, and without a field the quantity isn't looked at.
        if (hrPacks != null && isThere(farmPack) && arePlausible(idleQuantity))
        {
            takeFruits(hrPacks);
            account.changeFarm(farmPack);
            account.setIdleQuantity(idleQuantity);
        }
    }

    public void clearFarm(FarmPack farmPack)
    {
        if (isThere(farmPack))
        {
            account.changeFarm(farmPack);
        }
    }

    public void digUp(FarmPack farmPack, long diamond)
    {
        if (isThere(farmPack))
        {
            PlayerManager.myPlayer.diamonds = diamond;
            account.changeFarm(farmPack);
        }
    }

    public void unlock(FarmPack farmPack, long diamondQuantity)
    {
        if (!isThere(farmPack))
        {
            return;
        }

        // Diamonds are a long and arePlausible takes ints, so the range is checked here. Zero is
        // fine, as the last diamonds may have been spent.
        if (diamondQuantity < 0)
        {
            Logger.Log($"param is illegal:diamondQuantity={diamondQuantity}");
            return;
        }

        PlayerManager.myPlayer.diamonds = diamondQuantity;
        account.changeFarm(farmPack);
    }

    /// <summary>The field is another player's.</summary>
    public void stealFruit(LinkedList<HarvestResultPack>? hrPacks, int idleQuantity)
    {
        // No field is passed or changed here, only the fruits and the idle quantity of the thief's
        // own account.
        if (hrPacks != null && arePlausible(idleQuantity))
        {
            takeFruits(hrPacks);
            account.setIdleQuantity(idleQuantity);
        }
    }

    public void speedUpFarm(FarmPack farmPack, int fertilizerQuantity, int propID)
    {
        if (isThere(farmPack) && arePlausible(fertilizerQuantity))
        {
            // What is passed is the fertilizer still left, so 0 is a valid answer after the last
            // one is used.
            account.changeGoods(Goods.GoodsType.Prop, propID, fertilizerQuantity);
            account.changeFarm(farmPack);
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
        // An empty list is no error; the callers then still set the idle quantity.
        foreach (var fruit in fruits)
        {
            account.changeGoods(Goods.GoodsType.Fruit, fruit.fruitid_, fruit.quantity_);
        }
    }
}
