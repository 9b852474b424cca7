using System.Text;

namespace Ostrel.Server;

/// <summary>What a shop for real money would offer.</summary>
/// <param name="Hot">Names of goods that the shop praises.</param>
/// <param name="Currency">The sign that stands before all prices, whatever language a player reads.</param>
public sealed record ShopRules(string[] Hot, string Currency, ShopRules.DiamondOffer[] Diamonds, ShopRules.Card[] Cards)
{
    public const byte DiamondKind = 1, CardKind = 2;

    public sealed record DiamondOffer(int ID, int Number, int Extra, int Price);

    /// <summary>It pays diamonds each day until it has run out.</summary>
    public sealed record Card(byte Type, int ID, int Number, int Price, int Days, short DailyDiamonds, string English, string Chinese);

    /// <summary>The products as clients list them.</summary>
    public IEnumerable<ProductPack> Products =>
    [
        .. Diamonds.Select(offer => Product(offer.ID, DiamondKind, offer.Number, offer.Price, offer.Extra)),
        .. Cards.Select(card => Product(card.ID, CardKind, card.Number, card.Price, 0)),
    ];

    private ProductPack Product(int id, byte kind, int number, int price, int extra) => new()
    {
        id_ = id, type_ = kind, number_ = number, price_ = price, extnumber_ = extra, productcode_ = "", attachment_ = Encoding.UTF8.GetBytes(Currency),
    };
}
