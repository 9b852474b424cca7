using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel.Server;

/// <summary>
/// What players order while they build. Nothing reaches the others that an honest client can't send. What stands on the table in the end
/// each client says when it ends its build step.
/// </summary>
internal sealed partial class BattleTable
{
    private static readonly Lazy<MapPlan> smallMap = new(static () => MapPlan.read(true)), largeMap = new(static () => MapPlan.read(false));

    /// <summary>Before the first battle needs them: nobody waits for a file.</summary>
    public static void LoadMaps() => _ = (smallMap.Value, largeMap.Value);

    /// <summary>A creep that is ordered in a fight may be heard of so long after it: clients say it again after three seconds.</summary>
    private static readonly TimeSpan OnTheWay = TimeSpan.FromSeconds(4);

    private MapPlan Map => (Rule == OstrelTable.OneAgainstOne ? smallMap : largeMap).Value;

    public void Build(Seat seat, BuildFighter order) =>
        Enter(seat, 0, order.monster, order.round, (unit, round) => new BuildFighter.Notice(seat.PlayerID, unit, round, order.gold, order.food, order.troops));

    public void Upgrade(Seat seat, UpgradeFighter order) =>
        Enter(seat, order.fromMonsterID, order.monster, order.round, (unit, round) => new UpgradeFighter.Notice(seat.PlayerID, order.fromMonsterID, unit, round, order.gold, order.food, order.troops));

    public void Move(Seat seat, MoveFighter order)
    {
        CheckOwn(seat, order.monsterID);
        if (order.monster == null || order.monster.id_ != order.monsterID || !IsInField(seat, order.monster))
        {
            throw new Refusal();
        }

        if (IsNow(order.round) && IsBuilding)
        {
            if (seat.Ordered.TryGetValue(order.monsterID, out var unit))
            {
                seat.Ordered[order.monsterID] = new PlayerMonsterPack
                {
                    id_ = unit.id_,
                    name_ = unit.name_,
                    level_ = unit.level_,
                    equipment_ = unit.equipment_,
                    xpoint_ = order.monster.xpoint_,
                    zpoint_ = order.monster.zpoint_,
                };
            }

            TellOthers(seat, new MoveFighter.Notice(seat.PlayerID, order.monsterID, order.monster, order.round, order.gold, order.food, order.troops));
        }
    }

    public void Sell(Seat seat, SellFighter order)
    {
        CheckOwn(seat, order.monsterID);
        if (!IsNow(order.round) || !IsBuilding)
        {
            throw new Refusal();
        }

        if (seat.Ordered.Remove(order.monsterID, out var sold) && seat.Veterans.Contains(order.monsterID))
        {
            seat.Ledger.SaleLoss += seat.Ledger.LossBySale(sold);
        }

        TellOthers(seat, new SellFighter.Notice(seat.PlayerID, order.monsterID, order.round, order.gold, order.food, order.troops));
    }

    public void SendWoodMonster(Seat seat, SendWoodMonster order)
    {
        CheckOwn(seat, order.monster?.id_);
        var wasInWave = order.round != null && IsOfLastWave(order.round);
        if (order.round is { } round && (round.curround_, round.step_ >= (byte)RoundStep.PKBuilding).CompareTo((Round, Step >= RoundStep.PKBuilding)) < 0
            && !wasInWave && !IsOfLastFight(round))
        {
            // A fight has ended since. Whoever has missed it has his wood back, and anybody else tells of the creep when he ends his build step.
            return;
        }

        // Whoever was sold comes back if nobody believes the report about it.
        if (order.monster == null || seat.Ordered.ContainsKey(order.monster.id_) || seat.Army.myplayermonsters_.Any(unit => unit.id_ == order.monster.id_)
            || IsAnother(seat, order.monster) || !IsOffered(order.monster.name_) || !seat.Ledger.Pay(order.monster, wasInWave))
        {
            throw new Refusal();
        }

        // The report at the end of his build step was faster, and everybody has met it: as a new one it would wait in their fields for ever.
        if (spentWood.Contains(order.monster.id_))
        {
            return;
        }

        if (!seat.Sent.Exists(sent => sent.Creep.id_ == order.monster.id_))
        {
            seat.Sent.Add((order.monster, RoundNow()));
        }

        TellAll(new SendWoodMonster.Notice(seat.PlayerID, new LinkedList<WoodMonsterPack>([Send(seat, order.monster)]), order.round ?? RoundNow(), order.lumber, order.income));
    }

    private bool IsOffered(string creep) => data.scriptData.isOffered(creep, Round);

    /// <summary>
    /// Creeps that are sent in a fight walk in the next one. Until that begins they are in time, however late one hears of them. Later they are
    /// like those that he sends now: he was away while the others built, but his client has missed no fight, and has spent the wood.
    /// </summary>
    private bool IsOfLastFight(RoundInfoPack round) => Step is RoundStep.Building or RoundStep.Battle && round.curround_ == Round - 1
        && (RoundStep)round.step_ == (data.hasPK(round.curround_) ? RoundStep.PK : RoundStep.Battle);

    /// <summary>He sent it before he heard that the wave was over, and his client was paid for it. A showdown pays no income.</summary>
    private bool IsOfLastWave(RoundInfoPack round) => (RoundStep)round.step_ == RoundStep.Battle && IsBuilding && Clock.Steady - stepBegan < OnTheWay
        && (Step == RoundStep.PKBuilding ? round.curround_ == Round : IsOfLastFight(round));

    private bool IsInField(Seat seat, PlayerMonsterPack unit) => Map.seatOf(seat.Position).holds(new AstarDef.V2(unit.xpoint_, unit.zpoint_));

    /// <summary>Creeps, and whom skills call, have numbers of their own at each seat.</summary>
    private static bool IsOwn(Seat seat, int unit) => Table.seatOf(unit) == seat.Position && Table.typeOf(unit) == Table.IDType.PlayerCreatedMonster;

    private static void CheckOwn(Seat seat, int? unit)
    {
        if (unit is not { } id || !IsOwn(seat, id))
        {
            throw new Refusal();
        }
    }

    /// <summary>Who orders something in the last moment may be heard after it. What he has got then is in his report.</summary>
    private void Enter(Seat seat, int replaced, PlayerMonsterPack? unit, RoundInfoPack? round, Func<PlayerMonsterPack, RoundInfoPack, Message> toNotice)
    {
        CheckOwn(seat, unit?.id_);
        if (replaced != 0)
        {
            CheckOwn(seat, replaced);
        }

        if (unit == null || !seat.Ledger.MayHave(unit.name_) || !IsInField(seat, unit) || woodTargets.ContainsKey(unit.id_))
        {
            throw new Refusal();
        }

        if (!IsNow(round) || !IsBuilding)
        {
            return;
        }

        if (IsAnother(seat, unit))
        {
            throw new Refusal();
        }

        var old = seat.Ordered.GetValueOrDefault(replaced);
        if (old != null && !FormsOf(old.name_).Contains(unit.name_))
        {
            throw new Refusal();
        }

        seat.Ordered.Remove(replaced);
        seat.Ordered[unit.id_] = Dress(seat, unit);
        if (seat.Ledger.IsInDebt)
        {
            seat.Ordered.Remove(unit.id_);
            if (old != null)
            {
                seat.Ordered[replaced] = old;
            }

            throw new Refusal(Refusal.BadRequest, "He can't pay for it.");
        }

        if (seat.Veterans.Contains(replaced))
        {
            seat.Veterans.Add(unit.id_);
        }

        TellOthers(seat, toNotice(unit, round));
    }

    /// <summary>
    /// The others know a fighter by his number, and show what they were told of him. Whoever becomes another one gets a new number, as does a hero with
    /// each level.
    /// </summary>
    private bool IsAnother(Seat seat, PlayerMonsterPack unit) => seat.Ordered.TryGetValue(unit.id_, out var known)
        && (known.name_ != unit.name_ || (known.level_ != unit.level_ && data.getMonsterBasic(unit.name_)?.isHero == true));

    private static bool IsAnother(Seat seat, WoodMonsterPack creep) =>
        seat.Sent.Select(static sent => sent.Creep).Concat(seat.Army.mywoodmonsters_).Any(sent => sent.id_ == creep.id_ && sent.name_ != creep.name_);

    /// <summary>A build step begins with the army that the last one has left, and whoever comes back in the midst of it with the one that he had.</summary>
    private void BeginOrdering(Seat seat)
    {
        if (seat.Purse is Ledger ledger)
        {
            ledger.SaleLoss = 0;
        }

        seat.Ordered.Clear();
        seat.Veterans.IntersectWith(seat.Army.myplayermonsters_.Select(static unit => unit.id_));
        foreach (var unit in seat.Army.myplayermonsters_)
        {
            seat.Ordered[unit.id_] = unit;
            if (fighters.ContainsKey(unit.id_) || !Table.isRecruit(unit.id_, data.needMonsterBasic(unit.name_), Round, Step))
            {
                seat.Veterans.Add(unit.id_);
            }
        }
    }

    /// <summary>
    /// What it has cost him that some are gone who were in the last fight, whether he has told of their sale or not. Who has become another one is
    /// still there.
    /// </summary>
    private long LostBySales(Seat seat, MonsterSyncReqPack army)
    {
        var before = seat.Army.myplayermonsters_;
        var newcomers = army.myplayermonsters_.ExceptBy(before.Select(static unit => unit.id_), static unit => unit.id_).ToList();
        var lost = 0L;

        // The dearest first: they can become the fewest kinds, and nobody else may take their heirs.
        foreach (var gone in before.Where(unit => seat.Veterans.Contains(unit.id_)).ExceptBy(army.myplayermonsters_.Select(static unit => unit.id_), static unit => unit.id_)
            .OrderByDescending(unit => (int)data.needMonsterBasic(unit.name_).destroyGold))
        {
            // Whoever tells of thousands must not keep the others waiting.
            string[] forms = [.. FormsOf(gone.name_)];
            var heir = newcomers.FindIndex(unit => forms.Contains(unit.name_));
            if (heir >= 0)
            {
                seat.Veterans.Add(newcomers[heir].id_);
                newcomers.RemoveAt(heir);
            }
            else
            {
                lost += seat.Ledger.LossBySale(gone);
            }
        }

        return lost;
    }

    /// <summary>What a fighter is, and all that upgrades can make of him. A hero stays what he is with each level.</summary>
    private IEnumerable<string> FormsOf(string kind) => [kind, .. (data.getMonsterBasic(kind)?.upgradeMonsterNames ?? []).SelectMany(FormsOf)];

    /// <summary>
    /// Whoever is lost before he ends his build step has told of each fighter that he built. They stand in the fight, and he has paid for them.
    /// </summary>
    private void TakeOrdered(Seat seat)
    {
        if (seat.Level != null || seat.HasReported)
        {
            return;
        }

        var army = new MonsterSyncReqPack { myplayermonsters_ = new LinkedList<PlayerMonsterPack>(seat.Ordered.Values), mywoodmonsters_ = seat.Army.mywoodmonsters_ };
        if ((seat.Ledger.Doubt(army, seat.Ledger.SaleLoss) ?? Twins(army) ?? Crowd(army.myplayermonsters_)) == null)
        {
            seat.Ledger.Take(army, seat.Ledger.SaleLoss);
            seat.Army = army;
        }

        BeginOrdering(seat);
    }
}
