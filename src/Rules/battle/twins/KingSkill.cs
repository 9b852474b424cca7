using KingPos = Ostrel.KingBattle.KingPos;
using StartOrStop = Ostrel.KingMananger.StartOrStop;

namespace Ostrel;

/// <summary>
/// Carries out a king's skill: the aimed wave, for which he turns first, the quake around him, or the sacrifice that runs
/// by itself while he fights.
/// </summary>
public sealed class KingSkill
{
    public enum Step
    {
        None = 0,
        Rotating = 1,
        Emiting = 2,
    }

    /// <summary>How long the view plays the two effects, in seconds.</summary>
    public const float WaveWait = 0.6f, QuakeGroundWait = 0.72f;

    /// <summary>The same in logic frames: the king does nothing else meanwhile.</summary>
    private const int WaveFrames = 19, QuakeGroundFrames = 23;

    /// <summary>Logic units in one unit of a skill's range.</summary>
    private const int QuakeRange1v1 = 8400;
    private const int WaveSearch = 111176, QuakeSearch = 111182;
    private const int WaveTurn = 5;

    private KingPos kingPos_;
    private King myData_ = null!;
    private KingAttackerLogic attacker_ = null!;
    private Step curStep_;
    private readonly AstarMoveInfo moveInfo_ = new();

    /// <summary>From the king, not a point.</summary>
    private V2 waveTargetDir_;
    private int skillEndFrame_;
    private List<Monster> monsters_ = [];

    /// <summary>Another player had him do it.</summary>
    private bool fromNetwork;

    public bool isBusy => curStep_ != Step.None;

    /// <summary>It starts once in a round's fight. A king with another skill has no need of it.</summary>
    public StartOrStop sacrificeState { get; private set; }

    public void init(KingPos kingPos, King myData, KingAttackerLogic attacker)
    {
        kingPos_ = kingPos;
        myData_ = myData;
        attacker_ = attacker;
    }

    /// <summary>An order of whoever leads the king, from any thread: he takes it when it is his turn in the frame.</summary>
    public static void notifyLogicToWave(Monster king, V2 targetDir) => king.postMsg(MsgDir.UI2Logic, MsgID.ShockWave, MsgLevel.CannotDiscard, true, targetDir);

    public static void notifyLogicToQuakeGround(Monster king) => king.postMsg(MsgDir.UI2Logic, MsgID.QuakeGround, MsgLevel.CannotDiscard, true);

    /// <summary>It hits whom it finds now, although he has yet to turn.</summary>
    public void rcvWaveFromNetworkOrUI(V2 targetDir, bool fromNetwork)
    {
        Logger.Assert(targetDir != AstarDef.v2Zero, "targetDir error");
        this.fromNetwork = fromNetwork;
        monsters_ = findBeforeKing(targetDir);
        attacker_.endAttack(KingAttackerLogic.Status.WAVE);
        waveTargetDir_ = targetDir;

        moveInfo_.resetMoveStepInfo();
        var position = myData_.logicPosV2;
        if (AstarMath.computeRotationY(position, position + targetDir, out var angle))
        {
            moveInfo_.saveRotationStep(myData_.monsterID, WaveTurn, angle, myData_.eulerAngleY, true);
        }

        curStep_ = Step.Rotating;
        record(KingMananger.king_ShockWave, targetDir);
    }

    public void rcvQuakeGroundFromNetworkOrUI(KingControllerLogic kc, bool fromNetwork, StableIKeyHash<KingControllerLogic.AttackerInfo> battlingMonsters)
    {
        if (firstSkill is not KingQuakeGround quake)
        {
            Logger.Assert(false, "no quake:" + myData_.name);
            return;
        }

        this.fromNetwork = fromNetwork;
        Logger.Assert(quake.range >= 1, "range:" + quake.range);
        var distance = BattleMode.is1V1 ? QuakeRange1v1 : quake.range * AstarDef.RangeUnit;
        AstarMonsterSearch.searchSurroundings(myData_, distance, true, QuakeSearch, out var monsters);
        freeze(monsters, quake, battlingMonsters);
        KingMananger.Instance.quakeGround(kingPos_, monsters);
        attacker_.endAttack(KingAttackerLogic.Status.SHAKE);
        curStep_ = Step.Emiting;
        skillEndFrame_ = LogicTime.frameCount + QuakeGroundFrames;

        // A player's own quake shows as soon as he lets the button go.
        if (fromNetwork || Battle.Current.isAmongComputers || kc.robotControl || ComputeContext.battleManager._replay)
        {
            notifyUIToQuakeGround();
        }

        record(KingMananger.King_QuakeGround, default);
    }

    /// <summary>Once a logic frame during a use.</summary>
    public void checkStepEnd()
    {
        if (curStep_ == Step.Emiting)
        {
            if (LogicTime.frameCount > skillEndFrame_)
            {
                reset(false);
                attacker_.endAttack(KingAttackerLogic.Status.NONE);
            }

            return;
        }

        if (moveInfo_.frameRotArrI < moveInfo_.frameRotArrCount)
        {
            myData_.eulerAngleY = moveInfo_.frameRotationArr[moveInfo_.frameRotArrI++].angleY;
            return;
        }

        KingMananger.Instance.shockWave(kingPos_, waveTargetDir_.x, waveTargetDir_.z, monsters_);
        curStep_ = Step.Emiting;
        skillEndFrame_ = LogicTime.frameCount + WaveFrames;
        notifyUIToWave(fromNetwork, waveTargetDir_);
    }

    /// <summary>The king begins to fight in this round.</summary>
    public void engage(string skillName)
    {
        if (skillName == KingMananger.King_Immo)
        {
            startImmo();
        }
        else
        {
            sacrificeState = StartOrStop.NoNeed;
        }
    }

    public void startImmo() => switchSacrifice(StartOrStop.Start);

    /// <summary>Ends any use; a sacrifice only with the round.</summary>
    public void reset(bool roundEnd)
    {
        if (roundEnd && sacrificeState == StartOrStop.Start)
        {
            switchSacrifice(StartOrStop.Stop);
        }

        curStep_ = Step.None;
        waveTargetDir_ = AstarDef.v2Zero;
        skillEndFrame_ = 0;
        monsters_ = [];
        fromNetwork = false;
        moveInfo_?.resetMoveStepInfo();
    }

    public void notifyUIToWave(bool fromNetwork, V2 targetDir) =>
        myData_.postMsg(MsgDir.Logic2UI, MsgID.ShockWave, MsgLevel.Animation, true, fromNetwork, targetDir);

    public void notifyUIToQuakeGround() => myData_.postMsg(MsgDir.Logic2UI, MsgID.QuakeGround, MsgLevel.Animation, true);

    /// <summary>How far a wave reaches, in logic units.</summary>
    internal static int reachOf(KingShockWave wave) => wave.range * AstarDef.RangeUnit / (BattleMode.is1V1 ? 2 : 1);

    private SkillComputer? firstSkill => myData_.skillComputers is { Length: > 0 } skills ? skills[0] : null;

    private List<Monster> findBeforeKing(V2 direction)
    {
        if (firstSkill is not KingShockWave wave)
        {
            Logger.Assert(false, "no wave:" + myData_.name);
            return [];
        }

        Logger.Assert(wave.range >= 1 && wave.width >= 1, "range:" + wave.range + " width:" + wave.width);
        AstarMonsterSearch.searchFrontMonsters(myData_, reachOf(wave), wave.width * AstarDef.RangeUnit, true, direction, WaveSearch, out var found);
        return found ?? [];
    }

    /// <summary>Units that fight the king stand still. The skill marks the others, but they walk on.</summary>
    private static void freeze(List<Monster> monsters, KingQuakeGround quake, StableIKeyHash<KingControllerLogic.AttackerInfo> battlingMonsters)
    {
        var frames = FrameManager.msToFixedFrames(quake.durationMS);
        var bossFrames = FrameManager.msToFixedFrames(quake.bossDurationMS);
        foreach (var monster in monsters)
        {
            if (battlingMonsters.TryGetValue(monster.monsterID, out var info))
            {
                info.ak.getKingAttacker()?.setFreezeFrame(monster, monster.isBoss ? bossFrames : frames);
            }
        }
    }

    private void switchSacrifice(StartOrStop state)
    {
        sacrificeState = state;
        KingMananger.Instance.startOrStopSacrifice(kingPos_, state);
        myData_.postMsg(MsgDir.Logic2UI, MsgID.Immo, MsgLevel.CannotDiscard, true, state);
    }

    private void record(string skillName, V2 direction)
    {
        var battle = KingBattle.Instance;
        if (battle.isNeedRecord)
        {
            KingRec.Instance?.saveSkill(battle.curround, battle.step, kingPos_, skillName, direction.x, direction.z);
        }
    }
}
