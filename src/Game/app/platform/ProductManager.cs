using System.Globalization;

namespace Ostrel.Game;

/// <summary>What can be bought for money, with the prices of the player's store where there is one.</summary>
public sealed class ProductManager
{
    private readonly List<ProductWapper> product_container_ = [];

    /// <summary>Prices have changed.</summary>
    public event Action? onUpdateEvent;

    /// <summary>A product as a store lists it.</summary>
    private sealed class Offer
    {
        public string sku = "", price = "", currency = "", value = "";
    }

    /// <summary>Of this login: the next server may sell other things under the same numbers.</summary>
    public static ProductManager Instance => Session.Current.Part<ProductManager>();

    /// <summary>The server's list has come.</summary>
    public void refreshProducts(IEnumerable<ProductPack> products)
    {
        foreach (var product in products)
        {
            getProduct(product);
        }
    }

    public ProductWapper getProduct(ProductPack pack)
    {
        if (getProduct(pack.id_) is { } known && known.PriceValue == pack.price_)
        {
            return known;
        }

        product_container_.RemoveAll(product => product.ID == pack.id_);
        ProductWapper added = new(pack);
        product_container_.Add(added);
        return added;
    }

    /// <summary>None for an unknown one.</summary>
    public ProductWapper? getProduct(int productID) => product_container_.Find(product => product.ID == productID);

    /// <param name="sku">The product's name in the store.</param>
    /// <param name="currencyPrice">As the store writes it.</param>
    public void updateProduct(string sku, string currencyPrice, string currencyCode, string priceValue)
    {
        var value = float.Parse(priceValue, CultureInfo.InvariantCulture);
        foreach (var product in product_container_.Where(product => product.Code == sku))
        {
            product.updateCurrency(currencyCode, currencyPrice, value);
        }
    }

    public void nodifyUpdate() => onUpdateEvent?.Invoke();

    /// <param name="jsonProducts">The store's list: name, price as it is written, currency and value of each.</param>
    public void take(string jsonProducts)
    {
        foreach (var offer in JsonMapper.ToObject<Offer[]>(jsonProducts))
        {
            updateProduct(offer.sku, offer.price, offer.currency, offer.value);
        }

        nodifyUpdate();
    }
}
