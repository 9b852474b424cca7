namespace Ostrel.Game;

/// <summary>Has all that hangs at something below it find its place at once, for templates that move it.</summary>
public class UI_UpdateSpritesAnchor : Component
{
    private readonly List<Anchor> childWidgets = [];

    public void UpdateSubAnchor() => childWidgets.ForEach(static widget => widget.LayOut());

    protected override void OnCreated() => childWidgets.AddRange(Object.GetAllInTree<Anchor>());
}
