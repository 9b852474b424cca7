using System.Text;

namespace Ostrel.Server;

/// <summary>
/// Everything that a shop for real money would offer, that of the running activities included. Nothing here can take any, so nothing is sold,
/// unless the file "settings.json" beside the stored data says <c>{ "testOrders": true }</c>: then orders go through without a payment.
/// </summary>
internal sealed class Products(ShopRules rules, Activities activities, string folder)
{
    private readonly OperatorFile<Settings> settings = new(folder, "settings.json", new Settings(false, null));

    private sealed record Settings(bool TestOrders, string Currency);

    public bool AreSold => settings.Read().TestOrders;

    /// <summary>Each names the currency of its price, where the operator has set one.</summary>
    public IEnumerable<ProductPack> All
    {
        get
        {
            var currency = settings.Read().Currency is { Length: > 0 } sign ? Encoding.UTF8.GetBytes(sign) : null;
            foreach (var product in rules.Products.Concat(activities.Running.SelectMany(activity => activity.ProductPacks)))
            {
                product.attachment_ = currency;
                yield return product;
            }
        }
    }
}
