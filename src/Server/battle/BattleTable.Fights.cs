using KingPos = Ostrel.KingBattle.KingPos;
using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel.Server;

/// <summary>From the end of a build step to the next one.</summary>
internal sealed partial class BattleTable
{
    /// <summary>Whatever the clients say, or don't.</summary>
    private static readonly TimeSpan LongestFight = TimeSpan.FromMinutes(6);

    /// <summary>More than eight players can have on a table. What a client shows is compared with what stands there, which keeps the others waiting.</summary>
    private const int MostShown = 10_000;

    /// <summary>What stands on the table in the running fight, by id.</summary>
    private readonly Dictionary<int, PlayerMonsterPack> fighters = [];
    private readonly List<WoodMonsterPack> woodMonsters = [];
    private readonly Dictionary<int, byte> woodTargets = [];

    /// <summary>How many have got a lane to walk; whose was left got a second one.</summary>
    private int lanesGiven;

    /// <summary>The wood monsters that have been in a fight. Whoever has missed it tells of his once more.</summary>
    private readonly HashSet<int> spentWood = [];
    private readonly Dictionary<int, int> staged = [];

    /// <summary>Who died at a king in this round; a kill by the king himself earns his side gold.</summary>
    private readonly Dictionary<int, DeadInfoPack> dead = [];

    public void FinishBuild(Seat seat, FinishBuild end, ClientRequest request)
    {
        if (end.monsters == null || UnitsIn(Seat.WithLists(end.monsters)) > MostShown)
        {
            throw new Refusal();
        }

        // Whoever plays is at the table, though word that he left a room may have come late.
        seat.IsInLobby = false;
        seat.Shown = end.monsters;
        var step = (end.round?.curround_ ?? 0, end.round?.step_ ?? 0);
        if (seat.IsBehind && step == LatestBuildStep)
        {
            // A client hears nothing of a round that it isn't in.
            seat.IsBehind = false;
            TellController(seat);
        }

        var isCopy = seat.BuiltStep == step;
        seat.BuiltStep = step;
        if (!IsBuilding || !IsNow(end.round))
        {
            if (!IsFighting || step != LatestBuildStep || isCopy)
            {
                request.Answer();
                return;
            }

            // Whoever comes late has missed the news.
            TellWaiting(seat);
            request.Answer(new FinishBuild.Answer(RoundNow(), ChangesFor(seat)));
            seat.IsReturning = false;
            TellOrders(seat);
            return;
        }

        // A new client may end the step before it knows its army, and says so on both of its links: the copy is no report either.
        var showsArmy = !seat.HasAsked || !seat.Ordered.Keys.Except(end.monsters.myplayermonsters_.Select(static unit => unit.id_)).Any();
        if (!seat.IsReturning && showsArmy && !isCopy && !seat.HasReported)
        {
            seat.HasReported = true;
            TakeArmy(seat, end.monsters);
        }

        seat.IsReturning = false;
        seat.HasBuilt = true;
        request.Answer();
        GoOn();
    }

    private static int UnitsIn(MonsterSyncReqPack shown) =>
        shown.myplayermonsters_.Count + shown.otherplayermonsters_.Count + shown.existedmonsterid_.Count + shown.mywoodmonsters_.Count;

    /// <summary>A hero wears what his player owns, whatever the client says.</summary>
    public static PlayerMonsterPack Dress(Seat seat, PlayerMonsterPack unit)
    {
        unit.equipment_ = seat.Heroes.FirstOrDefault(hero => hero.heroname_ == unit.name_);
        return unit;
    }

    /// <summary>Nobody brings units for another seat. Whoever claims what can't be keeps the army that he had.</summary>
    private void TakeArmy(Seat seat, MonsterSyncReqPack report)
    {
        var army = new MonsterSyncReqPack
        {
            myplayermonsters_ = new LinkedList<PlayerMonsterPack>(report.myplayermonsters_.Where(unit => IsOwn(seat, unit.id_)).Select(unit => Dress(seat, unit))),
            mywoodmonsters_ = new LinkedList<WoodMonsterPack>(report.mywoodmonsters_.Where(
                monster => IsOwn(seat, monster.id_) && !spentWood.Contains(monster.id_) && !IsAnother(seat, monster) && IsOffered(monster.name_))),
            syncinfo_ = report.syncinfo_,
        };
        var lost = LostBySales(seat, army);
        if (army.syncinfo_ is not { } purse)
        {
            Doubt(seat, "no purse");
        }
        else if (army.myplayermonsters_.FirstOrDefault(unit => !IsInField(seat, unit)) is { } stray)
        {
            Doubt(seat, $"a fighter at {stray.xpoint_} {stray.zpoint_}, outside of his field");
        }
        else if (army.myplayermonsters_.FirstOrDefault(unit => IsAnother(seat, unit)) is { } disguised)
        {
            Doubt(seat, $"a {disguised.name_} who was told to be another");
        }
        else if ((seat.Ledger.Doubt(army, lost) ?? Twins(army) ?? Crowd(army.myplayermonsters_)) is { } doubt)
        {
            Doubt(seat, doubt);
        }
        else
        {
            seat.Ledger.Take(army, lost);
            (seat.Army, seat.KnownIncome) = (army, Math.Min(purse.totalincome_, seat.Ledger.Income));
            BeginOrdering(seat);
        }
    }

    private void Doubt(Seat seat, string claim)
    {
        EngineLog.Warning($"Room {Room} round {Round} {Step}: player {seat.PlayerID} claims {claim}.");
        seat.Army.mywoodmonsters_ = [];
    }

    /// <summary>Clients and the referee know units by their numbers: of two with the same one is lost, and the other goes where both are told to.</summary>
    private string? Twins(MonsterSyncReqPack army)
    {
        int[] fighters = [.. army.myplayermonsters_.Select(static unit => unit.id_)];
        int[] all = [.. fighters, .. army.mywoodmonsters_.Select(static monster => monster.id_)];
        return all.Distinct().Count() < all.Length || fighters.Any(woodTargets.ContainsKey) ? "two units of one number" : null;
    }

    /// <summary>Fighters who stand in each other would all strike at once. Nobody can pay for so many that comparing them takes long.</summary>
    private static string? Crowd(IReadOnlyCollection<PlayerMonsterPack> army)
    {
        // Whoever shares less with his neighbour gains little by it.
        const int Apart = (BuildPositionCompute.MonsterSize / 2) - 10;
        return army.FirstOrDefault(unit => army.Any(other => other.id_ < unit.id_ && Math.Abs(other.xpoint_ - unit.xpoint_) < Apart && Math.Abs(other.zpoint_ - unit.zpoint_) < Apart)) is { } inside
            ? $"two fighters at {inside.xpoint_} {inside.zpoint_}" : null;
    }

    public void ReportBattle(Seat seat, ReportBattle report)
    {
        if (IsFighting && IsNow(report.round) && FightResult.IsOverWith((byte)Step, report.myMonsters, report.enemyMonsters))
        {
            seat.Report ??= report;
            seat.IsBehind = false;
            GoOn();
        }
    }

    /// <summary>Wood monsters go against the other side's seats in turn. Clients take away those whose lane nobody guards any more.</summary>
    public WoodMonsterPack Send(Seat seat, WoodMonsterPack monster)
    {
        if (!woodTargets.TryGetValue(monster.id_, out var target) || Seats.First(other => other.Position == target).HasLeft)
        {
            var enemies = Seats.Where(other => other.Side != seat.Side && !other.HasLeft).DefaultIfEmpty(Seats.First(other => other.Side != seat.Side)).ToArray();
            target = enemies[lanesGiven++ % enemies.Length].Position;
            woodTargets[monster.id_] = target;
            staged[monster.id_] = data.getMonsterBasic(monster.name_)?.lumber ?? 0;
        }

        return new WoodMonsterPack { id_ = monster.id_, name_ = monster.name_, battletowhompos_ = target };
    }

    /// <summary>What the wood monsters that wait for the next fight against a side have cost.</summary>
    public int StagedLumber(KingPos side) => staged.Where(monster => Table.seatOf(monster.Key) is var seat && Seats.Any(other => other.Position == seat && other.Side == side)).Sum(monster => monster.Value);

    /// <summary>Ends the build step. Tools call it where nobody is there who could say that he has built.</summary>
    public void BeginFight()
    {
        computers.Play(BuildSeconds - 1);
        computers.Report();
        fighters.Clear();
        woodMonsters.Clear();
        dead.Clear();
        foreach (var seat in Playing)
        {
            TakeOrdered(seat);
            foreach (var monster in seat.Army.myplayermonsters_)
            {
                fighters[monster.id_] = monster;
            }

            // Whoever is away, or comes back, doesn't tell of those that he has ordered and paid for.
            woodMonsters.AddRange(seat.Army.mywoodmonsters_.UnionBy(seat.Sent.Select(static sent => sent.Creep), static monster => monster.id_).Select(monster => Send(seat, monster)));

            // Who comes back ends his build step with this army once more.
            seat.Army.mywoodmonsters_ = [];
        }

        staged.Clear();
        spentWood.UnionWith(woodMonsters.Select(monster => monster.id_));
        foreach (var seat in Seats)
        {
            seat.Sent.RemoveAll(sent => spentWood.Contains(sent.Creep.id_));
        }

        foreach (var king in kings.Values)
        {
            king.BeginFight();
        }

        SetStep(Round, Step == RoundStep.PKBuilding ? RoundStep.PK : RoundStep.Battle);
        BeginOrders();
        foreach (var seat in Playing)
        {
            tell(seat, new FinishBuild.Notice(RoundNow(), ChangesFor(seat)));
        }

        BeginJudging();
    }

    /// <summary>What makes a client's table equal to everybody's.</summary>
    private MonsterSyncResPack ChangesFor(Seat seat)
    {
        var has = seat.Shown;
        var wood = woodMonsters.Select(monster => monster.id_).ToHashSet();
        var changes = Compare(has, fighters);
        changes.removedmonsters_ = new LinkedList<int>(changes.removedmonsters_
            .Concat(has.existedmonsterid_.Concat(has.mywoodmonsters_.Select(monster => monster.id_)).Where(id => !wood.Contains(id))).Order());
        changes.newwoodmonsters_ = new LinkedList<WoodMonsterPack>(woodMonsters.OrderBy(monster => monster.id_));
        changes.syncinfolist_ = PursesFor(seat);
        changes.leavedplayers_ = Left();
        changes.kingsynck_ = KingsForLate();
        return changes;
    }

    /// <summary>The fighters whom a client shows too much, not at all or in another place.</summary>
    private static MonsterSyncResPack Compare(MonsterSyncReqPack has, Dictionary<int, PlayerMonsterPack> fighters)
    {
        var known = has.myplayermonsters_.Select(monster => (monster.id_, monster.xpoint_, monster.zpoint_))
            .Concat(has.otherplayermonsters_.Select(monster => (monster.id_, monster.xpoint_, monster.zpoint_))).ToLookup(monster => monster.id_);
        return new MonsterSyncResPack
        {
            removedmonsters_ = new LinkedList<int>(known.Select(monster => monster.Key).Where(id => !fighters.ContainsKey(id))),
            newplayermonsters_ = new LinkedList<PlayerMonsterPack>(fighters.Values.Where(monster => !known.Contains(monster.id_)).OrderBy(monster => monster.id_)),
            movedmonsters_ = new LinkedList<PlayerMonsterPosPack>(fighters.Values
                .Where(monster => known[monster.id_].Any(place => (place.xpoint_, place.zpoint_) != (monster.xpoint_, monster.zpoint_)))
                .Select(monster => new PlayerMonsterPosPack { id_ = monster.id_, xpoint_ = monster.xpoint_, zpoint_ = monster.zpoint_ })),
        };
    }

    private static SyncPack PurseOf(Seat seat)
    {
        var purse = seat.Purse.ToPack(seat.PlayerID);
        (purse.killmonstercount_, purse.killmonstergold_) = seat.Kills;
        return purse;
    }

    /// <summary>Whoever comes late to a fight is told what kings have got in it, and takes the price from the purses then.</summary>
    private SyncPack PurseFor(Seat seat, Seat other)
    {
        var purse = PurseOf(other);
        var unheard = IsFighting ? kingOrders.Skip(seat.PaidOrders).Select(static order => order.Order).OfType<UpgradeKing.Notice>() : [];
        foreach (var upgrade in unheard.Where(upgrade => upgrade.playerID == other.PlayerID))
        {
            var (lumber, income) = PriceOf((KingMananger.UPKingType)upgrade.type);
            (purse.lumber_, purse.totalincome_) = (purse.lumber_ + lumber, purse.totalincome_ - income);
        }

        return purse;
    }

    /// <summary>His own is without what he may not have heard of yet: he would have the income of a king's level twice.</summary>
    private LinkedList<SyncPack> PursesFor(Seat seat) => new(Playing.Select(other =>
    {
        var purse = other == seat ? PurseOf(other) : PurseFor(seat, other);
        purse.totalincome_ = other == seat ? seat.KnownIncome : purse.totalincome_;
        return purse;
    }));

    private LinkedList<long> Left() => new(Seats.Where(seat => seat.HasLeft).Select(seat => seat.PlayerID));

    /// <summary>A fight is over when everybody who is here says so, or some seconds after the first.</summary>
    private void EndFight()
    {
        if (IsJudged)
        {
            EndJudgedFight();
            return;
        }

        if (kings.FirstOrDefault(king => king.Value.IsDead) is { Value: not null } fallen)
        {
            Winner = KingBattle.opposite(fallen.Key);
            return;
        }

        var reports = Playing.Where(seat => seat.Report != null).ToArray();
        firstReport ??= reports.Length > 0 ? Clock.Steady : null;
        var isOver = reports.Length > 0 && (Awaited.All(seat => seat.Report != null) || Clock.Steady - firstReport > Grace);
        if (!isOver && Clock.Steady - stepBegan < LongestFight)
        {
            return;
        }

        if (judge != null)
        {
            FinishUndecided();
            return;
        }

        var report = Choose(reports);
        FinishFight(Step == RoundStep.PK ? ResultOf(report) : (byte)0, report?.Report?.kills ?? []);
    }

    private void FinishFight(byte result, IEnumerable<SyncPack> kills)
    {
        firstReport = null;
        var wasPK = Step == RoundStep.PK;
        if (wasPK && Round == RoundPay.LastRound)
        {
            Winner = result == RoundPay.Draw ? (kings[KingPos.East].HitPoints > kings[KingPos.West].HitPoints ? KingPos.East : KingPos.West) : (KingPos)result;
            return;
        }

        EndRound(kills, wasPK, result);
    }

    private DateTime? firstReport;

    private void EndRound(IEnumerable<SyncPack> kills, bool wasPK, byte result)
    {
        var ended = data.needLevelInfo(wasPK ? -Round : Round);
        var kingGold = new[] { KingPos.East, KingPos.West }.ToDictionary(
            side => side, side => wasPK ? 0 : dead.Values.Where(monster => monster.playerid_ == (long)side).Sum(monster => monster.gold_) / Math.Max(1, Playing.Count(seat => seat.Side == side)));
        var resources = new Dictionary<long, SyncPack>();
        foreach (var seat in Playing)
        {
            var kill = kills.FirstOrDefault(kills => kills.playerid_ == seat.PlayerID);
            var killed = Math.Clamp(kill?.killmonstergold_ ?? 0, 0, Bounty());
            var gold = wasPK ? RoundPay.ofPK(ended, seat.Side, result) : killed + kingGold[seat.Side];
            seat.Kills = (kill?.killmonstercount_ ?? seat.Kills.Count, gold);
            seat.Purse.EndFight(killed, gold - killed + (wasPK ? 0 : RoundPay.ofWave(ended, seat.Purse.Income)) + SlaveGold(seat));
            seat.KnownIncome = seat.Purse.Income;
            resources[seat.PlayerID] = PurseOf(seat);
            if (!wasPK)
            {
                // Who plays two against two has two lanes, but each gets half a wave.
                seat.Rate(Round, data.troopsAgainst(Round));
            }
        }

        var isBeforePK = !wasPK && data.hasPK(Round);
        SetStep(isBeforePK || Round == RoundPay.LastRound ? Round : Round + 1, isBeforePK ? RoundStep.PKBuilding : RoundStep.Building);
        var merits = new LinkedList<PlayerRoundEndPack>(Playing.Select(static seat => new PlayerRoundEndPack { playerid_ = seat.PlayerID, exploit_ = seat.Merits }));
        foreach (var seat in Seats)
        {
            seat.RoundEnd = new EndRound.Notice(RoundNow(), merits, kingGold[seat.Side], Left(), new LinkedList<SyncPack>(resources.Values), result, KingsNow());
            if (seat.IsPlaying)
            {
                tell(seat, seat.RoundEnd);
            }
        }
    }

    /// <summary>More than all that walked the lanes can have brought one player, skills and all.</summary>
    private int Bounty()
    {
        var creeps = data.needLevelInfo(Round);
        return 1000 + (4 * ((creeps.number * Lineup.Both(OstrelTable.FourAgainstFour).Length * (data.getMonsterBasic(creeps.monsterName)?.gold ?? 0)) + woodMonsters.Sum(monster => data.needMonsterBasic(monster.name_).gold)));
    }

    /// <summary>
    /// Clients pay it themselves, for the slaves that live. Without a referee nobody tells the server who does, and it allows for all that
    /// were built.
    /// </summary>
    private int SlaveGold(Seat seat) => IsJudged && judged != null
        ? judged.Earnings.FirstOrDefault(earning => earning.PlayerID == seat.PlayerID)?.SlaveGold ?? 0
        : data.scriptData.slave.payFor([.. seat.Army.myplayermonsters_.Select(static unit => unit.name_)]);

    /// <summary>Nobody's report is a draw.</summary>
    private static byte ResultOf(Seat? seat) => seat?.Report switch
    {
        null or { myMonsters: 0, enemyMonsters: 0 } => RoundPay.Draw,
        { myMonsters: 0 } => (byte)KingBattle.opposite(seat.Side),
        _ => (byte)seat.Side,
    };

    /// <summary>
    /// What most clients say holds. Between equally many those count who have seen the whole battle, and then the lowest seat. The log
    /// names the first difference.
    /// </summary>
    private Seat? Choose(Seat[] reports)
    {
        var opinions = reports.OrderBy(seat => (seat.HasReturned, seat.Position)).GroupBy(seat => string.Join(' ', CountsOf(seat)))
            .OrderByDescending(seats => seats.Count()).Select(seats => seats.First()).ToArray();
        if (opinions.Length > 1)
        {
            TellDifference($"seat {opinions[0].Position}", CountsOf(opinions[0]), opinions[1]);
        }

        return opinions.FirstOrDefault();
    }

    private void TellDifference(string who, IEnumerable<string> truth, Seat seat)
    {
        var (said, other) = truth.Zip(CountsOf(seat)).FirstOrDefault(pair => pair.First != pair.Second);
        if (said != other)
        {
            EngineLog.Warning($"Room {Room} round {Round} {Step}: {who} says \"{said}\", seat {seat.Position} \"{other}\".");
        }
    }

    private IEnumerable<string> CountsOf(Seat seat) => CountsOf(Step == RoundStep.PK ? ResultOf(seat) : (byte)0, seat.Report?.kills ?? []);

    private static IEnumerable<string> CountsOf(byte result, IEnumerable<SyncPack> kills) =>
        kills.OrderBy(kills => kills.playerid_).Select(kills => $"player {kills.playerid_} earned {kills.killmonstergold_}").Prepend($"result {result}");
}
