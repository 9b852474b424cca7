/*
 * Runs the players' fields: unlocking, planting, speeding up, harvesting, clearing, and stealing
 * by friends. Nothing ticks in the background; a field stores the second at which it is ripe, and
 * each request compares that with the clock. Most commands load a field with Find, which also
 * corrects its time, check it, move goods through the holdings, and write it back with Save, whose
 * pack goes to the client. Thefts lie in a table of their own, beside the field, and are settled
 * when the owner harvests.
 */
namespace Ostrel.Server;

/// <summary>Fields on which seeds grow by the clock, also while their owner is away.</summary>
internal sealed class FarmService(
    Store store, Players players, Economy economy, Holdings holdings, GoodsBook book, Tallies tallies, GuildTechs techs, FriendService friends,
    ScriptDataManager data) : Service
{
    /// <summary>
    /// Seed 0 is an empty field. Harvests counts those still to come, and Ripe is in seconds of the
    /// server's clock. After the last harvest the seed stays with 0 harvests, so the field must be
    /// cleared or dug up before Plant accepts it again.
    /// </summary>
    private sealed record Field(short Number, int Seed, int Harvests, long Ripe)
    {
        /// <summary>
        /// The harvests are checked too because an empty or exhausted field has a Ripe of 0, which
        /// is long past.
        /// </summary>
        public bool IsRipe => Harvests > 0 && Ripe <= Clock.Seconds;
    }

    public void AddTo(CommandTable commands)
    {
        commands.AnswerPlayer((long player, GetFarms _) => new GetFarms.Answer(new LinkedList<FarmPack>(store.List(
            "SELECT number, seed, harvests, ripe FROM field WHERE player = $1 ORDER BY number", Read, player).Select(field => ToPack(player, Correct(field))))));
        commands.AnswerPlayer<UnlockField, UnlockField.Answer>(Unlock);
        commands.AnswerPlayer<PlantSeed, PlantSeed.Answer>(Plant);
        commands.AnswerPlayer<HarvestField, HarvestField.Answer>(Harvest);
        commands.AnswerPlayer((long player, ClearField clear) =>
            new ClearField.Answer(Save(player, new Field(Find(player, clear.field).Number, 0, 0, 0))));
        commands.AnswerPlayer((long player, DigUpField dig) =>
        {
            var field = Find(player, dig.field);
            holdings.Take(player, GoodsKind.Diamonds, economy.Farm.DigUpDiamonds);
            return new DigUpField.Answer(Save(player, new Field(field.Number, 0, 0, 0)), holdings.Diamonds(player));
        });
        commands.AnswerPlayer<SpeedUpField, SpeedUpField.Answer>(SpeedUp);
        commands.AnswerPlayer<StealFruit, StealFruit.Answer>(Steal);
    }

    private static Field Read(Microsoft.Data.Sqlite.SqliteDataReader row) => new(row.GetInt16(0), row.GetInt32(1), row.GetInt32(2), row.GetInt64(3));

    /// <summary>
    /// The player here is the field's owner, also when a thief gets the pack. Stored times are
    /// seconds, while the client's theft times are milliseconds.
    /// </summary>
    private FarmPack ToPack(long player, Field field) => new()
    {
        clno_ = field.Number,
        seedid_ = field.Seed,
        remaintimes_ = field.Harvests,
        remainsec_ = (int)Math.Max(0, field.Ripe - Clock.Seconds),
        stealed_ = new LinkedList<FarmStealPack>(store.List(
            "SELECT thief, quantity, time FROM field_theft WHERE player = $1 AND number = $2 ORDER BY time",
            row => new FarmStealPack { playerid_ = row.GetInt64(0), quantity_ = row.GetInt32(1), datetimems_ = row.GetInt64(2) * 1000 }, player, (int)field.Number)),
    };

    /// <summary>
    /// A field that isn't unlocked has no row and is refused here, so the commands that begin with
    /// this need no check of their own.
    /// </summary>
    private Field Find(long player, short number) => Correct(store.List(
        "SELECT number, seed, harvests, ripe FROM field WHERE player = $1 AND number = $2", Read, player, (int)number).SingleOrDefault()
        ?? throw new Refusal());

    /// <summary>
    /// When no waiting time is left by Clock.SecondsTo although Ripe lies ahead, Ripe comes down to
    /// the present; one that is past stays, since stealing counts from it. Nothing is stored until
    /// a caller saves the field.
    /// </summary>
    private Field Correct(Field field) => data.getSeed(field.Seed) is { } seed && Clock.SecondsTo(field.Ripe, seed.growsec) == 0
        ? field with { Ripe = Math.Min(field.Ripe, Clock.Seconds) }
        : field;

    /// <summary>
    /// Updates but never inserts: the row has to be there, as it is after Find.
    /// </summary>
    private FarmPack Save(long player, Field field)
    {
        store.Change("UPDATE field SET seed = $3, harvests = $4, ripe = $5 WHERE player = $1 AND number = $2",
            player, (int)field.Number, field.Seed, field.Harvests, field.Ripe);
        return ToPack(player, field);
    }

    /// <summary>Free from the field's level on: clients ask by themselves. Before it costs diamonds.</summary>
    private UnlockField.Answer Unlock(long player, UnlockField unlock)
    {
        var plot = Array.Find(data.goodsData.farms, plot => plot.clno == unlock.field) ?? throw new Refusal();
        // The insert stands first so that it runs at every level. It changes nothing for a field
        // already unlocked, so asking again costs nothing.
        if (store.Change("INSERT OR IGNORE INTO field (player, number) VALUES ($1, $2)", player, (int)unlock.field) > 0 && players.Find(player).Level < plot.unlocklevel)
        {
            holdings.Take(player, GoodsKind.Diamonds, plot.unlockdiamond > 0 ? plot.unlockdiamond : throw new Refusal(ErrorCodes.Ec_Player_Level_Not_Enough));
        }

        return new UnlockField.Answer(ToPack(player, Find(player, unlock.field)), holdings.Diamonds(player));
    }

    /// <summary>
    /// Both bonuses are taken from the full growing time and don't compound: 3600 seconds with
    /// bonuses of 360 and 180 leave 3060. They are fixed at planting or harvesting; a later rise
    /// doesn't touch a growing crop.
    /// </summary>
    private long RipeTime(long player, Seed seed) => Clock.Seconds + seed.growsec
        - techs.BonusOf(player, GuildTechs.Growth, seed.growsec) - economy.VipBonus(economy.Vip.SpeedUp, players.Find(player).PurchasedDiamonds, seed.growsec);

    /// <summary>What a guild adds is mostly less than a fruit: chance decides then.</summary>
    private int CountFruits(long player, Seed seed)
    {
        // With 7 fruits and a bonus of 5 percent this is 35 hundredths. Adding 0 to 99 reaches 100
        // in 35 cases of 100, which gives an eighth fruit.
        var hundredths = techs.BonusOf(player, GuildTechs.Harvest, seed.quantity * 100);
        return seed.quantity + ((hundredths + Random.Shared.Next(100)) / 100);
    }

    private PlantSeed.Answer Plant(long player, PlantSeed order)
    {
        var field = Find(player, order.field);
        if (field.Seed != 0 || data.getSeed(order.seedID) is not { } seed)
        {
            throw new Refusal();
        }

        var left = holdings.Take(player, new GoodsKind(Goods.GoodsType.Seed, order.seedID), 1);
        tallies.Add(player, Tallies.Plant);
        // Thefts left over from a cleared crop would be subtracted from the new one, and would
        // keep the same friends from stealing again.
        store.Change("DELETE FROM field_theft WHERE player = $1 AND number = $2", player, (int)field.Number);
        var planted = Save(player, new Field(field.Number, order.seedID, seed.harvesttimes, RipeTime(player, seed)));
        return new PlantSeed.Answer(planted, order.seedID, (int)left, holdings.Idle(player));
    }

    /// <summary>A seed of no particular kind bears any fruits.</summary>
    private HarvestField.Answer Harvest(long player, HarvestField order)
    {
        var field = Find(player, order.field);
        if (!field.IsRipe || data.getSeed(field.Seed) is not { } seed)
        {
            throw new Refusal();
        }

        // Thieves got their fruits at once, so the owner's share shrinks only now. The rows then
        // go, and the next harvest of the same seed starts with nothing stolen.
        var stolen = (int)store.Number("SELECT sum(quantity) FROM field_theft WHERE player = $1 AND number = $2", player, (int)field.Number);
        store.Change("DELETE FROM field_theft WHERE player = $1 AND number = $2", player, (int)field.Number);
        var answer = Pick(player, seed, CountFruits(player, seed) - stolen);
        var left = field.Harvests - 1;
        return new HarvestField.Answer(
            answer, Save(player, field with { Harvests = left, Ripe = left > 0 ? RipeTime(player, seed) : 0 }), holdings.Idle(player));
    }

    /// <summary>
    /// Used for owner and thief alike. Fruits are drawn one by one, then grouped so that each kind
    /// is given once. The count mustn't be negative, so a seed's totalsteal may not exceed its
    /// quantity, and a seed's type needs at least one fruit.
    /// </summary>
    private LinkedList<HarvestResultPack> Pick(long player, Seed seed, int count)
    {
        tallies.Add(player, Tallies.Fruit, count);
        var fruits = data.goodsData.fruits.Where(fruit => seed.type == 0 || fruit.type == seed.type).ToArray();
        var picked = Enumerable.Range(0, count).Select(_ => fruits[Random.Shared.Next(fruits.Length)].getID()).CountBy(id => id).OrderBy(fruit => fruit.Key);
        return new LinkedList<HarvestResultPack>([.. picked.Select(fruit => new HarvestResultPack
        {
            fruitid_ = fruit.Key,
            harvestquantity_ = fruit.Value,
            quantity_ = (int)holdings.Give(player, new GoodsKind(Goods.GoodsType.Fruit, fruit.Key), fruit.Value).quantity_,
        })]);
    }

    /// <summary>Friends may take some from a field that was ripe for a while, each once.</summary>
    private StealFruit.Answer Steal(long player, StealFruit order)
    {
        var owner = order.farmPlayerID;
        var field = friends.AreFriends(player, owner) ? Find(owner, (short)order.field) : throw new Refusal();
        var seed = data.getSeed(field.Seed);
        var stolen = store.Number("SELECT sum(quantity) FROM field_theft WHERE player = $1 AND number = $2", owner, (int)field.Number);
        // The insert comes last, so a theft is recorded only when all else allows it; 0 changed
        // rows mean that this friend has been here already. With totalsteal 5 and steal 2, a third
        // thief is refused, as 4 + 2 is more than 5.
        if (seed == null || !field.IsRipe || Clock.Seconds < field.Ripe + seed.protectsec || stolen + seed.steal > seed.totalsteal
            || store.Change("INSERT OR IGNORE INTO field_theft (player, number, thief, quantity, time) VALUES ($1, $2, $3, $4, $5)",
                owner, (int)field.Number, player, seed.steal, Clock.Seconds) == 0)
        {
            throw new Refusal(ErrorCodes.Ec_Already_Handled);
        }

        return new StealFruit.Answer(ToPack(owner, field), Pick(player, seed, seed.steal), holdings.Idle(player));
    }

    private SpeedUpField.Answer SpeedUp(long player, SpeedUpField order)
    {
        var field = Find(player, order.field);
        // A prop that is no fertilizer yields the default entry, whose 0 minutes are refused below
        // before anything is taken.
        var minutes = economy.Farm.Fertilizers.FirstOrDefault(entry => book[entry.Key].ID == order.propID).Value;
        if (minutes == 0 || field.Harvests == 0 || field.IsRipe)
        {
            throw new Refusal();
        }

        var left = holdings.Take(player, new GoodsKind(Goods.GoodsType.Prop, order.propID), 1);
        tallies.Add(player, Tallies.SpeedUp);
        // The time in which friends leave the fruits alone begins now, however much was too much.
        return new SpeedUpField.Answer(Save(player, field with { Ripe = Math.Max(Clock.Seconds, field.Ripe - (minutes * 60)) }), (int)left, order.propID);
    }
}
