/*
 * Sells heroes and moves equipment between a player's holdings and the six slot columns of the
 * hero table, where 0 stands for an empty slot. PutOn and TakeOff both look the piece up in the
 * game data, let ColumnOf name the slot, and go through Worn and Wear to read and write it.
 * Whatever enters a slot is taken from the holdings and whatever leaves it is given back, so a
 * piece is counted in one place only. Answers read the hero again through Hero after the change,
 * so they show the new state.
 */
namespace Ostrel.Server;

/// <summary>Heroes and what they wear. A worn piece isn't in the backpack.</summary>
internal sealed class HeroService(Store store, Players players, Economy economy, Holdings holdings, News news, ScriptDataManager data) : Service
{
    /// <summary>
    /// An order with any other currency value is charged in diamonds.
    /// </summary>
    private const byte PayInSpiritSouls = 1;

    public void AddTo(CommandTable commands)
    {
        commands.AnswerPlayer((long player, GetHeroEquipments _) => new GetHeroEquipments.Answer(players.Heroes(player)));
        commands.AnswerPlayer<BuyHero, BuyHero.Answer>(Buy);
        commands.AnswerPlayer<PutOnEquipment, PutOnEquipment.Answer>(PutOn);
        commands.AnswerPlayer<TakeOffEquipment, TakeOffEquipment.Answer>(TakeOff);
    }

    private static GoodsKind Piece(int id) => new(Goods.GoodsType.Equipment, id);

    /// <summary>
    /// The result is put into SQL text as a column name, which can't be bound as a parameter, so
    /// only these literals may come out. A position without a slot is refused.
    /// </summary>
    private static string ColumnOf(Equipment piece) => (Equipment.EquipmentPosition)piece.position switch
    {
        Equipment.EquipmentPosition.Helmet => "helmet",
        Equipment.EquipmentPosition.Necklace => "necklace",
        Equipment.EquipmentPosition.Weapon => "weapon",
        Equipment.EquipmentPosition.Armor => "armor",
        Equipment.EquipmentPosition.Belt => "belt",
        Equipment.EquipmentPosition.Caliga => "caliga",
        _ => throw new Refusal(),
    };

    private BuyHero.Answer Buy(long player, BuyHero order)
    {
        var hero = Array.Find(data.scriptData.heroBasics, hero => hero.name == order.heroName) ?? throw new Refusal();
        // The row count is the ownership test: an ignored insert changes 0 rows, so a hero already
        // owned is refused before any price is taken.
        if (store.Change("INSERT OR IGNORE INTO hero (player, name, since) VALUES ($1, $2, $3)", player, order.heroName, Clock.Seconds) == 0)
        {
            throw new Refusal(ErrorCodes.Ec_Already_Handled);
        }

        var (currency, price) = order.currency == PayInSpiritSouls
            ? (GoodsKind.SpiritSouls, economy.Prices.HeroSpiritSouls)
            : (GoodsKind.Diamonds, economy.Prices.HeroDiamonds);
        holdings.Take(player, currency, price);
        news.Tell(News.Kind.Hero, player, hero.mID);
        return new BuyHero.Answer(holdings.SpiritSouls(player), holdings.Diamonds(player), Hero(player, order.heroName));
    }

    /// <summary>What was worn there goes back, whatever the client takes it for.</summary>
    private PutOnEquipment.Answer PutOn(long player, PutOnEquipment order)
    {
        var piece = data.getEquipment(order.equipmentID) ?? throw new Refusal();
        // Read before Wear overwrites the column, or the piece to give back would be forgotten.
        var old = Worn(player, order.heroName, ColumnOf(piece));
        var left = holdings.Take(player, Piece(order.equipmentID), 1);
        Wear(player, order.heroName, ColumnOf(piece), order.equipmentID);
        // An empty slot gives nothing back. If the same piece is put on again, the count in left
        // is outdated by this line: with 5 held, taking leaves 4 and giving back makes 5, so the
        // answer then reports oldCount.
        var oldCount = old == 0 ? 0 : holdings.Give(player, Piece(old), 1).quantity_;
        return new PutOnEquipment.Answer(
            Hero(player, order.heroName), order.equipmentID, (int)(old == order.equipmentID ? oldCount : left), old, (int)oldCount, holdings.Idle(player));
    }

    private TakeOffEquipment.Answer TakeOff(long player, TakeOffEquipment order)
    {
        var piece = data.getEquipment(order.equipmentID) ?? throw new Refusal();
        // The slot must hold this very piece. Without the test a repeated request would give the
        // player another copy each time.
        if (Worn(player, order.heroName, ColumnOf(piece)) != order.equipmentID)
        {
            throw new Refusal(ErrorCodes.Ec_Already_Handled);
        }

        // A piece of which the backpack already has some needs no idle place. The test comes
        // before the slot is cleared.
        if (holdings.Idle(player) == 0 && holdings.Count(player, Piece(order.equipmentID)) == 0)
        {
            throw new Refusal(ErrorCodes.Ec_Backpack_Pack_Idlequantity_Not_Enough);
        }

        Wear(player, order.heroName, ColumnOf(piece), 0);
        var held = holdings.Give(player, Piece(order.equipmentID), 1);
        return new TakeOffEquipment.Answer(Hero(player, order.heroName), order.equipmentID, (int)held.quantity_, holdings.Idle(player));
    }

    /// <summary>
    /// Searches the player's own heroes only, so it serves as ownership check as well as lookup.
    /// </summary>
    private HeroEquipmentPack Hero(long player, string name) =>
        players.Heroes(player).FirstOrDefault(hero => hero.heroname_ == name) ?? throw new Refusal(ErrorCodes.Ec_Goods_Not_Enough, "That hero isn't yours.");

    private int Worn(long player, string hero, string column) =>
        (int)store.Number($"SELECT {column} FROM hero WHERE player = $1 AND name = $2", player, hero);

    /// <summary>
    /// No row changed means that the player has no such hero. SQLite counts matched rows, so
    /// writing the value that is already there isn't refused. A piece of 0 empties the slot.
    /// </summary>
    private void Wear(long player, string hero, string column, int piece)
    {
        if (store.Change($"UPDATE hero SET {column} = $3 WHERE player = $1 AND name = $2", player, hero, piece) == 0)
        {
            throw new Refusal(ErrorCodes.Ec_Goods_Not_Enough, "That hero isn't yours.");
        }
    }
}
