namespace Ostrel.Game;

/// <summary>Gives a cell the size that its table has measured.</summary>
public class UI_TableItemAssist : Component
{
    protected override void OnUpdate()
    {
        var table = Object.GetInAncestors<UI_TableAssist>();
        if (table is { ready: false })
        {
            return;
        }

        Enabled = false;
        if (table != null)
        {
            Need<Widget>().Size = new Vector2(table.itemWidth);
            table.Need<TableLayout>().LayOutSoon();
        }
    }
}
