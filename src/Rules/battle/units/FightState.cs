namespace Ostrel;

/// <summary>What the states in which a unit strikes its prey have in common: the prey, the turn towards it and the hit.</summary>
public abstract class FightState : BaseState
{
    protected IAgent agent_ = null!;
    protected Monster md = null!;

    /// <summary>The prey being attacked, or null; the unit's logic may already have another target.</summary>
    protected AgentAndTransform? prey_;

    /// <summary>A prey that moves farther away than this counts as gone; 0: no such test.</summary>
    protected long sqrMagnitudeThr_;
    protected AstarDef.V2 prey_last_pos_;
    protected int lastAttackFrame_;

    /// <summary>Only its turn steps are used.</summary>
    protected AstarMoveInfo moveInfo_ = new();

    /// <summary>Tells in the log who asked for a turn.</summary>
    private readonly int turnCaller;

    protected FightState(AgentStateID stateID, IAgent agent, int turnCaller)
    {
        state_id_ = stateID;
        this.turnCaller = turnCaller;

        agent_ = agent;
        md = agent.getMonsterData();
    }

    /// <summary>Splits the turn towards a point into steps of one frame each.</summary>
    public void saveRotationStep(AstarDef.V2 target)
    {
        moveInfo_.resetMoveStepInfo();
        if (AstarMath.computeRotationY(md.logicPosV2, target, out var angle))
        {
            moveInfo_.saveRotationStep(md.monsterID, turnCaller, angle, md.eulerAngleY, true);
        }
    }

    /// <summary>Lets go of the old prey and takes hold of the new one, if that can be attacked.</summary>
    protected bool takePrey(AgentAndTransform? npc, bool errorRangeAllowed, out long reach)
    {
        reach = 0;
        prey_?.agent?.detachAttacker(agent_);
        prey_ = npc;
        sqrMagnitudeThr_ = 0;
        if (npc is not { agent: not null, monster: { isDead: false, destroyed: false } prey })
        {
            return false;
        }

        npc.agent.attachAttacker(agent_);
        prey_last_pos_ = prey.logicPosV2;
        reach = AstarDef.getStopDistanceSquare(md.attackRange, prey.basicAttackRadius & 0xFF, errorRangeAllowed, out _);

        // A prey taken from farther away may not move farther still.
        sqrMagnitudeThr_ = Math.Max(reach, distanceSquare(prey_last_pos_));
        md.enterFight(prey);
        saveRotationStep(prey_last_pos_);
        return true;
    }

    protected long distanceSquare(AstarDef.V2 point)
    {
        var from = md.logicPosV2;
        var x = (long)point.x - from.x;
        var z = (long)point.z - from.z;
        return x * x + z * z;
    }

    /// <summary>Takes the next step of a turn. True when the unit does nothing else in this frame.</summary>
    protected bool turn()
    {
        if (moveInfo_.frameRotArrI >= moveInfo_.frameRotArrCount)
        {
            return false;
        }

        var step = moveInfo_.frameRotationArr[moveInfo_.frameRotArrI++];
        md.eulerAngleY = step.angleY;
        return step.onlyR;
    }

    /// <summary>One hit, and word of it to the view.</summary>
    protected void strike(Monster target)
    {
        var attacker = md;
        lastAttackFrame_ = LogicTime.frameCount;
        attacker.fight(target);
        if (!attacker.agentSaved)
        {
            return;
        }

        if (attacker.isDead || attacker.destroyed)
        {
            // The hit cost the attacker its life: its own messages are no longer read.
            var battle = ComputeContext.battleManager;
            battle.postMsg(LogicInfo.MsgDir.Logic2UI, LogicInfo.MsgID.AttackAnimation, LogicInfo.MsgLevel.Animation, false, [attacker, target]);
            battle.postMsg(LogicInfo.MsgDir.Logic2UI, LogicInfo.MsgID.AttackEffect, LogicInfo.MsgLevel.Effect, false, [attacker, target]);
        }
        else
        {
            attacker.postMsg(LogicInfo.MsgDir.Logic2UI, LogicInfo.MsgID.AttackAnimation, LogicInfo.MsgLevel.Animation, true, [target]);
            attacker.postMsg(LogicInfo.MsgDir.Logic2UI, LogicInfo.MsgID.AttackEffect, LogicInfo.MsgLevel.Effect, true, [target]);
        }
    }

    /// <summary>Also ends the fight: whoever fights looks for nobody else.</summary>
    protected void dropTarget()
    {
        md.exitFight();
        if (!agent_.setTarget(null))
        {
            Logger.Assert(false, "a target could not be dropped");
        }
    }
}
