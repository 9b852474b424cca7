namespace Ostrel.Game;

/// <summary>One step of the guide: when it is due, what it does, and when it last did it. The driver asks it in every frame.</summary>
public sealed class TuConfig
{
    public const int EmptyValue = -1;

    private const float LeastDelay = 1;

    public required TuCondition condition;
    public required TuParameter para;

    /// <summary>Once it has run, no other step runs before the building or the fight is over.</summary>
    public bool exclusive;

    /// <summary>Logs why it isn't due.</summary>
    public bool debug;

    // The last time that it ran; frame 0 is never.
    private int lastActionWave, lastExeFrameCount;
    private bool lastActionBuildStep, lastActionBattleStep;

    // What it saw when it was last asked, so that it notices a change.
    private int lastNewMonsterCount;
    private bool lastShowingHPWarning, lastLeaked;

    public Action action { get; private set; } = static () => { };

    public string actionName { get; private set; } = "";

    public int exeFrameCount => lastExeFrameCount;

    private static TuCommon comm => TuMain.comm;

    private static Player me => PlayerManager.myPlayer;

    // Which action it is, told once: the driver asks in every frame.
    private bool isSummonWood, isUpgrade, isBuild;

    public void setAction(Action action, string actionName)
    {
        (this.action, this.actionName) = (action, actionName);
        (isSummonWood, isUpgrade, isBuild) = (TuMain.isSummonWood(this), action == TuMain.jex.upgradeMonster, action == TuMain.jex.buildMonster);
    }

    /// <returns>The frame in which it ran in this very step of the battle; 0 if it didn't.</returns>
    [NoCaller("for steps that follow others")]
    public int actioinExecutedFrame(int curRound, bool isBuildStep, bool isBattleStep) =>
        hasRunIn(curRound, isBuildStep, isBattleStep) ? lastExeFrameCount : 0;

    /// <summary>Only its moment in this time to build hasn't come yet.</summary>
    public bool awaitsItsTime()
    {
        if (condition.battling || condition.newMonster != null || (condition.wave != EmptyValue && condition.wave != comm.getCurrentRound())
            || comm.stepSecondPast() >= condition.secondAfterStep)
        {
            return false;
        }

        return condition.userDefined is { } isDue ? isDue() : isItsKindOfRound && !hasRunNow && canPlayerPay() && areFightersThere() && hasSomethingHappened();
    }

    /// <summary>Does its action if it is due.</summary>
    /// <param name="forBlock">Those are asked that wait for the player; they go first. Otherwise the others.</param>
    public bool run(bool forBlock)
    {
        if (para.blockUI != forBlock)
        {
            return false;
        }

        if (!isItsTime())
        {
            return false;
        }

        if (condition.userDefined is { } isDue)
        {
            return isDue() && execute();
        }

        if (!isItsKindOfRound)
        {
            return debug && tell("!condition.pk");
        }

        if (condition.newMonster != null)
        {
            return hasNewMonster() ? executeForNewMonster() : debug && tell("condition.newMonster != null");
        }

        if (hasRunNow)
        {
            return debug && tell($"actionName:{actionName}");
        }

        return canPlayerPay() && areFightersThere() && hasSomethingHappened() && execute();
    }

    /// <summary>A fighter can be upgraded before the duel as well.</summary>
    private bool isItsKindOfRound => condition.pk == comm.isPK || isUpgrade;

    private bool hasRunNow => hasRunIn(comm.getCurrentRound(), comm.isBuildStep, comm.isBattleStep);

    private bool hasRunIn(int round, bool isBuildStep, bool isBattleStep) =>
        lastExeFrameCount > 0 && (lastActionWave, lastActionBuildStep, lastActionBattleStep) == (round, isBuildStep, isBattleStep);

    private bool isItsTime()
    {
        if (condition.wave != EmptyValue && condition.wave != comm.getCurrentRound())
        {
            return debug && tell("curRound != condition.wave");
        }

        if (condition.battling ? !comm.isBattleStep : !comm.isBuildStep)
        {
            return debug && tell(condition.battling ? "!isBattleStep" : "!isBuildStep");
        }

        condition.secondAfterStep = Math.Max(LeastDelay, condition.secondAfterStep);
        return comm.stepSecondPast() >= condition.secondAfterStep
            || (debug && tell($"comm.stepSecondPast():{comm.stepSecondPast()} condition.secondAfterStep:{condition.secondAfterStep}"));
    }

    private bool canPlayerPay()
    {
        if (condition.golds != EmptyValue && me.golds < condition.golds)
        {
            return debug && tell($"condition.golds:{condition.golds} myPlayer.golds:{me.golds}");
        }

        if (condition.foods != EmptyValue && me.maxFoods - me.foods > condition.foods)
        {
            return debug && tell($"condition.foods:{condition.foods}");
        }

        if (isBuild && !hasFood())
        {
            return debug && tell($"food for {para.monsterName}");
        }

        if (condition.troops != EmptyValue && me.troops < condition.troops)
        {
            return debug && tell($"condition.troops:{condition.troops}");
        }

        if (condition.lumbers != EmptyValue)
        {
            giveLumberForFirstCreep();
            if (me.lumbers < condition.lumbers)
            {
                return debug && tell($"condition.lumbers:{condition.lumbers}");
            }
        }

        if (condition.lumbermen != EmptyValue && me.sprits.Count >= condition.lumbermen)
        {
            return debug && tell($"condition.lumbermen:{condition.lumbermen}");
        }

        return condition.lumbering == EmptyValue || me.techs < condition.lumbering || (debug && tell($"condition.lumbering:{condition.lumbering}"));
    }

    /// <summary>An upgrade needs none. A step that waits for what can't be done would stop the battle for good.</summary>
    private bool hasFood() => para.monsterName == null || me.maxFoods - me.foods >= UIAction.Instance.getMonsterBasic(para.monsterName)?.food;

    /// <summary>Nobody's first creep fails for lumber.</summary>
    private void giveLumberForFirstCreep()
    {
        const int enough = 119, gift = 130;
        if (condition is { wave: 1, battling: true } && isSummonWood && me.lumbers <= enough)
        {
            me.changeLumber(gift, true, true);
        }
    }

    private bool areFightersThere() => (condition.existMonsterList == null && condition.notExistList == null) || areListedThere();

    private bool areListedThere()
    {
        var fighters = UIAction.Instance.getPlayerMonsters(true, false);
        if (condition.existMonsterList?.TrueForAll(kind => fighters.Exists(fighter => fighter.basicName == kind && standsWhereBuilt(fighter))) == false)
        {
            return debug && tell($"existMonsterList:{string.Join(',', condition.existMonsterList)}");
        }

        return condition.notExistList == null || !fighters.Exists(fighter => condition.notExistList.Contains(fighter.basicName))
            || (debug && tell($"notExistList:{string.Join(',', condition.notExistList)}"));
    }

    private static bool standsWhereBuilt(Monster fighter) =>
        fighter is { isDead: false, destroyed: false } && fighter.agent.Alive()
        && fighter.originalBuildPosition is var place && place != Vector3.Zero && isSame(place, fighter.transformPosition);

    /// <summary>The view may be off by what rounding leaves.</summary>
    private static bool isSame(Vector3 place, Vector3 other) => Vector3.DistanceSquared(place, other) < 1e-9f;

    private bool hasSomethingHappened()
    {
        if (condition.showingHPWarning && !hasBegun(KingController.showingHPWarning, ref lastShowingHPWarning))
        {
            return debug && tell("showingHPWarning");
        }

        if (condition.leaked && !hasBegun(PlayerControllerLogic.iLeaked, ref lastLeaked))
        {
            return debug && tell("leaked");
        }

        if (isSummonWood && (TuMain.effect.isWoodMonsterWndVisable() || comm.woodMonsterToSummon(condition.lumbers, -1) == null))
        {
            return debug && tell("woodMonsterToSummon==null");
        }

        return !condition.enemyKingAttacked || KingBattle.Instance.getAttackingKingCount((int)KingBattle.KingPos.East) > 0
            || (debug && tell("getAttackingKingCount"));
    }

    private static bool hasBegun(bool now, ref bool last)
    {
        var began = now && !last;
        last = now;
        return began;
    }

    private bool hasNewMonster()
    {
        var count = UIAction.Instance.getMonsterCountIgnoreState(true, condition.newMonster!);
        if (count > lastNewMonsterCount && isInCompany(count))
        {
            return true;
        }

        lastNewMonsterCount = count;
        return false;
    }

    /// <summary>Another kind of the list is there, too, or a second one of its own if that is listed.</summary>
    private bool isInCompany(int count) => condition.existMonsterList is not { } others || (count > 1 && others.Exists(name => name == condition.newMonster))
        || UIAction.Instance.getPlayerMonsters(true, false).Exists(fighter => fighter is { isDead: false, destroyed: false }
            && fighter.basicName != condition.newMonster && others.Contains(fighter.basicName));

    private bool execute()
    {
        var round = comm.getCurrentRound();
        Logger.Log($"Tutorial:{actionName} action begin curRound:{round} monsterName:{para.monsterName} frame:{Frame.Number}");
        remember();
        action();
        Logger.Log($"Tutorial:{actionName} action end lastActionWave:{lastActionWave} monsterName:{para.monsterName} frame:{Frame.Number}");
        return true;
    }

    private bool executeForNewMonster()
    {
        lastNewMonsterCount = UIAction.Instance.getMonsterCountIgnoreState(true, condition.newMonster!);
        Logger.Log($"Tutorial:{actionName} action begin frame:{Frame.Number}");
        remember();
        action();
        Logger.Log($"Tutorial:{actionName} action end frame:{Frame.Number}");
        return true;
    }

    /// <summary>Before the action, because that finds its parameters by asking which step ran last.</summary>
    private void remember() =>
        (lastActionWave, lastActionBuildStep, lastActionBattleStep, lastExeFrameCount) = (comm.getCurrentRound(), comm.isBuildStep, comm.isBattleStep, Frame.Number);

    private static bool tell(string reason)
    {
        Logger.Log($"{reason} frame:{Frame.Number}");
        return false;
    }
}
