using System.Globalization;

namespace Ostrel.Server;

/// <summary>All running battles, and the commands of those who play them.</summary>
internal sealed partial class BattleService : IDisposable
{
    /// <summary>Each table looks at its clock four times a second, but not all at once.</summary>
    private const int TickMS = 25, RestingTickMS = 1000, Groups = 10;
    private static readonly TimeSpan TimeForResults = TimeSpan.FromSeconds(30);
    private const byte ToOwnSide = 1;

    /// <summary>The prophecy cards of a running battle.</summary>
    private const string PlayedCards = "playedCards";

    /// <summary>
    /// Clients count a trial's seconds themselves, and their clocks may be wrong. Whoever still sees the fighter on his card must not lose the army
    /// in which he stands.
    /// </summary>
    private const int LateTrial = Clock.DaySeconds;

    private static readonly TimeSpan ResultMemory = TimeSpan.FromMinutes(10);
    private static readonly TimeSpan PayAgainAfter = TimeSpan.FromSeconds(5);
    private static readonly GoodsKind card = new(Goods.GoodsType.Prop, (int)PropInfo.PropID.ProphsyCard);

    private readonly GameServer server;
    private readonly Players players;
    private readonly Economy economy;
    private readonly Holdings holdings;
    private readonly Tallies tallies;
    private readonly BattleRewards rewards;
    private readonly ScriptDataManager data;
    private readonly string node;
    private readonly Action<FightJob, Action<FightResult?>>? judge;
    private readonly double pace;
    private readonly Timer timer;

    /// <summary>By player: nobody sits at two tables.</summary>
    private readonly Dictionary<long, (BattleTable Table, Seat Seat)> seats = [];
    private readonly List<BattleTable> tables = [];

    /// <summary>They are over, but what they brought couldn't be stored.</summary>
    private readonly List<BattleTable> unpaid = [];
    private DateTime nextPayment;

    /// <summary>Whoever has missed the end may still ask for it.</summary>
    private readonly Queue<(DateTime Until, BattleTable Table)> ended = new();

    /// <summary>Until when players who escaped have to wait.</summary>
    private readonly Dictionary<long, DateTime> penalties = [];

    /// <summary>Anybody may go before the battle begins. Who does so again and again takes it from others.</summary>
    private readonly TryLimit withdrawals;
    private int lastRoom, group;

    /// <summary>Waits for the last battle to end.</summary>
    private Action? whenOver;
    private DateTime lastBattle;

    /// <summary>There is no battle, so it looks seldom.</summary>
    private bool isResting;

    public BattleService(GameServer server, Players players, Economy economy, Holdings holdings, Tallies tallies, Medals medals, Meetings meetings, ScriptDataManager data, string node, double pace, Referees? referees)
    {
        this.pace = pace;
        this.server = server;
        this.players = players;
        this.economy = economy;
        this.holdings = holdings;
        this.tallies = tallies;
        withdrawals = new TryLimit(economy.Battle.FreeWithdrawals, TimeSpan.FromMinutes(economy.Battle.WithdrawalMinutes));
        rewards = new BattleRewards(players, economy, holdings, medals, meetings);
        this.data = data;
        this.node = node;
        judge = referees == null ? null : (job, done) => referees.Judge(job, result => server.Post(() => done(result)));
        Take<JoinTable>((table, seat, request, _) =>
        {
            seat.Cards = (int)holdings.Count(seat.PlayerID, card);
            Equip(seat);
            table.Join(seat, request);
        });
        Take<ExitTable>((table, seat, request, _) =>
        {
            // What he said before he heard of the end may still be on its way.
            if (!table.IsOver)
            {
                Escape(seat.PlayerID);
            }

            request.Answer();
        });
        Take<ReadyForBattle>((_, _, request, _) => request.Answer());
        BattleTable.LoadMaps();
        TakeOrders();
        TakeKingCommands();
        Take<FinishBuild>((table, seat, request, end) => table.FinishBuild(seat, end, request));
        Take<ReportBattle>((table, seat, request, report) =>
        {
            request.Answer();
            table.ReportBattle(seat, report);
        });
        Take<Prophesy>(DrawAgain);
        server.Commands.TakePlayer<CheckProphecyCard>((request, _) => request.Answer());
        Take<SendBattleChat>((table, seat, request, chat) =>
        {
            if (chat.content?.Length > ChatService.MostAudio)
            {
                throw new Refusal();
            }

            foreach (var other in table.Seats.Where(other => other.IsPlaying && (chat.receivers != ToOwnSide || other.Side == seat.Side)))
            {
                Tell(other, new SendBattleChat.Broadcast(seat.PlayerID, chat.contentType, chat.content ?? [], chat.receivers));
            }

            request.Answer();
        });
        server.Seated += TellIfOver;
        timer = new Timer(_ => server.Post(Tick), null, TickMS, TickMS);
    }

    /// <summary>A battle is over, and everybody has what he earned.</summary>
    public event Action<BattleTable>? Finished;

    /// <summary>One never began, and its players are about to hear that.</summary>
    public event Action<BattleTable>? Cancelled;

    /// <summary>One goes on without a player who was away for too long.</summary>
    public event Action<long>? Missed;

    /// <summary>Those that are fought now.</summary>
    public int Count => tables.Count;

    public MonsterBasic[] Heroes => data.scriptData.heroBasics;

    /// <summary>No battle begins any more.</summary>
    public bool IsClosed { get; private set; }

    public void Dispose() => timer.Dispose();

    /// <summary>Lets no more battles begin, and calls when the last one is over and its players have seen the result.</summary>
    public void Close(Action whenOver)
    {
        this.whenOver = whenOver;
        IsClosed = true;
        Console.Error.WriteLine($"No more battles begin. {Count} are still fought.");
    }

    /// <summary>Lays a table for players whose records name their seats, and for the computer in the others.</summary>
    public BattleTable Open(int rule, IEnumerable<PlayerInfoPack> group, IEnumerable<PlayerInfoPack> computers, OstrelDef.DifficultyLevel level)
    {
        Seat[] places =
        [
            .. group.Select(player => Sit(player, rule)),
            .. computers.Select(info => new Seat(info, economy.FreeRaces) { Level = level }),
        ];
        var table = new BattleTable(++lastRoom, rule, places, data, economy.Battle, Tell, pace, judge);
        table.Missed += player => Missed?.Invoke(player);
        tables.Add(table);
        Rest(false);
        foreach (var seat in places.Where(seat => seat.Level == null))
        {
            Leave(seat.PlayerID);
            seats[seat.PlayerID] = (table, seat);
        }

        return table;
    }

    private Seat Sit(PlayerInfoPack player, int rule)
    {
        var seat = new Seat(player, economy.FreeRaces) { Ledger = new Ledger(data, economy.Battle, rule, pace) };
        Equip(seat);
        return seat;
    }

    /// <summary>
    /// He brings what he owns. Whoever comes back may have got fighters, heroes and equipment meanwhile, which his client offers him. A hero who stands in
    /// the field wears there what he wore.
    /// </summary>
    private void Equip(Seat seat)
    {
        var worn = seat.Heroes.Where(hero => seat.HasHero(hero.heroname_)).ToDictionary(static hero => hero.heroname_);
        seat.Heroes = [.. players.Heroes(seat.PlayerID).Select(hero => worn.GetValueOrDefault(hero.heroname_, hero))];
        seat.Ledger.Offer(seat.Heroes.Select(static hero => hero.heroname_));
        var owned = holdings.Fighters(seat.PlayerID);
        seat.Trials = [.. holdings.Trials(seat.PlayerID).Select(static trial => trial.mid_).Except(owned)];
        seat.Kinds = [.. owned, .. seat.Trials];

        // One of his cards is his own: it builds any of these, whatever the others were dealt.
        var shown = owned.Concat(holdings.Trials(seat.PlayerID, LateTrial).Select(static trial => trial.mid_));
        seat.Ledger.Offer(shown.Select(data.getMonsterBasic).OfType<MonsterBasic>().Select(static kind => kind.name));
    }

    /// <summary>Who was away for too long has left, as the others play on without him.</summary>
    public bool Has(long player) => seats.TryGetValue(player, out var place) && !place.Table.IsOver && !place.Seat.HasLeft;

    /// <summary>He is at a table or on his way there, and hears there how it stands.</summary>
    public bool Awaits(long player) => Has(player) || (seats.TryGetValue(player, out var place) && place.Table.IsCancelled);

    /// <summary>Whether two players have come out of the same battle a moment ago.</summary>
    public bool HaveMet(long one, long other) =>
        ended.Any(battle => !battle.Table.IsCancelled && battle.Table.Seats.Any(seat => seat.PlayerID == one) && battle.Table.Seats.Any(seat => seat.PlayerID == other));

    /// <summary>A battle of the kind that he looks for still waits for him.</summary>
    public bool IsAwaitedAt(long player, int rule) => Has(player) && seats[player].Table.Rule == rule;

    /// <summary>Calls a player who looks for a battle back to the one that still waits for him.</summary>
    public void CallBack(long player, int rule)
    {
        if (IsAwaitedAt(player, rule))
        {
            seats[player].Seat.Call?.Invoke();
        }
    }

    public void Leave(long player)
    {
        if (!seats.Remove(player, out var place))
        {
            return;
        }

        UseUpCards(player);
        if (!place.Table.IsOver)
        {
            place.Table.Leave(place.Seat);
            CloseIfOver(place.Table);
        }
    }

    /// <summary>Whoever leaves others in the middle of a battle waits before the next.</summary>
    public void Escape(long player)
    {
        if (Has(player) && seats[player].Table is var table && (table.Round > 0 ? table.Seats.Any(seat => seat.PlayerID != player && seat.IsAwaited) : IsOneTooMany(table, player)))
        {
            penalties[player] = Clock.Steady + TimeSpan.FromSeconds(economy.Battle.EscapeSeconds);
        }

        Leave(player);
    }

    private bool IsOneTooMany(BattleTable table, long player)
    {
        if (!table.Seats.Any(seat => seat.PlayerID != player && seat is { Level: null, HasLeft: false }))
        {
            return false;
        }

        var who = player.ToString(CultureInfo.InvariantCulture);
        var isOneTooMany = withdrawals.IsReached(who);
        withdrawals.Count(who);
        return isOneTooMany;
    }

    /// <summary>Leaves a table at which the battle hasn't begun. When it just has, it calls him back.</summary>
    public void LeaveEarly(long player)
    {
        if (!Has(player))
        {
            return;
        }

        if (seats[player].Table.Round == 0)
        {
            Escape(player);
        }
        else
        {
            seats[player].Seat.IsInLobby = true;
        }
    }

    public void CheckPenalty(long player)
    {
        if (!penalties.TryGetValue(player, out var end))
        {
            return;
        }

        if (Clock.Steady < end)
        {
            throw new Refusal(ErrorCodes.Ec_Escape, ((int)(end - Clock.Steady).TotalSeconds + 1).ToString());
        }

        penalties.Remove(player);
    }

    private void Tell(Seat seat, Message message) => seat.Client?.Tell(node, message);
}
