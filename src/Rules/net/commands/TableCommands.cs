namespace Ostrel;

// A battle's course, from its table to the showdown. Orders are told to the others as notices of the same id.

/// <summary>Asked until the battle runs. A start notice is an answer too.</summary>
[Command(3, CommandTarget.Table, Replaces = true, Retries = int.MaxValue)]
public partial record JoinTable(
    short kind, [Key(7)] string playerName, byte deviceType, string version, byte utcHours, byte unused, long unusedID, [Key(14)] TeamGroupPack? team)
{
    public const int Refused = 10;

    public partial record Answer([Key(1)] int status, TeamGroupPack? team);
}

[Command(4, CommandTarget.Table, Replaces = true, Retries = 3)]
public partial record ExitTable()
{
    public partial record Notice(long playerID, int roomID, int tableID);
}

[Command(5, CommandTarget.Table, Replaces = true, Retries = int.MaxValue)]
public partial record ReadyForBattle(byte isReady)
{
    /// <summary>The battle begins. The random values are not used.</summary>
    public partial record Notice(
        RoundInfoPack round, LinkedList<string> fighters, LinkedList<short> random, LinkedList<string> eastSkills, LinkedList<string> westSkills,
        LinkedList<int> skillRounds, [Zipped] QVRNTablePack table);
}

/// <summary>How many creeps are left of each side, when one is cleared.</summary>
[Command(7, CommandTarget.Table, Replaces = true, Retries = int.MaxValue)]
public partial record ReportBattle(RoundInfoPack? round, int myMonsters, int enemyMonsters, LinkedList<SyncPack> kills, byte buildEndAnswered);

[Command(48, CommandTarget.Table, Replaces = true, Retries = int.MaxValue)]
public partial record Prophesy(int index, int lumber, byte[]? crypt, short selectedKind)
{
    public partial record Answer(long playerID, int index, LinkedList<string> fighters, [Key(6)] int cards, byte[] checkNumbers);
}

[Command(342, Replaces = true, Retries = 0)]
public partial record CheckProphecyCard(long playerID, byte[]? checkNumbers);

[Command(40, CommandTarget.Table, Retries = int.MaxValue)]
public partial record BuildFighter(PlayerMonsterPack? monster, RoundInfoPack? round, int gold, int food, int troops)
{
    public partial record Notice(long playerID, PlayerMonsterPack monster, RoundInfoPack round, int gold, int food, int troops);
}

[Command(54, CommandTarget.Table, Retries = int.MaxValue)]
public partial record UpgradeFighter(int fromMonsterID, PlayerMonsterPack? monster, RoundInfoPack? round, int gold, int food, int troops)
{
    public partial record Notice(long playerID, int fromMonsterID, PlayerMonsterPack monster, RoundInfoPack round, int gold, int food, int troops);
}

/// <summary>The answer is the request's attachment, unchanged: the seller's fighter leaves his table only with it.</summary>
[Command(49, CommandTarget.Table, Retries = int.MaxValue)]
public partial record SellFighter(int monsterID, RoundInfoPack? round, int gold, int food, int troops)
{
    public partial record Notice(long playerID, int monsterID, RoundInfoPack round, int gold, int food, int troops);
}

[Command(90, CommandTarget.Table, Retries = int.MaxValue)]
public partial record MoveFighter(int monsterID, PlayerMonsterPack? monster, RoundInfoPack? round, int gold, int food, int troops)
{
    public partial record Notice(long playerID, int monsterID, PlayerMonsterPack monster, RoundInfoPack round, int gold, int food, int troops);
}

[Command(41, CommandTarget.Table, Replaces = true, Retries = int.MaxValue)]
public partial record RecruitWoodCutter(int count, int gold, int food)
{
    public partial record Notice(long playerID, int count, int gold, int food);
}

[Command(51, CommandTarget.Table, Replaces = true, Retries = int.MaxValue)]
public partial record AddFood(int limit, int gold, int lumber)
{
    public partial record Notice(long playerID, int limit, int gold, int lumber);
}

[Command(52, CommandTarget.Table, Replaces = true, Retries = int.MaxValue)]
public partial record UpgradeTech(int level, int gold, int lumber)
{
    public partial record Notice(long playerID, int level, int gold, int lumber);
}

/// <summary>The server picks the seat that a wood monster goes against, and tells the sender too.</summary>
[Command(50, CommandTarget.Table, Retries = int.MaxValue)]
public partial record SendWoodMonster(WoodMonsterPack? monster, RoundInfoPack? round, int lumber, int income, int usedLumber)
{
    public partial record Notice(long playerID, LinkedList<WoodMonsterPack> monsters, RoundInfoPack round, int lumber, int income);
}

[Command(65, CommandTarget.Table, Replaces = true, Retries = 0)]
public partial record SyncMonsters(RoundInfoPack? round, [Zipped] MonsterSyncReqPack? monsters)
{
    public partial record Answer([Key(1)] RoundInfoPack round, long kingOperationID, [Zipped] MonsterSyncResPack changes);
}

/// <summary>The answer carries values only for who reports after the notice has gone out.</summary>
[Command(66, CommandTarget.Table, Replaces = true, Retries = int.MaxValue)]
public partial record FinishBuild(RoundInfoPack? round, [Zipped] MonsterSyncReqPack? monsters, int usedLumber)
{
    public partial record Answer(RoundInfoPack round, [Zipped] MonsterSyncResPack changes);

    public partial record Notice(RoundInfoPack round, [Zipped] MonsterSyncResPack changes);
}

[Command(56, CommandTarget.Client)]
public partial record EndRound
{
    /// <summary>The PK result is the winning side, 3 for a draw, 0 when there was no PK.</summary>
    public partial record Notice(
        RoundInfoPack round, LinkedList<PlayerRoundEndPack> exploits, int goldByKing, LinkedList<long> leftPlayers, LinkedList<SyncPack> resources,
        byte pkResult, [Zipped] KingSyncPack kings);
}

[Command(57, CommandTarget.Client)]
public partial record EndBattle
{
    public partial record Notice(LinkedList<ShowDownPack> players, byte allEscaped, QVRNStatPack statistics, ShowDownTeamPack? raceTeam);
}

/// <summary>Kills of the computer players, reported by one client for all.</summary>
[Command(60, CommandTarget.Table, Retries = 0)]
public partial record ReportRobotGold(RoundInfoPack? round, LinkedList<SyncPack> robots);

/// <summary>A count of uses for each kind of fighter, and the most used ones.</summary>
[Command(347, Replaces = true, Retries = 0)]
public partial record ReportMasterFighters(long playerID, LinkedList<short> masters, [Zipped] LinkedList<int>? statistics);

/// <summary>The end of a battle against the computer.</summary>
[Command(380, Replaces = true, Retries = 0)]
public partial record EndComputerBattle(long operationID, long playerID, int round, byte won, byte isForced)
{
    public partial record Answer(int addedExperience, int experience, int neededExperience, short level, long operationID);
}

[Command(381, Replaces = true, Retries = 0)]
public partial record ReportComputerBattle(long playerID, int ruleID, byte difficulty, int round);
