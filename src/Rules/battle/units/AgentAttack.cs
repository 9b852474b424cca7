/*
 * Keeps one prey under attack for as long as it can be hit. When a hit is due, fixedUpdate first
 * has checkPrey adopt the prey it was given, test it and refresh the turning step; then turn()
 * runs, and strike() follows unless the update was spent on turning. A failed check drops the
 * target and raises LostAgent on the agent, which leads out of this state. onExit forgets the prey
 * but leaves lastAttackFrame_ alone, so coming back early does not bring the next hit forward.
 */
namespace Ostrel;

/// <summary>
/// The unit has reached its prey: it turns towards it and hits it at its attack interval, until the
/// prey is gone or out of reach.
/// </summary>
public sealed class AgentAttack : FightState
{
    private const int TurnCaller = 1;

    /// <summary>The hit for which a skipped one was last logged.</summary>
    private int lastAttackLogFrame_;

    public AgentAttack(IAgent agent)
        : base(AgentStateID.Attack, agent, TurnCaller)
    {
    }

    public override void onEnter()
    {
        // Frames since the last hit, not a frame number; 0 also stands for a unit that has not hit
        // since its last reset.
        var sinceHit = lastAttackFrame_ == 0 ? 0 : LogicTime.frameCount - lastAttackFrame_;
        Logger.Log($"Agent enter attack:{md?.name} lastAttackFrame_:{sinceHit} attackIntervalFrames_:{md?.attackIntervalFrames}");
        is_active_ = true;
        if (agent_ is null)
        {
            Logger.Assert(false, "agent_ == null");
        }

        moveInfo_.resetMoveStepInfo();
    }

    public override void onExit()
    {
        is_active_ = false;
        // The prey's agent must be told while prey_ still points to it; the fields are emptied
        // further down.
        if (prey_?.agent is { } preyAgent)
        {
            preyAgent.detachAttacker(agent_);
            Logger.Log($"{md?.name} exit attack:{prey_}");
        }
        else
        {
            Logger.Log($"{md?.name} exit attack");
        }

        md?.exitFight();
        prey_ = null;
        sqrMagnitudeThr_ = 0;
        prey_last_pos_ = AstarDef.v2Zero;
    }

    /// <summary>A new round; leaving and re-entering the state alone keeps the unit's rhythm.</summary>
    public override void reset()
    {
        lastAttackFrame_ = 0;
        moveInfo_.resetMoveStepInfo();
    }

    public override void cleanup()
    {
        // Detaching needs both prey_ and agent_, so it comes before they are nulled. A later
        // fixedUpdate stops at its null check.
        prey_?.agent?.detachAttacker(agent_);
        md = null!;
        agent_ = null!;
        prey_ = null;
        moveInfo_ = null!;
        lastAttackFrame_ = 0;
        sqrMagnitudeThr_ = 0;
    }

    public override void fixedUpdate(AgentAndTransform? prey)
    {
        if (md is null || agent_ is null || md.isDead)
        {
            return;
        }

        var interval = md.attackIntervalFrames;
        // With an interval of 30 and the last hit in frame 100, frame 129 is too early and frame
        // 130 is due. After a reset the last hit counts as frame 0.
        var hitDue = LogicTime.frameCount - lastAttackFrame_ >= interval;
        // An interval of 0 has the prey checked on each update, yet never leads to a strike, which
        // needs at least 1. Between due hits the check is skipped and only the turning goes on.
        if ((interval == 0 || hitDue) && !checkPrey(prey))
        {
            return;
        }

        // A prey that dies between two checks is neither turned to nor hit; the state itself ends
        // at the next check.
        if (prey_?.monster is not { isDead: false } target)
        {
            return;
        }

        var onlyTurns = turn();
        if (interval >= 1 && hitDue && !onlyTurns)
        {
            strike(target);
        }
        else if (ComputeContext.HPAndSkillDebug && lastAttackLogFrame_ != lastAttackFrame_)
        {
            logSkippedHit(interval, onlyTurns);
        }
    }

    public void updateEnemyData(AgentAndTransform npc)
    {
        // The comparison goes by monster id, so a new wrapper around the same monster does not
        // start the pursuit afresh.
        if (npc is null || npc != prey_)
        {
            takePrey(npc, errorRangeAllowed: true, out _);
        }
    }

    public bool checkPeryAvailable()
    {
        // The arms run from top to bottom, so the null cases must stay ahead of those that look
        // into the monster. Each text is a format whose {0} lose() fills with the unit's name.
        var reason = prey_ switch
        {
            null => "{0} LostAgent prey_==null",
            { agent: null } => "{0} LostAgent prey_.agent==null",
            { monster: null } => "{0} LostAgent prey_.monster==null",
            { monster.isDead: true } => "{0} LostAgent prey_.monster.isDead",
            { monster.destroyed: true } => "{0} LostAgent prey_.monster.destroyed",
            _ => null,
        };
        if (reason is null)
        {
            return true;
        }

        lose(reason);
        return false;
    }

    /// <summary>Before each hit: is the prey still there, and in reach? False ends the state.</summary>
    private bool checkPrey(AgentAndTransform? prey)
    {
        if (prey is null)
        {
            lose(LostAgentFormat);
            return false;
        }

        updateEnemyData(prey);
        if (!checkPeryAvailable() || prey_?.monster is not { } enemy)
        {
            return false;
        }

        // A portal may have taken him to his king in the frame in which he was reached.
        var isGone = enemy.leaked && !md.leaked;
        var position = enemy.logicPosV2;
        if (!isGone && (sqrMagnitudeThr_ == 0 || position == prey_last_pos_))
        {
            return true;
        }

        prey_last_pos_ = position;
        // Both sides are squares: with a threshold of 400, a prey 12 and 16 away on the axes gives
        // 144 + 256 = 400 and is kept, while 15 and 15 gives 450 and is lost.
        if (isGone || distanceSquare(position) > sqrMagnitudeThr_)
        {
            Logger.Log($"prey moved away, agent:{md.name}, prey:{prey_}");
            dropTarget();
            agent_.transitionWithCondition(AgentConditionID.LostAgent);
            return false;
        }

        saveRotationStep(position);
        return true;
    }

    /// <summary>
    /// The transition comes last because it may run onExit, which clears the prey; callers return
    /// at once afterwards.
    /// </summary>
    private void lose(string reason)
    {
        dropTarget();
        Logger.Log(string.Format(reason, md.name));
        agent_.transitionWithCondition(AgentConditionID.LostAgent);
    }

    private void logSkippedHit(int interval, bool onlyTurns)
    {
        lastAttackLogFrame_ = lastAttackFrame_;
        Logger.Log($"{md.name} waits to hit, lastAttackFrame_:{lastAttackFrame_} interval:{interval} onlyTurns:{onlyTurns}");
    }
}
