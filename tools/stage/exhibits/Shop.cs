/*
 * Runs a sample shop whose list is narrowed by a tab and a search word. Show gathers the wares,
 * copies the window and connects its controls. The state is in tab and chosen; whatever changes
 * it, or the search text, then calls Fill, which redraws the list and the details. Fill passes
 * ShowCard to the list to dress a card for a ware.
 */
using Ostrel.Game;

namespace Ostrel.Stage;

public sealed class Shop : Exhibit
{
    private const int Cards = 200;

    private static readonly string[] tabs = ["All", "Seeds", "Fighters"];

    private readonly List<Ware> wares = new();
    private SceneObject sheet = null!;
    private string tab = tabs[0];
    private Ware chosen = null!;

    public override string About => "a room made of parts: tabs, 200 cards, a search field and details";

    public override void Show()
    {
        Ground.Prepare("");
        var seeds = Atlas.Find("Icon_Seed_Fruit_Stone_Prop")!.Names.Where(static name => name.EndsWith("shu", StringComparison.Ordinal));
        wares.AddRange(seeds.Select(static (name, i) => new Ware(name, name + "selfName", "Seeds", 2 + i * 3)));
        var kinds = ComputeContext.scriptDataManager.idMonsterBasicDic.Values.Where(static kind => AtlasIndex.Holding(kind.name) != null);
        // Fighters fill up what the seeds leave of the 200 places. The remainder is taken before
        // 40 is added, so prices run from 40 to 339: fighter 43 costs 40 + 301 % 300 = 41.
        wares.AddRange(kinds.Take(Cards - wares.Count).Select(static (kind, i) => new Ware(kind.name, kind.name, "Fighters", 40 + i * 7 % 300)));
        // Needs at least two wares, and has to be set before the first Fill, which reads it for
        // the details.
        chosen = wares[1];

        sheet = Templates.Load("ui/samples/shop").Copy("Shop", InterfaceRoot.Main.Object).Child("Sheet")!;
        foreach (var name in tabs)
        {
            var toggle = sheet.ChildByPath("Tabs/" + name)!.Get<Toggle>()!;
            toggle.Changed.Add(() =>
            {
                // A toggle that reports being off leaves tab alone, so only the one switched on
                // decides.
                tab = toggle.On ? name : tab;
                Fill();
            });
        }

        sheet.Child("Search")!.Get<InputField>()!.Changed.Add(Fill);
        Fill();
    }

    private void Fill()
    {
        var word = sheet.Child("Search")!.Get<InputField>()!.Text;
        // The word is sought in the translated title rather than the key, and case doesn't matter.
        var shown = wares.Where(ware => (tab == tabs[0] || ware.Tab == tab) && Texts.Get(ware.Title).Contains(word, StringComparison.CurrentCultureIgnoreCase)).ToArray();
        sheet.ChildByPath("Goods/Rows")!.Get<RecordList>()!.Fill(shown, ShowCard);
        sheet.ChildByPath("Goods/Nothing")!.Active = shown.Length == 0;

        // The details follow chosen even when the filter hides its card.
        var details = sheet.Child("Chosen")!;
        details.Child("Picture")!.Get<Image>()!.Picture = chosen.Name;
        details.Child("Name")!.Get<Label>()!.Key = chosen.Title;
        details.ChildByPath("Buy/Text")!.Get<Label>()!.Text = $"{chosen.Price}";
    }

    private void ShowCard(SceneObject card, Ware ware)
    {
        card.Child("Picture")!.Get<Image>()!.Picture = ware.Name;
        card.Child("Name")!.Get<Label>()!.Key = ware.Title;
        card.ChildByPath("Price/Text")!.Get<Label>()!.Text = $"{ware.Price}";
        card.Child("Chosen")!.Active = ware == chosen;
        // Set rather than Add, since Fill may dress the same card again for another ware. The tap
        // calls Fill so that the mark moves and the details change.
        card.Get<Button>()!.Tapped.Set(() =>
        {
            chosen = ware;
            Fill();
        });
    }

    private sealed record Ware(string Name, string Title, string Tab, int Price);
}
