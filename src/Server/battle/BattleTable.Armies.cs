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
            var worth = seat.Ledger.WorthOf([sold]);
            seat.SaleLoss += worth - (worth / 2);
        }

        TellOthers(seat, new SellFighter.Notice(seat.PlayerID, order.monsterID, order.round, order.gold, order.food, order.troops));
    }

    public void SendWoodMonster(Seat seat, SendWoodMonster order)
    {
        CheckOwn(seat, order.monster?.id_);
        if (order.round is { } round && (round.curround_, round.step_ >= (byte)RoundStep.PKBuilding).CompareTo((Round, Step >= RoundStep.PKBuilding)) < 0 && !IsOfLastFight(round))
        {
            // A fight has ended since. Whoever has missed it has his wood back, and anybody else tells of the creep when he ends his build step.
            return;
        }

        if (order.monster == null || seat.Ordered.ContainsKey(order.monster.id_)
            || data.monsterBasicDic.GetValueOrDefault(order.monster.name_) is not { isWoodMonster: true } || !seat.Ledger.Pay(order.monster))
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

    /// <summary>Creeps that are sent in a fight walk in the next one. Until that begins they are in time, however late one hears of them.</summary>
    private bool IsOfLastFight(RoundInfoPack round) => Step == RoundStep.Building && round.curround_ == Round - 1
        && (RoundStep)round.step_ == (data.hasPK(round.curround_) ? RoundStep.PK : RoundStep.Battle);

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

        var old = seat.Ordered.GetValueOrDefault(replaced);
        seat.Ordered.Remove(replaced);
        seat.Ordered[unit.id_] = Dress(seat, unit);
        if (!seat.Ledger.CanPay(seat.Ordered.Values))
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

    /// <summary>A build step begins with the army that the last one has left, and whoever comes back in the midst of it with the one that he had.</summary>
    private void BeginOrdering(Seat seat)
    {
        seat.SaleLoss = 0;
        seat.Ordered.Clear();
        seat.Veterans.Clear();
        foreach (var unit in seat.Army.myplayermonsters_)
        {
            seat.Ordered[unit.id_] = unit;
            if (!Table.isRecruit(unit.id_, data.needMonsterBasic(unit.name_), Round, Step))
            {
                seat.Veterans.Add(unit.id_);
            }
        }
    }

    /// <summary>
    /// Whoever is lost before he ends his build step has told of each fighter that he built. They stand in the fight, and he has paid for them.
    /// </summary>
    private void TakeOrdered(Seat seat)
    {
        if (seat.Level != null || seat.HasReported || seat.Ordered.Values.SequenceEqual(seat.Army.myplayermonsters_))
        {
            return;
        }

        var army = new MonsterSyncReqPack { myplayermonsters_ = new LinkedList<PlayerMonsterPack>(seat.Ordered.Values), mywoodmonsters_ = seat.Army.mywoodmonsters_ };
        var purse = PurseOf(seat);

        // His client may know of a little more gold, as at the end of a build step.
        var missing = Math.Max(0, -purse.gold_);
        purse.gold_ += missing;
        if ((seat.Ledger.Doubt(purse, army) ?? Twins(army) ?? Crowd(army.myplayermonsters_)) == null)
        {
            var (worth, paid, food) = OrdersOf(seat);
            seat.Ledger.Build(worth, paid - missing);
            seat.Resources.gold_ -= (int)paid - missing;
            seat.Resources.food_ += food;
            seat.Resources.troops_ = purse.troops_;
            seat.Army = army;
        }

        BeginOrdering(seat);
    }

    /// <summary>How much more his army is worth and eats by his orders in this build step, and what he has less for it.</summary>
    private (long Worth, long Paid, int Food) OrdersOf(Seat seat)
    {
        if (seat.HasReported)
        {
            return default;
        }

        var worth = seat.Ledger.WorthOf(seat.Ordered.Values) - seat.Ledger.WorthOf(seat.Army.myplayermonsters_);
        return (worth, worth + seat.SaleLoss, foodOf(seat.Ordered.Values) - foodOf(seat.Army.myplayermonsters_));

        int foodOf(IEnumerable<PlayerMonsterPack> fighters) => fighters.Sum(unit => (int)data.needMonsterBasic(unit.name_).destroyFood);
    }
}
