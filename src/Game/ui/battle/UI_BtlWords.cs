namespace Ostrel.Game;

/// <summary>Offers prepared words for the own side.</summary>
public class UI_BtlWords : UI_BtlPart
{
    /// <summary>Made when it is first opened.</summary>
    private SceneObject? window;

    /// <summary>Where nobody listens it isn't there.</summary>
    public void Begin() => Object.Active = !screen.replay && ComputeContext.battleManager.table is { isPVC: false, is1V1: false };

    public void Open()
    {
        if (!window.Alive())
        {
            window = UI_PrefabMgr.getPrefab(WND.BTL_PRE_DIC_CHAT).Copy(parent: screen.Object);
        }

        screen.OnMenuCloseClicked(true);
        screen.CloseSheets();
        window.Active = true;
    }

    /// <returns>False when it wasn't open.</returns>
    public bool Close()
    {
        if (window is not { ActiveInTree: true })
        {
            return false;
        }

        window.Active = false;
        return true;
    }
}
