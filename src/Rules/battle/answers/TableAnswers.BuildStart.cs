/*
 * Sets up a battle from the server's packs and opens its build steps. buildStart turns away empty
 * or repeated starts, makes the table, seats the players through seatPlayer, then places the kings
 * and calls notifyRoundBegin for the count-down. My own player is the object PlayerManager already
 * holds, filled anew, while the others are created here. The card count found in my pack travels
 * back through a ref parameter to the screens and the recorder.
 */
namespace Ostrel;

public partial class TableAnswers
{
    /// <summary>Ids of the players who stand for the second seats of a two against two.</summary>
    private const int PlaceholderIDs = 1000;

    /// <summary>
    /// PlayerManager.player must be set before the call, because seatPlayer compares its id with
    /// that of each pack.
    /// </summary>
    public void buildStart(RoundInfoPack? round, LinkedList<string> eSkillNames, LinkedList<string> wSkillNames, LinkedList<int> startRounds,
        QVRNTablePack tablePack, LinkedList<short> v, LinkedList<string> canBuildMonstersNames)
    {
        Battle.Current.showsAll = false;
        if (tablePack.players_.Count == 0 || round == null)
        {
            Logger.LogError("a battle can't start without players or round");
            return;
        }

        var old = battle.table;
        // All three numbers must agree for a repeat. The same room and table with another handseq_
        // is a new battle and replaces the old table.
        if (old != null && old.tableID == tablePack.tableid_ && old.roomID == tablePack.roomid_ && old.handSeq == tablePack.handseq_)
        {
            Logger.Log($"Build start is repeat:tableid={old.tableID} roomID={old.roomID} handseq={old.handSeq}");
            return;
        }

        var table = new Table
        {
            handSeq = tablePack.handseq_,
            roomID = tablePack.roomid_,
            tableID = tablePack.tableid_,
            xAlongArmor = tablePack.greengroundarmor_,
            predictionLimit = tablePack.racepredictionlimit_,
            ruleID = tablePack.ruleid_,
        };
        nameTeam(table);
        // Set before the count-down starts, because notifyRoundBegin reaches the recorder through
        // battle.table and not through a parameter.
        battle.table = table;
        table.setRoundInfo(round, 1);
        Logger.Log($"buildStart players:{tablePack.players_.Count}");
        // Stays 0 unless one of the packs is my own.
        var cards = 0;
        foreach (var pack in tablePack.players_)
        {
            seatPlayer(table, pack, canBuildMonstersNames, ref cards);
        }

        var me = PlayerManager.player;
        if (keepsRecord)
        {
            (table.isNeedRecord, table.handsRecordIn) = (true, handsRecordIn(me));
            Record.CreateInstance();
            KingRec.createInstance();
        }

        forgetTeam();
        Logger.Log($"BuildStart:table.roundInfo.step={table.roundInfo.step_} canBuildMonstersNames={canBuildMonstersNames.Count}");
        table.seatKings();
        // Kings get skills only when both sides' lists have come; one list alone is ignored.
        if (eSkillNames != null && wSkillNames != null)
        {
            KingMananger.Instance.addKingSkill(eSkillNames, wSkillNames, startRounds);
        }

        table.stepChangeHandler();
        notifyRoundBegin(table.roundInfo, false);
        tell(MsgID.ProphesyResult, canBuildMonstersNames, cards);
        if (table.recorder is { } record)
        {
            record.saveStartInfo(table, cards, me.playerID, canBuildMonstersNames);
            record.saveRecProphesy(canBuildMonstersNames, cards, 0);
        }
    }

    /// <summary>Starts the count-down of a build step, here and on the screens.</summary>
    /// <param name="isBattle">The others are fighting already: the step lasts one second.</param>
    public void notifyRoundBegin(RoundInfoPack roundInfo, bool isBattle)
    {
        var level = gameData.needLevelInfo(roundInfo.curround_);
        var late = NetNtp.check(roundInfo.roundtime_) ? LateSeconds : 0;
        // With 30 seconds left the step lasts 30, or 27 if the record is late. With 2 left and a
        // late record it lasts 1, as a step is never shorter than that. The value must be written
        // before the calls below, which hand it to the logic, the screens and the recorder.
        level.bulidSec = isBattle ? 1 : Math.Max(1, roundInfo.roundtimeleft_ - late);
        BattleLogicDelegate.Instance.startRound(level, roundInfo.step_);
        tell(MsgID.RoundBegin, level, roundInfo.step_, System.Diagnostics.Stopwatch.StartNew());
        battle.table?.recorder?.saveRecRoundBegin(level.bulidSec);

        Logger.Log($"roundInfo.curround_={roundInfo.curround_} roundInfo.step_={roundInfo.step_} levelInfo.bulidSec={(int)level.bulidSec} frame={Logger.frameID_}");
    }

    private void seatPlayer(Table table, QVRNPlayerPack pack, LinkedList<string> canBuildMonstersNames, ref int cards)
    {
        // The first pack for an id wins. A second one is dropped whole, so it changes neither
        // resources nor the card count.
        if (table.isExists(pack.playerid_))
        {
            Logger.Log($"existed playerID:{pack.playerid_} position:{pack.position_}");
            return;
        }

        var player = PlayerManager.player;
        var isMine = pack.playerid_ == player.playerID;
        if (isMine)
        {
            player.buildMonsterNames = canBuildMonstersNames;
            cards = pack._cardscount;

            // He may come back to a battle in which he has drawn already.
            player.curProphesyIndex = pack.prophesiedcount_;
            account.setCollectedMonsters(pack._collectedmonsters);
        }
        else
        {
            player = new Player { playerID = pack.playerid_ };
            introduce(player);
        }

        var costs = gameData.scriptData.spriteInfo;
        player.playerName = ServerHelper.nameOf(pack.playerid_, pack.name_.Replace("\r", "").Replace("\n", ""));
        player.position = pack.position_;
        // The first flag makes the amount replace the old one instead of being added to it. That
        // matters for my own player, whose object existed before this battle.
        player.changeFoods(pack.food_, true, false);
        player.changeMaxFoods(pack.foodlimit_, true, false);
        player.changeGold(pack.gold_, true, false);
        player.changeLumber(pack.lumber_, true, false);
        player.cutLumberPerTimes = costs.cutLumber;
        player.playerType = (Player.PlayerType)pack.clienttype_;
        // Capped by the script's limit: with a limit of 10, a pack that names 12 gives 10, and
        // zero gives none.
        for (var count = Math.Min(pack.spirit_, costs.maxSprites); count > 0; count--)
        {
            player.addSpirit(false);
        }

        player.eastOrWest = (KingBattle.KingPos)pack.kingpos_;
        if (isMine)
        {
            // Only my own pack decides which king is the enemy's, and it can do so only after
            // eastOrWest has been set.
            table.enemyKingPos = KingBattle.opposite(player.eastOrWest);
            table.ordersBefore = table.monsterCount = (int)pack.opseq_;
        }

        Logger.Log($"{(isMine ? "My " : "")}playerID:{player.playerID} position:{player.position} eastOrWest:{player.eastOrWest} enemyKingPos:{table.enemyKingPos}");
        table.addPlayer(player);
        if (table.is2V2)
        {
            var seat = (byte)(player.position + 1);
            table.addPlayer(new Player
            {
                playerName = "--",
                position = seat,
                eastOrWest = player.eastOrWest,
                playerID = PlaceholderIDs + seat,
                playerType = Player.PlayerType.Invisible,
            });
        }
    }
}
