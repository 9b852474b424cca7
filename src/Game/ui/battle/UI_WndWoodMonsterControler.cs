namespace Ostrel.Game;

/// <summary>Creeps that lumber buys, to send against the other side.</summary>
public partial class UI_WndWoodMonsterControler : UI_Window
{
    /// <summary>It is open or opening.</summary>
    public static bool showMode;

    public void init(UI_Controler_BattleField btl)
    {
    }

    public void SetVisable(bool visable)
    {
    }

    public void SetVisableForReplay(bool visable)
    {
    }

    public void OnCloseBtnClicked()
    {
    }

    public void myRoundChange(int roundNum)
    {
    }

    public void SetGuideAni(string mstName, string guideTxt, bool autoClose)
    {
    }

    public void CloseGuideAni()
    {
    }
}
