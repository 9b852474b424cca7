/*
 * Seats players in a fixed array indexed by their own position, and answers who sits where and on
 * which side. Lookups by player id scan the array; lookups by seat or monster id index it, since a
 * monster id carries its seat in the upper bits. The questions about friend and enemy compare a
 * player's side with enemyKingPos, so that must be set first. Removing a player and ending the
 * battle both collect monsters under the table lock and destroy them once it is released. Ending
 * the battle comes last, because it drops the array and registries that the other methods read.
 */
using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

/// <summary>The seats, and the end of the table.</summary>
public sealed partial class Table
{
    /// <summary>The number of occupied seats.</summary>
    [NoCaller("for tips that differ by the number of players")]
    public int PlayerCount => players.Count(player => player != null);

    /// <summary>
    /// The player brings his seat along: a position from 0 to 8 replaces whoever sat there, and 9
    /// or more is only logged, leaving him unseated.
    /// </summary>
    public void addPlayer(Player player)
    {
        if (player.position < SeatCount)
        {
            players[player.position] = player;
        }
        else
        {
            Logger.Log($"player.position={player.position}, players.Count={SeatCount}");
        }
    }

    /// <summary>Unseats a player, in a battle of two against two with his partner, and removes his monsters.</summary>
    public void removePlayer(long playerID, bool destroyFlag, int caller)
    {
        var player = getPlayer(playerID);
        if (player == null)
        {
            return;
        }

        var seat = player.position;
        players[seat] = null;
        // The bound keeps the index inside the array: leaving seat 3 empties seat 4 too, while
        // seat 8 has no next one.
        if (is2V2 && seat + 1 < SeatCount)
        {
            players[seat + 1] = null;
        }

        Logger.Log($"Remove player:playerID={playerID} playerPos={seat} caller={caller}");

        // Gathers what leaves the field and the staging area, so that destruction can wait until
        // the lock is free.
        var removed = new List<Monster>();
        lock (_tl)
        {
            foreach (var monster in monsters)
            {
                if (monster.builderPos == seat)
                {
                    removeMonster_i(monster, monster.monsterID, false, "removePlayer", true);
                    removed.Add(monster);
                    Logger.Log($"monsterDic.Remove:{monster.name}");
                }
            }

            // Nobody would ever send those into a fight who wait for it.
            foreach (var pair in woodMonstersInStagingArea_)
            {
                if (pair.Value is { } waiting && waiting.builderPos == seat)
                {
                    removeWoodMonster_p(pair.Key, true);
                    removed.Add(waiting);
                }
            }
        }

        foreach (var monster in removed)
        {
            monster.logicDestroy("removePlayer");
        }
    }

    /// <summary>Asked many times a frame, so it allocates nothing.</summary>
    public Player? getPlayer(long playerID)
    {
        foreach (var player in players)
        {
            if (player != null && player.playerID == playerID)
            {
                return player;
            }
        }

        return null;
    }

    /// <summary>
    /// Null means either an empty seat or a position beyond the last; only the latter is logged.
    /// </summary>
    public Player? getPlayerByPos(byte pos)
    {
        if (pos < SeatCount)
        {
            return players[pos];
        }

        Logger.Log($"pos={pos}, players.Length={SeatCount}");
        return null;
    }

    /// <summary>
    /// Reads the seat from the id alone, so the monster itself need not exist any more. A seat out
    /// of range gives null without a log entry.
    /// </summary>
    public Player? getPlayerByMonsterID(int monsterID)
    {
        var seat = getPos(monsterID);
        return seat < SeatCount ? players[seat] : null;
    }

    /// <summary>The seat that a monster id was made for.</summary>
    public static byte seatOf(int monsterID) => (byte)(monsterID >> SeatShift);

    public byte getPos(int monsterID) => seatOf(monsterID);

    public bool isExists(long playerID) => getPlayer(playerID) != null;

    /// <summary>
    /// An id that nobody seated has counts as no enemy.
    /// </summary>
    [NoCaller("for whoever knows only the player")]
    public bool isEnemy(long playerID) => getPlayer(playerID) is { } player && player.eastOrWest == enemyKingPos;

    /// <summary>The enemy is the East side, whatever the seat.</summary>
    [NoCaller("for whoever knows only the seat")]
    public bool isEast(byte pos) => enemyKingPos == KingPos.East;

    /// <summary>Someone is seated against that side.</summary>
    [NoCaller("for battles of one side")]
    public bool hasPlayer(KingPos pos) => Array.Exists(players, player => player != null && player.eastOrWest != pos);

    /// <returns>How many more friends than enemies are seated; with the first of each.</returns>
    public int comparePlayers(out Player? enemyPlayer, out Player? friendPlayer)
    {
        enemyPlayer = null;
        friendPlayer = null;
        // Three friends and two enemies give 1, two against three give -1. Equal sides and an
        // empty table both give 0, so only the out players tell these apart; each stays null when
        // its side has nobody.
        var difference = 0;
        foreach (var player in players)
        {
            if (player == null)
            {
                continue;
            }

            if (player.eastOrWest == enemyKingPos)
            {
                enemyPlayer ??= player;
                difference--;
            }
            else
            {
                friendPlayer ??= player;
                difference++;
            }
        }

        return difference;
    }

    /// <summary>Ends the battle. My player lives on; everyone and everything else is destroyed.</summary>
    public void destory()
    {
        lock (_tl)
        {
            drain(monsterDic_);
            drain(woodMonstersInStagingArea_);
            // The array holds references to the lists themselves, so clearing here empties the
            // table's own caches.
            foreach (var cache in new[] { newBuildMonsters_, removeMonsters_, newWoodMonsters_, hookWoodMonsters_ })
            {
                toDestroyMonsters_.AddRange(cache);
                cache.Clear();
            }
        }

        clearDispatch();
        foreach (var monster in toDestroyMonsters_)
        {
            monster.logicDestroy("tableDestroy");
        }

        toDestroyMonsters_.Clear();
        // Needs the seats, so it must run before they are dropped below.
        foreach (var player in players)
        {
            if (player != null && player != PlayerManager.player)
            {
                player.logicDestroy(" ");
            }
        }

        logicDestroy(" ");
        // From here on the table is spent: a seat lookup or a second call of this method would run
        // into null.
        players = null!;
        monsterDic_ = null!;
        woodMonstersInStagingArea_ = null!;
        newBuildMonsters_ = null!;
        removeMonsters_ = null!;
        newWoodMonsters_ = null!;
        hookWoodMonsters_ = null!;

        // Copies the monsters out before clearing, as the registry is then empty and the list
        // alone still leads to them.
        void drain(StableIKeyHash<Monster> registry)
        {
            foreach (var pair in registry)
            {
                toDestroyMonsters_.Add(pair.Value);
            }

            registry.Clear();
        }
    }
}
