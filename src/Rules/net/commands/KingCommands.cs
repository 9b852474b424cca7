namespace Ostrel;

// The kings of a running battle. The server owns their hit points.

[Command(16, CommandTarget.Table, Replaces = true, Retries = int.MaxValue)]
public partial record SyncKings(
    int round, LinkedList<long> eastHealers, LinkedList<long> westHealers, [Zipped] AttackKingPack? attacks, int eastChops, int westChops)
{
    public partial record Answer(RoundInfoPack round, LinkedList<long> eastHealers, LinkedList<long> westHealers, [Zipped] KingSyncPack kings);
}

/// <summary>The operation number is one higher than the request's for who paid, and 0 for the others.</summary>
[Command(42, CommandTarget.Table, Retries = int.MaxValue)]
public partial record UpgradeKing(byte king, byte type, long operationID, int lumber, int usedLumber)
{
    /// <summary>In place of who paid, for a client that came later and knows the purses as they are since.</summary>
    public const long Paid = 0;

    /// <param name="round">When the king got it. Whoever is behind hears of it before he hears that his round is over.</param>
    public partial record Notice(
        [Key(3)] long playerID, byte king, byte type, byte level, long operationID, [Zipped] KingSyncPack? kings, int frame, RoundInfoPack? round = null);
}

[Command(43, CommandTarget.Table, Replaces = true, Retries = int.MaxValue)]
public partial record TreatKing(byte king)
{
    /// <summary>In place of a success, for a client that came later.</summary>
    public const byte Earlier = 2;

    public partial record Notice(long playerID, byte king, byte success, [Zipped] KingSyncPack? kings, int frame);
}

[Command(45, CommandTarget.Table, Replaces = true, Retries = 0)]
public partial record ControlKing(byte king, byte operation, int round)
{
    public partial record Notice([Key(3)] int round, byte king, [Key(6)] byte operation, long controller, long grabber);
}

[Command(46, CommandTarget.Table, Replaces = true, Retries = 1)]
public partial record ChooseKingTarget(byte king, int round, int monsterID, string monsterName)
{
    public partial record Notice([Key(3)] byte king, int round, int monsterID, string monsterName, int frame);
}

[Command(53, CommandTarget.Table, Replaces = true, Retries = 1)]
public partial record PerformKingSkill(byte king, string skill, int x, int z, LinkedList<int> monsters, int round, int operationID)
{
    public partial record Notice(byte king, string skill, int x, int z, LinkedList<int> monsters, int round, long playerID, int operationID, int frame);
}

/// <summary>A king among computer players takes his upgrades.</summary>
[Command(59, CommandTarget.Table, Replaces = true, Retries = 0)]
public partial record UpgradeRobotKing(byte king);
