namespace Ostrel.Game;

// The table of all players, and what a held button explains.
public partial class UI_Controler_BattleField
{
    public UI_BattlefieldBtn goInfoBtn;
    public UI_InfoPanLine[] infoPanList;

    public void onShowInfoPan()
    {
    }

    public void onHideInfoPan()
    {
    }

    public void UpdateInfoPan()
    {
    }

    public void OnShowTmpInfo(int btnIdx, string icoName)
    {
    }
}
