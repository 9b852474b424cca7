using System.Diagnostics.CodeAnalysis;
using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

/// <summary>
/// The logic half of a king: which of his attackers he fights, when he casts his skill and who decides that. Attackers
/// register on their way to him.
/// </summary>
public sealed partial class KingControllerLogic : LogicBehaviour
{
    /// <summary>A unit that goes for the king or fights him.</summary>
    public class AttackerInfo
    {
        public Monster monster = null!;
        public AttackKing ak = null!;
    }

    private const int RestAngle = 180;

    /// <summary>How long a freezing skill holds a king: a second.</summary>
    private const int FreezeFrames = 32;

    /// <summary>What players, and skills that act on the king, ask of him.</summary>
    private static readonly MsgTable<KingControllerLogic, MsgID> messages = new MsgTable<KingControllerLogic, MsgID>()
        .on<V2>(MsgID.ShockWave, (king, direction) => king.orderSkill(KingMananger.king_ShockWave, direction))
        .on(MsgID.QuakeGround, king => king.orderSkill(KingMananger.King_QuakeGround, default))
        .on<Monster, bool>(MsgID.KingAttackTarget, (king, target, byUser) => king.handleTargetChange(target, byUser))
        .on<string, bool>(MsgID.FreezeSkill, (king, _, unlock) => king.attacker_.setFreezeFrame(king.myData_, unlock ? 0 : FreezeFrames));

    /// <summary>None until the kings stand in their places.</summary>
    private King myData_ = null!;
    private AstarCylinderObject? pathFinding_;
    private KingAttackerLogic attacker_ = null!;
    private KingPos kingPos_;
    private string? skillName_;
    private KingSkill skill_ = new();

    /// <summary>The round in which the running fight began, 0 for none.</summary>
    private int kingBattleRound_;

    public Monster? myData => myData_;
    public KingPos kingPos => kingPos_;

    /// <summary>This client plays the king by the computer's rules in this round.</summary>
    public bool robotControl { get; private set; }

    /// <summary>Enemies have come for him, and his last skill is over. Otherwise nothing comes of an order to cast.</summary>
    public bool takesSkillOrders => kingBattleRound_ > 0 && !skill_.isBusy;

    private bool isMyKing => kingPos_ == KingBattle.Instance.myKingPos;
    private static bool isReplaying => ComputeContext.battleManager._replay;

    public BehaviourID logicBehaviourID() => BehaviourID.KingCtr;

    public void fixedUpdate(LogicObject lo)
    {
        if (KingBattle.Instance.curround < 1 || !Battle.Current.kingsHavePlaces)
        {
            return;
        }

        if (myData_ == null)
        {
            bind((King)lo);
        }

        takeSkillName();
        if (kingBattleRound_ > 0)
        {
            syncHP();
            warnOfLowHP();
            if (KingBattle.Instance.getKingMonster(KingBattle.opposite(kingPos_)) is { isDead: true })
            {
                win();
                return;
            }
        }

        takeRecordedTarget();
        myData_.readMsgs(MsgDir.UI2Logic, messages, this);
        takeOrders();
        if (skill_.isBusy)
        {
            skill_.checkStepEnd();
        }
        else if (kingBattleRound_ > 0)
        {
            checkBattlingMonsters();
            followController();
            if (findTarget())
            {
                engage();
            }
        }
    }

    /// <summary>The round's fights are over, or one of the kings is dead.</summary>
    public void endBattle()
    {
        if (myData_ == null)
        {
            return;
        }

        myData_.postMsg(MsgDir.Logic2UI, MsgID.EndBattle, MsgLevel.CannotDiscard, true);
        if (isMyKing)
        {
            forgetLosses();
        }

        forgetAttackers();
        attacker_.endAttack(myData_.isDead ? KingAttackerLogic.Status.DEAD : KingAttackerLogic.Status.NONE);
        attacker_.resetRotationStep(RestAngle);
        KingAttackerLogic.rcvKingAttacked(myData_.monsterID);
        skill_.reset(true);
        KingBattle.Instance.setKingAttackerCount(kingPos_, 0, 0);
        KingBattle.Instance.syncFrame = 0;
        kingBattleRound_ = 0;
    }

    public void logicDestroy()
    {
        var side = Battle.Current.side(kingPos_);
        if (side.king == this)
        {
            side.king = null;
        }

        attacker_?.logicDestroy();
        myData_ = null!;
        selectMonsterID_ = 0;
        kingBattleRound_ = 0;
        skill_ = new KingSkill();
        forgetAttackers();
        ComputeContext.battleManager.unregBattleEndHandler(endBattle);
        robotControl = false;
        robotUpKing_ = false;
        isOfComputers = false;
        pathFinding_ = null;
    }

    /// <summary>A king's skill out of a record; he casts it when it is his turn in the frame, as he did then.</summary>
    public void onSkillResponseEvent(KingPos p, int roundID, string skillname, int xPoint, int zPoint, LinkedList<int>? monsterIds)
    {
        if (p != kingPos_ || myData_ == null)
        {
            Logger.Log($"onSkillResponseEvent kingPos or round error, p:{p} roundID:{roundID} skillName:{skillname} kingPos_:{kingPos_} battlingRound_:{kingBattleRound_}");
            return;
        }

        if (skillname == KingMananger.king_ShockWave)
        {
            KingSkill.notifyLogicToWave(myData_, new V2(xPoint, zPoint));
        }
        else
        {
            KingSkill.notifyLogicToQuakeGround(myData_);
        }
    }

    [MemberNotNull(nameof(myData_))]
    private void bind(King king)
    {
        Logger.Assert(king is { residualHP: > 0, isDead: false }, "MyData");
        Logger.Assert(king.isKing, "King type error.");
        kingPos_ = (KingPos)king.monsterID;
        Battle.Current.side(kingPos_).king = this;
        king.setPosition(AstarDef.v3ToV2(Battle.Current.side(kingPos_).kingPlace), false);
        king.eulerAngleY = RestAngle;
        attacker_ = king.needLogicBehaviour<KingAttackerLogic>();
        attacker_.initKingData(king);

        var battle = KingBattle.Instance;
        battle.saveKingMonster(king);

        // Who comes back hears of the round before the kings stand in their places.
        KingMananger.Instance.addKingSkill(kingPos_, battle.curround);
        battle.skillRes_ += onSkillResponseEvent;
        skill_.init(kingPos_, king, attacker_);
        myData_ = king;
        ComputeContext.battleManager.registerBattleEndHandler(endBattle);
    }

    private void takeSkillName()
    {
        if (skillName_ == null && myData_.skillComputers is { Length: > 0 })
        {
            skillName_ = KingMananger.Instance.getSkillName(kingPos_, KingBattle.Instance.curround);
        }
    }

    private void win()
    {
        // Ending the fight forgets them.
        var attackers = new List<AttackKing>();
        for (var info = battlingMonsters_.GetEnumerator(); info.MoveNext();)
        {
            attackers.Add(info.Current.Value.ak);
        }

        endBattle();
        foreach (var attacker in attackers)
        {
            attacker.stop("win");
        }
    }

    private void engage()
    {
        if (skillName_ != null && skill_.sacrificeState == KingMananger.StartOrStop.Stop)
        {
            skill_.engage(skillName_);
        }
    }
}
