using Microsoft.Data.Sqlite;

namespace Ostrel.Server;

/// <summary>All running battles, and the commands of those who play them.</summary>
internal sealed class BattleService : IDisposable
{
    /// <summary>Each table looks at its clock four times a second, but not all at once.</summary>
    private const int TickMS = 25, RestingTickMS = 1000, Groups = 10;
    private static readonly TimeSpan TimeForResults = TimeSpan.FromSeconds(30);
    private const byte ToOwnSide = 1;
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
    private int lastRoom, group;

    /// <summary>Waits for the last battle to end.</summary>
    private Action? whenOver;
    private DateTime lastBattle;

    /// <summary>There is no battle, so it looks seldom.</summary>
    private bool isResting;

    public BattleService(GameServer server, Players players, Economy economy, Holdings holdings, Tallies tallies, Medals medals, ScriptDataManager data, string node, double pace, Referees? referees)
    {
        this.pace = pace;
        this.server = server;
        this.players = players;
        this.economy = economy;
        this.holdings = holdings;
        this.tallies = tallies;
        rewards = new BattleRewards(players, economy, holdings, medals);
        this.data = data;
        this.node = node;
        judge = referees == null ? null : (job, done) => referees.Judge(job, result => server.Post(() => done(result)));
        Take<JoinTable>((table, seat, request, _) => table.Join(seat, request));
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

    /// <summary>Those that are fought now.</summary>
    public int Count => tables.Count;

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
            .. computers.Select(info => new Seat(info, economy.FreeRaces, []) { Level = level }),
        ];
        var table = new BattleTable(++lastRoom, rule, places, data, economy.Battle, Tell, pace, judge);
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
        var heroes = players.Heroes(player.playerid_);
        return new Seat(player, economy.FreeRaces, [.. holdings.Fighters(player.playerid_), .. holdings.Trials(player.playerid_).Select(trial => trial.mid_)])
        {
            Cards = (int)holdings.Count(player.playerid_, card),
            Heroes = heroes,
            Ledger = new Ledger(data, economy.Battle, rule, heroes.Select(hero => hero.heroname_)),
        };
    }

    /// <summary>Who was away for too long has left, as the others play on without him.</summary>
    public bool Has(long player) => seats.TryGetValue(player, out var place) && !place.Table.IsOver && !place.Seat.HasLeft;

    /// <summary>He is at a table or on his way there, and hears there how it stands.</summary>
    public bool Awaits(long player) => Has(player) || (seats.TryGetValue(player, out var place) && place.Table.IsCancelled);

    /// <summary>Whether two players have come out of the same battle a moment ago.</summary>
    public bool HaveMet(long one, long other) =>
        ended.Any(battle => !battle.Table.IsCancelled && battle.Table.Seats.Any(seat => seat.PlayerID == one) && battle.Table.Seats.Any(seat => seat.PlayerID == other));

    /// <summary>Calls a player who looks for a battle back to the one that still waits for him.</summary>
    public bool CallBack(long player, int rule)
    {
        if (!Has(player) || seats[player].Table.Rule != rule)
        {
            return false;
        }

        seats[player].Seat.Call?.Invoke();
        return true;
    }

    public void Leave(long player)
    {
        if (seats.Remove(player, out var place) && !place.Table.IsOver)
        {
            place.Table.Leave(place.Seat);
            CloseIfOver(place.Table);
        }
    }

    /// <summary>Whoever leaves others in the middle of a battle waits before the next.</summary>
    public void Escape(long player)
    {
        if (Has(player) && seats[player].Table is { Round: > 0 } table && table.Seats.Any(seat => seat.PlayerID != player && seat.IsAwaited))
        {
            penalties[player] = Clock.Steady + TimeSpan.FromSeconds(economy.Battle.EscapeSeconds);
        }

        Leave(player);
    }

    /// <summary>Leaves a table at which the battle hasn't begun.</summary>
    public void LeaveEarly(long player)
    {
        if (Has(player) && seats[player].Table.Round == 0)
        {
            Leave(player);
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

    private void Take<T>(Action<BattleTable, Seat, ClientRequest, T> handle)
        where T : Request<T> => server.Commands.TakePlayer<T>((request, values) =>
        {
            var header = TableHeader.read(request.Values);
            if (header.playerID != request.Client.PlayerID || !seats.TryGetValue(header.playerID, out var place) || place.Table.Room != header.roomID
                || (place.Seat.HasLeft && !place.Table.IsOver))
            {
                // Clients say it on both of their links.
                if (typeof(T) == typeof(ExitTable) && header.playerID == request.Client.PlayerID)
                {
                    request.Answer();
                    return;
                }

                throw new Refusal(ErrorCodes.Ec_Gone, "That table is gone.");
            }

            if (place.Table.IsCancelled && typeof(T) == typeof(JoinTable))
            {
                // The other one went while this one was still on his way.
                request.Answer(ToOtherTable(place.Table));
                return;
            }

            if (place.Table.IsOver && typeof(T) != typeof(ExitTable))
            {
                TellResult(place.Seat);
                return;
            }

            handle(place.Table, place.Seat, request, values);
            CloseIfOver(place.Table);
        });

    /// <summary>What a player does with his own army and purse, and what the others hear of it.</summary>
    private void TakeOrders()
    {
        Order<BuildFighter>(static (table, seat, order) => table.Build(seat, order));
        Order<UpgradeFighter>(static (table, seat, order) => table.Upgrade(seat, order));
        Order<MoveFighter>(static (table, seat, order) => table.Move(seat, order));
        Order<SendWoodMonster>(static (table, seat, order) => table.SendWoodMonster(seat, order));
        Order<ChooseKingTarget>(static (table, seat, order) => table.OrderTarget(seat, order));
        Order<PerformKingSkill>(static (table, seat, order) => table.OrderSkill(seat, order));
        var limits = data.scriptData.spriteInfo;
        Relay<RecruitWoodCutter>((_, order) => order.count <= limits.maxSprites, (seat, order) => new RecruitWoodCutter.Notice(seat.PlayerID, order.count, order.gold, order.food));
        Relay<AddFood>((seat, order) => order.limit <= seat.Ledger!.MostFood, (seat, order) => new AddFood.Notice(seat.PlayerID, order.limit, order.gold, order.lumber));
        Relay<UpgradeTech>((_, order) => order.level <= limits.maxTechs + 1, (seat, order) => new UpgradeTech.Notice(seat.PlayerID, order.level, order.gold, order.lumber));
        Take<SellFighter>((table, seat, request, order) =>
        {
            table.Sell(seat, order);
            var answer = new NetBeanKVMap();
            answer.setAttachment(request.Values.getAttachment(), true);
            request.Answer(answer);
        });
    }

    private void TakeKingCommands()
    {
        Take<SyncKings>((table, seat, request, sync) => request.Answer(table.SyncKings(seat, sync)));
        Take<UpgradeKing>((table, seat, request, upgrade) =>
        {
            // It came again, long after its answer: he wanted one level.
            if (!seat.KingOrders.Add(request.Etag))
            {
                request.Answer();
                return;
            }

            if (!table.Pay(seat, (KingMananger.UPKingType)upgrade.type))
            {
                throw new Refusal(Refusal.BadRequest, "He can't pay for it.");
            }

            if (table.Upgrade(seat, upgrade.type, upgrade.operationID) is not { } notice)
            {
                table.PayBack(seat, (KingMananger.UPKingType)upgrade.type);
                throw new Refusal(ErrorCodes.Ec_Already_Handled);
            }

            // A notice can get lost with a link, an answer is asked for again. He pays when he hears of it.
            request.Answer(notice);
        });
        Take<TreatKing>((table, seat, request, _) =>
        {
            table.Treat(seat);
            request.Answer();
        });
        Take<ControlKing>((table, seat, request, control) =>
        {
            table.Control(seat, control);
            request.Answer();
        });

        Take<UpgradeRobotKing>((table, seat, _, order) =>
        {
            if (order.king == (byte)seat.Side)
            {
                table.UpgradeForComputers(seat.Side);
            }
        });

        // The reports at a fight's end say it too.
        Take<ReportRobotGold>((_, _, _, _) => { });
    }

    private void Order<T>(Action<BattleTable, Seat, T> carryOut)
        where T : Request<T> => Take<T>((table, seat, request, order) =>
        {
            carryOut(table, seat, order);
            request.Answer();
        });

    private void Relay<T>(Func<Seat, T, bool> isAllowed, Func<Seat, T, Message> toNotice)
        where T : Request<T> => Take<T>((table, seat, request, order) =>
        {
            if (!isAllowed(seat, order))
            {
                throw new Refusal();
            }

            request.Answer();
            table.TellOthers(seat, toNotice(seat, order));
        });

    /// <summary>A card buys other fighters. An index that is over gets the answer that it had.</summary>
    private void DrawAgain(BattleTable table, Seat seat, ClientRequest request, Prophesy prophecy)
    {
        if (prophecy.index == seat.ProphecyIndex)
        {
            if (seat.Cards == 0)
            {
                throw new Refusal(ErrorCodes.Ec_Prop_Not_Enough);
            }

            seat.Cards = (int)holdings.Take(seat.PlayerID, card, 1);
            seat.ProphecyIndex++;
            tallies.Add(seat.PlayerID, Tallies.Prophecy);
            seat.Fighters = table.DrawFighters(seat, prophecy.selectedKind);
        }

        request.Answer(new Prophesy.Answer(seat.PlayerID, seat.ProphecyIndex, seat.Fighters, seat.Cards, []));
    }

    private void Tell(Seat seat, Message message) => seat.Client?.Tell(node, message);

    /// <summary>Who lost his link while he only waited for the others asks nothing, and would wait for ever.</summary>
    private void TellIfOver(Client client)
    {
        if (!seats.TryGetValue(client.PlayerID, out var place) || (place.Seat.HasLeft && !place.Table.IsOver))
        {
            client.Refuse(node, ErrorCodes.Ec_Gone, "That table is gone.");
        }
        else
        {
            TellResult(place.Seat);
        }
    }

    /// <summary>He has missed the end. There is none yet while the battle goes on, or until it is on disk.</summary>
    private void TellResult(Seat seat)
    {
        if (seat.Result != null)
        {
            Tell(seat, seat.Result);
        }
    }

    private void Tick()
    {
        // Each by itself: what goes wrong at one table is no other's business.
        group = (group + 1) % Groups;
        foreach (var table in tables.Where(table => table.Room % Groups == group))
        {
            server.Post(() => Tick(table));
        }

        if (tables.Count > 0 || unpaid.Count > 0)
        {
            lastBattle = Clock.Steady;
        }
        else if (IsClosed && Clock.Steady - lastBattle > TimeForResults)
        {
            whenOver?.Invoke();
            whenOver = null;
        }

        if (unpaid.Count > 0 && Clock.Steady >= nextPayment)
        {
            nextPayment = Clock.Steady + PayAgainAfter;
            unpaid.ForEach(table => server.Post(() => Pay(table)));
            unpaid.Clear();
        }

        while (ended.TryPeek(out var oldest) && Clock.Steady > oldest.Until)
        {
            Forget(ended.Dequeue().Table);
        }

        Rest(tables.Count == 0);
    }

    /// <summary>A game brings its own server, and the title should take next to nothing.</summary>
    private void Rest(bool rests)
    {
        if (rests == isResting)
        {
            return;
        }

        isResting = rests;
        var pause = rests ? RestingTickMS : TickMS;
        timer.Change(pause, pause);
    }

    private void Forget(BattleTable table)
    {
        foreach (var seat in table.Seats.Where(seat => seats.TryGetValue(seat.PlayerID, out var place) && place.Table == table))
        {
            seats.Remove(seat.PlayerID);
        }
    }

    private void Tick(BattleTable table)
    {
        table.Tick();
        CloseIfOver(table);
    }

    private void CloseIfOver(BattleTable table)
    {
        if (!table.IsOver || !tables.Remove(table))
        {
            return;
        }

        if (table.IsCancelled)
        {
            Remember(table);
            foreach (var seat in table.Seats.Where(seat => !seat.HasLeft))
            {
                Tell(seat, ToOtherTable(table));
            }

            return;
        }

        // By itself: it must not fail with the command that ended the battle.
        server.Post(() => Pay(table));
    }

    private void Pay(BattleTable table)
    {
        try
        {
            rewards.Pay(table);
            Finished?.Invoke(table);
            server.Save();
        }
        catch (SqliteException)
        {
            // A disk that is full now may have room again.
            unpaid.Add(table);
            throw;
        }
        catch
        {
            // Trying again wouldn't help, but nobody has to wait for a result that won't come.
            Remember(table);
            foreach (var seat in table.Seats.Where(seat => !seat.HasLeft))
            {
                server.Post(() => seat.Client?.Refuse(node, ErrorCodes.Ec_Gone, "The result is lost."));
            }

            throw;
        }

        Remember(table);
        foreach (var seat in table.Seats.Where(seat => !seat.HasLeft))
        {
            TellResult(seat);
        }
    }

    private void Remember(BattleTable table) => ended.Enqueue((Clock.Steady + ResultMemory, table));

    /// <summary>Sends whoever comes to a table without an opponent back to where he looked for it.</summary>
    private static JoinTable.Answer ToOtherTable(BattleTable table) => new(JoinTable.Refused, table.Team);
}
