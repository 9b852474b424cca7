/*
 * Turns the events of a record into the calls that move a battle on, and posts their results to
 * the UI. It keeps no state of its own: battle, table and game data are looked up through
 * ComputeContext at each use, and the local player lives in the current battle. So the start has
 * to be replayed first, as it puts the table and the players there that the later events work on.
 * Round numbers, steps and results are taken from the record, while creeps, gold and king skills
 * come from the game's own logic.
 */
using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel;

/// <summary>Does to a played battle what orders and servers did to the recorded one.</summary>
public static partial class Replay
{
    /// <summary>The recorded player that stands for the local one.</summary>
    public static Player myPlayer { get => Battle.Current.recordedPlayer ?? throw new InvalidOperationException("No record is playing."); set => Battle.Current.recordedPlayer = value; }

    private static BattleManager battle => ComputeContext.battleManager;

    private static Table table => battle.runningTable;

    private static ScriptDataManager gameData => ComputeContext.scriptDataManager;

    /// <summary>
    /// Derived from the enemy's side alone: with the enemy at West this gives East.
    /// </summary>
    private static KingPos myKingPos => KingBattle.opposite(table.enemyKingPos);

    /// <summary>Lays the table as it stood in the beginning.</summary>
    public static void start(RecordDetail.RecStart startInfo)
    {
        // This local hides the property of the same name, so everything below works on the new
        // table. Any recorded enemy side but East counts as West.
        var table = new Table
        {
            isReplay = true,
            roomID = startInfo.roomID,
            tableID = startInfo.tableID,
            ruleID = startInfo.ruleID,
            xAlongArmor = startInfo.xAlongArmor,
            enemyKingPos = startInfo.enemyKingPos == (byte)KingPos.East ? KingPos.East : KingPos.West,
        };
        battle.table = table;
        if (table.isPVC)
        {
            // The local server names its rooms by their difficulty, on which the map and some rules hang.
            BattleMode.pvc = true;
            BattleMode.pvcDifficulty = (byte)startInfo.roomID;
        }

        table.setRoundInfo(startInfo.recRound.getRoundInfoPack(), 1);
        foreach (var recorded in startInfo.recPlayers)
        {
            var player = seat(recorded);
            if (player.playerID == startInfo.myPlayerID)
            {
                // The getter throws until this has run, and roundEnd needs it for the incomes. If
                // no recorded player has the id, nothing is set here.
                myPlayer = player;
                Logger.Log($"setMyPlayer:{player.playerID}");
            }

            player.addSpirit(true);
            table.addPlayer(player);
        }

        // Waits until the loop has put all recorded players on the table.
        table.seatKings();
        table.stepChangeHandler();
    }

    public static void buildEnd(RecordDetail.RecBuildEnd recBuildEnd)
    {
        PlayerControllerLogic.replayBuildEnd();
        var info = recBuildEnd.recRound.getRoundInfoPack();
        // The order differs by mode: here the round info is set before the creeps are made, in the
        // other branch after them. Either way both are done when the fight starts.
        if (table.isPVC)
        {
            PvcResponseListener.settleOrders(table);
            table.setRoundInfo(info, 3);
            PvcResponseListener.createCreeps(table, info.curround_, info.step_ == (byte)CommandLayer.RoundStep.PK);
        }
        else
        {
            // Keeps out whoever else takes this lock while the creeps are being made.
            lock (Table._tl)
            {
                TableAnswers.createCreeps(table, info);
            }

            table.setRoundInfo(info, 3);
        }

        table.startFight();
    }

    public static void roundEnd(RecordDetail.RecRoundEnd rre)
    {
        // Has to be read before setRoundInfo below takes the recorded round: the statistic tells
        // the bonus and building time of the round that the table was still in.
        var ended = gameData.needLevelInfo(table.roundInfo.curround_);
        var info = rre.recRound.getRoundInfoPack();
        table.setRoundInfo(info, 8);
        // Runs whatever the result was, though only the statistic shows its gold.
        var slaveGold = gameData.scriptData.slave.endRoundCompute(null);
        table.roundEnd();
        var skill = KingMananger.Instance.addKingSkill(myKingPos, info.curround_);
        if (!string.IsNullOrEmpty(skill))
        {
            show(MsgType.KingSkill, skill);
        }

        // A result of 0 brings the round's statistic. Otherwise the UI gets -1 and no gold if the
        // enemy's side is named, 0 for a draw and 1 for anything else, the last two with the
        // recorded gold.
        if (rre.pkResult == 0)
        {
            show(MsgType.RoundStatistic, rre.addGoldByKing, myPlayer.incomes, RoundPay.bonusOf(ended), slaveGold, (int)ended.bulidSec);
        }
        else if (rre.pkResult == (byte)table.enemyKingPos)
        {
            show(MsgType.PKResult, -1, 0);
        }
        else
        {
            show(MsgType.PKResult, rre.pkResult == RoundPay.Draw ? 0 : 1, rre.pkGolds);
        }

        table.stepChangeHandler();
    }

    public static void showDown(RecordDetail.RecShowdown recShowdown)
    {
        // The first player listed is enough to tell the losing side, from his seat and whether he
        // won. In another step, or if he isn't at the table, only the report goes out.
        if (recShowdown.step == (byte)CommandLayer.RoundStep.Battle && recShowdown.showdownPlayers.FirstOrDefault() is { } first
            && table.getPlayer(first.playerID) is { } seated)
        {
            Showdown.fall(table, Showdown.losingSide(seated.eastOrWest, first.win));
        }

        battle.postMsg(MsgDir.Logic2UI, MsgID.BattleReport, MsgLevel.CannotDiscard, true,
            new LinkedList<ShowDownPack>(recShowdown.showdownPlayers.Select(static player => player.getShowDownPack())), recShowdown.allEscaped, (long)LogicTime.frameCount, null);
    }

    private static Player seat(RecordDetail.RecPlayer recorded)
    {
        // Missing names become empty strings. Side and type are plain casts, so an undefined
        // number would pass unchanged.
        var player = new Player
        {
            playerID = recorded.playerID,
            playerName = recorded.playerName ?? "",
            avatarName = recorded.avatarName ?? "",
            position = recorded.position,
            eastOrWest = (KingPos)recorded.eastOrWest,
            playerType = (Player.PlayerType)recorded.playerType,
            bonusPercents = recorded.bonusPercents,
            cutLumberPerTimes = recorded.cutLumberPerTimes,
            militaryExploit = recorded.militaryExploit,
            techs = recorded.techs,
            level = recorded.level,
            wins = recorded.wins,
            losts = recorded.losts,
            exp = recorded.exp,
            expthr = recorded.expthr,
            vipLv = recorded.vipLv,
            mvpLv = recorded.mvpLv,
            exploitLv = recorded.exploitLv,
            spiritLv = recorded.spiritLv,
            woodLv = recorded.woodLv,
            killLv = recorded.killLv,
            troopsLv = recorded.troopsLv,
            winRate = recorded.winRate,
            escapeRate = recorded.escapeRate,
            speed = recorded.speed,
            power = recorded.power,
        };
        player.changeFoods(recorded.foods, true, true);
        player.changeMaxFoods(recorded.maxFoods, true, true);
        player.changeGold(recorded.golds, true, true);
        player.changeLumber(recorded.lumber, true, true);
        player.changeIncomes(recorded.incomes, true);
        player.changeTroops(recorded.troops, true);
        return player;
    }

    /// <summary>
    /// The type goes in front of the values in one flat list: a king skill is posted as two
    /// elements, a statistic as six.
    /// </summary>
    private static void show(MsgType type, params object?[] values) =>
        battle.postMsg(MsgDir.Logic2UI, MsgID.ShowMsg, MsgLevel.UIMessage, false, [type, .. values]);
}
