/*
 * Applies a server's correction to the table during a build step, after a lost connection or at a
 * build end. syncResult guards the reconnect case and hands over to doSyncResult, which removes,
 * creates and moves monsters in that order, then settles resources and kings. The helpers change
 * the table under Table._tl and collect in notifyMonsters what the view must hear of.
 * destroyNotified or showNotified then passes that list on after the lock is released and empties
 * it, so that each stage starts with an empty one.
 */
using System.Diagnostics.CodeAnalysis;

namespace Ostrel;

public partial class TableAnswers
{
    /// <summary>
    /// Which answer is being applied. It decides where wood monsters go and marks the log lines.
    /// </summary>
    public enum SyncStep
    {
        /// <summary>The answer to the question after a lost connection.</summary>
        ForDisconn = 1,
        /// <summary>
        /// Wood monsters are created in the field instead of the staging area, and removed ones
        /// aren't destroyed.
        /// </summary>
        BuildEnd = 2,
    }

    /// <summary>
    /// Applies the answer only if it fits the step that the table is in now; otherwise it is logged
    /// and dropped whole, leavers included.
    /// </summary>
    public void syncResult(RoundInfoPack round, LinkedList<int> removedMonsters, LinkedList<PlayerMonsterPack> newPlayerMonsters,
        LinkedList<WoodMonsterPack> newWoodMonsters, LinkedList<PlayerMonsterPosPack> movedMonsters, LinkedList<long> leavePlayers,
        LinkedList<SyncPack> syncInfo)
    {
        if (findTable() is not { } table)
        {
            return;
        }

        var now = table.roundInfo;
        // The lists describe one build step, so they would corrupt any other. An answer for round
        // 5 is dropped once the table is in round 6, and so is one that arrives while a build end
        // is still unanswered.
        if (!isBuildStep(round.step_) || round.step_ != now.step_ || round.curround_ != now.curround_ || table.waitingForBuildEndResponse)
        {
            Logger.Log($"Can't sync:round.curround_={round.curround_} table.roundInfo.curround_={now.curround_} round.step_={round.step_} table.roundInfo.step_={now.step_} waitingForBuildEndResponse={table.waitingForBuildEndResponse}");
            return;
        }

        table.setRoundInfo(round, 2);
        doSyncResult(round, removedMonsters, newPlayerMonsters, newWoodMonsters, movedMonsters, syncInfo, null, SyncStep.ForDisconn);
        // Leavers go after the sync, so that its lists still find them as owners, and only while
        // no fight is running.
        if (!table.isFighting())
        {
            foreach (var playerID in leavePlayers ?? [])
            {
                dismiss(table, playerID, 1);
            }
        }

        table.stepChangeHandler();
    }

    /// <summary>
    /// Corrects the table. The view's waiting orders are committed first and its sales are taken last, so that the server's
    /// word stands between them and may bring a sold fighter back.
    /// </summary>
    public void doSyncResult(RoundInfoPack round, LinkedList<int> removedMonsters, LinkedList<PlayerMonsterPack> newPlayerMonsters,
        LinkedList<WoodMonsterPack> newWoodMonsters, LinkedList<PlayerMonsterPosPack> movedMonsters, LinkedList<SyncPack> info, KingSyncPack? kingSyncPack,
        SyncStep syncStep)
    {
        if (battle.table is not { } table)
        {
            return;
        }

        Logger.Assert(isBuildStep(table.roundInfo.step_), "invalid Step:" + table.roundInfo.step_);
        table.swapCacheMonster();
        // Removal comes before creation, so an ID in both lists loses its old monster first. Moves
        // come after creation, so that they can apply to fighters which this same answer brings.
        removeMonsters(table, removedMonsters, syncStep);
        count("removedMonsters={0} syncStep:{1}", removedMonsters?.Count);
        createFighters(table, newPlayerMonsters, syncStep);
        count("newPlayerMonsters={0} syncStep:{1}", newPlayerMonsters?.Count);
        moveFighters(table, movedMonsters, syncStep);
        count("movedMonsters={0} syncStep:{1}", movedMonsters?.Count);
        createWoodMonsters(table, newWoodMonsters, syncStep);
        count("newWoodMonsters={0}  syncStep:{1}", newWoodMonsters?.Count);

        // A readonly field can't be passed by ref, hence the local. It refers to the same list, so
        // what the table adds to it is what destroyNotified goes through below.
        var sold = notifyMonsters;
        lock (Table._tl)
        {
            table.removeMonsters(ref sold);
        }

        destroyNotified("reportBuildEnd");
        Logger.Log(list("remove:", removedMonsters, static id => $"{id} ") + list(" newPlayer:", newPlayerMonsters, static monster => $"{monster.id_} ")
            + list(" movedMonsters:", movedMonsters, static monster => $"{monster.id_} => {monster.xpoint_}_{monster.zpoint_}")
            + list(" newWood:", newWoodMonsters, static monster => $"{monster.id_} "));
        syncResources(table, round, info, syncStep);
        syncKings(kingSyncPack);
        // roundEnd measures from here whether a round end was missed: after a sync in round 7, one
        // that names round 9 is two ahead and counts as missed.
        table.lastGoldsRound = round.curround_;
        table.lastGoldsStep = round.step_;

        void count(string text, int? monsters)
        {
            // A missing list gives a null count, for which this comparison is false, so nothing is
            // logged.
            if (monsters > 0)
            {
                Logger.Log(string.Format(text, monsters, syncStep));
            }
        }

        // The count runs straight into the first entry: IDs 11 and 12 under "remove:" give
        // "remove:211 12 ". A null or empty list gives no text.
        static string list<T>(string name, LinkedList<T>? monsters, Func<T, string> describe) =>
            monsters is { Count: > 0 } ? name + monsters.Count + string.Concat(monsters.Select(describe)) : "";
    }

    /// <summary>At a build end a removed wood monster only goes back to where it waits.</summary>
    private void removeMonsters(Table table, LinkedList<int> ids, SyncStep syncStep)
    {
        lock (Table._tl)
        {
            foreach (var id in ids ?? [])
            {
                var monster = table.removeMonster_i(null, id, syncStep == SyncStep.BuildEnd, "sync", true);
                // IDs for which the table returns nothing are passed over.
                if (monster != null && !(syncStep == SyncStep.BuildEnd && monster.isWoodMonster))
                {
                    notifyMonsters.Add(monster);
                }

                if (monster != null)
                {
                    Logger.Log($"doSyncResult remove monster:{monster.name}");
                }
            }
        }

        // This must run before createFighters: it empties the list, and anything left in it would
        // be shown as a new monster there.
        destroyNotified(" ");
    }

    /// <summary>
    /// Creates the fighters under the lock and shows them after it. A pack whose kind or owner is
    /// unknown is skipped without stopping the others.
    /// </summary>
    private void createFighters(Table table, LinkedList<PlayerMonsterPack> packs, SyncStep syncStep)
    {
        lock (Table._tl)
        {
            foreach (var pack in packs ?? [])
            {
                if (findKindAndOwner(table, pack.name_, pack.id_, syncStep, out var basic, out var owner)
                    && table.createMonster_i(owner, pack, basic, new AstarDef.V2(pack.xpoint_, pack.zpoint_)) is { } monster)
                {
                    // Nobody gets all his gold back by leaving.
                    monster.isUsed = !Table.isRecruit(pack.id_, basic, table.roundInfo.curround_, table.step);
                    notifyMonsters.Add(monster);
                }
            }
        }

        showNotified();
    }

    /// <summary>
    /// Takes no lock itself and looks monsters up through getMonsterFromUI. An unknown ID is logged
    /// and skipped.
    /// </summary>
    private static void moveFighters(Table table, LinkedList<PlayerMonsterPosPack> packs, SyncStep syncStep)
    {
        foreach (var pack in packs ?? [])
        {
            // The player may be building at this moment.
            if (table.getMonsterFromUI(pack.id_) is not { } monster)
            {
                Logger.Log($"Not found monster:monsterID={pack.id_} syncStep:{syncStep}");
                continue;
            }

            var place = new AstarDef.V2(pack.xpoint_, pack.zpoint_);
            if (monster.getLogicBehaviour<FighterLogic>() is { } fighter)
            {
                // The fighter's original position has to change along with its current one, or the
                // two would disagree about where it was placed.
                fighter.OriginalPositionV2 = place;
            }

            monster.setPosition(place, true);
        }
    }

    /// <summary>
    /// The kind is looked up only to reject unknown ones, since creation takes the name itself.
    /// </summary>
    private void createWoodMonsters(Table table, LinkedList<WoodMonsterPack> packs, SyncStep syncStep)
    {
        lock (Table._tl)
        {
            foreach (var pack in packs ?? [])
            {
                if (!findKindAndOwner(table, pack.name_, pack.id_, syncStep, out _, out var owner))
                {
                    continue;
                }

                if (syncStep == SyncStep.BuildEnd)
                {
                    // Nothing is added to notifyMonsters here, so at a build end showNotified has
                    // nothing to show.
                    table.createWoodMonsterInField_i(pack.id_, pack.name_, owner, pack.battletowhompos_);
                }
                else if (table.createWoodMonsterInStagingArea_i(pack.id_, pack.name_, owner, pack.battletowhompos_) is { } monster)
                {
                    notifyMonsters.Add(monster);
                }
            }
        }

        showNotified();
    }

    /// <summary>
    /// Finds the owner by the monster's ID, as the packs name no player. Both out values are set
    /// when it returns true; on failure one log line is written, and it names the kind if both are
    /// missing.
    /// </summary>
    private static bool findKindAndOwner(
        Table table, string kind, int monsterID, SyncStep syncStep, [NotNullWhen(true)] out MonsterBasic? basic, [NotNullWhen(true)] out Player? owner)
    {
        basic = gameData.getMonsterBasic(kind);
        owner = table.getPlayerByMonsterID(monsterID);
        if (basic != null && owner != null)
        {
            return true;
        }

        Logger.Log((basic == null ? $"Not found basic:monsterName={kind}" : $"Not found player:playerID={monsterID}") + $" syncStep:{syncStep}");
        return false;
    }

    /// <summary>
    /// Call it without holding Table._tl, as its callers do, and only when the list holds nothing
    /// but removed monsters.
    /// </summary>
    private void destroyNotified(string caller)
    {
        foreach (var monster in notifyMonsters)
        {
            monster.logicDestroy(caller);
        }

        notifyMonsters.Clear();
    }

    /// <summary>
    /// The counterpart for created monsters: it hands each to the view's delegate, then empties the
    /// list for the next stage.
    /// </summary>
    protected void showNotified()
    {
        foreach (var monster in notifyMonsters)
        {
            BattleLogicDelegate.Instance.createMonster(monster);
        }

        notifyMonsters.Clear();
    }
}
