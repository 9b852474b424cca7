using KingPos = Ostrel.Game.KingBattle.KingPos;
using RoundStep = Ostrel.Game.CommandLayer.RoundStep;

namespace Ostrel.Server;

/// <summary>
/// One battle: its seats, its steps and its kings. The clients compute the fights, all the same; the server keeps the time and
/// says what stands on the table when a fight begins, who won, and what the players get for it.
/// </summary>
internal sealed partial class BattleTable
{
    private const int TableID = 1;

    /// <summary>Clients need so long to open the battle at most.</summary>
    private static readonly TimeSpan JoinTime = TimeSpan.FromSeconds(36);
    private static readonly TimeSpan Grace = TimeSpan.FromSeconds(8);
    private static readonly TimeSpan LongestAbsence = TimeSpan.FromSeconds(60);

    private readonly ScriptDataManager data;
    private readonly Economy.BattleRules rules;
    private readonly Action<Seat, Message> tell;
    private readonly Dictionary<KingPos, KingState> kings;
    private DateTime deadline = Clock.Now + JoinTime;
    private DateTime nextSecond = Clock.Now;
    private DateTime stepBegan = Clock.Now;
    private long sequence;

    public BattleTable(int room, int rule, IReadOnlyList<Seat> seats, ScriptDataManager data, Economy.BattleRules rules, Action<Seat, Message> tell)
    {
        Room = room;
        Rule = rule;
        Seats = seats;
        this.data = data;
        this.rules = rules;
        this.tell = tell;
        kings = new[] { KingPos.East, KingPos.West }.ToDictionary(
            side => side, _ => new KingState(data.getMonsterBasic(KingBattle.KingMonsterName), data.scriptData.kingUpgradeInfo));
    }

    public int Room { get; }

    public int Rule { get; }

    public IReadOnlyList<Seat> Seats { get; }

    public int Round { get; private set; }

    public RoundStep Step { get; private set; }

    /// <summary>The side whose king stands at the end; none before it.</summary>
    public KingPos? Winner { get; private set; }

    /// <summary>The battle never began, because somebody didn't come.</summary>
    public bool IsCancelled { get; private set; }

    public bool IsOver => Winner != null || IsCancelled;

    /// <summary>Whose client records the battle for the others; 0 without anybody on the side.</summary>
    public byte RecordingSeat(KingPos side) => Seats.Where(seat => seat.Side == side).Select(seat => seat.Position).DefaultIfEmpty().Min();

    private bool IsBuilding => Step is RoundStep.Building or RoundStep.PKBuilding;

    private bool IsFighting => Step is RoundStep.Battle or RoundStep.PK;

    private IEnumerable<Seat> Playing => Seats.Where(seat => seat.IsPlaying);

    /// <summary>Answers with the start once everybody is here.</summary>
    public void Join(Seat seat, ClientRequest request)
    {
        seat.HasJoined = true;
        if (Round == 0 && Seats.All(other => other.HasJoined))
        {
            Start();
        }

        foreach (var other in Playing)
        {
            tell(other, new JoinedPlayers.Broadcast(new LinkedList<long>(Seats.Where(here => here.HasJoined).Select(here => here.PlayerID))));
        }

        request.Answer(new JoinTable.Answer(1, null));
    }

    /// <summary>Tells again what a client may have missed without a link.</summary>
    public void Remind(Seat seat)
    {
        if (seat.LastNotice != null)
        {
            tell(seat, seat.LastNotice);
        }
    }

    public void Leave(Seat seat)
    {
        if (seat.HasLeft)
        {
            return;
        }

        seat.HasLeft = true;
        foreach (var other in Playing)
        {
            tell(other, new ExitTable.Notice(seat.PlayerID, Room, TableID));
        }

        if (!IsOver && Round > 0 && Playing.All(other => other.Side != seat.Side))
        {
            Winner = KingBattle.opposite(seat.Side);
        }
        else if (Round > 0)
        {
            GoOn();
        }
    }

    public void Tick()
    {
        var now = Clock.Now;
        if (Round == 0)
        {
            IsCancelled |= now > deadline;
            return;
        }

        if (now >= nextSecond)
        {
            nextSecond = now + TimeSpan.FromSeconds(1);
            foreach (var king in kings.Values)
            {
                king.Recover();
            }
        }

        foreach (var seat in Playing.Where(seat => now - seat.LostSince > LongestAbsence).ToArray())
        {
            Leave(seat);
        }

        if (!IsOver)
        {
            GoOn();
        }
    }

    /// <summary>Whatever a seat says of a round and step that isn't the running one is too late.</summary>
    public bool IsNow(RoundInfoPack round) => round != null && round.curround_ == Round && round.step_ == (byte)Step;

    public void TellOthers(Seat seat, Message message)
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
        foreach (var tier in data.getBuildMonsters())
        {
            var pool = tier.Where(kind => seat.Races.Contains(kind.ethnicID) || seat.Kinds.Contains(kind.mID)).ToArray();
            pool = pool.Length > 0 ? pool : [.. tier];
            var choice = pool.Where(kind => kind.mID != avoided).DefaultIfEmpty(pool[0]).ToArray();
            names.AddLast(choice[Random.Shared.Next(choice.Length)].name);
        }

        return names;
    }

    private void Start()
    {
        string[] skills = [KingMananger.King_Immo, KingMananger.King_QuakeGround, KingMananger.king_ShockWave];
        LinkedList<string> draw() => new([skills[Random.Shared.Next(skills.Length)]]);
        var (east, west) = (draw(), draw());
        SetStep(1, RoundStep.Building);
        deadline += JoinTime;
        foreach (var seat in Seats)
        {
            seat.Fighters = DrawFighters(seat, 0);
        }

        foreach (var seat in Seats)
        {
            Notify(seat, new ReadyForBattle.Notice(RoundNow(), seat.Fighters, [], east, west, new LinkedList<int>([rules.KingSkillRound]), new QVRNTablePack
            {
                gameid_ = TableHeader.GameID,
                roomid_ = Room,
                tableid_ = TableID,
                handseq_ = Room,
                ruleid_ = Rule,
                greengroundarmor_ = rules.GroundArmor,
                players_ = new LinkedList<QVRNPlayerPack>(Seats.Select(ToStart)),
            }));
        }
    }

    private QVRNPlayerPack ToStart(Seat seat) => new()
    {
        playerid_ = seat.PlayerID,
        name_ = seat.Player.name_,
        position_ = seat.Position,
        kingpos_ = (byte)seat.Side,
        gold_ = rules.StartGold,
        food_ = 1,
        foodlimit_ = rules.StartFoodLimit,
        lumber_ = rules.StartLumber,
        spirit_ = 1,
        bonuspercent_ = 100,
        _cardscount = seat.Cards,
        _collectedmonsters = new LinkedList<MonsterCollectPack>(
            seat.Kinds.Select(kind => data.getMonsterBasic(kind)).Where(kind => kind != null).Select(kind => new MonsterCollectPack { mstname_ = kind.name })),
    };

    private void SetStep(int round, RoundStep step)
    {
        (Round, Step) = (round, step);
        sequence++;
        stepBegan = Clock.Now;
        deadline = stepBegan + TimeSpan.FromSeconds(data.getLevelInfo(round).bulidSec) + Grace;
        foreach (var seat in Seats)
        {
            seat.HasBuilt = false;
            seat.Report = null;
        }
    }

    private RoundInfoPack RoundNow() => new()
    {
        opseq_ = sequence,
        curround_ = Round,
        step_ = (byte)Step,
        roundtimeleft_ = data.getLevelInfo(Round).bulidSec,
        roundtime_ = NetNtp.currentTimeMillis(),
    };

    private void Notify(Seat seat, Message notice)
    {
        seat.LastNotice = notice;
        tell(seat, notice);
    }

    private void GoOn()
    {
        if (IsBuilding && (Playing.All(seat => seat.HasBuilt) || Clock.Now > deadline))
        {
            BeginFight();
        }
        else if (IsFighting)
        {
            EndFight();
        }
    }
}
