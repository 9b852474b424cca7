using Ostrel.Game;

namespace Ostrel.Stage;

public sealed class Shop : Exhibit
{
    private static readonly string[] tabs = ["All", "Fighters", "Goods"];

    private readonly List<Ware> wares = new();
    private SceneObject content = null!;
    private string tab = tabs[0];
    private Ware chosen = null!;

    public override string About => "a whole window: tabs, cards, a search field and details";

    public override void Show()
    {
        Ground.Prepare("");
        var kinds = ComputeContext.scriptDataManager.idMonsterBasicDic.Values.Where(static kind => AtlasIndex.Holding(kind.name) != null);
        wares.AddRange(kinds.Take(200).Select(static (kind, i) => new Ware(kind.name, i % 3 == 0 ? "Goods" : "Fighters", 40 + i * 7 % 300)));
        chosen = wares[0];
        content = Templates.Load("ui/samples/shop").Copy("Shop", InterfaceRoot.Main.Object).Child("Content")!;
        foreach (var name in tabs)
        {
            content.Child(name)!.Get<Toggle>()!.Changed.Add(() =>
            {
                tab = content.Child(name)!.Get<Toggle>()!.On ? name : tab;
                Fill();
            });
        }

        content.Child("Search")!.Get<InputField>()!.Changed.Add(Fill);
        Fill();
    }

    private void Fill()
    {
        var word = content.Child("Search")!.Get<InputField>()!.Text;
        var shown = wares.Where(ware => (tab == tabs[0] || ware.Tab == tab) && Texts.Get(ware.Name).Contains(word, StringComparison.CurrentCultureIgnoreCase)).ToArray();
        content.Below("Rows")!.Get<RecordList>()!.Fill(shown, ShowCard);
        content.Child("Nothing")!.Active = shown.Length == 0;

        var details = content.Child("Details")!;
        details.Child("Picture")!.Get<Image>()!.Picture = chosen.Name;
        details.Child("Name")!.Get<Label>()!.Key = chosen.Name;
        details.Child("Note")!.Get<Label>()!.Text = "What it can do, in two or three lines that say more than its picture.";
        details.ChildByPath("Buy/Text")!.Get<Label>()!.Text = $"{chosen.Price}";
    }

    private void ShowCard(SceneObject card, Ware ware)
    {
        card.Child("Picture")!.Get<Image>()!.Picture = ware.Name;
        card.Child("Name")!.Get<Label>()!.Key = ware.Name;
        card.ChildByPath("Price/Text")!.Get<Label>()!.Text = $"{ware.Price}";
        card.Child("Chosen")!.Active = ware == chosen;
        card.Get<Button>()!.Tapped.Set(() =>
        {
            chosen = ware;
            Fill();
        });
    }

    private sealed record Ware(string Name, string Tab, int Price);
}
