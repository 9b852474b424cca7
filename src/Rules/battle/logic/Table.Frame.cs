/*
 * Drives the table one logic frame at a time and reports to the server when a side has no monsters
 * left. fixedUpdate takes over the cached orders, updates players and then monsters, and ends in
 * jobPerFrame, which regenerates and looks for a cleared side at every 32nd call. countMonster
 * reports at once, from the running counters, when a death leaves one at zero. Both ways end in
 * reportBattle, and in a PK the result from PKManagerLogic follows. lastRound and lastStep keep
 * the periodic reports from repeating.
 */
using KingPos = Ostrel.KingBattle.KingPos;
using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel;

/// <summary>The table's logic frame, and the reports that a side is cleared.</summary>
public sealed partial class Table
{
    /// <summary>Logic frames from one regeneration to the next.</summary>
    private const int JobFrames = 32;

    /// <summary>Tells the log of a hit-point change that it is regeneration.</summary>
    private const int RegenerationCaller = 7;

    /// <summary>
    /// Frames since the last regeneration. resetCount sets it back for a new fight, so that the
    /// rhythm starts with the fight.
    /// </summary>
    private int count;

    /// <summary>Round of the last battle report and step of the last PK report.</summary>
    private int lastRound, lastStep;

    internal RoundStep step => (RoundStep)roundInfo.step_;

    public int eastMonsterCount => enemyKingPos == KingPos.East ? enemyMonsterCount : myMonsterCount;

    public int westMonsterCount => enemyKingPos == KingPos.East ? myMonsterCount : enemyMonsterCount;

    public override void fixedUpdate()
    {
        // Orders enter the registry first, so a monster ordered since the last frame is already
        // updated in this one.
        swapCacheMonster();
        base.fixedUpdate();

        int east = 0, west = 0;
        foreach (var player in players)
        {
            if (player == null)
            {
                continue;
            }

            // Comes before the test for Invisible: a second lane runs its logic but counts for
            // neither side.
            player.fixedUpdate();
            if (player.playerType == Player.PlayerType.Invisible)
            {
                // A second lane, at which nobody sits.
                continue;
            }

            if (player.eastOrWest == KingPos.East)
            {
                east++;
            }
            else
            {
                west++;
            }
        }

        eastPlayerCount = east;
        westPlayerCount = west;

        foreach (var monster in monsters)
        {
            monster.fixedUpdate();
        }

        jobPerFrame();
    }

    /// <summary>For a battle without a view: nobody reads them.</summary>
    internal void dropViewMessages()
    {
        ComputeContext.battleManager.dropMessages(MsgDir.Logic2UI);
        foreach (var player in players)
        {
            player?.dropMessages(MsgDir.Logic2UI);
        }

        foreach (var monster in monsters)
        {
            monster.dropMessages(MsgDir.Logic2UI);
        }

        PlayerControllerLogic.dropPendingViews();
    }

    /// <summary>After a monster's death: tells the server when nothing is left where it was counted.</summary>
    public void countMonster(Monster monster)
    {
        // Reads as (enemy side) == (not a PK), the same rule by which countFight and countPK pick
        // a counter. In a battle step an enemy monster gives true == true and was counted in
        // myMonsterCount; in a PK it gives true == false and was counted in enemyMonsterCount.
        var countedMine = monster.kingPos == enemyKingPos == (step != RoundStep.PK);
        var listener = CommandLayer.Instance.getRequestListener();
        if (listener == null || (countedMine ? myMonsterCount : enemyMonsterCount) != 0)
        {
            return;
        }

        Logger.Log($"eastMonsterCount={eastMonsterCount} westMonsterCount={westMonsterCount} playerID={PlayerManager.player.playerID} round={roundInfo.curround_} step={roundInfo.step_}");
        reportBattle(listener);
        if (PKManagerLogic.battling)
        {
            PKManagerLogic.reportResult();
        }
    }

    private void jobPerFrame()
    {
        if (step >= RoundStep.Building)
        {
            foreach (var player in players)
            {
                if (player == null)
                {
                    continue;
                }

                foreach (var sprite in player.sprits)
                {
                    sprite.computeLumbers();
                }
            }
        }

        if (++count < JobFrames)
        {
            return;
        }

        count = 0;
        // Stands before the checks below, so monsters regenerate in each step and without a
        // listener; only the reports depend on those.
        var mineAlive = regenerate(PlayerManager.player.eastOrWest);
        var listener = CommandLayer.Instance.getRequestListener();
        if (listener == null || !isFighting())
        {
            return;
        }

        if (step == RoundStep.PK)
        {
            reportPK(listener);
        }
        else
        {
            reportClearedLane(listener, mineAlive);
        }
    }

    /// <returns>The counted monsters of my side that are alive.</returns>
    private int regenerate(KingPos mySide)
    {
        var mineAlive = 0;
        foreach (var monster in monsters)
        {
            if (monster.isDead)
            {
                continue;
            }

            regenerateMana(monster);
            if (monster.hpChangeRate != 0)
            {
                // While the server sets the king's hit points, local regeneration would interfere.
                // The continue also leaves him out of the count below.
                if (monster.isKing && KingBattle.Instance.syncingKingHPFromServer)
                {
                    continue;
                }

                monster.addResidualHP(monster.hpChangeRate, monster.lastMonster, RegenerationCaller, null);
            }

            if (monster.isCountMonster && monster.kingPos == mySide)
            {
                mineAlive++;
            }
        }

        return mineAlive;
    }

    /// <summary>The hundredths that a percentage leaves over add up to a further point once they pass 100.</summary>
    private static void regenerateMana(Monster monster)
    {
        if (monster.mp == 0 || monster.residualMP >= monster.mp)
        {
            return;
        }

        // With 3 percent of 250 mana this is 750: 7 points at once and 50 hundredths kept. The
        // second pass brings the surplus to 100, which is not yet above the limit; the third makes
        // it 150, which gives one more point and leaves 50.
        var hundredths = monster.mpChangePercent * monster.mp;
        monster.residualMP += hundredths / 100;
        monster.surplusChangeMP += (short)(hundredths % 100);
        if (monster.surplusChangeMP > 100)
        {
            monster.residualMP++;
            monster.surplusChangeMP -= 100;
        }

        monster.residualMP += monster.mpChangeRate;
    }

    /// <summary>
    /// Either side at zero is enough. lastStep allows one report for a step until roundEnd sets it
    /// back to 0, so a later round's PK can report again.
    /// </summary>
    private void reportPK(RequestListener listener)
    {
        if ((enemyMonsterCount != 0 && myMonsterCount != 0) || !PKManagerLogic.battling || roundInfo.step_ == lastStep)
        {
            return;
        }

        lastStep = roundInfo.step_;
        reportBattle(listener);
        PKManagerLogic.reportResult();
        Logger.Log($"eastMonsterCount={eastMonsterCount} westMonsterCount={westMonsterCount} round={roundInfo.curround_} pk");
    }

    /// <summary>
    /// Relies on the living monsters that regenerate has just counted, not on the running counters.
    /// lastRound allows one report for each round number.
    /// </summary>
    private void reportClearedLane(RequestListener listener, int mineAlive)
    {
        if (mineAlive != 0 || roundInfo.curround_ == lastRound)
        {
            return;
        }

        lastRound = roundInfo.curround_;
        Logger.Log($"monsterCount={mineAlive} playerID={PlayerManager.player.playerID} round={roundInfo.curround_}");
        reportBattle(listener);
    }

    private void reportBattle(RequestListener listener)
    {
        var killCount = new LinkedList<NetIPack>();
        foreach (var player in players)
        {
            if (player != null)
            {
                killCount.AddLast(player.toSyncPack());
            }
        }

        if (!BattleMode.pvc)
        {
            // The server may end the round with this report: the last who fell at a king still count for it.
            KingBattle.Instance.sendSyncKingCmd(roundInfo.curround_);
        }

        var me = PlayerManager.player;
        // The round info goes out as a copy, so a later setRoundInfo doesn't change what this
        // report says.
        listener.battleInfo(me.playerID, me.eastOrWest, myMonsterCount, enemyMonsterCount, createRoundInfo(), killCount);
    }
}
