/*
 * Takes a leaked creep through two legs, first to the last waypoint and then to the king, and
 * starts its attack on arrival. goAndAttackKing collects the parts it needs and orders the first
 * leg; onReachedLastWayPoint goes on to goAndAttackKing_i, which marks the round and orders the
 * second, and onReachedKing starts the attack. battlingRound_ ties these steps together:
 * fixedUpdate watches the fight only while it is above 0, and stop resets it.
 */
namespace Ostrel;

/// <summary>Leads a leaked creep to the king and begins and ends its fight there.</summary>
public sealed class AttackKing : LogicBehaviour
{
    private AstarCylinderObject pathFinder_ = null!;
    private KingControllerLogic king_ = null!;
    private Monster myData_ = null!;
    private KingAttackerLogic attacker_ = null!;
    private KingBattle.KingPos kingPos_;

    /// <summary>The round in which the fight began; 0 while there is none.</summary>
    private int battlingRound_;

    public LogicInfo.BehaviourID logicBehaviourID() => LogicInfo.BehaviourID.AK;
    public Monster getMonsterData() => myData_;
    public KingAttackerLogic? getKingAttacker() => attacker_;

    public void goAndAttackKing(AgentAndTransform lastWayPoint, Monster king, Monster myData, AstarCylinderObject path_finder)
    {
        if (myData is null || myData.isDead)
        {
            return;
        }

        if (BattleMode.is1V1)
        {
            shortenReach(myData);
        }

        if (myData.getLogicBehaviour<KingAttackerLogic>() is not { } attacker)
        {
            Logger.Assert(false, "No Attacker Component");
            return;
        }

        if (path_finder is null)
        {
            Logger.Assert(false, "No AstarCylinderObject Component");
            return;
        }

        (attacker_, myData_, pathFinder_) = (attacker, myData, path_finder);
        // The controller is looked up once and kept, so later calls go on with the first king
        // found.
        if ((king_ ?? king.getLogicBehaviour<KingControllerLogic>()) is not { } controller)
        {
            return;
        }

        king_ = controller;
        attacker_.walk(myData);
        // A creep whose logicPosY is above 0 skips the waypoint and heads straight for the king.
        if (myData.logicPosY > 0)
        {
            goAndAttackKing_i();
            return;
        }

        AstarDef.UserSetTarget wayPoint = new() { type = AstarDef.TargetType.WayPoint, target = lastWayPoint };
        pathFinder_.setTarget(wayPoint, onReachedLastWayPoint, "lastWayPoint");
    }

    public void stop(string desc)
    {
        // With the round at 0, onReachedKing ignores an arrival that still comes in. The null
        // checks allow a stop before any fight was ordered.
        battlingRound_ = 0;
        pathFinder_?.stop(desc);
        attacker_?.endAttack(KingAttackerLogic.Status.NONE);
    }

    public void fixedUpdate(LogicObject lo)
    {
        if (battlingRound_ <= 0)
        {
            return;
        }

        if (myData_.isDead || myData_.residualHP < 1)
        {
            pathFinder_?.stop("isDead");
            // A fight begun in round 4 ends here as soon as curround is 5, or earlier if the king
            // is dead or has no data.
            battlingRound_ = 0;
        }
        else if (KingBattle.Instance.curround > battlingRound_ || king_.myData is not { isDead: false })
        {
            stop("battlingRound");
        }
    }

    public void logicDestroy()
    {
        pathFinder_?.stop("AttackKingDestroy");
        pathFinder_ = null!;
    }

    private void onReachedLastWayPoint(AgentAndTransform target, AstarDef.ReachState state)
    {
        if (state == AstarDef.ReachState.Reached && target.posV2 != AstarDef.v2Zero)
        {
            goAndAttackKing_i();
        }
    }

    private void goAndAttackKing_i()
    {
        battlingRound_ = KingBattle.Instance.curround;
        kingPos_ = king_.kingPos;
        // The round is reported before the king is checked. If he is already dead, no path is
        // ordered, and the next fixedUpdate stops the fight and resets the round.
        KingBattle.Instance.attackKingRound(kingPos_, battlingRound_);
        if (myData_.destroyed || king_.myData is not { isDead: false } king)
        {
            return;
        }

        AstarDef.UserSetTarget target = new()
        {
            type = AstarDef.TargetType.Monster,
            target = new AgentAndTransform { monster = king, transformName_ = king.name, transformPos_ = king.logicPosV2 },
        };
        pathFinder_.setTarget(target, onReachedKing, "goAndAttackKing");
        king_.battleStart(myData_, this);
        attacker_.walk(myData_);
    }

    private void onReachedKing(AgentAndTransform target, AstarDef.ReachState state)
    {
        if (state != AstarDef.ReachState.Reached)
        {
            return;
        }

        // The fight may have been stopped on the way, which leaves the round at 0.
        if (myData_ is null || myData_.destroyed || battlingRound_ < 1)
        {
            Logger.Log($"myData_==null:{myData_ is null} battlingRound_<=0:{battlingRound_ <= 0}");
            return;
        }

        if (target.posV2 == AstarDef.v2Zero)
        {
            Logger.Log($"target.transform == null, monster:{myData_.name}");
            return;
        }

        if (king_.myData is { } king)
        {
            Logger.Log($"{myData_.name} startAttack {king.name}");
            attacker_.startAttack(myData_, king, kingPos_);
        }
    }

    /// <summary>The small map has little room around its kings. Whoever is sent to them again keeps what he had.</summary>
    private static void shortenReach(Monster creep)
    {
        // Reads the basic range, not the current one, so that repeated calls agree: 450 gives 400
        // each time, whereas shortening the result again would give 300. A basic range of 400
        // gives 300, and 300 or less stays as it is.
        int reach = creep.monsterBasic.attackRange;
        creep.attackRange = reach switch { > 400 => 400, > 300 => 300, _ => reach };
    }
}
