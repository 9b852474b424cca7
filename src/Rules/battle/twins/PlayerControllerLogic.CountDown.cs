namespace Ostrel;

/// <summary>
/// The time left to build. The local player's controller keeps it for all, reports the end, and has something built
/// for a player who forgot to, so that no lane starts empty.
/// </summary>
public sealed partial class PlayerControllerLogic
{
    /// <summary>Auto-built fighters stand two footprints apart.</summary>
    private const int AutoBuildDistance = 3000;
    private const int AutoBuilds = 2;

    private static int framesLeft => Battle.Current.buildEndFrame <= 0 ? 0 : Math.Max(0, Battle.Current.buildEndFrame - LogicTime.frameCount);

    /// <summary>Whole seconds left to build; the last one counts down to 0 only when it is over.</summary>
    public static int timeCountDown
    {
        get => framesLeft == 0 ? 0 : Math.Max(1, FrameManager.fixedFrameToMS(framesLeft) / 1000);
        set => buildSecondsLeft = value;
    }

    public static float buildSecondsLeft
    {
        get => FrameManager.fixedFrameToMS(framesLeft) / 1000f;
        set => Battle.Current.buildEndFrame = LogicTime.frameCount + FrameManager.msToFixedFrames((int)(value * 1000));
    }

    /// <summary>The played record has come to the end of a build step.</summary>
    public static void replayBuildEnd()
    {
        if (mySeat != null && isReplaying)
        {
            mySeat.buildEnd();
            Battle.Current.buildEndFrame = 0;
        }
    }

    private void FinalCountDown()
    {
        if (table_room_.roundInfo == null)
        {
            Logger.Log($"table_room_ == null || table_room_.roundInfo == null pvc:{BattleMode.pvc}");
            return;
        }

        var isStopped = Battle.Current.isPaused || BattleMode.isSuspended;
        if ((BattleMode.pvc || isReplaying) && (isStopped || Battle.Current.isCountPaused))
        {
            if (Battle.Current.buildEndFrame > 0 && !isStopped)
            {
                Battle.Current.buildEndFrame++;
            }

            return;
        }

        if (Battle.Current.buildEndFrame < 1 || !checkBuildAvailable())
        {
            return;
        }

        if (wantsAutoBuild())
        {
            autoBuild();
        }

        if (!isReplaying && LogicTime.frameCount >= Battle.Current.buildEndFrame)
        {
            buildEnd();
            Battle.Current.buildEndFrame = 0;
        }
    }

    private void buildEnd()
    {
        if (player_ == null || current_level_information_ == null || !isMine)
        {
            Logger.Log("final count down is done. but Logic action or player is not ready.");
            return;
        }

        stopFinalCountDown();
        table_room_.reportBuildEnd();
        Logger.Log($"player {player_.playerID} round {(int)current_level_information_.level} time up!");
    }

    private void stopFinalCountDown()
    {
        Battle.Current.buildEndFrame = 0;
        player_.postMsg(MsgDir.Logic2UI, MsgID.BuildAvailable, MsgLevel.CannotDiscard, true, false);
    }

    /// <summary>
    /// One second before the end of the first build step, and only then. Whoever comes back into a battle has no more than that second, and
    /// an army that he doesn't see yet.
    /// </summary>
    private bool wantsAutoBuild() =>
        Battle.Current.buildEndFrame == LogicTime.frameCount + FrameManager.kFixedFrameCount
        && table_room_.roundInfo.curround_ == 1
        && current_level_information_?.bulidSec > 1
        && !isReplaying
        && !table_room_.isTutorial && !table_room_.is2V2 && !table_room_.isDifficultyTrain
        && fighter_manager_.agentCount == 0
        && !table_room_.playerMonsterBuild(seat)
        && !teamGuardsMyLane();

    private bool teamGuardsMyLane()
    {
        foreach (var controller in seats)
        {
            if (controller?.fighter_manager_ == null || !PlayerManager.partnership(controller.seat))
            {
                continue;
            }

            var isGuarded = false;
            controller.fighter_manager_.executeAction(fighter => isGuarded |= isOnMyBlocks(fighter.getMonsterData().logicPosV2));
            if (isGuarded)
            {
                return true;
            }
        }

        return false;
    }

    private bool isOnMyBlocks(V2 point) => Array.Exists(barrackLogics_, barrack => barrack.getBlockIndex(point.x, point.z, out _, out _));

    /// <summary>The last of the player's kinds that he can pay, and once more with what is left.</summary>
    private void autoBuild()
    {
        var gold = player_.golds;
        for (var n = 0; n < AutoBuilds; n++)
        {
            for (var name = player_.buildMonsterNames.Last; name != null; name = name.Previous)
            {
                var basic = ComputeContext.scriptDataManager.getMonsterBasic(name.Value);
                if (basic == null || basic.gold > gold)
                {
                    continue;
                }

                var point = barrackLogics_[0].autoBuildPos + new V2(n * AutoBuildDistance, 0);
                player_.postMsg(MsgDir.Logic2UI, MsgID.AutoBuild, MsgLevel.UIMessage, false, name.Value, point);
                gold -= basic.gold;
                break;
            }
        }
    }
}
