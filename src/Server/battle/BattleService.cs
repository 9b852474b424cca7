namespace Ostrel.Server;

/// <summary>All running battles, and the commands of those who play them.</summary>
internal sealed class BattleService : IDisposable
{
    private const int TickMS = 250;
    private const int BadRequest = 400;
    private const byte ToOwnSide = 1;
    private static readonly GoodsKind card = new(Goods.GoodsType.Prop, (int)PropInfo.PropID.ProphsyCard);

    private readonly GameServer server;
    private readonly Players players;
    private readonly Economy economy;
    private readonly Holdings holdings;
    private readonly Tallies tallies;
    private readonly Medals medals;
    private readonly ScriptDataManager data;
    private readonly string node;
    private readonly Timer timer;

    /// <summary>By player: nobody sits at two tables.</summary>
    private readonly Dictionary<long, (BattleTable Table, Seat Seat)> seats = [];
    private readonly List<BattleTable> tables = [];
    private int lastRoom;

    public BattleService(GameServer server, Players players, Economy economy, Holdings holdings, Tallies tallies, Medals medals, ScriptDataManager data, string node)
    {
        this.server = server;
        this.players = players;
        this.economy = economy;
        this.holdings = holdings;
        this.tallies = tallies;
        this.medals = medals;
        this.data = data;
        this.node = node;
        Take<JoinTable>((table, seat, request, _) => table.Join(seat, request));
        Take<ExitTable>((table, seat, request, _) =>
        {
            Leave(seat.PlayerID);
            request.Answer();
        });
        Take<ReadyForBattle>((_, _, request, _) => request.Answer());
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
            foreach (var other in table.Seats.Where(other => other.IsPlaying && (chat.receivers != ToOwnSide || other.Side == seat.Side)))
            {
                Tell(other, new SendBattleChat.Broadcast(seat.PlayerID, chat.contentType, chat.content, chat.receivers));
            }

            request.Answer();
        });
        timer = new Timer(_ => server.Post(Tick), null, TickMS, TickMS);
    }

    /// <summary>A battle is over, and everybody has what he earned.</summary>
    public event Action<BattleTable> Finished;

    public void Dispose() => timer.Dispose();

    /// <summary>Lays a table for players whose records name their seats.</summary>
    public BattleTable Open(int rule, IEnumerable<PlayerInfoPack> group)
    {
        Seat[] places =
        [
            .. group.Select(info => new Seat(info, info.position_, economy.FreeRaces, [.. holdings.Fighters(info.playerid_), .. holdings.Trials(info.playerid_).Select(trial => trial.mid_)]) { Cards = (int)holdings.Count(info.playerid_, card) }),
        ];
        var table = new BattleTable(++lastRoom, rule, places, data, economy.Battle, Tell);
        tables.Add(table);
        foreach (var seat in places)
        {
            Leave(seat.PlayerID);
            seats[seat.PlayerID] = (table, seat);
        }

        return table;
    }

    public bool Has(long player) => seats.ContainsKey(player);

    public void Leave(long player)
    {
        if (seats.Remove(player, out var place))
        {
            place.Table.Leave(place.Seat);
            CloseIfOver(place.Table);
        }
    }

    private void Take<T>(Action<BattleTable, Seat, ClientRequest, T> handle)
        where T : Request<T> => server.Commands.TakePlayer<T>((request, values) =>
        {
            var header = TableHeader.read(request.Values);
            if (header.playerID != request.Client.PlayerID || !seats.TryGetValue(header.playerID, out var place) || place.Table.Room != header.roomID)
            {
                throw new Refusal(NetComponent.Ec_Gone, "That table is gone.");
            }

            handle(place.Table, place.Seat, request, values);
            CloseIfOver(place.Table);
        });

    /// <summary>What a player does with his own army and purse, and what the others hear of it.</summary>
    private void TakeOrders()
    {
        Relay<BuildFighter>((seat, order) => IsOwn(seat, order.monster?.id_), (player, order) =>
            new BuildFighter.Notice(player, order.monster, order.round, order.gold, order.food, order.troops));
        Relay<UpgradeFighter>((seat, order) => IsOwn(seat, order.fromMonsterID) && IsOwn(seat, order.monster?.id_), (player, order) =>
            new UpgradeFighter.Notice(player, order.fromMonsterID, order.monster, order.round, order.gold, order.food, order.troops));
        Relay<MoveFighter>((seat, order) => IsOwn(seat, order.monsterID), (player, order) =>
            new MoveFighter.Notice(player, order.monsterID, order.monster, order.round, order.gold, order.food, order.troops));
        Relay<RecruitWoodCutter>((_, _) => true, (player, order) => new RecruitWoodCutter.Notice(player, order.count, order.gold, order.food));
        Relay<AddFood>((_, _) => true, (player, order) => new AddFood.Notice(player, order.limit, order.gold, order.lumber));
        Relay<UpgradeTech>((_, _) => true, (player, order) => new UpgradeTech.Notice(player, order.level, order.gold, order.lumber));
        Take<SellFighter>((table, seat, request, order) =>
        {
            if (!IsOwn(seat, order.monsterID) || !table.IsNow(order.round))
            {
                throw new Refusal(BadRequest);
            }

            var answer = new NetBeanKVMap();
            answer.setAttachment(request.Values.getAttachment(), true);
            request.Answer(answer);
            table.TellOthers(seat, new SellFighter.Notice(seat.PlayerID, order.monsterID, order.round, order.gold, order.food, order.troops));
        });
        Take<SendWoodMonster>((table, seat, request, order) =>
        {
            if (!IsOwn(seat, order.monster?.id_))
            {
                throw new Refusal(BadRequest);
            }

            request.Answer();
            table.TellAll(new SendWoodMonster.Notice(
                seat.PlayerID, new LinkedList<WoodMonsterPack>([table.Send(seat, order.monster)]), order.round, order.lumber, order.income));
        });
    }

    private void TakeKingCommands()
    {
        Take<SyncKings>((table, _, request, sync) => request.Answer(table.SyncKings(sync)));
        Take<UpgradeKing>((table, seat, request, upgrade) =>
        {
            table.Upgrade(seat, upgrade);
            request.Answer();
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
        Relay<ChooseKingTarget>((seat, order) => order.king == (byte)seat.Side, (_, order) =>
            new ChooseKingTarget.Notice(order.king, order.round, order.monsterID, order.monsterName));
        Take<PerformKingSkill>((table, seat, request, order) =>
        {
            if (order.king != (byte)seat.Side)
            {
                throw new Refusal(BadRequest);
            }

            request.Answer();
            table.TellAll(new PerformKingSkill.Notice(
                order.king, order.skill, order.x, order.z, order.monsters, order.round, seat.PlayerID, order.operationID));
        });

        // Nobody plays for the computer here.
        Take<UpgradeRobotKing>((_, _, _, _) => { });
        Take<ReportRobotGold>((_, _, _, _) => { });
    }

    private void Relay<T>(Func<Seat, T, bool> isAllowed, Func<long, T, Message> toNotice)
        where T : Request<T> => Take<T>((table, seat, request, order) =>
        {
            if (!isAllowed(seat, order))
            {
                throw new Refusal(BadRequest);
            }

            request.Answer();
            table.TellOthers(seat, toNotice(seat.PlayerID, order));
        });

    private static bool IsOwn(Seat seat, int? monster) => monster is { } id && Table.seatOf(id) == seat.Position;

    /// <summary>A card buys other fighters. An index that is over gets the answer that it had.</summary>
    private void DrawAgain(BattleTable table, Seat seat, ClientRequest request, Prophesy prophecy)
    {
        if (prophecy.index == seat.ProphecyIndex)
        {
            if (seat.Cards == 0)
            {
                throw new Refusal(NetComponent.Ec_Prop_Not_Enough);
            }

            seat.Cards = (int)holdings.Take(seat.PlayerID, card, 1);
            seat.ProphecyIndex++;
            tallies.Add(seat.PlayerID, Tallies.Prophecy);
            seat.Fighters = table.DrawFighters(seat, prophecy.selectedKind);
        }

        request.Answer(new Prophesy.Answer(seat.PlayerID, seat.ProphecyIndex, seat.Fighters, seat.Cards, []));
    }

    private void Tell(Seat seat, Message message) => server.Sessions.ClientOf(seat.PlayerID)?.Tell(node, message);

    private void Tick()
    {
        // Each by itself: what goes wrong at one table is no other's business.
        foreach (var table in tables)
        {
            server.Post(() => Tick(table));
        }
    }

    private void Tick(BattleTable table)
    {
        foreach (var seat in table.Seats.Where(seat => seat.IsPlaying))
        {
            var isHere = server.Sessions.ClientOf(seat.PlayerID)?.IsHere == true;
            if (isHere && seat.LostSince != null)
            {
                table.Remind(seat);
            }

            seat.LostSince = isHere ? null : seat.LostSince ?? Clock.Now;
        }

        table.Tick();
        CloseIfOver(table);
    }

    private void CloseIfOver(BattleTable table)
    {
        if (!table.IsOver || !tables.Remove(table))
        {
            return;
        }

        var result = table.Winner == null ? [] : table.Seats.ToDictionary(seat => seat, seat => Reward(table, seat));
        medals.Award(result.Select(entry => (entry.Value, entry.Key.Resources?.killmonstercount_ ?? 0)));
        Finished?.Invoke(table);
        foreach (var seat in table.Seats)
        {
            if (seats.TryGetValue(seat.PlayerID, out var place) && place.Table == table)
            {
                seats.Remove(seat.PlayerID);
                Tell(seat, table.Winner == null
                    ? new ExitTable.Notice(seat.PlayerID, table.Room, 0)
                    : new EndBattle.Notice(new LinkedList<ShowDownPack>(result.Values), 0, ToStatistics(seat), null));
            }
        }
    }

    private ShowDownPack Reward(BattleTable table, Seat seat)
    {
        var (rewards, won) = (economy.Rewards, seat.Side == table.Winner && !seat.HasLeft);
        var experience = seat.HasLeft ? 0 : (table.Round * rewards.ExperiencePerRound) + (won ? rewards.ExperienceForWin : 0);
        var souls = seat.HasLeft ? 0 : (table.Round * rewards.SpiritSoulsPerRound) + (won ? rewards.SpiritSoulsForWin : 0);
        if (souls > 0)
        {
            holdings.Give(seat.PlayerID, GoodsKind.SpiritSouls, souls);
        }

        var power = won ? rewards.PowerForWin : rewards.PowerForLoss;
        players.CountBattle(seat.PlayerID, table.Rule, won, seat.HasLeft, power);
        var (now, gained) = players.AddExperience(seat.PlayerID, experience);
        return new ShowDownPack
        {
            playerid_ = seat.PlayerID,
            position_ = seat.Position,
            name_ = seat.Player.name_,
            win_ = (byte)(won ? 1 : 0),
            lumber_ = seat.Resources?.lumber_ ?? 0,
            troops_ = seat.Resources?.troops_ ?? 0,
            spirit_ = seat.Resources?.spirit_ ?? 0,
            techefficiency_ = seat.Resources?.techefficiency_ ?? 0,
            totalincome_ = seat.Resources?.totalincome_ ?? 0,
            spiritsouladded_ = (short)souls,
            spiritsoul_ = now.SpiritSouls,
            expadded_ = (short)gained,
            exp_ = now.Experience,
            expthr_ = economy.ExperienceAfter(now.Level),
            level_ = now.Level,
            poweradded_ = (short)power,
            power_ = now.Power,
            winrate_ = players.ToInfo(now).winrate_,
            goods_ = [],
            goodatmst_ = [],
        };
    }

    private QVRNStatPack ToStatistics(Seat seat)
    {
        var now = players.Find(seat.PlayerID);
        return new QVRNStatPack
        {
            playerid_ = now.ID,
            wins_ = now.Wins,
            losts_ = now.Losses,
            experience_ = now.Experience,
            expthr_ = economy.ExperienceAfter(now.Level),
            level_ = now.Level,
            spiritsoul_ = now.SpiritSouls,
            goods_ = [],
        };
    }
}
