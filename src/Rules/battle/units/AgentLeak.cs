/*
 * Drives a leaked creep towards the king through two behaviours added to its monster, AttackKing
 * and KingAttackerLogic. setKing has to come before onEnter, which adds the behaviours if needed,
 * sends the creep off and starts a view search. An accepted enemy raises SawAgent and so
 * interrupts the march; onExit then stops both behaviours and the search, and entering again
 * starts them anew.
 */
namespace Ostrel;

/// <summary>
/// A creep that got through its lane marches on the king and fights it; on the way it takes on the
/// enemies that come into view.
/// </summary>
public sealed class AgentLeak : BaseState
{
    private IAgent agent_;
    private Monster monster_data_;
    private Monster? king_;
    private AstarCylinderObject path_finder_;
    private AttackKing? attack_king_;
    private KingAttackerLogic? king_attacker_;
    private bool king_controller_added_;

    public AttackKing? AttackKingComponent => attack_king_;
    public KingAttackerLogic? KingAttackerComponent => king_attacker_;

    public AgentLeak(IAgent agent)
    {
        state_id_ = AgentStateID.Leak;
        agent_ = agent;
        monster_data_ = agent.getMonsterData();
        path_finder_ = agent.getPathFinder();
    }

    public void setKing(Monster? teamKing) => king_ = teamKing;

    /// <summary>
    /// Adds two behaviours on each call, so onEnter guards it with king_controller_added_. A caller
    /// that adds them ahead of time sets the same flag and is not doubled.
    /// </summary>
    public void addKingController()
    {
        king_attacker_ = monster_data_.addLogicBehaviour<KingAttackerLogic>();
        attack_king_ = monster_data_.addLogicBehaviour<AttackKing>();
        king_controller_added_ = true;
    }

    public override void onEnter()
    {
        is_active_ = true;
        if (monster_data_ is null)
        {
            Logger.Assert(false, "no md");
            return;
        }

        if (!king_controller_added_)
        {
            addKingController();
        }

        // Without a king there is no march, only the assertion; the view search below starts all
        // the same.
        if (king_ is not null && attack_king_ is not null)
        {
            agent_?.goAndAttackKing(attack_king_, king_, monster_data_);
        }
        else
        {
            Logger.Assert(false, $"king_==null:{king_ is null} attack_king_==null:{attack_king_ is null}");
        }

        if (agent_ is null)
        {
            Logger.Assert(false, "no agent_");
        }
        else
        {
            AstarMonsterSearch.startViewSearch(monster_data_.monsterID, 0, monsterInView, "AgentLeakEnter");
        }
    }

    public override void onExit()
    {
        is_active_ = false;
        stop();
    }

    public override void cleanup()
    {
        // Stopping needs the two references, so they are dropped afterwards. With the flag
        // cleared, a later onEnter would add fresh behaviours.
        stop();
        king_controller_added_ = false;
        attack_king_ = null;
        king_attacker_ = null;
    }

    /// <summary>Resumes a march that has come to a halt before the king was reached.</summary>
    public override void fixedUpdate(AgentAndTransform? prey)
    {
        // A set target means the creep is still walking, and an enemy that is the king means it
        // has arrived; in both cases a new order would only disturb it. A lesser enemy does not
        // hold the march back.
        if (monster_data_ is not { isDead: false } || path_finder_ is null || path_finder_.targetSet || king_attacker_?.enemy is { isKing: true })
        {
            return;
        }

        if (king_ is not null && attack_king_ is not null)
        {
            agent_?.goAndAttackKing(attack_king_, king_, monster_data_);
        }
    }

    public void monsterInView(AgentAndTransform target)
    {
        if (takeSeenTarget(agent_, target))
        {
            agent_.transitionWithCondition(AgentConditionID.SawAgent);
        }
    }

    /// <summary>
    /// Reached from onExit and again from cleanup, hence the null checks on what may already be
    /// gone.
    /// </summary>
    private void stop()
    {
        attack_king_?.stop("AgentLeakExit");
        king_attacker_?.endAttack(KingAttackerLogic.Status.NONE);
        if (monster_data_ is not null)
        {
            AstarMonsterSearch.stopViewSearch(monster_data_.monsterID, "AgentLeakExit");
        }
    }
}
