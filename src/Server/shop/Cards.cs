namespace Ostrel.Server;

/// <summary>The month and year cards that players own.</summary>
internal sealed class Cards(Store store, ShopRules rules)
{
    public IReadOnlyList<ShopRules.Card> Kinds => rules.Cards;

    /// <summary>Today counts; 0 without such a card.</summary>
    public short DaysLeft(long player, byte type) =>
        (short)((Math.Max(0, Until(player, type) - Clock.Seconds) + Clock.DaySeconds - 1) / Clock.DaySeconds);

    /// <summary>Another card of the kind goes on where the first ends.</summary>
    public void Extend(long player, ShopRules.Card card) => store.Change("INSERT OR REPLACE INTO card (player, type, until) VALUES ($1, $2, $3)",
        player, (int)card.Type, Math.Max(Until(player, card.Type), Clock.Seconds) + ((long)card.Days * Clock.DaySeconds));

    private long Until(long player, byte type) => store.Number("SELECT until FROM card WHERE player = $1 AND type = $2", player, (int)type);
}
