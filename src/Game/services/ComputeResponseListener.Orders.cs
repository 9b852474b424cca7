/*
 * Carries out the orders of players at the table. Build orders pass through accepts, which finds
 * table and player and compares the round; wood monsters skip that check and may come during a
 * fight. The monster list is touched under Table._tl, while purses and views are told after the
 * lock is released. New wood monsters gather in notifyMonsters, which showNotified then presents.
 */
using System.Diagnostics.CodeAnalysis;

namespace Ostrel.Game;

/// <summary>
/// What a player at the table built, sold or bought, as the server tells it. My player's own orders stand on the table since
/// he gave them; only his sales wait for the server.
/// </summary>
public partial class ComputeResponseListener
{
    public void monsterCreated(long playerID, PlayerMonsterPack? monster, RoundInfoPack round, int gold, int food, int troops)
    {
        if (isMine(playerID) || monster == null || !accepts(round, playerID, monster.id_, out var table, out var player))
        {
            return;
        }

        createFighter(table, player, monster, gold, food, troops);
    }

    public void monsterDestroyed(long playerID, int monsterID, RoundInfoPack round, int gold, int food, int troops)
    {
        if (!accepts(round, playerID, monsterID, out var table, out var player))
        {
            return;
        }

        // For my own sale the player is handed to sell and the server's totals are left aside; for
        // anyone else sell gets null and the totals are set below.
        var paid = isMine(playerID) ? player : null;
        if (table.sell(monsterID, paid) && paid == null)
        {
            setResources(player, gold, food, troops);
        }
    }

    public void monsterUpgraded(long playerID, int fromMonsterID, PlayerMonsterPack? toMonster, RoundInfoPack round, int gold, int food, int troops)
    {
        // The basic data is looked up before anything is removed, so an unknown monster name
        // leaves the old monster standing.
        if (isMine(playerID) || toMonster == null || !accepts(round, playerID, fromMonsterID, out var table, out var player)
            || gameData.getMonsterBasic(toMonster.name_) is not { } basic)
        {
            return;
        }

        Monster? old, upgraded;
        // Removal and creation share one lock, so no other holder of it sees the place empty
        // between the two.
        lock (Table._tl)
        {
            old = table.removeMonster_i(null, fromMonsterID, false, "upgraded", true);
            if (old == null)
            {
                return;
            }

            // A hero keeps the equipment that he already wears on this table; the pack's own
            // counts only if the old monster is no hero or has none.
            toMonster.equipment_ = (old as Hero)?.equipmentPack ?? toMonster.equipment_;
            upgraded = table.createMonster_i(player, toMonster, basic, Table.placeOfReplacement(old));
        }

        old.logicDestroy(" ");
        if (upgraded != null)
        {
            setResources(player, gold, food, troops);
            BattleLogicDelegate.Instance.upgradeMonster(old, upgraded);
        }
    }

    public void movePlayerMonster(long playerID, int monsterID, PlayerMonsterPack? monster, RoundInfoPack round, int gold, int food, int troops)
    {
        if (isMine(playerID) || monster == null || !accepts(round, playerID, monsterID, out var table, out var player))
        {
            return;
        }

        Monster? moved;
        lock (Table._tl)
        {
            moved = table.getMonster_i(monsterID);
        }

        // A monster that this table doesn't know is created at its new place instead, which also
        // makes up for a missed creation.
        if (moved == null)
        {
            createFighter(table, player, monster, gold, food, troops);
            return;
        }

        // Only a real move is recorded here; the branch above has already returned after creating
        // the monster.
        if (table.isNeedRecord)
        {
            Record.Instance?.saveRecMovePlayer(monsterID, monster.xpoint_, monster.zpoint_);
        }

        BattleLogicDelegate.Instance.moveMonster(moved, new AstarDef.V2(monster.xpoint_, monster.zpoint_));
    }

    public void woodMonsterCreated(long playerID, LinkedList<WoodMonsterPack> monsters, RoundInfoPack round, int lumber, int totalIncome)
    {
        if (monsters is not { Count: > 0 } || !findPlayer(playerID, out var table, out var player))
        {
            return;
        }

        // My own wood monsters usually stand here already, so this branch adds only the unknown
        // ones and leaves the purse alone. Computer battles take the same way for every player.
        if (App._pvc || isMine(playerID))
        {
            lock (Table._tl)
            {
                // Whoever has started his game anew doesn't know them, but his purse has paid.
                var unknown = monsters.Where(pack => table.getMonster_i(pack.id_) == null);
                // The query is lazy and runs inside AddRange, so it is still under the lock.
                // OfType drops the nulls of monsters that couldn't be created.
                notifyMonsters.AddRange(unknown.Select(pack => table.createWoodMonsterInStagingArea_i(pack.id_, pack.name_, player, pack.battletowhompos_)).OfType<Monster>());
                table.saveBattleToPos(monsters);
                // The monsters are looked up again so that those staged just now get their time
                // too; without round info it is 0.
                foreach (var creep in monsters.Select(pack => table.getMonster_i(pack.id_)).OfType<Monster>())
                {
                    creep.sentAt = round?.roundtime_ ?? 0;
                }
            }

            showNotified();
            table.stepChangeHandler();
            return;
        }

        lock (Table._tl)
        {
            foreach (var pack in monsters)
            {
                stageWoodMonster(table, player, pack);
            }
        }

        // Mates are told only if something was really staged and the builder is on my side.
        if (notifyMonsters.Count > 0 && player.eastOrWest == PlayerManager.player.eastOrWest)
        {
            announceMatesMonster(table);
        }

        showNotified();
        // Outside a fight the server's totals replace income and lumber. During one,
        // stageWoodMonster has already charged each monster, and setting the totals would undo
        // that.
        if (!table.isFighting())
        {
            player.changeIncomes(totalIncome, true);
            player.changeLumber(lumber, true, true);
        }

        table.stepChangeHandler();
    }

    /// <summary>
    /// Before there is a local player the id is compared with null, which gives false, so nobody
    /// counts as mine.
    /// </summary>
    private static bool isMine(long playerID) => playerID == PlayerManager.player?.playerID;

    private static bool findPlayer(long playerID, [NotNullWhen(true)] out Table? table, [NotNullWhen(true)] out Player? player)
    {
        table = findTable();
        player = table?.getPlayer(playerID);
        // Only an unknown player at an existing table is logged; without a table the method just
        // returns false.
        if (table != null && player == null)
        {
            Logger.Log($"Player not found:playerID={playerID}");
        }

        return player != null;
    }

    /// <summary>An order to build counts only in the build step that it was given in.</summary>
    private static bool accepts(RoundInfoPack? round, long playerID, int monsterID, [NotNullWhen(true)] out Table? table, [NotNullWhen(true)] out Player? player)
    {
        if (!findPlayer(playerID, out table, out player))
        {
            return false;
        }

        var now = table.roundInfo;
        // Round and step must both match: an order from round 4 that arrives in round 5 is refused
        // though both are build steps. So is one that comes while the answer to the build end is
        // awaited.
        if (round != null && !table.waitingForBuildEndResponse && round.curround_ == now.curround_ && round.step_ == now.step_ && isBuildStep(now.step_))
        {
            return true;
        }

        Logger.Log($"order refused:table.roundInfo.curround_={now.curround_} round.curround_={round?.curround_} table.roundInfo.step_={now.step_} round.step_={round?.step_} "
            + $"waitingForBuildEndResponse={table.waitingForBuildEndResponse} monsterID={monsterID} playerID={playerID}");
        return false;
    }

    private static void createFighter(Table table, Player player, PlayerMonsterPack pack, int gold, int food, int troops)
    {
        if (gameData.getMonsterBasic(pack.name_) is not { } basic)
        {
            Logger.Log($"Not found basic:monsterName={pack.name_}");
            return;
        }

        Monster? monster;
        lock (Table._tl)
        {
            monster = table.createMonster_i(player, pack, basic, new AstarDef.V2(pack.xpoint_, pack.zpoint_));
        }

        // The totals are taken over only once the monster stands, so a failed creation costs the
        // player nothing here.
        if (monster != null)
        {
            setResources(player, gold, food, troops);
            BattleLogicDelegate.Instance.createMonster(monster);
        }
    }

    private static void setResources(Player player, int gold, int food, int troops)
    {
        player.changeGold(gold, true, true);
        player.changeFoods(food, true, true);
        player.changeTroops(troops, true);
    }

    /// <summary>The server's totals are from before the fight, so a monster that comes during one is charged here.</summary>
    private void stageWoodMonster(Table table, Player player, WoodMonsterPack pack)
    {
        if (table.createWoodMonsterInStagingArea_i(pack.id_, pack.name_, player, pack.battletowhompos_) is not { } monster)
        {
            return;
        }

        notifyMonsters.Add(monster);
        if (table.isFighting())
        {
            // The false marks a change rather than a total: a monster with gold 2 and lumber 30
            // raises the income by 2 and takes 30 lumber. One that couldn't be staged has returned
            // above and costs nothing.
            player.changeIncomes(monster.monsterBasic.gold, false);
            player.changeLumber(-monster.monsterBasic.lumber, false, true);
        }
    }

    /// <summary>Once a step.</summary>
    private void announceMatesMonster(Table table)
    {
        var now = table.roundInfo;
        // The last announced round and step are remembered as a pair. Two mates building in the
        // same step cause one message; the next step or round differs and allows another.
        if ((teamWoodNotifyRound_, teamWoodNotifyStep_) != (now.curround_, now.step_))
        {
            PlayerManager.player.postMsg(MsgDir.Logic2UI, MsgID.TeamBuildWood, MsgLevel.UIMessage, true);
            teamWoodNotifyRound_ = now.curround_;
            teamWoodNotifyStep_ = now.step_;
        }
    }
}
