namespace Ostrel.Stage;

public sealed class LongList : Exhibit
{
    private const int Rows = 1000;

    private static readonly string[] names = ["Rowan", "小明", "Brenna the Builder", "月光守护者", "Oakheart", "飞天小猪", "Captain Thistledown of the Nine Lanes", "阿狸"];
    private static readonly string[] icons = ["icon_star", "icon_crown", "icon_shield", "icon_sword", "icon_heart"];

    public override string About => "a list of 1,000 rows: drag it, turn the wheel, tap a row";

    public override void Show()
    {
        var window = Templates.Load("ui/samples/list").Copy("List", InterfaceRoot.Main.Object);
        var list = window.GetInTree<ScrollView>(hiddenToo: true)!;
        var row = Templates.Load("ui/parts/row");
        for (var i = 0; i < Rows; i++)
        {
            var made = row.Copy($"{i:0000}", list.Object);
            made.Child("Picture")!.Get<Image>()!.Picture = icons[i % icons.Length];
            made.Child("Name")!.Get<Label>()!.Text = names[i % names.Length];
            made.Child("Number")!.Get<Label>()!.Text = $"{(Rows - i) * 17:N0}";
            TouchArea.Of(made).Tapped.Add(Mark);
        }

        list.Get<GridLayout>()!.LayOut();
    }

    private static void Mark(SceneObject row) => row.Get<Image>()!.Colour = new Vector4(1, 0.88f, 0.55f, 1);
}
