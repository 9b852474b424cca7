namespace Ostrel.Game;

/// <summary>Says that something goes on; not for ever.</summary>
public class UI_Controler_wndBussy : Component
{
    public float timeout = 15;

    protected override void OnUpdate()
    {
        timeout -= Frame.Delta;
        if (timeout < 0)
        {
            UI_PrefabMgr.destroyWnd(WND.BUSSY);
        }
    }
}
