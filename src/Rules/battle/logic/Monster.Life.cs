using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

/// <summary>Hit points, mana and death.</summary>
public partial class Monster
{
    private const int FewAttackers = 3;

    private int lastRunFrame_;

    /// <summary>The skills that answer a loss of hit points are running; they alone can bring back a monster without any.</summary>
    private bool inHpCompute;

    public bool isDead => dead_;

    public int residualHP => residualHP_;

    public int residualMP
    {
        get => residualMP_;
        set => residualMP_ = Math.Max(Math.Min(value, monsterBasic.mp), 0);
    }

    /// <summary>
    /// Whether the skill manager may end this monster's time-limited effects now. Reading it records the check.
    /// </summary>
    public bool isRunTimeLimitCheck
    {
        get
        {
            if (dead_ || (lastRunFrame_ != 0 && LogicTime.frameCount - lastRunFrame_ < SkillManager.Check_Interval_Frame))
            {
                return false;
            }

            lastRunFrame_ = LogicTime.frameCount;
            return true;
        }
    }

    /// <summary>Changes the hit points; a negative <paramref name="point"/> is damage, and may kill.</summary>
    public void addResidualHP(int point, Monster? srcMonster, int caller, int[]? logParas)
    {
        var kings = KingBattle.Instance;
        if (kings.getKingMonster(KingPos.East) is { isDead: true } || kings.getKingMonster(KingPos.West) is { isDead: true })
        {
            return;
        }

        if (point < 0 && srcMonster != null)
        {
            lastFightedBy = srcMonster;
            Battle.Current.fightedByChanged?.Invoke(this);
        }

        if (BattleMode.pvc)
        {
            if (kings.waitingTutorialHeal)
            {
                return;
            }

            point = srcMonster?.adjustDamage?.Invoke(point) ?? point;
        }
        else if (isKing && (point < 0 || kings.syncingKingHPFromServer))
        {
            // The hit points of a king in a network battle are the server's.
            Logger.Assert(false, "src:" + srcMonster?.name + " caller:" + caller + " point:" + point);
            return;
        }

        var reviving = inHpCompute && point > 0 && residualHP_ < 1;
        if ((point > 0 && residualHP_ == hp) || (!isKing && residualHP_ < 1 && !reviving))
        {
            return;
        }

        logHPChange(point, srcMonster, caller, logParas);
        residualHP_ = Math.Min(residualHP_ + point, hp);
        if (point < 0)
        {
            runHpCompute();
        }

        if (residualHP_ < 1 && !reviving)
        {
            loseLastHP(point, srcMonster, caller);
        }
    }

    public void makeHpFull(int caller)
    {
        if (hp < 1)
        {
            Logger.Assert(false, name);
            return;
        }

        residualHP_ = hp;
        logHP(caller);
    }

    public void updateKingHPByServer(int rhp)
    {
        if (!isKing)
        {
            Logger.Assert(false, name);
            return;
        }

        residualHP_ = rhp;
    }

    /// <summary>Marks the monster dead, once. In a fighting step its skills hear of it and may revive it.</summary>
    public void setDead(DeadCaller caller)
    {
        if (dead_)
        {
            return;
        }

        Logger.Log($"Monster:{name} is dead, caller:{caller}");
        if (caller == DeadCaller.Skill && !isSummonMonster)
        {
            Logger.Assert(false, name);
            return;
        }

        residualHP_ = 0;
        dead_ = true;
        var table = ComputeContext.battleManager.table;
        if (table == null || !table.isFighting())
        {
            return;
        }

        foreach (var skill in skillComputers ?? [])
        {
            skill.deadCompute(this);
            skill.removeAura(this);
        }

        if (dead_)
        {
            for (SkillInfo? effect = skillInfos, next; effect != null; effect = next)
            {
                next = effect.next;
                effect.skill.beDeadCompute(this, effect.skillMonster);
            }
        }

        parent?.summonMonsters?.Remove(this);
        if (caller != DeadCaller.Remove)
        {
            table.monsterIsDead(this);
        }
    }

    /// <summary>Ends the effects whose time is up; true when no time-limited one is left.</summary>
    public bool removeTimeLimitSkillInfos()
    {
        SkillInfo? previous = null;
        for (SkillInfo? effect = skillInfos, next; effect != null; effect = next)
        {
            next = effect.next;
            if (!effect.isTimeLimit || !isOver(effect))
            {
                previous = effect;
                continue;
            }

            // The skill may have taken the record off the chain itself.
            var current = previous == null ? skillInfos : previous.next;
            if (current != null && current.skill.skillID == effect.skill.skillID)
            {
                unlink(previous, current);
            }
        }

        return timeLimitCount == 0;
    }

    private bool isOver(SkillInfo effect) => effect.isBeSkill
        ? effect.skill.removeTimeLimitBeSkill(this, effect)
        : effect.skill.removeTimeLimitSkill(this, effect);

    private void runHpCompute()
    {
        var outer = inHpCompute;
        inHpCompute = true;
        try
        {
            foreach (var skill in skillComputers ?? [])
            {
                skill.hpCompute(this);
            }
        }
        finally
        {
            inHpCompute = outer;
        }
    }

    /// <summary>The hit points are used up: a king's fall ends a battle against the computer, all others die.</summary>
    private void loseLastHP(int point, Monster? srcMonster, int caller)
    {
        if (isKing && BattleMode.pvc)
        {
            var kings = KingBattle.Instance;
            if (kings.myKingPos != kingPos || !kings.checkWaitingTutorialHeal)
            {
                Logger.Log($"Pvc showdown:monsterID={monsterID}");
                BattleManager.pvcShowDown(kingPos);
                setDead(DeadCaller.AddRhp);
            }

            return;
        }

        Logger.Log($"{name} residualHP_<=0 srcMonster:{srcMonster?.name ?? ""}, caller:{caller} point:{point}");
        if (!isKing)
        {
            residualHP_ = 0;
        }

        if (leaked)
        {
            if (BattleMode.pvc)
            {
                pvcLeaked(srcMonster);
            }
            else if (!reportLeakedDeath(srcMonster))
            {
                return;
            }
        }

        setDead(DeadCaller.AddRhp);
        if (isSystemMonster)
        {
            ComputeContext.battleManager.killSystemMonster(this, srcMonster);
        }

        srcMonster?.tellSkillsOfKill(this);
    }

    /// <summary>Some of the killer's skills live on who falls to him.</summary>
    internal void tellSkillsOfKill(Monster dead)
    {
        foreach (var skill in skillComputers ?? [])
        {
            skill.fightEndComputeForDead(this, dead, null);
        }
    }

    /// <summary>
    /// Tells the server of a death near a king. False in some records: there the server decided it when a king struck and few attackers
    /// were left, and the record tells when.
    /// </summary>
    private bool reportLeakedDeath(Monster? srcMonster)
    {
        var kings = KingBattle.Instance;
        var local = srcMonster is not { isKing: true } || !ComputeContext.battleManager._replay || Record.Instance is not { hasDecidedDeaths: true } || kings.getGoingToKingCountByPlayerPos(sendToPlayerPos) > FewAttackers;
        kings.addDeadMonster(new DeadInfoPack
        {
            id_ = monsterID,
            monster_ = this,
            gold_ = (short)basicGold,
            type_ = monsterBasic.type,
            monsterid_ = (srcMonster ?? lastMonster)?.monsterID ?? 0,
            playerid_ = findKiller(srcMonster ?? lastMonster),
            localdead_ = local ? (byte)1 : (byte)0,
        });
        return local;
    }

    /// <summary>The id of the player who gets the kill, or of the king who did it.</summary>
    private long findKiller(Monster? killer)
    {
        if (killer == null)
        {
            Logger.Log($"Not found player killed it:monsterID={monsterID}");
            return 0;
        }

        if (killer.isKing)
        {
            return killer.monsterID;
        }

        if (killer.builderPos == 0)
        {
            Logger.Log($"Not found player killed it:monsterID={monsterID} kingPos={kingPos}");
            return 0;
        }

        var player = ComputeContext.battleManager.table?.getPlayerByPos(killer.builderPos);
        if (player == null)
        {
            Logger.Log($"Not found player killed it:monsterID={monsterID}, srcPlayerPos={killer.builderPos}");
            return 0;
        }

        return player.playerID;
    }

    /// <summary>Against the computer, the gold of leaked creeps that a king killed goes to his side at the round's end.</summary>
    private void pvcLeaked(Monster? srcMonster)
    {
        var table = ComputeContext.battleManager.table;
        if (!isComputerMonster || table == null)
        {
            return;
        }

        var player = table.getPlayerByPos(builderPos);
        if (player == null)
        {
            return;
        }

        player.leakedMonsters++;
        if ((srcMonster ?? lastMonster) is { isKing: true })
        {
            var bonus = player.bonusPercents;
            table.addGoldByKing += bonus < 100 ? bonus * basicGold / 100 : basicGold;
        }
    }

    private void logHP(int caller)
    {
        if (ComputeContext.HPAndSkillDebug)
        {
            Logger.Log($"{name} residualHP_:{residualHP_} caller:{caller}");
        }
    }

    private void logHPChange(int point, Monster? srcMonster, int caller, int[]? logParas)
    {
        if (!ComputeContext.HPAndSkillDebug || monsterID <= 2)
        {
            return;
        }

        var steps = logParas is { Length: > 0 } ? " logParas:" + string.Join(",", logParas.Take(6)) : "";
        Logger.Log($"{name} add HP:{point} by:{srcMonster?.name ?? ""} caller:{caller}{steps}");
    }
}
