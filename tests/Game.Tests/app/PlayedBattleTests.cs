namespace Ostrel.Game.Tests;

public sealed class PlayedBattleTests
{
    [Fact]
    public void A_person_gets_his_seat_builds_and_can_play_again()
    {
        using var played = new PlayedBattle(160, 90);
        foreach (var difficulty in new byte[] { 1, 2 })
        {
            played.begin(difficulty);
            Assert.Equal(UISTATE.BATTLE, UI_PrefabMgr.getCurState());
            var table = ComputeContext.battleManager.table;
            Assert.Equal(difficulty == 1 ? 2 : 8, table.Found().players.Count(player => player != null));
            Assert.Equal(2, Scenes.All<KingController>().Count);
            Assert.Equal(PlayerManager.myPlayer.playerID, View.PlayerManager.Instance.CurrentPlayer.Found().Data.Found().playerID);

            played.end();
            Assert.Null(ComputeContext.battleManager.table);
        }
    }
}
