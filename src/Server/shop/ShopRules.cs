namespace Ostrel.Server;

/// <summary>What a shop for real money would offer.</summary>
public sealed record ShopRules(ShopRules.DiamondOffer[] Diamonds, ShopRules.Card[] Cards)
{
    public const byte DiamondKind = 1, CardKind = 2;

    public sealed record DiamondOffer(int ID, int Number, int Extra, int Price);

    /// <summary>It pays diamonds each day until it has run out.</summary>
    public sealed record Card(byte Type, int ID, int Number, int Price, int Days, short DailyDiamonds, string English, string Chinese);

    /// <summary>The products as clients list them.</summary>
    public IEnumerable<ProductPack> Products =>
        Diamonds.Select(offer => new ProductPack { id_ = offer.ID, type_ = DiamondKind, number_ = offer.Number, extnumber_ = offer.Extra, price_ = offer.Price, productcode_ = "" })
            .Concat(Cards.Select(card => new ProductPack { id_ = card.ID, type_ = CardKind, number_ = card.Number, price_ = card.Price, productcode_ = "" }));
}
