/*
 * Shows the ranked race teams of one area. OnCreated picks the first area and the area list can
 * pick another; both go through onAreaSelected, which empties the list, asks for the ranking and
 * shows the answer.
 */
namespace Ostrel.Game;

/// <summary>The best race teams of an area.</summary>
public class UI_WndRaceTopn : UI_Window
{
    public Label area;
    public RecordList gd;
    public SceneObject goOfNothingFlag;

    /// <summary>What the columns mean, where there are any.</summary>
    public SceneObject goTitlePin;

    private static UI_Data_Lobby lbData => UIManager.getLobbyData();

    public void onAreaSelected(int areaCode)
    {
        area.Text = lbData.areaName(areaCode);
        goOfNothingFlag.Active = false;
        // Otherwise the teams of the last area would stand under the new name until the answer
        // comes.
        show([]);
        this.Ask(new GetRaceRanking(lbData.myPlayerID, areaCode), answer =>
        {
            var teams = answer.teams ?? [];
            goOfNothingFlag.Active = teams.Count == 0;
            show(teams);
        });
    }

    public void onAreaBtnClick() => lbData.openWhenKnown(WND.RACE_AREA_LIST);

    protected override void OnCreated()
    {
        goOfNothingFlag.Active = false;
        // The own team's area goes before one chosen while founding; with neither this is null.
        var own = lbData.raceTeam?.areacode_ ?? UI_PrefabMgr.getShownComponent<UI_RaceCreateControler>(WND.RACE_CREATE)?.areaCode;
        if (lbData.isRuleOk)
        {
            // A null or unlisted area matches nothing and gives way to the first in the list,
            // which therefore mustn't be empty.
            onAreaSelected((lbData.areaList.FirstOrDefault(known => known.areacode_ == own) ?? lbData.areaList.First!.Value).areacode_);
        }
    }

    private void show(IEnumerable<RaceTeamPack> teams)
    {
        gd.Fill(teams.Where(static team => team != null), static (UI_IteamRaceTopn row, RaceTeamPack team) => row.Show(team), static team => team.teamid_);
        goTitlePin.Active = gd.Count > 0;
    }
}
