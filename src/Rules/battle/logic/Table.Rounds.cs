using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel;

/// <summary>
/// Rounds and steps. The server, or the local server of computer play, names them; the table stores its records
/// and raises one event when a fight begins and one when it is over.
/// </summary>
public sealed partial class Table
{
    /// <summary>The fights whose beginning and whose end were announced, so that a repeated record announces nothing.</summary>
    private (int round, byte step) lastNotify1, lastNotify2;

    /// <summary>Players may build now, for the round or for a PK.</summary>
    public bool isBuilding() => step is RoundStep.Building or RoundStep.PKBuilding;

    public bool isFighting() => isFightingStep(roundInfo.step_);

    /// <summary>The copy that every request carries.</summary>
    public RoundInfoPack createRoundInfo() => new()
    {
        curround_ = roundInfo.curround_,
        step_ = roundInfo.step_,
        opseq_ = roundInfo.opseq_,
        roundtimeleft_ = roundInfo.roundtimeleft_,
    };

    /// <param name="caller">Names the call site in the log.</param>
    public void setRoundInfo(RoundInfoPack info, int caller)
    {
        (int round, byte step) old;
        lock (_tl)
        {
            roundInfo ??= new RoundInfoPack();
            old = (roundInfo.curround_, roundInfo.step_);
            if (info.curround_ > old.round)
            {
                monsterCount = ordersBefore;
            }

            roundInfo.curround_ = info.curround_;
            roundInfo.step_ = info.step_;
            roundInfo.opseq_ = info.opseq_;
            roundInfo.roundtimeleft_ = info.roundtimeleft_;
            if (step == RoundStep.PK)
            {
                PKManagerLogic.resetPKPosition();
            }

            if (old == (info.curround_, info.step_))
            {
                Logger.Log($"setRoundInfo, curround:{info.curround_}, step:{info.step_}, caller:{caller}");
            }
            else
            {
                Logger.Log($"start resetFrame, curround:{info.curround_}, step:{info.step_}, caller:{caller}");
                Logger.resetFrame();
                isNotifiedSendWoodMonster = false;
            }
        }

        if (isFightingStep(old.step) && old != lastNotify2)
        {
            ComputeContext.battleManager.notifyBattleEnd();
            Logger.Log($"notifyBattleEnd lastNotifyRound_:{lastNotify2.round}, lastNotifyStep_:{lastNotify2.step}, round_:{old.round}, step_:{old.step}");
            lastNotify2 = old;
        }
    }

    /// <summary>Announces a fight that begins. The skill manager answers with <see cref="resetCount"/>.</summary>
    public void stepChangeHandler()
    {
        var now = (roundInfo.curround_, roundInfo.step_);
        if (!isFighting() || now == lastNotify1)
        {
            return;
        }

        ComputeContext.battleManager.notifyStepToBattle();
        Logger.Log($"notifyStepToBattle lastNotifyRound_:{lastNotify1.round}, lastNotifyStep_:{lastNotify1.step}, roundInfo.curround_:{roundInfo.curround_}, roundInfo.step_:{roundInfo.step_}");
        lastNotify1 = now;
    }

    /// <summary>
    /// Who has missed a fight shows creeps that have walked in it, and others of which nobody has heard and which his purse hasn't paid for. All of
    /// them go with the end of the round, and the server tells which wait.
    /// </summary>
    public void giveUpWoodMonsters()
    {
        lock (_tl)
        {
            takeFromStagingArea();
            newWoodMonsters_.Concat(hookWoodMonsters_).ToList().ForEach(monster => addMonster_p(monster.monsterID, monster, false));
            newWoodMonsters_.Clear();
            hookWoodMonsters_.Clear();
        }
    }

    /// <summary>Who was sent too late for the fight that begins is in none of the server's lists. A replay has to hold him back as well.</summary>
    internal void recordWaiting()
    {
        foreach (var waiting in woodMonstersInStagingArea_)
        {
            if (!monsterDic_.ContainsKey(waiting.Key))
            {
                recorder?.saveDestoryMonster(waiting.Key, false, true);
            }
        }
    }

    /// <summary>Clears the field: kings and built fighters stay, everything else goes.</summary>
    public void roundEnd()
    {
        foreach (var monster in monsters)
        {
            if (monster.isKing || (!monster.isClearMonster && monster.builderPos != 0))
            {
                monster.resetField();
                continue;
            }

            toDestroyMonsters_.Add(monster);
            Logger.Log($"monsterDic.Remove:{monster.name} type:{monster.basicType} player:{monster.builderPos} monsterID:{monster.monsterID}");
        }

        if (toDestroyMonsters_.Count > 0)
        {
            lock (_tl)
            {
                foreach (var monster in toDestroyMonsters_)
                {
                    removeMonster_i(monster, monster.monsterID, false, "roundEnd", false);
                }
            }

            foreach (var monster in toDestroyMonsters_)
            {
                monster.setDead(Monster.DeadCaller.Network);
                monster.logicDestroy("roundEnd");
            }

            toDestroyMonsters_.Clear();
        }

        // Who has missed the fight counts the next one's units like all others.
        computerMonsterCount = 0;
        summonMonsterCount = 0;
        pkMonsterCount = 0;
        myMonsterCount = 0;
        enemyMonsterCount = 0;
        lastStep = 0;
        ComputeContext.battleManager.skillManager.clearTimeLimitSkills();
    }

    /// <summary>The build step is over and its last orders are in. Every client, and each record, begins the fight in this order.</summary>
    public void startFight()
    {
        dispatchToBattleField();
        if (step == RoundStep.PK)
        {
            PKManagerLogic.startPK();
        }

        stepChangeHandler();
        doRoundStartCompute();
        sendHookWoodMonsters();
    }

    /// <summary>The skills that act when a battle begins.</summary>
    public void doRoundStartCompute()
    {
        foreach (var player in players)
        {
            if (player != null)
            {
                player.killMonsterGolds = 0;
            }
        }

        foreach (var monster in monsters)
        {
            foreach (var computer in monster.skillComputers ?? [])
            {
                computer.startCompute(monster);
            }
        }
    }

    /// <summary>Sets back what counts within one fight.</summary>
    public void resetCount()
    {
        foreach (var monster in monsters)
        {
            monster.resetField();
        }

        if (BattleMode.pvc)
        {
            foreach (var player in players)
            {
                player?.moveRoundNumber();
            }
        }

        resetRandom();
        count = 0;
    }

    private static bool isFightingStep(byte step) => (RoundStep)step is RoundStep.Battle or RoundStep.PK;
}
