namespace Ostrel.Game;

/// <summary>Lays a table out when all that stands in its file is there.</summary>
public class UI_TableUpdateOnce : Component
{
    public bool once = true;

    protected override void OnStarted()
    {
        if (once)
        {
            once = false;
            Get<TableLayout>()?.LayOut();
        }
    }
}
