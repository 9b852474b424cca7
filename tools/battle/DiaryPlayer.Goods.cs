/*
 * Covers what a player does with his goods: free draws, the farm, the work that tasks ask for, and
 * dressing his hero. The methods speak to the server through the peer that Live opens, so they can
 * run only while that connection stands. They ask for the bag again after requests that may have
 * changed it, instead of keeping a copy. An id of 0 means that nothing fitting was found.
 */
using Ostrel.Server;

namespace Ostrel.Battles;

/// <summary>Farm, workshop and what the hero wears.</summary>
public sealed partial class DiaryPlayer
{
    private const int FruitForAPiece = 10;

    /// <summary>
    /// The Clock's seconds from which the next free draw is due. Both begin at 0, so the first
    /// evening draws at once; they last over the days because the player object does.
    /// </summary>
    private long freeSoulDraw, freeDiamondDraw;

    private static int PropID(string name) => data.goodsData.prop.First(prop => prop.name == name).id;

    private static int StoneID(string name) => data.goodsData.stones.First(stone => stone.name == name).getID();

    private static int LevelOf(int equipment) => data.getEquipment(equipment)!.level;

    /// <summary>
    /// Asks the server at each call. The key is type and id together, as ids alone are looked up in
    /// a different table for each type; ToDictionary would throw if one such pair came twice.
    /// </summary>
    private Dictionary<(byte Type, int ID), long> Bag() => GetBackpack.Answer.read(peer.Ask(new GetBackpack(Me))).goods.ToDictionary(static goods => (goods.type_, goods.id_), static goods => (long)goods.quantity_);

    private void DrawForFree()
    {
        if (freeSoulDraw <= Clock.Seconds)
        {
            peer.Ask(new DrawFighters(0, Me, 1, 1));
            // The wait is reckoned here, in hours times 3600, and starts when he draws, not when
            // the draw fell due.
            freeSoulDraw = Clock.Seconds + (economy.Draws.FreeHoursSpiritSouls * 3600);
            draws++;
        }

        if (freeDiamondDraw <= Clock.Seconds)
        {
            peer.Ask(new DrawFighters(0, Me, 2, 1));
            freeDiamondDraw = Clock.Seconds + (economy.Draws.FreeHoursDiamonds * 3600);
            draws++;
        }
    }

    /// <summary>Every plot that his level opens bears the best seed that he has.</summary>
    private void Farm()
    {
        var level = Read(store => store.Number("SELECT level FROM player WHERE id = $1", Me));
        // Plots already open are asked for again at each visit; the answers aren't looked at.
        foreach (var plot in data.goodsData.farms.Where(plot => plot.unlocklevel <= level))
        {
            peer.Ask(new UnlockField(Me, (short)plot.clno));
        }

        foreach (var field in Fields())
        {
            // Harvests left and no seconds to wait mean a ripe plot. The harvest's answer holds
            // the plot's new state, and the steps below must go by that one, not by the old.
            var now = field.remaintimes_ > 0 && field.remainsec_ == 0 ? HarvestField.Answer.read(peer.Ask(new HarvestField(Me, field.clno_))).farm! : field;
            // The plant will bear again, or is still growing, so it stays.
            if (now.remaintimes_ > 0)
            {
                continue;
            }

            // A plant without harvests left still holds the plot and has to go before a new seed.
            if (now.seedid_ != 0)
            {
                peer.Ask(new ClearField(Me, now.clno_));
            }

            // The bag is read anew for each plot, since the last planting may have used up the
            // best seed. Without any seed the plot stays empty.
            if (Bag().Keys.Where(static goods => goods.Type == (byte)Goods.GoodsType.Seed).Select(static goods => data.getSeed(goods.ID)!).MaxBy(static seed => (int)seed.level) is { } seed)
            {
                peer.Ask(new PlantSeed(Me, seed.getID(), now.clno_));
            }
        }
    }

    private LinkedList<FarmPack> Fields() => GetFarms.Answer.read(peer.Ask(new GetFarms(Me))).farms;

    /// <summary>What the daily tasks ask for, if he has or can buy what it takes.</summary>
    private void Work()
    {
        var fertilizer = PropID("s_feiliao");
        // The order matters: fertilizer is bought only once a growing plot is found and the bag
        // holds none.
        if (Fields().FirstOrDefault(static field => field.remaintimes_ > 0 && field.remainsec_ > 0) is { } growing
            && (Bag().ContainsKey(((byte)Goods.GoodsType.Prop, fertilizer)) || peer.Ask(new BuyGoods(0, Me, (short)Goods.GoodsType.Prop, fertilizer, 1, 1)).getErrorCode() == 0))
        {
            peer.Ask(new SpeedUpField(Me, growing.clno_, fertilizer));
        }

        // The fruit he has most of, and at least ten of it. If there is none, the default entry
        // yields id 0.
        var fruit = Bag().Where(static goods => goods.Key.Type == (byte)Goods.GoodsType.Fruit && goods.Value >= FruitForAPiece).OrderByDescending(static goods => goods.Value).FirstOrDefault().Key.ID;
        if (fruit != 0 && Has("s_hechengshi"))
        {
            peer.Ask(new SmeltFruit(0, Me, fruit, 1));
        }

        // Upgrading wants two of the same piece. The piece is sought first, so that no stone is
        // bought for nothing.
        if (SimplePiece(2) is var pair and not 0 && Has("s_jinjieshi"))
        {
            peer.Ask(new UpgradeEquipment(0, Me, pair));
        }

        if (SimplePiece(1) is var single and not 0 && Has("s_xilianshi"))
        {
            peer.Ask(new TransformEquipment(0, Me, single));
        }
    }

    /// <summary>
    /// Only pieces of level 1 are given up to the workshop, so better ones remain for Wear. The
    /// count is of one id: two different pieces of level 1 are no pair.
    /// </summary>
    private int SimplePiece(int count) =>
        Bag().Where(goods => goods.Key.Type == (byte)Goods.GoodsType.Equipment && goods.Value >= count).Select(static goods => goods.Key.ID).FirstOrDefault(static id => LevelOf(id) == 1);

    /// <summary>
    /// More than a question: when the bag lacks the stone it buys one, and is true if the purchase
    /// went through.
    /// </summary>
    private bool Has(string stone)
    {
        var id = StoneID(stone);
        return Bag().ContainsKey(((byte)Goods.GoodsType.Stone, id)) || peer.Ask(new BuyGoods(0, Me, (short)Goods.GoodsType.Stone, id, 1, 2)).getErrorCode() == 0;
    }

    private void Wear()
    {
        var worn = GetHeroEquipments.Answer.read(peer.Ask(new GetHeroEquipments(Me))).heroes.First(static hero => hero.heroname_ == economy.Start.Hero);
        // Indexed by a piece's position, 1 for the helmet to 6 for the last; the 0 in front only
        // fills the unused index.
        int[] places = [0, worn.helmet_, worn.ring_, worn.weapon_, worn.armor_, worn.belt_, worn.caliga_];
        // The best come first, so a place is changed once at most.
        foreach (var id in Bag().Keys.Where(static goods => goods.Type == (byte)Goods.GoodsType.Equipment).Select(static goods => goods.ID).OrderByDescending(static id => LevelOf(id)))
        {
            // A reference into the array, so that a piece put on counts for those after it. With
            // level 2 worn and 4 and 3 in the bag, 4 goes on and 3 is then passed over.
            ref var place = ref places[data.getEquipment(id)!.position];
            if (place == 0 || LevelOf(place) < LevelOf(id))
            {
                peer.Ask(new PutOnEquipment(Me, id, place, economy.Start.Hero));
                place = id;
            }
        }
    }
}
