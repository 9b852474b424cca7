namespace Ostrel.Server;

/// <summary>
/// Everything that a shop for real money would offer, that of the running activities included. Nothing here can take any, so nothing is sold,
/// unless the file "settings.json" beside the stored data says <c>{ "testOrders": true }</c>: then orders go through without a payment.
/// </summary>
internal sealed class Products(ShopRules rules, GoodsBook book, Activities activities, string folder)
{
    private readonly OperatorFile<Settings> settings = new(folder, "settings.json", new Settings(false));

    private sealed record Settings(bool TestOrders);

    public bool AreSold => settings.Read().TestOrders;

    /// <summary>What players are shown: no prices while nobody can pay.</summary>
    public IEnumerable<ProductPack> Offered => AreSold ? All : [];

    /// <summary>What the shop for diamonds praises.</summary>
    public LinkedList<GoodsPack> Hot { get; } = new(rules.Hot.Select(name => GoodsBook.Show((book[name], 1))));

    public IEnumerable<ProductPack> All => rules.Products.Concat(activities.Running.SelectMany(activity => activity.ProductPacks));
}
