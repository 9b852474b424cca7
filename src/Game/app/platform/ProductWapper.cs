namespace Ostrel.Game;

/// <summary>A product with its price as the player reads it: that of the game's server, until his store names its own.</summary>
public sealed class ProductWapper
{
    private const float Hundredth = 0.01f;

    public ProductWapper(ProductPack pack)
    {
        Pack = pack;
        initCurrency(Texts.Language);
    }

    public ProductPack Pack { get; }
    public int ID => Pack.id_;
    public int Type => Pack.type_;
    public long Number => Pack.number_;
    [NoCaller("a product as shops of other platforms read it")]
    public int ExtNumber => Pack.extnumber_;
    [NoCaller("a product as shops of other platforms read it")]
    public byte[] Attachment => Pack.attachment_;

    /// <summary>Its name in the store.</summary>
    public string Code => Pack.productcode_;

    /// <summary>In hundredths.</summary>
    public int PriceValue => Pack.price_;
    public string Price => UI_Controler_DiamondMall.price(Pack.price_);
    public string CurrencyPrice { get; private set; } = "";
    [NoCaller("a product as shops of other platforms read it")]
    public float CurrencyPriceValue { get; private set; }
    [NoCaller("a product as shops of other platforms read it")]
    public string Currency { get; private set; } = "";

    public void initCurrency(string language) => updateCurrency(language == UIManager.CnLang ? "CNY" : "USD", Price, Pack.price_ * Hundredth);

    public void updateCurrency(string currency, string currencyPrice, float priceValue) =>
        (Currency, CurrencyPrice, CurrencyPriceValue) = (currency, currencyPrice, priceValue);
}
