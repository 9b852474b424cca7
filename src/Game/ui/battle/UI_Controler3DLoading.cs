namespace Ostrel.Game;

/// <summary>Covers the screen until the battle is there.</summary>
public partial class UI_Controler3DLoading : UI_Window
{
    public static void Show(bool show, bool pvc)
    {
        UI_PrefabMgr.destroyWnd(WND.WND_3DLOADING_STATUS);
        if (show)
        {
            UI_PrefabMgr.showWnd(WND.WND_3DLOADING);
        }
        else
        {
            UI_PrefabMgr.destroyWnd(WND.WND_3DLOADING);
        }
    }

    public static void StartCloseTaa() => Show(false, false);
}
