using ModelType = Ostrel.Game.TeamAction.ModelType;
using TeamActionType = Ostrel.Game.TeamAction.TeamActionType;

namespace Ostrel.Game.Tests;

public sealed class RoomScreenTests : LobbyScreenTest
{
    /// <summary>A second request would meet a room that is gone, and the host would be thrown out of his own battle.</summary>
    [Fact]
    public void The_host_starts_the_battle_once()
    {
        PlayerManager.player.playerID = 1;
        UIManager.getLobbyData().myPlayerID = 1;
        open(UISTATE.READY);
        var room = UI_PrefabMgr.getWndComponent<UI_WndReadyControler>(WND.READY);
        room.Setup(UI_Controler_Enter.RL_1V1, ModelType.Custom, null);
        hear(TeamActionType.CreateTeam, 1);
        room.OnReadyBtnClicked();
        hear(TeamActionType.MatchStart, 2);
        Assert.Single(sent.names, "matchTeam");
    }

    private static void hear(TeamActionType news, int number)
    {
        PlayerInfoPack[] players = [new() { playerid_ = 1, name_ = "Rowan", position_ = 1 }, new() { playerid_ = 2, name_ = "Hazel", position_ = 7 }];
        TeamDelegate.Instance.teamInfo(news, new TeamGroupPack { opseq_ = number, creator_ = 1, status_ = 1, playerinfolist_ = new(players) }, null);
        TestInterface.Wait(0.1f);
    }
}
