/*
 * Gives waiting units a target. Units enter the queue through registerViewSearch; viewSearch takes
 * them out, lets look choose at most one target for each, and puts the living ones back. The
 * choice goes by priority: an attacker in reach, then whoever threatens the king, then the nearest
 * enemy or the attacker of a friend, and last an attacker out of reach. The attackers come from
 * monsterFightedByChange, which must have been told of a blow before fightBack can answer it.
 * battleStart wipes these records between fights.
 */
using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

/// <summary>Tells the units that ask for it whom they see and whom they should strike back.</summary>
public partial class AstarViewCompute
{
    /// <summary>
    /// The walk first takes half the body radius off each axis. A unit with an offset of 500,
    /// straight ahead at 22400, measures 21900 and is still seen.
    /// </summary>
    private const int RelayViewRange = 22000;
    private const int SysViewRange = 30000;

    // Where a report was made, for the log.
    private const int AttackerTag = 1230;
    private const int KingAttackerTag = 2230;
    private const int AttackerOutOfReachTag = 1322;
    private const int KingsAttackerTag = 1354;
    private const int EnemyTag = 1447;

    private readonly AstarDblQueue11 searchingQueue_ = new();
    /// <summary>
    /// Scratch list of fightBack, shared by all calls and empty between them.
    /// </summary>
    private readonly List<int> toRemoveIds_ = [];
    /// <summary>
    /// The walk recognises this very instance by reference and then passes over friends who aren't
    /// under attack. Another instance of the same class wouldn't have that effect.
    /// </summary>
    private readonly DefaultViewFilter defaultFilter_ = new();
    private readonly PlayerIDFilter playerIDFilter_ = new();

    /// <summary>Starts or renews a unit's search. One that walks to an enemy already is looked at later.</summary>
    public void registerViewSearch(int monsterID, int walkTargetMonsterID, AstarMonsterSearch.MonsterInView callback, string desc)
    {
        if (!objHash_.TryGetValue(monsterID, out var obj))
        {
            // A unit that was taken out of view but is still on record is put back before it may
            // search.
            if (!removedObjs_.TryGetValue(monsterID, out obj))
            {
                Logger.Log($"{desc} monster:{monsterID} not found when registerViewSearch().");
                return;
            }

            Logger.Log($"{desc} addMonster:{obj.m.name}");
            addMonsterInView(obj, desc);
            objHash_[monsterID] = obj;
        }

        // Kings are put in view so that others can find them, but they get no callback and no
        // place in the queue.
        if (isKingId(monsterID))
        {
            return;
        }

        obj.callback = callback;
        // A walk target only counts while it is in view, alive and on the other side; otherwise
        // the unit queues like one without a target.
        var hasTarget = walkTargetMonsterID != 0 && objHash_.TryGetValue(walkTargetMonsterID, out var target) &&
            !target.m.monster.isDead && target.m.kingPos != obj.m.kingPos;
        if (hasTarget)
        {
            obj.m.targetingMonsterID = walkTargetMonsterID;
        }

        searchingQueue_.enqeue(obj, !hasTarget);
        if (obj.m.logDetail)
        {
            Logger.Log($"{desc} registerViewSearch:{obj.m.name} enqued:{hasTarget} sendToPlayer:{obj.m.monster.sendToPlayerPos} kingPos:{obj.m.kingPos}");
        }
    }

    /// <summary>One frame of searches.</summary>
    public void viewSearch()
    {
        if (ComputeContext.battleManager.table == null)
        {
            return;
        }

        // Living units are queued again inside this loop, so its end depends on dequeue returning
        // null after a limited number of them.
        while (searchingQueue_.dequeue(out var fromDQ1) is AstarObjInView obj)
        {
            // The dead aren't queued again, which is how they leave the queue.
            if (obj.m.monster.isDead)
            {
                if (fromDQ1)
                {
                    searchingQueue_.returnDQ1Placeholder(obj);
                }

                continue;
            }
            // Who fights another unit looks for nobody; a king holds nobody's eye.
            if (obj.callback != null && obj.imFighting is 0 or 1 or 2)
            {
                look(obj, fromDQ1);
            }
            else if (fromDQ1)
            {
                searchingQueue_.returnDQ1Placeholder(obj);
            }

            searchingQueue_.enqeue(obj, false);
            obj.m.monster.viewSearched++;
        }
    }

    private void look(AstarObjInView obj, bool fromDQ1)
    {
        var monster = obj.m.monster;
        AstarObjInView? outOfReach = null;
        if (obj.underAttack)
        {
            // A unit under attack gives its placeholder back even if fightBack fails and the full
            // search follows.
            if (fromDQ1)
            {
                searchingQueue_.returnDQ1Placeholder(obj);
            }

            if (fightBack(obj, obj.fightedBy, out outOfReach))
            {
                return;
            }
        }

        if (monster.leaked && monster.isCountMonster && monster.logicPosY > 0 && defendKing(obj))
        {
            return;
        }

        // The filter is shared, so it has to be filled for this unit right before the search.
        defaultFilter_.fill(obj);
        var enemySide = otherSide(obj.m.kingPos);
        // A friend comes back only if no enemy was found in range, and the default filter lets him
        // through only when he is under attack.
        var found = searchMonsterInView(obj.id, obj.ptInView, obj.logicPosV2InView, enemySide,
            monster.isSystemMonster ? SysViewRange : RelayViewRange, null, defaultFilter_, false, false);
        if (found != null)
        {
            if (found.m.kingPos == enemySide)
            {
                obj.saveResult(found, EnemyTag, monster.debug);
                return;
            }
            // A friend under attack: take on whoever attacks it.
            if (fightBack(obj, found.fightedBy, out outOfReach))
            {
                return;
            }
        }

        // Holds what the latest fightBack call left: if a friend was found, his attackers have
        // replaced the unit's own here.
        if (outOfReach != null)
        {
            obj.saveResult(outOfReach, AttackerOutOfReachTag, monster.debug);
        }
    }

    private bool defendKing(AstarObjInView obj)
    {
        var id = KingControllerLogic.nearbyAttackingKing(obj.m.kingPos, obj.logicPosV2InView);
        // An id of 0 means that no one threatens the king. The attacker must have leaked like the
        // defender; its distance isn't checked again here.
        if (id == 0 || !objHash_.TryGetValue(id, out var attacker) || attacker.m.monster.isDead || attacker.m.monster.destroyed ||
            !attacker.m.monster.leaked)
        {
            return false;
        }

        obj.saveResult(attacker, KingsAttackerTag, obj.m.monster.debug);
        return true;
    }

    private static KingPos otherSide(KingPos side) => side == KingPos.East ? KingPos.West : KingPos.East;

    /// <summary>Reports the nearest attacker in reach, a king only when there is no other. Attackers that have died or left are forgotten.</summary>
    /// <param name="result1">The nearest attacker out of reach.</param>
    private bool fightBack(AstarObjInView obj, SortedList<int, AstarObjInView>? fightedBy, out AstarObjInView? result1)
    {
        result1 = null;
        AstarObjInView? inReach = null;
        AstarObjInView? king = null;
        var leastFar = long.MaxValue;
        var leastNear = long.MaxValue;
        var position = obj.logicPosV2InView;
        // With a null list the comparison is false, so the loop is skipped and the answer is
        // false. Distance and reach are measured from obj, even when the list belongs to a friend.
        for (var i = 0; i < fightedBy?.Count; i++)
        {
            var attacker = fightedBy.GetValueAtIndex(i);
            var monster = attacker.m.monster;
            if (monster == null || monster.isDead || monster.destroyed || monster.leaked != obj.m.monster.leaked)
            {
                // Removing at once would shift the indexes of this loop, so the ids are collected
                // and removed after it.
                toRemoveIds_.Add(fightedBy.GetKeyAtIndex(i));
                continue;
            }

            var attackerPosition = attacker.logicPosV2InView;
            var distance = V2.distSquare(attackerPosition, position);
            if (distance > AstarDef.getStopDistanceSquare(obj.m.attackRange, attacker.m.attackRadius, false))
            {
                if (distance < leastFar)
                {
                    result1 = attacker;
                    leastFar = distance;
                }

                continue;
            }

            if (attacker.m.isKing)
            {
                king = attacker;
                continue;
            }
            // The one nearest to the last target: so a unit keeps to its fight.
            var measure = obj.lastNotifyPos != AstarDef.v2Zero ? V2.distSquare(attackerPosition, obj.lastNotifyPos) : distance;
            // The list is sorted by id and the comparison is strict, so of two equally near
            // attackers the one with the lower id wins.
            if (measure < leastNear)
            {
                inReach = attacker;
                leastNear = measure;
            }
        }

        foreach (var id in toRemoveIds_)
        {
            fightedBy?.Remove(id);
        }

        toRemoveIds_.Clear();

        if (inReach != null)
        {
            obj.saveResult(inReach, AttackerTag, obj.m.monster.debug);
        }
        else if (king != null)
        {
            obj.saveResult(king, KingAttackerTag, obj.m.monster.debug);
        }

        return inReach != null || king != null;
    }

    /// <summary>Remembers who attacks a unit.</summary>
    public void monsterFightedByChange(Monster m)
    {
        if (!objHash_.TryGetValue(m.monsterID, out var obj))
        {
            return;
        }

        var attackerID = 0;
        if (m.lastFightedBy is { isDead: false } attacker)
        {
            attackerID = attacker.monsterID;
        }
        else
        {
            m.lastFightedBy = null;
        }

        if (obj.lastFightedByObj?.m.monster.isDead ?? false)
        {
            obj.lastFightedByObj = null;
        }

        if (obj.lastFightedByObj != null)
        {
            if (attackerID == obj.lastFightedByObj.id)
            {
                return;
            }

            if (attackerID == 0)
            {
                obj.lastFightedByObj = null;
            }
        }

        // A known attacker changes nothing more: after blows from 5, 7 and 5 again,
        // lastFightedByObj is still 7.
        if (attackerID == 0 || (obj.fightedBy?.ContainsKey(attackerID) ?? false))
        {
            return;
        }

        // Writes straight into the field, which becomes null when the attacker isn't in view.
        objHash_.TryGetValue(attackerID, out obj.lastFightedByObj);
        // Kings and units without a radius are remembered as the last attacker but don't enter the
        // list that fightBack goes through.
        if (obj.lastFightedByObj == null || isKingId(attackerID) || obj.lastFightedByObj.m.attackRadius == 0)
        {
            return;
        }

        obj.fightedBy ??= [];
        obj.fightedBy.Add(attackerID, obj.lastFightedByObj);
    }

    /// <summary>A fighting step starts without old quarrels.</summary>
    public void battleStart()
    {
        // Callbacks are kept, so a unit needn't register again because of this reset.
        foreach (var pair in objHash_)
        {
            var obj = pair.Value;
            obj.fightedBy = null;
            obj.m.monster.imFighting = null;
            obj.m.monster.lastFightedBy = null;
            obj.m.targetingMonsterID = 0;
            obj.lastFightedByObj = null;
            obj.lastNotifyPos.reset();
        }

        searchingQueue_.resetOrderBeforeBattleStart();
        forgetFallen();
    }

    /// <summary>
    /// Lightning jumps on from who has just fallen to it, so his record outlives him. After the fight nobody asks for it, and those who
    /// are summoned in a duel get the ids of the round's earlier ones.
    /// </summary>
    private void forgetFallen()
    {
        foreach (var pair in removedObjs_)
        {
            // Only destroyed units are dropped; registerViewSearch can still bring the others
            // back. Removing within the foreach needs a collection that allows it, as today's
            // Dictionary does and SortedDictionary doesn't.
            if (pair.Value.m.monster.destroyed)
            {
                removedObjs_.Remove(pair.Key);
            }
        }
    }
}
