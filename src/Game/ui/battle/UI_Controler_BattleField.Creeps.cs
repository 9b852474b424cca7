namespace Ostrel.Game;

// Creeps that the player sends against the other side.
public partial class UI_Controler_BattleField
{
    public UI_BattlefieldBtn btnOpenWoodMonsterWnd;
    public UI_WndWoodMonsterControler wnd_wood_controller_;

    public void OnClickOpenWoodMonsterWnd()
    {
    }

    /// <summary>Somebody of the own side has sent some.</summary>
    public void OnNoticeWoodMonsterLaunched()
    {
    }
}
