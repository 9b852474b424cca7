/*
 * Answers the computer players' questions by reading the battle manager and the game data from
 * ComputeContext at the moment of the call. Questions about one player go through seated, which
 * reports a missing player and returns null, and the question then gives a neutral value such as
 * 0, -1, null or an empty array. Questions that set one side against the other mostly take "ours"
 * from oursFor, which need not be the asking player's own side. Kings, fighters and costs are
 * copied into OstrelDef types, so the plans work on those and not on the battle's objects.
 */
namespace Ostrel;

/// <summary>The running battle as the computer opponent sees it. Keeps nothing: every answer is the battle's of that moment.</summary>
public partial class OstrelTable : OstrelTableIF
{
    /// <summary>Rules of the seats, by the size of the battle.</summary>
    public const int OneAgainstOne = Table.Rule1V1;
    public const int TwoAgainstTwo = Table.Rule2V2;
    public const int FourAgainstFour = Table.Rule4V4;

    private const string Sacrifice = "k_xianji_xp";

    /// <summary>Every player has him.</summary>
    public const string FirstHero = "h_conglinshouhuzhe";

    /// <summary>The clock that the computer players think by. A headless battle lets it run with the logic frame.</summary>
    public static Func<DateTime> clock => Battle.Current.robotClock ?? (() => DateTime.Now);

    /// <summary>
    /// Looked up at each use, like the two below, so that an answer follows the battle that is
    /// current in the context. Storing it in a field would tie this object to one battle.
    /// </summary>
    private static BattleManager battle => ComputeContext.battleManager;

    private static ScriptDataManager gameData => ComputeContext.scriptDataManager;

    private static Table? table => battle.table;

    public int getRoomID() => known(table)?.roomID ?? 0;

    public int getTableID() => known(table)?.tableID ?? 0;

    /// <summary>
    /// Takes the side where the asking player sits, unlike getEnemyKing, which starts from oursFor.
    /// For a computer player seated against the local player the two can therefore name the same
    /// king.
    /// </summary>
    public OstrelDef.OstrelKing? getMyKing(long playerID) => seated(playerID) is { } player ? toKing(KingBattle.Instance.getKingMonster(player.eastOrWest)) : null;

    public OstrelDef.OstrelKing? getEnemyKing(long playerID) =>
        seated(playerID) is { } player ? toKing(KingBattle.Instance.getKingMonster(KingBattle.opposite(oursFor(player)))) : null;

    /// <summary>
    /// Compares the name of the king's skill in the given round with Sacrifice. The table is read
    /// without known or seated, so a missing table or player gives false and no failed assert.
    /// </summary>
    public bool isImmoKing(long playerID, bool isEnemy, int round)
    {
        var player = table?.getPlayer(playerID);
        return player != null && KingMananger.Instance.getSkillName(isEnemy ? KingBattle.opposite(oursFor(player)) : player.eastOrWest, round) == Sacrifice;
    }

    public int enemyWoodlumbersInStagingArea(long playerID) => seated(playerID) is { } player ? battle.runningTable.stagingLumber(KingBattle.opposite(oursFor(player))) : 0;

    public int ourWoodlumbersInStagingArea(long playerID) => seated(playerID) is { } player ? battle.runningTable.stagingLumber(oursFor(player)) : 0;

    public int getLeakMonsters(long playerID) => 0;

    /// <summary>
    /// Counts the people on the asking player's own side. Empty seats and computer players are
    /// passed over, so the result can be 0.
    /// </summary>
    public int getPlayers(long playerID)
    {
        if (seated(playerID) is not { } player)
        {
            return 0;
        }

        var count = 0;
        foreach (var other in battle.runningTable.players)
        {
            count += other != null && !ServerHelper.isComputer(other) && other.eastOrWest == player.eastOrWest ? 1 : 0;
        }

        return count;
    }

    /// <summary>
    /// A missing player compares as not West and so gets the east side's round, after seated has
    /// reported it.
    /// </summary>
    public int getLastUPKingRound(long playerID) =>
        seated(playerID)?.eastOrWest == KingBattle.KingPos.West ? KingMananger.Instance.wUpKingRound : KingMananger.Instance.eUpKingRound;

    /// <summary>
    /// ToArray makes a new array, so a caller may change it without touching the names the player
    /// can build.
    /// </summary>
    public string[] getCanBuildMonsters(long playerID) => seated(playerID)?.buildMonsterNames.ToArray() ?? [];

    /// <summary>
    /// The lookup goes by name alone and type plays no part in it. An unknown name fails the assert
    /// and comes back as null, which buildMonster allows for with its "?.".
    /// </summary>
    public OstrelDef.MonsterBasic? getMonsterBasic(int type, string name)
    {
        var basic = gameData.getMonsterBasic(name);
        Logger.Assert(basic != null, "mb == null");
        return toBasic(basic);
    }

    public static OstrelDef.MonsterBasic? toBasic(MonsterBasic? basic) =>
        basic == null ? null : new OstrelDef.MonsterBasic
        {
            name = basic.name,
            type = basic.type,
            food = basic.food,
            gold = basic.gold,
            averageAttack = (basic.maxAttack + basic.minAttack) / 2,
            attackRate = basic.attackRate,
            attackRange = basic.attackRange,
            hp = basic.hp,
            moveSpeed = basic.moveSpeed,
            lumber = basic.lumber,
        };

    public int[] getHeroTroopsCondition() => gameData.needHeroUpgradeInfo(FirstHero).troops;

    public int upFoodNeedLumber() => gameData.scriptData.spriteInfo.upFoodNeedLumber;

    /// <summary>
    /// Here and in the counts below, -1 means that there is no such player, which keeps it apart
    /// from a true 0. TechUpgrade relies on that to stop early.
    /// </summary>
    public int getCurrentFeller(long playerID) => seated(playerID)?.sprits.Count ?? -1;

    public int getCurrentTech(long playerID) => seated(playerID)?.techs ?? -1;

    public int getCurrentFreeFood(long playerID) => seated(playerID) is { } player ? player.maxFoods - player.foods : -1;

    public int getCurrentGold(long playerID) => seated(playerID)?.golds ?? -1;

    public int getCurrentLumber(long playerID) => seated(playerID)?.lumbers ?? -1;

    public int getCurrentTroops(long playerID) => seated(playerID)?.troops ?? -1;

    /// <summary>
    /// Averages the lumber of one side as seen from the asking player's own seat, not from oursFor.
    /// Computer players count as well as people.
    /// </summary>
    public int getAverageLumber(long playerID, bool enemy)
    {
        if (seated(playerID) is not { } player)
        {
            return 0;
        }

        var sum = 0;
        var count = 0;
        foreach (var other in battle.runningTable.players)
        {
            // This reads as (same side) != enemy: with enemy false it keeps the player's side,
            // with enemy true the other one.
            if (other != null && other.eastOrWest == player.eastOrWest != enemy)
            {
                sum += other.lumbers;
                count++;
            }
        }

        // The division drops the fraction, so 100 and 201 give 150. A side without players gives 0
        // instead of dividing by zero.
        return count == 0 ? 0 : sum / count;
    }

    /// <summary>
    /// Zero comes back when the player, the seat or its leak monitor is missing, as well as when
    /// the monitor itself says 0.
    /// </summary>
    public int getMyLastLeakRound(long playerID)
    {
        var player = seated(playerID);
        return player == null ? 0 : seatOf(playerID)?.leakMonitorLogic?.creepLeakedRound(player.position) ?? 0;
    }

    /// <summary>
    /// The plans hold a step as a bare byte. This test and the three after it each join a phase
    /// with its closing step, so a plan that asks during BuildEnd still hears that it is building
    /// time.
    /// </summary>
    public bool buildingStep(byte step) => (CommandLayer.RoundStep)step is CommandLayer.RoundStep.Building or CommandLayer.RoundStep.BuildEnd;

    public bool pkBuildingStep(byte step) => (CommandLayer.RoundStep)step is CommandLayer.RoundStep.PKBuilding or CommandLayer.RoundStep.PKBuildEnd;

    public bool battleStep(byte step) => (CommandLayer.RoundStep)step is CommandLayer.RoundStep.Battle or CommandLayer.RoundStep.RoundEnd;

    public bool pkStep(byte step) => (CommandLayer.RoundStep)step is CommandLayer.RoundStep.PK or CommandLayer.RoundStep.PKRoundEnd;

    public byte battleStepValue() => (byte)CommandLayer.RoundStep.Battle;

    public byte pkStepValue() => (byte)CommandLayer.RoundStep.PK;

    public byte buildingStepValue() => (byte)CommandLayer.RoundStep.Building;

    /// <summary>
    /// One static countdown serves all seats, so the answer doesn't depend on who asks.
    /// </summary>
    public int buildingLeftSec() => PlayerControllerLogic.timeCountDown;

    public bool heroHasEquipement(long playerID) => true;

    public RobotData robotData => ServerHelper.Instance.robotData;

    public OstrelDef.SpriteInfo getSpriteInfo() => toCosts(gameData.scriptData.spriteInfo);

    /// <summary>
    /// The three cost lists are converted to int value by value into new arrays, in the same order,
    /// because TechUpgrade uses the present level as the index into them.
    /// </summary>
    public static OstrelDef.SpriteInfo toCosts(SpriteInfo info) => new()
    {
        buildGold = info.buildGold,
        maxSprites = info.maxSprites,
        maxTechs = info.maxTechs,
        buildSpriteNeedTroop = info.buildSpriteNeedTroop,
        upTechNeedLumber = [.. info.upTechNeedLumber.Select(value => (int)value)],
        upTechNeedGold = [.. info.upTechNeedGold.Select(value => (int)value)],
        upTechNeedTroop = [.. info.upTechNeedTroop.Select(value => (int)value)],
        upFoodNeedLumber = info.upFoodNeedLumber,
        upFoodNeedGold = info.upFoodNeedGold,
    };

    public OstrelDef.KingInfo getKingInfo() => toCosts(gameData.scriptData.kingUpgradeInfo);

    public static OstrelDef.KingInfo toCosts(KingInfo info) => new()
    {
        maxUPAttackCount = info.maxUPAttackCount,
        maxUPHPCount = info.maxUPHPCount,
        maxUPHPRecoverCount = info.maxUPHPRecoverCount,
        upAttackNeedLumber = info.upAttackNeedLumber,
        upHPNeedLumber = info.upHPNeedLumber,
        upHPRecoverNeedLumber = info.upHPRecoverNeedLumber,
    };

    public void check(bool condition)
    {
    }

    public OstrelDef.HashIF<Key, Value> newHash<Key, Value>() where Key : notnull => new OstrelTableHash<Key, Value>();

    public OstrelDef.ListIF<Value> newList<Value>() => new OstrelTableList<Value>();

    public OstrelDef.SortedIF<Key, Value> newSorted<Key, Value>() where Key : notnull => new OstrelTableSorted<Key, Value>();

    /// <summary>
    /// Only the millisecond within the current second, 0 to 999. RobotPlayer uses it to make
    /// players differ; it starts again each second and so can't measure a span.
    /// </summary>
    public long nowMS() => clock().Millisecond;

    /// <summary>
    /// The second within the minute, 0 to 59, which likewise starts again.
    /// </summary>
    public int nowSec() => clock().Second;

    public void log(long playerID, byte position, string msg)
    {
    }

    public bool isTutorial() => known(table)?.isTutorial ?? false;

    /// <summary>
    /// Reports a missing table and hands the null on, so callers still need their "?.".
    /// </summary>
    private static Table? known(Table? table)
    {
        if (table == null)
        {
            Logger.Assert(false, "table == null");
        }

        return table;
    }

    /// <summary>
    /// The common way from an ID to a player. A null result has been reported here already, so
    /// callers only choose what to return.
    /// </summary>
    private static Player? seated(long playerID)
    {
        var player = known(table)?.getPlayer(playerID);
        if (player == null)
        {
            Logger.Assert(false, "player == null");
        }

        return player;
    }

    /// <summary>The local player's side, wherever the computer player sits. Among computers each has its own.</summary>
    private static KingBattle.KingPos oursFor(Player player) =>
        Battle.Current.isAmongComputers ? player.eastOrWest : KingBattle.opposite(battle.runningTable.enemyKingPos);

    private static PlayerControllerLogic? seatOf(long playerID) => PlayerControllerLogic.ofPlayer(playerID);

    /// <summary>
    /// Copies the king's figures as they stand now. A plan that has raised or healed him must ask
    /// again to see the change.
    /// </summary>
    private static OstrelDef.OstrelKing? toKing(King? king) => king == null ? null : new OstrelDef.OstrelKing
    {
        curAttackLV = king.curAttackLV,
        curHPRecoverLV = king.curHPRecoverLV,
        curHPLV = king.curHPLV,
        residualHP = king.residualHP,
        hp = king.hp,
    };
}
