namespace Ostrel.Stage;

public sealed class Shop : Exhibit
{
    private const int Cards = 200;

    private static readonly string[] goods = ["xuexi", "bingshuang", "kuangbao", "shensheng", "youhun"];
    private static readonly string[] ages = ["xiaoshu", "dashu", "gushu"];

    private readonly List<SceneObject> cards = [];
    private SceneObject window = null!;

    public override string About => "a room made of parts: tabs, 200 cards, a search and what is chosen";

    public override void Show()
    {
        window = Templates.Load("ui/samples/shop").Copy("Shop", InterfaceRoot.Main.Object);
        var rows = window.ChildByPath("Sheet/Goods/Rows")!;
        var part = Templates.Load("ui/parts/card_small");
        for (var i = 0; i < Cards; i++)
        {
            var name = goods[i % goods.Length] + ages[i % ages.Length];
            var card = part.Copy(name, rows);
            card.Child("Picture")!.Get<Image>()!.Picture = name;
            card.Child("Name")!.Get<Label>()!.Text = Texts.Get(name + "selfName");
            card.ChildByPath("Price/Text")!.Get<Label>()!.Text = $"{2 + i * 3:N0}";
            card.Get<Button>()!.Tapped.Add(Choose);
            cards.Add(card);
        }

        Choose(cards[1]);
        var search = window.ChildByPath("Sheet/Search")!.Get<InputField>()!;
        search.Changed.Add(_ =>
        {
            foreach (var card in cards)
            {
                card.Active = card.Child("Name")!.Get<Label>()!.Text.Contains(search.Text, StringComparison.OrdinalIgnoreCase);
            }

            rows.Get<GridLayout>()!.LayOut();
            rows.Get<ScrollView>()!.Reset();
        });
    }

    private void Choose(SceneObject chosen)
    {
        foreach (var card in cards)
        {
            card.Child("Chosen")!.Active = card == chosen;
        }

        window.ChildByPath("Sheet/Chosen/Picture")!.Get<Image>()!.Picture = chosen.Name;
        window.ChildByPath("Sheet/Chosen/Name")!.Get<Label>()!.Text = chosen.Child("Name")!.Get<Label>()!.Text;
    }
}
