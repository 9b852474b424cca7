namespace Ostrel.Game;

/// <summary>The way to the own race team, or to founding one.</summary>
public class UI_LobbyRaceBtn : Component
{
    public void OnClick() => UI_PrefabMgr.setState(UIManager.getLobbyData().raceTeamID != 0 ? UISTATE.RACE_MANAGE : UISTATE.RACE_TEAM_CREAT, false);
}
