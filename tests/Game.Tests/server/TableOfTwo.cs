using Ostrel.Server;

namespace Ostrel.Game.Tests;

/// <summary>A battle, mostly of two, without a server around it: its players draw no fighters, but have what a rule needs.</summary>
internal sealed class TableOfTwo : IDisposable
{
    private readonly GameServer server = new();
    private readonly ClientRequest[] requests;

    /// <param name="judge">The referee; without one the players are believed.</param>
    /// <param name="opponent">How well the computer plays the second seat; none for another player.</param>
    public TableOfTwo(Action<FightJob, Action<FightResult?>>? judge = null, OstrelDef.DifficultyLevel? opponent = null, int rule = OstrelTable.OneAgainstOne)
    {
        var economy = Economy.Load();
        seats = [.. Lineup.Both(rule).Select(position => new Seat(new PlayerInfoPack { playerid_ = position, position_ = position }, economy.FreeRaces)
        {
            Ledger = new Ledger(data, economy.Battle, rule),
            Level = Seat.SideOf(position) == KingPos.East ? opponent : null,
        })];
        table = new(1, rule, seats, data, economy.Battle, static (_, _) => { }, judge: judge);
        requests = [.. seats.Select(seat => new ClientRequest(new Client(server, $"C{seat.PlayerID}"), new ClientFrame("", "", "", "", 0, new NetBeanKVMap())))];
        foreach (var player in people)
        {
            table.Join(seats[player], requests[player]);
        }
    }

    public ScriptDataManager data { get; } = new();

    public Seat[] seats { get; }

    public BattleTable table { get; }

    private IEnumerable<int> people => Enumerable.Range(0, seats.Length).Where(player => seats[player].Level == null);

    public void Dispose() => server.Dispose();

    public void build(int player, params string[] army)
    {
        seats[player].Fighters = new LinkedList<string>(army);
        table.FinishBuild(seats[player], new FinishBuild(now(), new MonsterSyncReqPack
        {
            myplayermonsters_ = new LinkedList<PlayerMonsterPack>(army.Select((name, number) => BattleTableTests.Fighter.place(new PlayerMonsterPack { id_ = Table.idOf(seats[player].Position, 1, number + 1), name_ = name, level_ = 1 }))),
            syncinfo_ = new SyncPack(),
        }, 0), requests[player]);
    }

    /// <summary>Both have seen the end, and say what they have earned.</summary>
    public void endFight(params SyncPack[] earned) =>
        Array.ForEach([.. people], player => table.ReportBattle(seats[player], new ReportBattle(now(), 0, 0, new LinkedList<SyncPack>(earned), 0)));

    private RoundInfoPack now() => new() { curround_ = table.Round, step_ = (byte)table.Step };
}
