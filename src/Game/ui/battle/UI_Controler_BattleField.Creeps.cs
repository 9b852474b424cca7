/*
 * Opens the window for creeps on demand and shows on the button and the minimap when the own side
 * has sent some.
 */
namespace Ostrel.Game;

// Creeps that the player sends against the other side.
public partial class UI_Controler_BattleField
{
    public UI_BattlefieldBtn btnOpenWoodMonsterWnd;
    public UI_WndWoodMonsterControler wnd_wood_controller_;

    public void OnClickOpenWoodMonsterWnd()
    {
        if (!tuhook.preWoodWndOpenAction())
        {
            return;
        }

        onHideInfoPan();
        if (!UI_PrefabMgr.getWndVisable(WND.CHOOSE_WOOD_MONSTER))
        {
            UI_PrefabMgr.showWnd(WND.CHOOSE_WOOD_MONSTER);
        }

        // The controller is fetched after showWnd, when the window exists, and is kept and
        // initialised once until it dies; a failed fetch is tolerated by the ?. calls.
        if (!wnd_wood_controller_.Alive())
        {
            wnd_wood_controller_ = UI_PrefabMgr.getWndComponent<UI_WndWoodMonsterControler>(WND.CHOOSE_WOOD_MONSTER);
            wnd_wood_controller_?.init(this);
        }

        wnd_wood_controller_?.SetVisable(true);
    }

    /// <summary>Somebody of the own side has sent some.</summary>
    public void OnNoticeWoodMonsterLaunched()
    {
        minimap.OnNoticeWoodMonsterLaunched();
        btnOpenWoodMonsterWnd.SetGuideAni("", true);
    }
}
