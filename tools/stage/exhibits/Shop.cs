namespace Ostrel.Stage;

public sealed class Shop : Exhibit
{
    private const int Cards = 200;

    private static readonly string[] goods = ["xuexi", "bingshuang", "kuangbao", "shensheng", "youhun"];
    private static readonly string[] ages = ["xiaoshu", "dashu", "gushu"];

    private readonly Good[] all = [.. Enumerable.Range(0, Cards).Select(static i => new Good(goods[i % goods.Length] + ages[i % ages.Length], 2 + i * 3))];

    private SceneObject window = null!;
    private InputField search = null!;
    private Good chosen = null!;

    private sealed record Good(string Name, int Price)
    {
        internal string Title { get; } = Texts.Get(Name + "selfName");
    }

    public override string About => "a room made of parts: tabs, 200 cards, a search and what is chosen";

    public override void Show()
    {
        window = Templates.Load("ui/samples/shop").Copy("Shop", InterfaceRoot.Main.Object);
        search = window.ChildByPath("Sheet/Search")!.Get<InputField>()!;
        search.Changed.Add(_ => List());
        Choose(all[1]);
    }

    private void List() => window.GetInTree<RecordList>()!.Fill(all.Where(good => good.Title.Contains(search.Text, StringComparison.OrdinalIgnoreCase)), ShowCard);

    private void ShowCard(SceneObject card, Good good)
    {
        card.Child("Picture")!.Get<Image>()!.Picture = good.Name;
        card.Child("Name")!.Get<Label>()!.Text = good.Title;
        card.ChildByPath("Price/Text")!.Get<Label>()!.Text = $"{good.Price:N0}";
        card.Child("Chosen")!.Active = good == chosen;
        card.Get<Button>()!.Tapped.Set(() => Choose(good));
    }

    private void Choose(Good good)
    {
        chosen = good;
        window.ChildByPath("Sheet/Chosen/Picture")!.Get<Image>()!.Picture = good.Name;
        window.ChildByPath("Sheet/Chosen/Name")!.Get<Label>()!.Text = good.Title;
        window.ChildByPath("Sheet/Chosen/Buy/Text")!.Get<Label>()!.Text = $"{good.Price:N0}";
        List();
    }
}
