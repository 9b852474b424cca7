using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel.Server;

/// <summary>
/// Plays the seats of a table that no player took, by the rules of the computer opponent. Its time is the running step's: where
/// the others end their build step early, it plays the rest of its own at once.
/// </summary>
internal sealed partial class ComputerPlayers : OstrelTableIF
{
    /// <summary>Clients know computer players by such ids.</summary>
    private const int IDs = 100_000;

    private readonly BattleTable table;
    private readonly ScriptDataManager data;
    private readonly OstrelRobot robot = new();
    private readonly Dictionary<long, Computer> players = [];
    private readonly int seed = Random.Shared.Next(1000);
    private int seconds;
    private int secondOfStep;
    private bool isBroken;

    public ComputerPlayers(BattleTable table, ScriptDataManager data, Economy.BattleRules rules)
    {
        this.table = table;
        this.data = data;
        foreach (var seat in table.Seats)
        {
            if (seat.Level is { } level)
            {
                Purse purse = new(data, rules, table.Rule);
                seat.Purse = purse;
                players.Add(seat.PlayerID, new Computer(seat, level, purse));
            }
        }
    }

    public static PlayerInfoPack Invite(byte position, string name, string face, short level) => new()
    {
        playerid_ = IDs + position,
        position_ = position,
        name_ = name,
        image_ = $"default:{face}",
        level_ = level,
        winrate_ = 50,
        goodatmst_ = [],
    };

    /// <summary>A new step has begun.</summary>
    public void Begin()
    {
        secondOfStep = 0;
        LookAtKings();
        if (table.Round == 1 && table.Step == RoundStep.Building)
        {
            foreach (var (id, player) in players.Where(static player => player.Value.Seat.Builder == null))
            {
                robot.addPlayer(this, id, player.Seat.Position, table.Rule, player.Level);
            }
        }
    }

    /// <summary>Plays until that second of the running step.</summary>
    public void Play(int second)
    {
        while (secondOfStep < second && players.Count > 0 && !isBroken)
        {
            secondOfStep++;
            seconds++;
            foreach (var player in players.Values)
            {
                player.Purse.Work();
            }

            try
            {
                // A login in the same process may have brought new game data.
                WoodUse.init(this);
                robot.update(table.Round, (byte)table.Step);
                foreach (var player in players.Values)
                {
                    player.Seat.Builder?.Invoke(this);
                }
            }
            catch (Exception e)
            {
                // The others' battle goes on.
                isBroken = true;
                EngineLog.Error($"Room {table.Room}: the computer plays no more: {e}");
            }
        }
    }

    /// <summary>Hands the armies over to the fight.</summary>
    public void Report()
    {
        foreach (var player in players.Values)
        {
            player.Seat.Army = Seat.WithLists(new MonsterSyncReqPack
            {
                myplayermonsters_ = new LinkedList<PlayerMonsterPack>(player.Army.Values),
                mywoodmonsters_ = new LinkedList<WoodMonsterPack>(player.WoodMonsters),
            });

            player.Seat.HasBuilt = true;
            player.WoodMonsters.Clear();
        }
    }

    private sealed record Computer(Seat Seat, OstrelDef.DifficultyLevel Level, Purse Purse)
    {
        public Dictionary<int, PlayerMonsterPack> Army => Seat.Ordered;

        /// <summary>Those that wait for the next fight.</summary>
        public List<WoodMonsterPack> WoodMonsters { get; } = [];

        public int LastUnit { get; set; }
    }
}
