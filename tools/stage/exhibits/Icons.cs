using System.Text.Json.Nodes;

namespace Ostrel.Stage;

public sealed class Icons : Exhibit
{
    private const int Columns = 20;

    public override string About => "the icon of every kind of unit";

    public override void Show()
    {
        var grid = new SceneObject("Icons", InterfaceRoot.Main.Object) { LocalPosition = new Vector3(-700, 385, 0) }.Add<GridLayout>();
        (grid.Columns, grid.Cell) = (Columns, new Vector2(73.5f, 70));
        var atlas = Atlas.Find("MonsterIcon")!;
        foreach (var name in atlas.Names)
        {
            var cell = new SceneObject(name, grid.Object);
            var icon = cell.Add<Image>();
            (icon.Atlas, icon.Picture, icon.Size) = (atlas, name, new Vector2(56));
            var label = new SceneObject("Name", cell) { LocalPosition = new Vector3(0, -32, 0) }.Add<Label>();
            (label.Size, label.FontSize, label.MostLines, label.Text) = (new Vector2(72, 12), 10, 1, Texts.Get(name));
        }

        grid.LayOut();
    }
}
