/*
 * Plays a battle in a hidden window, replays its record and checks that both show the same fights
 * frame by frame. Before each watched fight sendInLastMoment moves one fighter just as building
 * ends. Then note writes down the table's monsters under round, step and frame number, for the
 * battle through watch and for the replay in a loop that runs until isOver. The record is taken
 * before the battle is ended, since the replay then runs on the same static game state.
 */
namespace Ostrel.Game.Tests;

/// <summary>A person's battle, and then its replay, in the game itself.</summary>
public sealed class PlayedRecordTests
{
    private static Table table => ComputeContext.battleManager.table.Found();

    private static bool isOver => Record.Instance is { isOver: true };

    /// <summary>He stayed where he was, and in a duel he turned his back to the enemy a moment later, but not in the replay.</summary>
    [Fact]
    public void Whoever_is_sent_elsewhere_in_the_last_moment_fights_there_and_in_the_replay_too()
    {
        using var played = new PlayedBattle(Window.OpenHidden(160, 90), quick: true);
        played.begin(1);
        PlayedBattle.run(static () => PlayedBattle.mayBuild);
        var lane = View.PlayerManager.Instance.CurrentPlayer.Found().barracks[0].logic;
        var fighter = BattleOrders.build(PlayerManager.player, cheapest, placeIn(lane, 4)).Unit.Found();
        PlayedBattle.run(() => fighter.agent is Fighter);

        var fights = new Dictionary<(int, byte, int), string>();
        sendInLastMoment(fighter, placeIn(lane, 10));
        Assert.Equal(placeIn(lane, 10), fighter.logicPosV2);
        watch(fights, 30);

        ServerHelper.Instance.nextRound = 10;
        endFight();
        // This fight is only passed through. The next one, into which the fighter is sent back to
        // column 4, is watched again.
        PlayerControllerLogic.timeCountDown = 1;
        PlayedBattle.run(static () => table.isFighting());
        endFight();
        sendInLastMoment(fighter, placeIn(lane, 4));
        watch(fights, 30);

        // A battle among computers leaves its record here, not on the device.
        App.robotTest = true;
        BattleManager.pvcShowDown(KingPos.East);
        var record = Battle.Current.finishedRecord.Found();
        App.robotTest = false;
        played.end();
        App._pvc = false;
        UI_PrefabMgr.setState(UISTATE.LOBBY, false);

        Assert.True(Record.replay(record));
        UI_Controler3DLoading.Show(true, false);
        var replay = new Dictionary<(int, byte, int), string>();
        PlayedBattle.run(() =>
        {
            // Noted before the end is asked for, so the last frame counts too.
            note(replay);
            return isOver;
        });
        played.end();
        Assert.Equal(60, fights.Count);
        // The replay is noted from start to end and may hold more frames than were watched; a
        // watched frame that it lacks makes the lookup throw.
        Assert.All(fights, frame => Assert.Equal(frame.Value, replay[frame.Key]));
    }

    private static string cheapest => ComputeContext.scriptDataManager.scriptData.playerMonsterBasics.MinBy(static kind => (int)kind.gold).Found().name;

    private static V2 placeIn(BarrackLogic area, int column) => area.getBlockCenter(column, 16) + new V2(BarrackLogic.kBlockHalfWidth, BarrackLogic.kBlockHalfWidth);

    /// <summary>Within the last frame before the fight.</summary>
    private static void sendInLastMoment(Monster fighter, V2 place)
    {
        PlayerControllerLogic.timeCountDown = 1;
        // Stops with at most one frame of building left: the move must still be accepted, yet the
        // fight follows at once.
        PlayedBattle.run(static () => Battle.Current.buildEndFrame <= LogicTime.frameCount + 1);
        Assert.True(BattleOrders.move(PlayerManager.player, fighter, place).isDone);
        PlayedBattle.run(static () => table.isFighting());
    }

    private static void endFight()
    {
        PvcRequestListener.post(ServerHelper.PvcID.BattleInfo, 0, 0);
        PlayedBattle.run(static () => table.isBuilding());
    }

    private static void watch(Dictionary<(int, byte, int), string> fights, int frames)
    {
        // Counts new entries, not steps, so frames without a fight don't shorten the watch: the
        // first call ends at 30 entries, the second goes from 30 to 60.
        for (var end = fights.Count + frames; fights.Count < end; PlayedBattle.step())
        {
            note(fights);
        }
    }

    /// <summary>Who stands where, and which way he looks.</summary>
    private static void note(Dictionary<(int, byte, int), string> fights)
    {
        // There may be no table yet while the replay loads, and frames of building are left out.
        if (ComputeContext.battleManager.table is not { } table || !table.isFighting())
        {
            return;
        }

        var units = new List<string>();
        foreach (var unit in table.monsters)
        {
            units.Add($"{unit.name} {unit.logicPosV2} {unit.eulerAngleY} {unit.residualHP}");
        }

        // Units are joined in table order, so another order counts as a difference too.
        fights[(table.roundInfo.curround_, table.roundInfo.step_, Logger.frameID_)] = string.Join('\n', units);
    }
}
