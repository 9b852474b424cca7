namespace Ostrel.Game;

/// <summary>What the compute node says about the kings. The direct answers to most requests only end their repetition.</summary>
public sealed partial class KingNetComponent
{
    private readonly MessageHandlers notices = new();

    private static KingBattle kings => KingBattle.Instance;

    public void handleBroadcast(int type, NetBeanKVMap kvMap)
    {
        Logger.Log($"Rcv broadcast type:{type}");
        if (!notices.Handle(type, kvMap))
        {
            Logger.Log($"No handler for broadcast type:{type}");
        }
    }

    private void listNotices()
    {
        notices.On<UpgradeKing.Notice>(handleLvUpResponse);
        notices.On<TreatKing.Notice>(handleTreatResponse);
        notices.On<ControlKing.Notice>(handleKingControlResponse);
        notices.On<ChooseKingTarget.Notice>(static notice => kings.order(notice));
        notices.On<PerformKingSkill.Notice>(handleKingSkillResponse);
    }

    /// <summary>A lost table ends the battle; other errors of these commands concern nobody.</summary>
    internal bool receive(RcvCmdAndData command)
    {
        var error = command.kvMap.getErrorCode();
        if (error == ErrorCodes.Ec_Gone)
        {
            return CommandPoller.reportTableError(command);
        }

        if (error == 0 && command.cmdID == SyncKings.ID)
        {
            handleSyncKingResponse(SyncKings.Answer.read(command.kvMap));
        }
        else if (command.cmdID == UpgradeKing.ID)
        {
            // A refusal names no level.
            var answer = UpgradeKing.Notice.read(command.kvMap);
            payFor(answer);
            if (answer.level == 0)
            {
                forgetOrdered();
            }
        }

        return true;
    }

    private void handleLvUpResponse(UpgradeKing.Notice notice)
    {
        payFor(notice);
        kings.order(notice);
        take(notice.kings);
    }

    /// <summary>Whoever ordered it hears of it twice, and pays once. An order that came again has an answer without a level.</summary>
    private void payFor(UpgradeKing.Notice upgrade)
    {
        if (upgrade.round is { } round && (round.curround_, isPK(round.step_)).CompareTo((kings.curround, isPK(kings.step))) > 0)
        {
            early.Add(upgrade);
            return;
        }

        var king = (KingBattle.KingPos)upgrade.king;
        if (upgrade.playerID != UpgradeKing.Paid && upgrade.level > 0 && kings.getKingMonster(king) != null && paidLevels.Add((upgrade.king, upgrade.type, upgrade.level)))
        {
            kings.doKingLvUp(upgrade.playerID, king, upgrade.type, upgrade.level, upgrade.operationID);
            if (upgrade.playerID == kings.myPlayerID)
            {
                KingMananger.Instance.changeOrdered(-priceOf(upgrade.type));
            }
        }
    }

    private static bool isPK(byte step) => step >= (byte)CommandLayer.RoundStep.PKBuilding;

    /// <summary>The round that has ended meanwhile has paid without them.</summary>
    internal void payForEarly()
    {
        UpgradeKing.Notice[] upgrades = [.. early];
        early.Clear();
        Array.ForEach(upgrades, payFor);
    }

    /// <summary>
    /// The server's purse has paid for what the kings are told to have with it. The answer to such an order may still be on its way. It has paid for
    /// nothing else: of a higher level the player hears once more.
    /// </summary>
    internal void takeAsPaid(KingSyncPack levels)
    {
        forgetOrdered();
        paidLevels.Clear();
        mark(KingBattle.KingPos.East, levels.ekinghplv_, levels.ekinghprecoverlv_, levels.ekingattacklv_);
        mark(KingBattle.KingPos.West, levels.wkinghplv_, levels.wkinghprecoverlv_, levels.wkingattacklv_);

        void mark(KingBattle.KingPos king, int health, int recovery, int attack)
        {
            foreach (var (type, highest) in new[] { (KingMananger.UPKingType.UpHP, health), (KingMananger.UPKingType.UpRecover, recovery), (KingMananger.UPKingType.UpAttack, attack) })
            {
                paidLevels.UnionWith(Enumerable.Range(1, highest).Select(level => ((byte)king, (byte)type, (byte)level)));
            }
        }
    }

    private static void handleTreatResponse(TreatKing.Notice notice)
    {
        var king = (KingBattle.KingPos)notice.king;
        if (notice.success == TreatKing.Earlier)
        {
            kings.noteTreatment(king, notice.playerID);
        }
        else
        {
            kings.doTreatment(notice.playerID, king, notice.success);
        }

        take(notice.kings);
    }

    /// <summary>Whoever shows an earlier moment of the fight asks how the kings were then.</summary>
    private static void take(KingSyncPack? now)
    {
        if (now != null && LogicThread.isCatchingUp)
        {
            kings.sendSyncKingCmd(kings.curround);
        }
        else if (now != null)
        {
            kings.doKingSyncPack(now, null);
        }
    }

    private static void handleSyncKingResponse(SyncKings.Answer answer)
    {
        if (answer.kings is not { } state || answer.round == null)
        {
            return;
        }

        kings.rcvSyncKingCmd(answer.round, answer.eastHealers, answer.westHealers, state);
    }

    private static void handleKingControlResponse(ControlKing.Notice notice)
    {
        if (notice.round != kings.curround)
        {
            // Whoever was away may be a round behind, and a round may have ended meanwhile.
            Logger.Log($"roundID:{notice.round} != kingBattle.curround_:{kings.curround}");
            return;
        }

        var king = (KingBattle.KingPos)notice.king;
        var operation = (KingBattle.KingOPType)notice.operation;
        var me = kings.myPlayerID;
        if (operation == KingBattle.KingOPType.Request && notice.grabber > 0 && notice.grabber != me && notice.controller == me && kings.hasKingControl(king, notice.round))
        {
            kings.notifyUIPromptConfirmDialog(king, notice.round, notice.grabber);
        }
        else if (operation is KingBattle.KingOPType.Request or KingBattle.KingOPType.GiveUp && notice.controller > 0)
        {
            kings.saveKingControl(king, notice.round, notice.controller);
        }
        else if (operation == KingBattle.KingOPType.Hold)
        {
            // Only news: an answer would go out as another refusal, and come back for ever.
            kings.tellRefusal(king, notice.controller);
        }
    }

    private void handleKingSkillResponse(PerformKingSkill.Notice notice)
    {
        if (notice.playerID != 0 && notice.operationID != 0)
        {
            if (rcvedOPSeqs_.Contains((notice.playerID, notice.operationID)))
            {
                Logger.Log($"Ignore same skill OP, playerID:{notice.playerID} opSeqID:{notice.operationID} round:{notice.round} skillName:{notice.skill} kingPos:{notice.king}");
                return;
            }

            rcvedOPSeqs_.Enqueue((notice.playerID, notice.operationID));
            if (rcvedOPSeqs_.Count > RememberedSkills)
            {
                rcvedOPSeqs_.Dequeue();
            }
        }

        kings.order(notice);
    }
}
