namespace Ostrel.Game;

/// <summary>The table of all players and what the wave is.</summary>
public class UI_BtlInfoPan : Component
{
    public Label lblSysMonsterName, lblSysMonsterCbtNum, lblSysMonsterCharactor;

    /// <summary>Eight seats, then the headings of both sides.</summary>
    public UI_InfoPanLine[] infoPanList;
}
