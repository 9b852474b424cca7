namespace Ostrel.Server;

/// <summary>Everything that a shop for real money would offer, that of the running activities included.</summary>
internal sealed class Products(ShopRules rules, Activities activities)
{
    public IEnumerable<ProductPack> All => rules.Products.Concat(activities.Running.SelectMany(activity => activity.ProductPacks));
}
