namespace Ostrel;

public partial class ServerHelper
{
    /// <summary>The computer strengthens a king's health to this level before his attack.</summary>
    public const int HealthBeforeAttack = 10;

    private const int StartFood = 1;
    private const int StartFoodLimit = 15;
    private const int StartLumber = 106;
    private const int RobotIDs = 100000;
    private const int TestPurse = 1000000;

    /// <summary>Prepares the local player for a battle against the computer.</summary>
    public void initPlayer(Player player)
    {
        player.position = 1;
        player.eastOrWest = KingBattle.KingPos.West;
        equip(player, isTestAccount ? TestPurse : 0);
        player.buildMonsterNames = getBuildMonsterNames(player, 0, 3);
    }

    /// <summary>Its number chooses the battle's luck: with the same one in each, the same lanes would always be lucky in the same rounds.</summary>
    public int drawTableID() => 1 + draw(Table.MostLuck);

    public void init1V1Robot()
    {
        var table = ComputeContext.battleManager.runningTable;
        var robots = new OstrelRobot();
        lt = new OstrelTable();
        table.addPlayer(inintRobot(robots, 7, OstrelTable.OneAgainstOne, getRobotLevel(), table.enemyKingPos));
        ostrelRobot = robots;
    }

    public void init4V4Robot()
    {
        var table = ComputeContext.battleManager.runningTable;
        var mySide = PlayerManager.myPlayer.eastOrWest;
        var robots = new OstrelRobot();
        lt = new OstrelTable();
        for (byte seat = 2; seat <= 8; seat++)
        {
            var level = seat == 5 ? getRobotLevel() : OstrelDef.DifficultyLevel.Normal;
            table.addPlayer(inintRobot(robots, seat, OstrelTable.FourAgainstFour, level, seat <= 4 ? mySide : table.enemyKingPos));
        }

        ostrelRobot = robots;
    }

    /// <summary>The main opponent is as strong as the local player's record.</summary>
    public OstrelDef.DifficultyLevel getRobotLevel()
    {
        if (BattleMode.pvcDifficulty == 0)
        {
            return OstrelDef.DifficultyLevel.Hard;
        }

        var me = PlayerManager.myPlayer;
        return levelFor(me.wins + me.losts, me.winRate);
    }

    /// <summary>A match for who has won so many percent of his games.</summary>
    public static OstrelDef.DifficultyLevel levelFor(int games, int winRate) => games switch
    {
        > 100 => winRate > 60 ? OstrelDef.DifficultyLevel.Hard : OstrelDef.DifficultyLevel.Normal,
        >= 30 => OstrelDef.DifficultyLevel.Normal,
        >= 15 => winRate >= 50 ? OstrelDef.DifficultyLevel.Normal : OstrelDef.DifficultyLevel.Easy,
        _ => winRate >= 50 ? OstrelDef.DifficultyLevel.Normal : winRate >= 40 ? OstrelDef.DifficultyLevel.Easy : OstrelDef.DifficultyLevel.Idiot,
    };

    /// <summary>Makes the fixed computer player.</summary>
    [NoCaller("for a computer player who is always the same")]
    public void initRobotInfo(int level)
    {
        constKingSkill = true;
        robotLevel = level;
        robot = new Player
        {
            playerName = Texts.Get("GuideEmPlayerNick"),
            avatarName = "default:h_zhongshenzhiwang",
            position = 7,
            eastOrWest = KingBattle.KingPos.East,
            playerType = Player.PlayerType.Robot,
        };
        equip(robot, 0);
        robot.buildMonsterNames = getBuildMonsterNames(robot, 0, 2);
    }

    public LinkedList<string> getKingSkills()
    {
        var skill = constKingSkill ? 0 : draw(3);
        return new LinkedList<string>([skill switch { 0 => "k_xianji_xp", 1 => "k_jianta_xp", _ => "k_chongjibo_xp" }]);
    }

    public LinkedList<string> getTutorialKingSkills(bool west) => new([west ? "k_xianji_xp" : "k_chongjibo_xp"]);

    public LinkedList<int> getKingSkillStartRounds() => new([5]);

    /// <summary>Asks for the upgrades that the computer players of a king's side can pay.</summary>
    public void upKing(King king)
    {
        var table = ComputeContext.battleManager.table;
        if (table == null || ostrelRobot == null || lt == null)
        {
            return;
        }

        var costs = ComputeContext.scriptDataManager.scriptData.kingUpgradeInfo;
        var isHealthFirst = king.getCurLevel((byte)KingMananger.UPKingType.UpHP) < HealthBeforeAttack;
        foreach (var player in table.players)
        {
            if (player == null || !isComputer(player) || player.eastOrWest != king.kingPos)
            {
                continue;
            }

            if (!isHealthFirst && canPay(player, KingMananger.UPKingType.UpAttack))
            {
                requestUpgrade(player, KingMananger.UPKingType.UpAttack);
            }
            else if (canPay(player, KingMananger.UPKingType.UpHP))
            {
                requestUpgrade(player, KingMananger.UPKingType.UpHP);
            }
            else if (canPay(player, KingMananger.UPKingType.UpRecover))
            {
                requestUpgrade(player, KingMananger.UPKingType.UpRecover);
            }
        }

        bool canPay(Player player, KingMananger.UPKingType type) =>
            costs.priceOf(type) is { } price && king.getCurLevel((byte)type) < price.maxLevel && player.lumbers >= price.lumber;
    }

    /// <summary>Asks whoever answers in this battle: the local server, or the real one, where only my own seat can ask.</summary>
    public static void requestUpgrade(Player player, KingMananger.UPKingType type)
    {
        if (BattleMode.pvc)
        {
            PvcRequestListener.post(PvcID.LvUp, (byte)type, player.playerID);
        }
        else if (player.isMyPlayer && KingMananger.Instance.checkLumber(player.eastOrWest, type))
        {
            KingBattle.Instance.requestKingPurchase(player.eastOrWest, type, KingMananger.Instance.getPlayerOPSeq());
        }
    }

    /// <summary>Also after the battle, when only the ids of those who took part are left. People's begin above all seats.</summary>
    public static bool isComputer(long playerID) => playerID is > RobotIDs and <= RobotIDs + byte.MaxValue;

    /// <summary>One server speaks to players of all languages, so each reads the computer's names in his own. Other names stay as they are.</summary>
    public static string nameOf(long playerID, string name) => isComputer(playerID) ? Texts.Get(name) : name;

    /// <summary>In a battle among computers the local seat is one of them.</summary>
    public static bool isComputer(Player player) => player.playerType == Player.PlayerType.Robot || (Battle.Current.isAmongComputers && player.isMyPlayer);

    private Player inintRobot(OstrelRobotIF robots, byte pos, int ruleid, OstrelDef.DifficultyLevel diffcultyLevel, KingBattle.KingPos kingPos)
    {
        var tutorial = ComputeContext.battleManager.runningTable.isTutorial;
        var player = new Player
        {
            playerName = Texts.Get(tutorial ? "OppositingPlayer" : "GuideEmPlayerNick"),
            avatarName = "default:h_zhongshenzhiwang",
            position = pos,
            playerID = RobotIDs + pos,
            eastOrWest = kingPos,
            playerType = Player.PlayerType.Robot,
            robotLevel = diffcultyLevel,
        };
        equip(player, 0);
        player.buildMonsterNames = getBuildMonsterNames(player, 0, 1);
        robots.addPlayer(lt ??= new OstrelTable(), player.playerID, pos, ruleid, diffcultyLevel);
        return player;
    }

    private static void equip(Player player, int purse)
    {
        player.changeFoods(StartFood, true, true);
        player.changeMaxFoods(StartFoodLimit, true, true);
        player.cutLumberPerTimes = ComputeContext.scriptDataManager.scriptData.spriteInfo.cutLumber;
        player.addSpirit(true);
        player.bonusPercents = 100;
        player.changeGold(purse != 0 ? purse : ComputeContext.scriptDataManager.comData.initgold_, true, true);
        player.changeLumber(purse != 0 ? purse : StartLumber, true, true);
        player.totalCutLumbers = player.lumbers;
    }
}
