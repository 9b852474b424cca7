/*
 * Answers the requests that ServerAgent reads from the message queue, on the same table that the
 * battle runs on. A battle opens with buildStart, which lays the table, seats players and kings
 * and posts the first build choices. During a build step prophesyResult offers new choices and
 * monsterDestroyed sells fighters; buildEnd then settles the orders and moves the round on to its
 * fight. Requests that come late or twice are dropped by comparing them with the round, step or
 * prophecy index now in force.
 */
namespace Ostrel;

/// <summary>The local server's answers: they change the table where the game's servers would change it in network play.</summary>
public partial class PvcResponseListener
{
    /// <summary>When set, it names the next build choices in place of a draw.</summary>
    public Func<LinkedList<string>>? prepareProphesyResult;

    /// <summary>
    /// Looked up through the current battle each time, so a reference kept from one battle should
    /// not be used in the next.
    /// </summary>
    public static PvcResponseListener Instance => Battle.Current.localAnswers;

    private static BattleManager battle => ComputeContext.battleManager;

    private static ScriptDataManager gameData => ComputeContext.scriptDataManager;

    /// <summary>Lays a new table and seats everybody.</summary>
    public void buildStart()
    {
        var table = new Table { roomID = BattleMode.pvcDifficulty, xAlongArmor = 5, ruleID = Table.RulePVC };
        battle.table = table;
        Battle.Current.showsAll = !table.isBreakthrough;
        var helper = ServerHelper.Instance;
        // The table must already be in place here: reset rebuilds the fighter pools, and these
        // depend on the table's mode. The draws for the players below come from those pools.
        helper.reset();
        table.tableID = table.isTutorial ? 1 : helper.drawTableID();
        table.setRoundInfo(new RoundInfoPack { curround_ = 1, step_ = (byte)CommandLayer.RoundStep.Building }, 1);

        var me = PlayerManager.player;
        // Gives the player his side and his first choices, so it has to run before the enemy
        // king's side is derived from eastOrWest and before the choices are recorded and posted.
        helper.initPlayer(me);
        table.enemyKingPos = KingBattle.opposite(me.eastOrWest);
        Logger.Log($"My playerID:{me.playerID} position:{me.position} eastOrWest:{me.eastOrWest} enemyKingPos:{table.enemyKingPos}");
        table.addPlayer(me);
        // Needs enemyKingPos, which the robots' seats are computed from.
        seatOthers(table, me);
        Logger.Log($"BuildStart:table.roundInfo.step={table.roundInfo.step_} canBuildMonstersNames={me.buildMonsterNames.Count}");
        if (ServerHelper.Instance.recordsBattles && !table.isTutorial)
        {
            table.isNeedRecord = true;
            Record.CreateInstance();
            KingRec.createInstance();
        }

        addKings(table);

        table.stepChangeHandler();
        if (table.recorder is { } record)
        {
            record.saveStartInfo(table, 0, me.playerID, me.buildMonsterNames);
            /// <summary>
            /// The opening choices are recorded under index 0; prophesyResult records later ones
            /// under 1, 2 and so on.
            /// </summary>
            record.saveRecProphesy(me.buildMonsterNames, 0, 0);
        }

        // The round is announced before its choices are posted.
        notifyRoundBegin(table.roundInfo, false);
        battle.postMsg(MsgDir.Logic2UI, MsgID.ProphesyResult, MsgLevel.CannotDiscard, true, me.buildMonsterNames, 0);
    }

    public void notifyRoundBegin(RoundInfoPack roundInfo, bool isBattle)
    {
        var level = gameData.needLevelInfo(roundInfo.curround_);
        BattleLogicDelegate.Instance.startRound(level, roundInfo.step_);
        // The stopwatch is already running when it is posted, so whoever reads the message can
        // tell how much time has passed since the round began.
        battle.postMsg(MsgDir.Logic2UI, MsgID.RoundBegin, MsgLevel.CannotDiscard, true, level, roundInfo.step_, System.Diagnostics.Stopwatch.StartNew());
        battle.table?.recorder?.saveRecRoundBegin(level.bulidSec);

        Logger.Log($"roundInfo.curround_={roundInfo.curround_} roundInfo.step_={roundInfo.step_} levelInfo.bulidSec={(int)level.bulidSec}");
    }

    /// <param name="index">The prophecies that the player had seen. While the battle is paused each further tap asks for the same one.</param>
    public void prophesyResult(int index, short mID)
    {
        if (battle.table == null)
        {
            Logger.LogError("Table is null");
            return;
        }

        var me = PlayerManager.player;
        if (me == null)
        {
            Logger.LogError("Player is null");
            return;
        }

        // Only the index now in force is answered. The first request with 0 raises the index to 1,
        // so a second tap that still carries 0 ends here and draws nothing.
        if (index != me.curProphesyIndex)
        {
            return;
        }

        me.curProphesyIndex++;
        // The hook wins if it is set and returns a list; with no hook, or null from it, one
        // fighter a tier is drawn, avoiding the kind mID where the tier has another.
        me.buildMonsterNames = prepareProphesyResult?.Invoke() ?? ServerHelper.Instance.getBuildMonsterNames(me, mID, 4);
        battle.table.recorder?.saveRecProphesy(me.buildMonsterNames, 0, me.curProphesyIndex);

        battle.postMsg(MsgDir.Logic2UI, MsgID.ProphesyResult, MsgLevel.CannotDiscard, true, me.buildMonsterNames, 0);
    }

    /// <summary>Closes a build step: commits the orders, sends the creeps, starts the battle or the PK.</summary>
    public void buildEnd()
    {
        var table = battle.table;
        if (table == null)
        {
            Logger.LogError("Table is null");
            return;
        }

        if (PlayerManager.player == null)
        {
            Logger.Assert(false, "myPlayer == null");
            return;
        }

        // Step, round and frame are read before setRoundInfo replaces the round info, because the
        // record at the end describes the step that was closed.
        var step = (CommandLayer.RoundStep)table.roundInfo.step_;
        if (!table.isBuilding())
        {
            Logger.Log($"table.roundInfo.step_ is illegal:{table.roundInfo.step_}");
            return;
        }

        settleOrders(table);
        var inPK = step == CommandLayer.RoundStep.PKBuilding;
        // The round number stays the same; only the step moves, from PKBuilding to PK and
        // otherwise to Battle.
        var next = inPK ? CommandLayer.RoundStep.PK : CommandLayer.RoundStep.Battle;
        var round = table.roundInfo.curround_;
        var frame = Logger.frameID_;
        table.setRoundInfo(new RoundInfoPack { curround_ = round, step_ = (byte)next }, 3);
        // The creeps must stand on the table before startFight is called.
        createCreeps(table, round, inPK);
        table.startFight();
        table.recorder?.saveRecBuildEnd(round, (byte)step, frame);
    }

    /// <summary>The last orders of a build step come into the battle, and what was replaced in it is gone for good.</summary>
    internal static void settleOrders(Table table)
    {
        // The swap comes first, so that the fighters it replaces are among those collected below.
        table.swapCacheMonster();
        List<Monster> replaced = [];
        lock (Table._tl)
        {
            table.removeMonsters(ref replaced);
        }

        // The list was filled under the lock, but the fighters are destroyed after it is released,
        // so logicDestroy does not run while this method holds it.
        foreach (var monster in replaced)
        {
            monster.logicDestroy("reportBuildEnd");
        }
    }

    /// <summary>A player sold one of his fighters.</summary>
    public void monsterDestroyed(long playerID, int monsterID, RoundInfoPack round, int gold, int food, int troops)
    {
        var table = battle.table;
        if (table == null)
        {
            Logger.LogError("Table is null");
            return;
        }

        // Once the end of the build step has been asked for, the line-up may no longer change.
        if (table.waitingForBuildEndResponse)
        {
            Logger.Log($"Table waitingForBuildEndResponse, discard monster destroy request:{monsterID} from:{playerID}");
            return;
        }

        var now = table.roundInfo;
        // The request carries the round and step in which it was made. A sale from round 3's build
        // step that is read when round 3 is already in battle does not match and is dropped.
        if (round.curround_ != now.curround_ || round.step_ != now.step_)
        {
            Logger.Log($"Can't create monster:table.roundInfo.curround_={now.curround_} round.curround_={round.curround_} table.roundInfo.step_={now.step_} round.step_={round.step_} monsterID={monsterID} playerID={playerID}");
            return;
        }

        // Matching is not enough: a request made during the battle matches the battle step, yet
        // selling is allowed only while building.
        if (!table.isBuilding())
        {
            Logger.Log($"Can't create monster:table.roundInfo.step={now.step_} monsterID={monsterID} playerID={playerID}");
            return;
        }

        var player = table.getPlayer(playerID);
        if (player == null)
        {
            Logger.Assert(false, "monsterDestroyed, player not found:playerID=" + playerID);
            return;
        }

        table.sell(monsterID, player);
    }

    /// <summary>
    /// The first case that fits decides: a fixed robot takes the place of all seated ones, and high
    /// difficulty adds an invisible partner on the player's own side. If no case fits, nobody is
    /// added.
    /// </summary>
    private static void seatOthers(Table table, Player me)
    {
        var helper = ServerHelper.Instance;
        if (helper.robot != null)
        {
            table.addPlayer(helper.robot);
        }
        else if (BattleMode.isHighDifficulty)
        {
            table.addPlayer(new Player { playerName = Texts.Get("GuideEmPlayerNick"), position = 2, eastOrWest = me.eastOrWest, playerType = Player.PlayerType.Invisible });
        }
        else if (table.isPVC4V4)
        {
            helper.init4V4Robot();
        }
        else if (table.isPVC1V1 || table.isTutorial)
        {
            helper.init1V1Robot();
        }
    }

    private static void addKings(Table table)
    {
        table.seatKings();
        var helper = ServerHelper.Instance;
        // Outside the tutorial each side makes its own draw, so both kings may get the same skill
        // unless constKingSkill is set. East draws first, which matters when the draws are seeded.
        var eastSkills = table.isTutorial ? helper.getTutorialKingSkills(false) : helper.getKingSkills();
        var westSkills = table.isTutorial ? helper.getTutorialKingSkills(true) : helper.getKingSkills();
        KingMananger.Instance.addKingSkill(eastSkills, westSkills, helper.getKingSkillStartRounds());
    }

    /// <summary>In a PK only the training modes send creeps; elsewhere the players' own fighters meet alone.</summary>
    internal static void createCreeps(Table table, int round, bool inPK)
    {
        if (inPK && !table.isBreakthrough)
        {
            return;
        }

        // PK levels are stored under the negative round number: the PK of round 10 looks up -10. A
        // round without a level gets no creeps.
        var level = gameData.getLevelInfo(inPK ? -round : round);
        if (level == null)
        {
            return;
        }

        lock (Table._tl)
        {
            foreach (var player in table.players)
            {
                if (player == null)
                {
                    continue;
                }

                // In the training modes a robot gets creeps only in the round equal to robotLevel:
                // with robotLevel 7 it gets none in round 6 and some in round 7. In a PK, and for
                // other players, nothing is held back.
                var waits = !inPK && table.isBreakthrough && player.playerType == Player.PlayerType.Robot && round != ServerHelper.Instance.robotLevel;
                if (!waits)
                {
                    table.createComputerMonsters_i(player, level);
                }
            }
        }
    }
}
