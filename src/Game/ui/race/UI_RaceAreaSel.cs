/*
 * Lists the areas and passes the chosen one to the ranking if that is shown, else to the founding
 * window, else to the lobby data. The title, the receiver and the closing all follow this order,
 * so another use must be added to each. The list is filled at once with what is known, and again
 * when the answer comes.
 */
namespace Ostrel.Game;

/// <summary>The areas in which teams race: to found one there, to move there, or to see who is best.</summary>
public class UI_RaceAreaSel : UI_Window
{
    public RecordList _gd;
    public Label _title;

    private static UI_Data_Lobby lbData => UIManager.getLobbyData();

    private static UI_WndRaceTopn? ranking => UI_PrefabMgr.getShownComponent<UI_WndRaceTopn>(WND.WND_RACE_TOPN);

    private static bool isFounding => UI_PrefabMgr.getCurState() == UISTATE.RACE_TEAM_CREAT;

    protected override void OnCreated()
    {
        _title.Text = Texts.Get(ranking != null ? "raceTopnAreaListTitle" : isFounding || lbData.mayChangeArea ? "raceAreaListTitle" : "raceAreaListTitleShow");
        showAreas();
        lbData.AskForAreas(() =>
        {
            // The answer can come after this window has gone, and then there is no list to fill.
            if (this.Alive())
            {
                showAreas();
            }
        });
    }

    private void showAreas() =>
        _gd.Fill(lbData.areaList ?? [], (UI_ItemRaceArea row, RaceAreaPack area) => row.Show(area, choose), static area => area.areacode_);

    private void choose(RaceAreaPack area)
    {
        // Asked first, because the ranking can be opened from the founding screen, and then both
        // tests hold.
        if (ranking is { } shown)
        {
            shown.onAreaSelected(area.areacode_);
        }
        else if (isFounding)
        {
            UI_PrefabMgr.getShownComponent<UI_RaceCreateControler>(WND.RACE_CREATE)?.ChooseArea(area);
        }
        else
        {
            lbData.onRaceAreaItemClickOnRaceMgr(area.areacode_);
        }

        // Who may only look goes on looking.
        if (ranking != null || isFounding || lbData.mayChangeArea)
        {
            Close();
        }
    }
}
