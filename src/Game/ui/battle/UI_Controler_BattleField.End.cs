namespace Ostrel.Game;

// Pause, the way out, and the battle's end.
public partial class UI_Controler_BattleField
{
    public SceneObject goBtnExit;

    /// <summary>The pause button's picture.</summary>
    public Image appPaus;
    public bool AppPaused;

    public void OnExitBtnClicked()
    {
    }

    public void OnPausedBtnClicked()
    {
    }

    private void OnBattleReport(LinkedList<ShowDownPack> report, byte allEscaped, long op, ShowDownTeamPack team)
    {
    }

    private void OnPvcShowDownRes(int addExp, long op)
    {
    }
}
