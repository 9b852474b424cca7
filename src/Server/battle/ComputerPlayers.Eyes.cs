/*
 * Answers what computer players ask about the battle, looking it up at the moment of the call in
 * the table, the player's seat and purse, or the game data. Questions about a player's own king
 * and purse go by his seat, while those about the enemy king and staged lumber go through OursFor,
 * which prefers the side where people play. Time comes from the counters seconds and secondOfStep,
 * which are only read here, so the answers are as current as those are.
 */
using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel.Server;

/// <summary>What computer players see of the battle.</summary>
internal sealed partial class ComputerPlayers
{
    /// <summary>The game's own view of its data, which is the same for all.</summary>
    private readonly OstrelTable book = new();

    public int getRoomID() => table.Room;

    public int getTableID() => table.ID;

    public OstrelDef.OstrelKing? getMyKing(long playerID) => ToKing(table.KingOf(players[playerID].Seat.Side));

    public OstrelDef.OstrelKing? getEnemyKing(long playerID) => ToKing(table.KingOf(KingBattle.opposite(OursFor(playerID))));

    /// <summary>
    /// Before the round in which kings learn their skill KingSkill gives null, so the answer is
    /// false for both sides.
    /// </summary>
    public bool isImmoKing(long playerID, bool isEnemy, int round) =>
        table.KingSkill(isEnemy ? KingBattle.opposite(OursFor(playerID)) : players[playerID].Seat.Side, round) == KingMananger.King_Immo;

    public int enemyWoodlumbersInStagingArea(long playerID) => table.StagedLumber(KingBattle.opposite(OursFor(playerID)));

    public int ourWoodlumbersInStagingArea(long playerID) => table.StagedLumber(OursFor(playerID));

    public int getLeakMonsters(long playerID) => 0;

    public int getPlayers(long playerID) => PeopleOf(players[playerID].Seat.Side);

    public int getLastUPKingRound(long playerID) => table.KingOf(players[playerID].Seat.Side).LastUpgrade;

    public string[] getCanBuildMonsters(long playerID) => [.. players[playerID].Seat.Fighters];

    public int[] getHeroTroopsCondition() => data.needHeroUpgradeInfo(OstrelTable.FirstHero).troops;

    public int getCurrentFeller(long playerID) => players[playerID].Purse.Lumberjacks;

    public int getCurrentTech(long playerID) => players[playerID].Purse.Technology;

    public int getCurrentFreeFood(long playerID) => players[playerID].Purse.FreeFood;

    public int getCurrentGold(long playerID) => players[playerID].Purse.Gold;

    /// <summary>Without what they keep back for their king.</summary>
    public int getCurrentLumber(long playerID) => Math.Max(0, players[playerID].Purse.Lumber - robotData.kingLumbers[Math.Clamp(table.Round, 1, RoundPay.LastRound) - 1]);

    public int getCurrentTroops(long playerID) => players[playerID].Purse.Troops;

    /// <summary>
    /// Goes by the player's real side, not by OursFor. The seats of those who have left count too,
    /// and the side asked for needs at least one seat, since Average throws on none.
    /// </summary>
    public int getAverageLumber(long playerID, bool enemy)
    {
        var side = players[playerID].Seat.Side;
        // Reads as (seat.Side == side) != enemy: with enemy false it keeps the player's own side,
        // with true the other one. The cast drops the fraction.
        return (int)table.Seats.Where(seat => seat.Side == side != enemy).Average(seat => seat.Purse.Lumber);
    }

    public int getMyLastLeakRound(long playerID) => players[playerID].Seat.LastLeak;

    /// <summary>
    /// A build step can outlast BuildSeconds while the table waits, hence the floor at 0.
    /// </summary>
    public int buildingLeftSec() => table.IsBuilding ? Math.Max(0, table.BuildSeconds - secondOfStep) : 0;

    /// <summary>
    /// No clock: the same seed and second give the same number. Each second adds 37 and wraps at
    /// 1000, so 990 is followed by 27.
    /// </summary>
    public long nowMS() => (seed + (seconds * 37)) % 1000;

    public int nowSec() => seconds;

    /// <summary>
    /// Only the name decides; type is ignored.
    /// </summary>
    public OstrelDef.MonsterBasic? getMonsterBasic(int type, string name) => OstrelTable.toBasic(data.getMonsterBasic(name));

    /// <summary>
    /// Loaded at the first use, then kept for this instance.
    /// </summary>
    public RobotData robotData { get => field ??= RobotData.load(); }

    public OstrelDef.SpriteInfo getSpriteInfo() => OstrelTable.toCosts(data.scriptData.spriteInfo);

    public OstrelDef.KingInfo getKingInfo() => OstrelTable.toCosts(data.scriptData.kingUpgradeInfo);

    public int upFoodNeedLumber() => data.scriptData.spriteInfo.upFoodNeedLumber;

    public bool buildingStep(byte step) => book.buildingStep(step);

    public bool pkBuildingStep(byte step) => book.pkBuildingStep(step);

    public bool battleStep(byte step) => book.battleStep(step);

    public bool pkStep(byte step) => book.pkStep(step);

    public byte battleStepValue() => book.battleStepValue();

    public byte pkStepValue() => book.pkStepValue();

    public byte buildingStepValue() => book.buildingStepValue();

    public bool heroHasEquipement(long playerID) => false;

    public void check(bool condition)
    {
    }

    public OstrelDef.HashIF<Key, Value> newHash<Key, Value>() where Key : notnull => new OstrelTableHash<Key, Value>();

    public OstrelDef.ListIF<Value> newList<Value>() => new OstrelTableList<Value>();

    public OstrelDef.SortedIF<Key, Value> newSorted<Key, Value>() where Key : notnull => new OstrelTableSorted<Key, Value>();

    public void log(long playerID, byte position, string msg)
    {
    }

    public bool isTutorial() => false;

    /// <summary>
    /// Seats with a Level are the computer's and don't count. Counted anew at each call, so OursFor
    /// can change its answer during a battle.
    /// </summary>
    private int PeopleOf(KingPos side) => table.Seats.Count(seat => seat.Side == side && seat.IsPlaying && seat.Level == null);

    /// <summary>The side where people play, as in a battle without a server; the player's own when they play on both, or nowhere.</summary>
    private KingPos OursFor(long playerID)
    {
        var side = players[playerID].Seat.Side;
        var other = KingBattle.opposite(side);
        // With a computer alone in the East and people in the West this gives West, so the "enemy"
        // king is then the East's, the computer's own.
        return PeopleOf(side) == 0 && PeopleOf(other) > 0 ? other : side;
    }

    /// <summary>
    /// A fresh copy for each call: residualHP is the health left, hp the most he can have.
    /// </summary>
    private static OstrelDef.OstrelKing ToKing(KingState king) => new()
    {
        curAttackLV = king.AttackLevel,
        curHPRecoverLV = king.RecoveryLevel,
        curHPLV = king.HealthLevel,
        residualHP = king.HitPoints,
        hp = king.Most,
    };
}
