using System.Diagnostics.CodeAnalysis;
using KingPos = Ostrel.KingBattle.KingPos;
using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel.Server;

/// <summary>
/// One battle: its seats, its steps and its kings. The clients compute the fights, all the same, and so does the referee, whose result holds.
/// The server keeps the time and says what stands on the table when a fight begins, who won, and what the players get for it.
/// </summary>
internal sealed partial class BattleTable
{
    /// <summary>Then the battle begins without those who are missing. Clients give up after 36 seconds.</summary>
    private static readonly TimeSpan JoinTime = TimeSpan.FromSeconds(20);
    private static readonly TimeSpan Grace = TimeSpan.FromSeconds(8);

    /// <summary>As long as a paused client stays. A router that starts anew takes two minutes.</summary>
    private static readonly TimeSpan LongestAbsence = TimeSpan.FromSeconds(180);

    /// <summary>
    /// Whoever goes sooner than that is waited for as long as he was there, but for a minute at least: somebody who only looks for battles would keep
    /// one player after the other alone at a table.
    /// </summary>
    private static readonly TimeSpan LeastPatience = TimeSpan.FromSeconds(60);

    /// <summary>How many times as fast as people play this battle may go.</summary>
    private readonly double pace;
    private readonly ScriptDataManager data;
    private readonly Economy.BattleRules rules;
    private readonly Action<Seat, Message> tell;
    private readonly Dictionary<KingPos, KingState> kings;
    private readonly ComputerPlayers computers;
    private DateTime deadline = Clock.Steady + JoinTime;
    private DateTime stepBegan = Clock.Steady, began = Clock.Steady;
    private long sequence;
    private StrikeLimit strikes;

    public BattleTable(int room, int rule, IReadOnlyList<Seat> seats, ScriptDataManager data, Economy.BattleRules rules, Action<Seat, Message> tell, double pace = double.PositiveInfinity,
        Action<FightJob, Action<FightResult?>>? judge = null)
    {
        this.pace = pace;
        Room = room;
        Rule = rule;
        Seats = seats;
        this.data = data;
        this.rules = rules;
        this.tell = tell;
        strikes = new StrikeLimit(pace);
        this.judge = judge;
        kings = new[] { KingPos.East, KingPos.West }.ToDictionary(
            side => side, _ => new KingState(data.needMonsterBasic(KingBattle.KingMonsterName), data.scriptData.kingUpgradeInfo));
        computers = new ComputerPlayers(this, data, rules);
        kingSkills = new[] { KingPos.East, KingPos.West }.ToDictionary(side => side, _ => DrawKingSkill());
    }

    /// <summary>The battle goes on without a player who was away for too long.</summary>
    public event Action<long>? Missed;

    public int Room { get; }

    /// <summary>Chooses the battle's luck, which the clients compute from it.</summary>
    public int ID { get; } = 1 + Random.Shared.Next(Table.MostLuck);

    public int Rule { get; }

    public IReadOnlyList<Seat> Seats { get; }

    /// <summary>The players as they were called together.</summary>
    public TeamGroupPack? Team { get; set; }

    /// <summary>Where they had gathered.</summary>
    public IReadOnlyCollection<Room> Rooms { get; set; } = [];

    /// <summary>For whom the result counts in the races; nobody outside them.</summary>
    public IReadOnlyDictionary<KingPos, long> RaceTeams { get; set; } = new Dictionary<KingPos, long>();

    /// <summary>Prophecy cards that a player may play in this battle; 0 for as many as he has.</summary>
    public byte MostCards => Team is { raceteamid_: not 0 } ? rules.RaceProphecies : (byte)0;

    /// <summary>0 until the battle begins.</summary>
    public int Round { get; private set; }

    public RoundStep Step { get; private set; }

    /// <summary>The side whose king stands at the end; none before it.</summary>
    public KingPos? Winner { get; private set; }

    /// <summary>The battle never began: nobody came, or nobody was left to fight against.</summary>
    public bool IsCancelled { get; private set; }

    public bool IsOver => Winner != null || IsCancelled;

    /// <summary>Whose client records the battle for the others; 0 without anybody on the side.</summary>
    public byte RecordingSeat(KingPos side) => Seats.Where(seat => seat.Side == side && seat.Level == null).Select(seat => seat.Position).DefaultIfEmpty().Min();

    /// <summary>Nobody plays for the side any more, not even the computer.</summary>
    public bool IsDeserted(KingPos side) => Seats.All(seat => seat.HasLeft || seat.Side != side);

    /// <summary>The losing side had left.</summary>
    public bool IsForfeited => Winner is { } winner && IsDeserted(KingBattle.opposite(winner));

    public bool IsBuilding => Step is RoundStep.Building or RoundStep.PKBuilding;

    private bool IsFighting => Step is RoundStep.Battle or RoundStep.PK;

    private IEnumerable<Seat> Playing => Seats.Where(seat => seat.IsPlaying);

    private bool IsComplete => Seats.All(seat => seat.HasLeft || seat.IsPlaying);

    private IEnumerable<Seat> Awaited => Seats.Where(seat => seat.IsAwaited);

    public void Join(Seat seat, ClientRequest request)
    {
        var isKnown = seat.Client == request.Client && !seat.IsInLobby;
        var isFirst = seat.Client == null;
        seat.Client = request.Client;
        seat.DeadLinks = request.Client.DeadLinks;

        // He may say on his other link that he is here, before the one on which he plays has opened.
        seat.TableLinks = request.Client.TableLinks + (request.Client.HasTableLink ? 0 : 1);
        (seat.LostSince, seat.IsInLobby) = (null, false);
        if (Round > 0)
        {
            seat.IsBehind = true;
            if (isKnown)
            {
                TellController(seat);
            }
            else
            {
                Welcome(seat, isFirst);
            }
        }
        else if (IsComplete)
        {
            Start();
        }

        TellAll(new JoinedPlayers.Broadcast(new LinkedList<long>(Playing.Select(here => here.PlayerID))));
        request.Answer(new JoinTable.Answer(1, null));
    }

    public void Leave(Seat seat)
    {
        if (seat.HasLeft)
        {
            return;
        }

        seat.HasLeft = true;
        seat.Ledger.Close();
        TellAll(new ExitTable.Notice(seat.PlayerID, Room, ID));
        if (IsDeserted(seat.Side) || Seats.All(other => other.HasLeft || other.Level != null))
        {
            Winner ??= Round > 0 ? KingBattle.opposite(seat.Side) : null;
            IsCancelled |= Round == 0;
        }
        else if (Round > 0)
        {
            GoOn();
        }
        else if (IsComplete)
        {
            Start();
        }
    }

    public void Tick()
    {
        var now = Clock.Steady;
        if (Round == 0)
        {
            if (now > deadline)
            {
                Start();
            }

            return;
        }

        RecoverKings();
        FollowJudge();

        foreach (var seat in Seats.Where(seat => !seat.HasLeft && seat.Level == null))
        {
            Watch(seat, now);
        }

        computers.Play(Math.Min(FrameIn(TimeSpan.Zero) / FrameManager.kFixedFrameCount, IsBuilding ? BuildSeconds - 1 : int.MaxValue));

        foreach (var seat in Seats.Where(seat => !seat.HasLeft && seat.LostSince is { } since && now - since > PatienceAt(since)).ToArray())
        {
            Leave(seat);
            Missed?.Invoke(seat.PlayerID);
        }

        if (!IsOver)
        {
            GoOn();
        }
    }

    /// <summary>With whoever has gone then.</summary>
    private TimeSpan PatienceAt(DateTime time) => TimeSpan.FromTicks(Math.Clamp((time - began).Ticks, LeastPatience.Ticks, LongestAbsence.Ticks));

    /// <summary>Whatever a seat says of a round and step that isn't the running one is too late.</summary>
    public bool IsNow([NotNullWhen(true)] RoundInfoPack? round) => round != null && round.curround_ == Round && round.step_ == (byte)Step;

    /// <summary>The running build step, or the one before the running fight.</summary>
    private (int Round, int Step) LatestBuildStep => (Round, (int)(Step is RoundStep.PK or RoundStep.PKBuilding ? RoundStep.PKBuilding : RoundStep.Building));

    public void TellOthers(Seat? seat, Message message)
    {
        foreach (var other in Playing.Where(other => other != seat))
        {
            tell(other, message);
        }
    }

    public void TellAll(Message message) => TellOthers(null, message);

    /// <summary>A fighter for each tier that the player may build, other than those that he has.</summary>
    public LinkedList<string> DrawFighters(Seat seat, short avoided)
    {
        var names = new LinkedList<string>();
        var best = computers.BestFightersOf(seat);
        foreach (var tier in data.getBuildMonsters())
        {
            var pool = tier.Where(kind => best?.Contains(kind.name) ?? (seat.Races.Contains(kind.ethnicID) || seat.Kinds.Contains(kind.mID))).ToArray();
            pool = pool.Length > 0 ? pool : [.. tier];
            var choice = pool.Where(kind => kind.mID != avoided).DefaultIfEmpty(pool[0]).ToArray();
            names.AddLast(choice[Random.Shared.Next(choice.Length)].name);
        }

        return names;
    }

    /// <summary>Whoever is missing may still come, as if his link were lost.</summary>
    private void Start()
    {
        if (Seats.All(seat => seat.Client == null))
        {
            IsCancelled = true;
            return;
        }

        foreach (var seat in Seats)
        {
            seat.Fighters = DrawFighters(seat, 0);
            (seat.Purse as Ledger)?.Begin();
        }

        began = Clock.Steady;
        SetStep(1, RoundStep.Building);
        foreach (var seat in Seats)
        {
            if (seat.IsPlaying)
            {
                tell(seat, StartFor(seat, RoundNow()));
            }
        }
    }

    private void SetStep(int round, RoundStep step)
    {
        RecoverKings();
        if (round != Round)
        {
            foreach (var king in kings.Values)
            {
                king.BeginRound();
            }
        }

        (Round, Step, recovered) = (round, step, 0);
        sequence++;
        stepBegan = Clock.Steady;
        strikes = new StrikeLimit(pace);

        // The first step lasts until all have opened the battle.
        deadline = stepBegan + TimeSpan.FromSeconds(BuildSeconds) + Grace + (sequence == 1 ? JoinTime : TimeSpan.Zero);
        foreach (var seat in Seats)
        {
            seat.HasBuilt = false;
            seat.HasReported = false;
            seat.HasAsked = false;
            seat.Report = null;
            BeginOrdering(seat);
        }

        computers.Begin();
    }

    public int BuildSeconds => data.needLevelInfo(Round).buildSecOn(largeMap: Rule != OstrelTable.OneAgainstOne);

    public RoundInfoPack RoundNow()
    {
        var seconds = (int)(Clock.Steady - stepBegan).TotalSeconds;
        return new RoundInfoPack
        {
            opseq_ = sequence,
            curround_ = Round,
            step_ = (byte)Step,
            roundtimeleft_ = IsFighting ? -seconds : Math.Max(1, BuildSeconds - seconds),
            roundtime_ = NetNtp.currentTimeMillis(),
        };
    }

    private void GoOn()
    {
        if (IsBuilding && ((Awaited.Any() && Awaited.All(seat => seat.HasBuilt)) || Clock.Steady > deadline))
        {
            BeginFight();
        }
        else if (IsFighting)
        {
            EndFight();
        }
    }
}
