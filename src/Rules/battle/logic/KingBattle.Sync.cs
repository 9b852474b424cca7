namespace Ostrel;

/// <summary>
/// Treatments, and the exchange with the server. In a network battle the server owns the kings' hit points: it
/// hears of every hit, death and treatment, and its answers are taken over.
/// </summary>
public sealed partial class KingBattle
{
    /// <summary>Guards the two treatment lists: both threads read them.</summary>
    private readonly object treatPlayerLock_ = new();

    /// <summary>Who treated each king. A player may do it once a battle.</summary>
    private readonly LinkedList<long> eastTreatPlayers_ = new(), westTreatPlayers_ = new();

    /// <summary>Deaths that the server must hear of.</summary>
    private readonly LinkedList<DeadInfoPack> reportDeadMonsters_ = new();

    /// <summary>Hits on each king since the last synchronisation.</summary>
    private LinkedList<MonsterAttackPack> wKingAttackers = new(), eKingAttackers = new();

    /// <summary>The latest round whose king state came from the server.</summary>
    private int syncRound_;

    /// <summary>The logic frame from which the time to the next synchronisation counts; 0 for none.</summary>
    internal int syncFrame;

    /// <summary>Who comes back hears of the kings before they stand in their places.</summary>
    private KingSyncPack? earlyState;

    private bool waitingTutorialHeal_;

    /// <summary>The server says what hit points the kings have.</summary>
    public bool syncingKingHPFromServer => syncRound_ == curround && (CommandLayer.RoundStep)step is CommandLayer.RoundStep.Battle
        or CommandLayer.RoundStep.Showdown;

    /// <summary>The tutorial lets my king stand at zero hit points until I have treated it.</summary>
    public bool waitingTutorialHeal => waitingTutorialHeal_ &= table is { isTutorial: true } && canTreat(myKingPos);

    /// <summary>Starts waiting, where the tutorial waits at all.</summary>
    public bool checkWaitingTutorialHeal
    {
        get
        {
            waitingTutorialHeal_ = true;
            return waitingTutorialHeal;
        }
    }

    /// <summary>I may treat the king of that side.</summary>
    public bool canTreat(KingPos p) => p == myKingPos && !hasTreated(myPlayerID);

    public void requestTreatment(KingPos p, Monster kingData)
    {
        if (!BattleMode.pvc && !canTreat(p))
        {
            return;
        }

        var handler = requestHandler_;
        if (handler != null)
        {
            handler.reportTreatment(p, curround);
        }
        else
        {
            doTreatment(myPlayerID, p, 1);
        }
    }

    /// <summary>A treatment that the server confirmed.</summary>
    public void doTreatment(long playerID, KingPos p, byte success)
    {
        if (success == 0 || hasTreated(playerID) || !responseHandler.doTreatment(playerID, p))
        {
            return;
        }

        getKingMonster(p)?.postMsg(MsgDir.Logic2UI, MsgID.TreatKingEffect, MsgLevel.CannotDiscard, false, [playerID, getPlayerName(playerID)]);
        noteTreatment(p, playerID);
        if (isNeedRecord)
        {
            KingRec.Instance?.saveTreatment(curround, step, p, playerID);
        }
    }

    /// <summary>He can't do it once more.</summary>
    public void noteTreatment(KingPos p, long playerID)
    {
        lock (treatPlayerLock_)
        {
            if (!hasTreated(playerID))
            {
                (p == KingPos.East ? eastTreatPlayers_ : westTreatPlayers_).AddLast(playerID);
            }
        }
    }

    /// <summary>A computer player treats his king: the first of the side who hasn't done it yet.</summary>
    public void doPvcTreatment(King king, byte success)
    {
        if (king.isDead || table == null)
        {
            return;
        }

        // Among computers my seat is played by one, too: else only the other king would ever be saved.
        var player = Array.Find(table.players, seated => seated != null && seated.eastOrWest == king.kingPos
            && (seated != PlayerManager.myPlayer || Battle.Current.isAmongComputers) && !hasTreated(seated.playerID));
        if (player != null)
        {
            ComputeContext.battleManager.postMsg(MsgDir.UI2Logic, MsgID.Pvc, MsgLevel.CannotDiscard, false,
                [ServerHelper.PvcID.Treatment, king.kingPos, player.playerID]);
        }
    }

    /// <summary>A hit on the East king, for the server.</summary>
    public void addEKingAttacker(MonsterAttackPack attack)
    {
        if (isBattleStep(step))
        {
            eKingAttackers.AddLast(attack);
        }
    }

    public void addWKingAttacker(MonsterAttackPack attack)
    {
        if (isBattleStep(step))
        {
            wKingAttackers.AddLast(attack);
        }
    }

    /// <summary>Drops the hits of an earlier round on one king.</summary>
    public void clearOldSyncInfo(KingPos pos) => (pos == KingPos.West ? wKingAttackers : eKingAttackers).Clear();

    /// <summary>The fight is over: who struck a king or fell in it is no news in the next one.</summary>
    internal void endBattle()
    {
        eKingAttackers.Clear();
        wKingAttackers.Clear();
        reportDeadMonsters_.Clear();
    }

    public void addDeadMonster(DeadInfoPack deadInfo)
    {
        if (deadInfo.id_ is (int)KingPos.East or (int)KingPos.West)
        {
            return;
        }

        reportDeadMonsters_.AddLast(deadInfo);
        Logger.Log($"addDeadMonster {deadInfo.monster_?.name} total:{reportDeadMonsters_.Count}");
    }

    /// <summary>Deaths that the server confirmed.</summary>
    public void doMonsterDead(LinkedList<DeadInfoPack> deadMonsters, RoundInfoPack round) => responseHandler.monsterDead(deadMonsters, round);

    public void sendSyncKingCmd(int round)
    {
        var handler = requestHandler_;
        if (handler == null || eastKingMonster_ == null || westKingMonster_ == null)
        {
            eKingAttackers.Clear();
            wKingAttackers.Clear();
            return;
        }

        dropSettledDeaths();

        // The handler may keep the pack for later, so it gets the lists and the next hits fill new ones.
        var pack = new AttackKingPack
        {
            attackekings_ = eKingAttackers,
            attackwkings_ = wKingAttackers,
            deadmonsters_ = new LinkedList<DeadInfoPack>(reportDeadMonsters_),
            sendingtimems_ = NetNtp.servertTimeMillis(),
        };
        eKingAttackers = new();
        wKingAttackers = new();
        LinkedList<long> east, west;
        lock (treatPlayerLock_)
        {
            east = new(eastTreatPlayers_);
            west = new(westTreatPlayers_);
        }

        handler.sendSyncKingCmd(myPlayerID, round, east, west, pack, 0, 0);
    }

    /// <summary>The server's view of both kings. One for another round is ignored, and one for a fight whose end has told of them since.</summary>
    public void rcvSyncKingCmd(RoundInfoPack roundInfo, LinkedList<long> eRemediedPlayers, LinkedList<long> wRemediedPlayers, KingSyncPack kingSyncPack)
    {
        var isPast = roundInfo.curround_ != curround || (isBattleStep(roundInfo.step_) && step > roundInfo.step_);
        if (isPast || eastKingMonster_ == null || westKingMonster_ == null)
        {
            return;
        }

        if (syncFrame != 0)
        {
            // Until an enemy has come for a king in this fight he recovers by himself. The answer may have been asked for in the last one.
            updateSyncRound(curround);
        }

        doKingSyncPack(kingSyncPack, roundInfo);
        treat(eRemediedPlayers, KingPos.East);
        treat(wRemediedPlayers, KingPos.West);

        // A player who treated before is passed over there.
        void treat(LinkedList<long> remedied, KingPos side)
        {
            foreach (var playerID in remedied ?? [])
            {
                doTreatment(playerID, side, 1);
            }
        }
    }

    public void doKingSyncPack(KingSyncPack kingSyncPack, RoundInfoPack? roundInfo)
    {
        if (kingSyncPack == null)
        {
            Logger.LogError("doKingSyncPack, kingSyncPack == null");
            return;
        }

        if (eastKingMonster_ == null || westKingMonster_ == null)
        {
            earlyState = kingSyncPack;
            return;
        }

        // In a fight kings grow stronger by orders, in the same frame for everybody.
        byte east = isBattleStep(step) ? eastKingMonster_.curAttackLV : kingSyncPack.ekingattacklv_;
        byte west = isBattleStep(step) ? westKingMonster_.curAttackLV : kingSyncPack.wkingattacklv_;
        var info = ComputeContext.scriptDataManager.scriptData.kingUpgradeInfo;
        eastKingMonster_.syncFieldNoMP(kingSyncPack.ekinghp_, east, kingSyncPack.ekinghplv_, kingSyncPack.ekinghprecoverlv_,
            info.upLVAddHPRecover, info.upLVAddAttack, info.upLVAddHP);
        westKingMonster_.syncFieldNoMP(kingSyncPack.wkinghp_, west, kingSyncPack.wkinghplv_, kingSyncPack.wkinghprecoverlv_,
            info.upLVAddHPRecover, info.upLVAddAttack, info.upLVAddHP);
        if (!isBattleStep(step))
        {
            Logger.Log($"doKingSyncPack, step:{step} != (byte)CommandLayer.RoundStep.Battle");
            return;
        }

        var pendingManager = ComputeContext.battleManager.pendingManager;
        if (pendingManager == null)
        {
            Logger.LogError("doKingSyncPack, pendingManager == null");
            return;
        }

        pendingManager.addDelayHPs(kingSyncPack.ekinghparray_, kingSyncPack.wkinghparray_, kingSyncPack.serverms_);
        if (roundInfo != null && kingSyncPack.deadmonsters_ is { Count: > 0 })
        {
            doMonsterDead(kingSyncPack.deadmonsters_, roundInfo);
        }
    }

    public void updateSyncRound(int round) => syncRound_ = Math.Max(syncRound_, round);

    public bool hasTreated(long playerID)
    {
        lock (treatPlayerLock_)
        {
            return eastTreatPlayers_.Contains(playerID) || westTreatPlayers_.Contains(playerID);
        }
    }

    /// <summary>A death travels with every synchronisation until one finds the monster dead that was reported before.</summary>
    private void dropSettledDeaths()
    {
        for (var node = reportDeadMonsters_.First; node != null;)
        {
            var next = node.Next;
            var report = node.Value;
            if (report.reported_ && report.monster_ is not { isDead: false, destroyed: false })
            {
                reportDeadMonsters_.Remove(node);
                Logger.Log($"reportDeadMonsters_.Remove {report.monster_?.name} Total:{reportDeadMonsters_.Count}");
                report.monster_ = null;
            }

            report.reported_ = true;
            node = next;
        }
    }
}
