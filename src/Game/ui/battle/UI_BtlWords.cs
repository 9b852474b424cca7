namespace Ostrel.Game;

/// <summary>Offers prepared words for the own side.</summary>
public class UI_BtlWords : Component
{
    private const int OneAgainstOne = 71;

    /// <summary>Made when it is first opened.</summary>
    private SceneObject? window_;

    private static UI_Controler_BattleField screen => UI_PrefabMgr.ctlBtl!;

    /// <summary>Where nobody listens it isn't there.</summary>
    public void Begin() => Object.Active = !screen.replay && !App._pvc && UI_Controler_Enter.ruleID != OneAgainstOne;

    public void Open()
    {
        if (!window_.Alive())
        {
            window_ = UI_PrefabMgr.getPrefab(WND.BTL_PRE_DIC_CHAT).Copy(parent: screen.Object);
        }

        window_.Active = true;
    }

    /// <returns>False when it wasn't open.</returns>
    public bool Close()
    {
        if (window_ is not { ActiveInTree: true })
        {
            return false;
        }

        window_.Active = false;
        return true;
    }
}
