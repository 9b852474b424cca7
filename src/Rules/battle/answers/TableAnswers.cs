namespace Ostrel;

/// <summary>What a server's answers do to the table: its beginning, the ends of its steps, and what stands on it.</summary>
public partial class TableAnswers
{
    /// <summary>Monsters that the view must hear of once the table's lock is released; empty between calls.</summary>
    protected readonly List<Monster> notifyMonsters = [];

    protected static BattleManager battle => ComputeContext.battleManager;

    protected static ScriptDataManager gameData => ComputeContext.scriptDataManager;

    protected static PlayerManager account => PlayerManager.Instance;

    /// <summary>Posts what must not be lost; a newer message takes the place of one that wasn't read.</summary>
    protected static void tell(MsgID id, params object?[] args) => battle.postMsg(MsgDir.Logic2UI, id, MsgLevel.CannotDiscard, true, args);

    protected static Table? findTable()
    {
        var table = battle.table;
        if (table == null)
        {
            Logger.LogError("Table is null");
        }

        return table;
    }

    /// <summary>Takes a player who has left off the table, and tells the others. Several may leave at once, and the table with them.</summary>
    protected static void dismiss(Table table, long playerID, int caller)
    {
        if (table.getPlayer(playerID) is { } player)
        {
            battle.postMsg(MsgDir.Logic2UI, MsgID.ShowPlayerLeave, MsgLevel.CannotDiscard, false, player, true);
            table.removePlayer(playerID, true, caller);
        }
    }

    private void makeUpFor(Table table, int missedSeconds)
    {
        var skippedMS = paceAnew(missedSeconds);
        foreach (var player in table.players)
        {
            player?.cutLumber(skippedMS);
            player?.skipLumber(missedSeconds);
        }
    }

    protected static bool isBuildStep(byte step) => step is (byte)CommandLayer.RoundStep.Building or (byte)CommandLayer.RoundStep.PKBuilding;

    // What the lobby knows of the players who have come together. A program without a lobby knows nothing.

    /// <summary>The team to which the table belongs.</summary>
    protected virtual void nameTeam(Table table)
    {
    }

    /// <summary>My player can watch his battle again.</summary>
    protected virtual bool keepsRecord => false;

    /// <summary>Others can, too, by his record.</summary>
    protected virtual bool handsRecordIn(Player me) => false;

    protected virtual void introduce(Player player)
    {
    }

    protected virtual void forgetTeam()
    {
    }

    /// <summary>Whoever runs the frames by a clock forgets what he is behind, and is so many seconds behind instead.</summary>
    /// <returns>By how many milliseconds he was behind.</returns>
    protected virtual int paceAnew(int missedSeconds) => 0;
}
