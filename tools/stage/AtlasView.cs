/*
 * Builds a grid for looking over one atlas: a plain ground goes in first, then each name gets a
 * cell with its picture and a label below, and the cells are arranged once they all exist.
 */
namespace Ostrel.Stage;

/// <summary>All pictures of an atlas side by side, with the text of their names or the names themselves.</summary>
internal static class AtlasView
{
    private const int Columns = 20;

    internal static void Show(string name)
    {
        var ground = new SceneObject("Ground", InterfaceRoot.Main.Object).Add<Image>();
        (ground.Picture, ground.Size, ground.Colour) = ("plain", new Vector2(4000, 3000), new Vector4(0.5f, 0.6f, 0.62f, 1));
        var grid = new SceneObject("Pictures", InterfaceRoot.Main.Object) { LocalPosition = new Vector3(-700, 385, 0) }.Add<GridLayout>();
        (grid.Columns, grid.Cell) = (Columns, new Vector2(73.5f, 70));
        var atlas = Atlas.Find(name)!;
        foreach (var picture in atlas.Names)
        {
            var cell = new SceneObject(picture, grid.Object);
            var icon = cell.Add<Image>();
            // The longer side becomes 54 units and the shape is kept: 108 x 54 shrinks to 54 x 27,
            // while 27 x 27 grows to 54 x 54.
            var size = atlas.Get(picture)!.Size;
            (icon.Atlas, icon.Picture, icon.Size) = (atlas, picture, size * (54 / Math.Max(size.X, size.Y)));
            var label = new SceneObject("Name", cell) { LocalPosition = new Vector3(0, -33, 0) }.Add<Label>();
            (label.Size, label.FontSize, label.MostLines, label.Text) = (new Vector2(72, 12), 11, 1, Texts.Get(picture));
        }

        grid.LayOut();
    }
}
