namespace Ostrel.Game;

/// <summary>Measures its table once, for cells that are as large as its shorter side: <see cref="UI_TableItemAssist"/>.</summary>
public class UI_TableAssist : Component
{
    public bool ready { get; private set; }

    public int itemWidth { get; private set; }

    protected override void OnUpdate()
    {
        if (ready)
        {
            return;
        }

        ready = true;
        var size = Need<Widget>().Size;
        itemWidth = (int)Math.Min(size.X, size.Y);
        Need<TableLayout>().Gap = new Vector2(itemWidth / 10);
        Need<TableLayout>().LayOutSoon();
    }
}
