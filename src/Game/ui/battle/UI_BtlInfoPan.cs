namespace Ostrel.Game;

/// <summary>The table of all players and what the wave is.</summary>
public class UI_BtlInfoPan : Component
{
    private const float HeadHeight = 18;
    private const float FootHeight = 22;

    public Label lblSysMonsterName, lblSysMonsterCbtNum, lblSysMonsterCharactor;

    /// <summary>Eight seats, then the headings of both sides.</summary>
    public UI_InfoPanLine[] infoPanList;

    /// <summary>The paper is as high as its rows.</summary>
    public Widget Sheet;
    public TableLayout Rows;

    /// <summary>Hidden until a wave has been announced.</summary>
    public SceneObject Wave;

    public void Close() => UI_PrefabMgr.isBattle()?.onHideInfoPan();

    public void ShowWave(string name, string army, string kind)
    {
        (lblSysMonsterName.Text, lblSysMonsterCbtNum.Text, lblSysMonsterCharactor.Text) = (name, army, kind);
        if (Wave.Active != name.Length > 0)
        {
            Wave.Active = name.Length > 0;
            Fit();
        }
    }

    /// <summary>Seats that nobody took leave no gap.</summary>
    public void Fit()
    {
        Rows.LayOut();
        Sheet.Height = HeadHeight + Widget.BoundsOf(Rows.Object).Height + FootHeight;
    }
}
