using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

/// <summary>A fight at a king: turns its unit, a king or a creep that has come to one, to a target and strikes it.</summary>
public sealed class KingAttackerLogic : LogicBehaviour
{
    public enum Status
    {
        NONE = 0,

        /// <summary>A creep on its way to the king.</summary>
        WALK = 1,

        /// <summary>The king casts his shock wave, or his quake.</summary>
        WAVE = 2,
        SHAKE = 3,
        ATTACK = 4,
        DEAD = 5,
    }

    /// <summary>A target that has moved farther than this on one axis is turned to anew.</summary>
    private const int LookAgainDistance = 600;
    private const int TargetTurn = 3, RestTurn = 4;

    private Monster? myData_, enemyData_;
    private int attackIntervalFrames_, attackRate_;

    /// <summary>0 before the first strike.</summary>
    private int lastAttackFrame_;
    private int freezeFrames_;
    private int lastAttackRound_;
    private Status status_;
    private AstarMoveInfo? moveInfo_;
    private V2 lastLookAt_;

    public Status State => status_;
    public Monster? enemy => enemyData_;
    [NoCaller("for views that turn the king's head")]
    public V2 lastLookAt => lastLookAt_;

    /// <summary>The unit fights, or has struck a moment ago.</summary>
    public bool attacking => enemyData_ != null || status_ is Status.WAVE or Status.SHAKE or Status.ATTACK
        || (lastAttackFrame_ > 0 && 2 * attackIntervalFrames_ >= LogicTime.frameCount - lastAttackFrame_);

    public BehaviourID logicBehaviourID() => BehaviourID.KA;

    /// <summary>Tells and forgets.</summary>
    public static bool rcvKingAttacked(int monsterID)
    {
        var side = Battle.Current.side((KingPos)monsterID);
        var attacked = side.isKingStruck;
        side.isKingStruck = false;
        return attacked;
    }

    public void walk(Monster myData)
    {
        status_ = Status.WALK;
        myData_ = myData;
    }

    public void initKingData(Monster myData)
    {
        myData_ = myData;
        status_ = Status.NONE;
    }

    public void startAttack(Monster myData, Monster enemyData, KingPos kingPos)
    {
        if (myData_ != null && enemyData_?.monsterID == enemyData.monsterID)
        {
            return;
        }

        var battle = KingBattle.Instance;
        var round = battle.curround;
        if (battle.isNeedRecord && myData.isKing)
        {
            KingRec.Instance?.saveTarget(round, battle.step, kingPos, enemyData.monsterID);
        }

        myData_ = myData;
        enemyData_ = enemyData;
        saveRotationStep(enemyData.logicPosV2);
        takeAttackRate(myData);
        status_ = Status.ATTACK;
        if (round != lastAttackRound_)
        {
            lastAttackRound_ = round;
            tellFirstAttack(myData, battle, kingPos);
        }
    }

    /// <summary>A king stays himself, a creep is given up.</summary>
    public void endAttack(Status newS)
    {
        if (newS == Status.NONE && status_ == Status.NONE)
        {
            return;
        }

        stopRotation();
        myData_?.exitFight();
        if (myData_ is { isKing: false })
        {
            myData_ = null;
        }

        enemyData_ = null;
        status_ = newS;
    }

    /// <summary>The unit stands still for so many frames; 0 sets it free. Its next strike comes later by as much.</summary>
    public void setFreezeFrame(Monster m, int frames)
    {
        freezeFrames_ = frames;
        if (frames < 1)
        {
            return;
        }

        myData_ ??= m;
        if (lastAttackFrame_ > 0)
        {
            lastAttackFrame_ += frames;
        }

        if (myData_ is { isKing: true })
        {
            myData_.postMsg(MsgDir.Logic2UI, MsgID.FreezeSkill, MsgLevel.Effect, true);
        }
        else
        {
            myData_?.postMsg(MsgDir.Logic2UI, MsgID.SkillInit, MsgLevel.Effect, false, myData_, KingMananger.King_QuakeGround, Monster.SkillType.kFreeze, 0);
        }
    }

    public void saveRotationStep(V2 target)
    {
        lastLookAt_ = target;
        moveInfo_ ??= new AstarMoveInfo();
        moveInfo_.resetMoveStepInfo();
        if (myData_ != null && AstarMath.computeRotationY(myData_.logicPosV2, target, out var angle))
        {
            moveInfo_.saveRotationStep(myData_.monsterID, TargetTurn, angle, myData_.eulerAngleY, true);
        }
    }

    /// <summary>Turns the unit back to how it stands at rest.</summary>
    public void resetRotationStep(int defaultAngleY)
    {
        if (moveInfo_ == null || myData_ == null)
        {
            return;
        }

        moveInfo_.resetMoveStepInfo();
        moveInfo_.saveRotationStep(myData_.monsterID, RestTurn, defaultAngleY, myData_.eulerAngleY, false);
    }

    public void stopRotation() => moveInfo_?.resetMoveStepInfo();

    public void fixedUpdate(LogicObject lo)
    {
        if (myData_ == null)
        {
            return;
        }

        if (status_ != Status.DEAD && myData_.isDead)
        {
            die(myData_);
            return;
        }

        if (freezeFrames_ >= 1)
        {
            freezeFrames_--;
            return;
        }

        if (status_ == Status.NONE && !myData_.isKing)
        {
            // It was frozen on its way, in a fight of its own, which goes on.
            myData_ = null;
            return;
        }

        // The choice of the next enemy can come a frame after the last one's death.
        if (enemyData_ is not { isDead: false } || status_ != Status.ATTACK)
        {
            myData_.exitFight();
            if (status_ != Status.ATTACK && myData_.isKing)
            {
                turn(myData_);
            }

            return;
        }

        if (myData_.attackRate != attackRate_)
        {
            takeAttackRate(myData_);
        }

        var moved = enemyData_.logicPosV2 - lastLookAt_;
        if (Math.Abs(moved.x) > LookAgainDistance || Math.Abs(moved.z) > LookAgainDistance)
        {
            saveRotationStep(enemyData_.logicPosV2);
        }

        var onlyTurns = turn(myData_);
        var now = LogicTime.frameCount;
        if (!onlyTurns && attackIntervalFrames_ >= 1 && (lastAttackFrame_ < 1 || now - lastAttackFrame_ >= attackIntervalFrames_))
        {
            strike(myData_, enemyData_, now);
        }
    }

    public void logicDestroy()
    {
        myData_ = null;
        enemyData_ = null;
        moveInfo_ = null;
        status_ = Status.NONE;
    }

    private void die(Monster me)
    {
        if (me.isKing)
        {
            me.getLogicBehaviour<KingControllerLogic>()?.endBattle();
        }

        status_ = Status.DEAD;
        me.exitFight();
        stopRotation();
    }

    /// <summary>Takes the next planned facing; true when the unit does nothing but turn in this frame.</summary>
    private bool turn(Monster me)
    {
        if (moveInfo_ == null || moveInfo_.frameRotArrI >= moveInfo_.frameRotArrCount)
        {
            return false;
        }

        var next = moveInfo_.frameRotationArr[moveInfo_.frameRotArrI++];
        me.eulerAngleY = next.angleY;
        return next.onlyR;
    }

    /// <summary>The blow may end the battle, or the attacker, and with it this behaviour.</summary>
    private void strike(Monster attacker, Monster target, int now)
    {
        lastAttackFrame_ = now;
        attacker.fight(target);
        if (target.isKing)
        {
            var side = Battle.Current.side((KingPos)target.monsterID);
            side.isKingStruck = true;
            side.wounds.Add(attacker, KingBattle.Instance.curround);
        }

        attacker.postMsg(MsgDir.Logic2UI, MsgID.KingAttackEffect, MsgLevel.Animation, true, target);
    }

    private void takeAttackRate(Monster me)
    {
        attackRate_ = me.attackRate;
        attackIntervalFrames_ = me.attackIntervalFrames;
    }

    private void tellFirstAttack(Monster me, KingBattle battle, KingPos kingPos)
    {
        if (me.isKing && battle.myKingPos == kingPos)
        {
            PlayerManager.player.postMsg(MsgDir.Logic2UI, MsgID.RepKingView, MsgLevel.Effect, true);
        }
    }
}
