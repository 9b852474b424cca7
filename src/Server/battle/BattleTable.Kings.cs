using KingOP = Ostrel.KingBattle.KingOPType;
using KingPos = Ostrel.KingBattle.KingPos;

namespace Ostrel.Server;

/// <summary>The kings: hits, upgrades, treatments and who steers them.</summary>
internal sealed partial class BattleTable
{
    /// <summary>Auras and lucky strikes don't make more of an attack.</summary>
    private const int MostOfAttack = 3;

    public SyncKings.Answer SyncKings(Seat seat, SyncKings sync)
    {
        FollowJudge();
        if (IsFighting && judge == null && sync.round == Round && sync.attacks != null)
        {
            // Everybody sees the same fight: half of them have to say it, which is one of two.
            var needed = Math.Max(1, (Awaited.Count() + 1) / 2);
            kings[KingPos.East].Take(seat.Position, (sync.attacks.attackekings_ ?? []).Where(attack => CanBe(attack, KingPos.East)), needed, CanStrike);
            kings[KingPos.West].Take(seat.Position, (sync.attacks.attackwkings_ ?? []).Where(attack => CanBe(attack, KingPos.West)), needed, CanStrike);
            TakeDead((sync.attacks.deadmonsters_ ?? []).Where(monster => KindOf(monster.id_) != null));
        }

        LinkedList<long> healers(KingPos side) => new(Seats.Where(seat => seat.HasTreatedKing && seat.Side == side).Select(seat => seat.PlayerID));
        var answer = new SyncKings.Answer(RoundNow(), healers(KingPos.East), healers(KingPos.West), sync.attacks == null ? KingsNow() : KingsAt(sync.attacks.sendingtimems_));
        GoOn();
        return answer;
    }

    private void TakeDead(IEnumerable<DeadInfoPack> monsters)
    {
        foreach (var monster in monsters)
        {
            monster.gold_ = Math.Min(monster.gold_, (short)(KindOf(monster.id_)?.gold ?? 0));
            dead.TryAdd(monster.id_, monster);

            // Others who fall there are fighters who came to help the king, and what was sent against him: their numbers name who did that.
            if (Table.typeOf(monster.id_) == Table.IDType.ComputeMonster && GuardOf(Table.seatOf(monster.id_)) is { } leaky)
            {
                leaky.LastLeak = Round;
            }
        }
    }

    /// <summary>Who plays two against two guards the next lane as well.</summary>
    private Seat? GuardOf(int lane) =>
        Seats.FirstOrDefault(seat => seat.Position == lane || (Rule == OstrelTable.TwoAgainstTwo && seat.Position + 1 == lane));

    /// <summary>Kings are hit by what was sent against their side, and by creeps that got through its lanes.</summary>
    private bool CanBe(MonsterAttackPack attack, KingPos king)
    {
        // Who plays two against two has two lanes, and nobody sits at the second.
        var isOfSide = Seat.SideOf(Table.seatOf(attack.id_)) == king;
        return KindOf(attack.id_) is { } kind && isOfSide != kind.isWoodMonster && -attack.attack_ <= MostOfAttack * kind.maxAttack;
    }

    private bool CanStrike(MonsterAttackPack attack) => KindOf(attack.id_) is { } kind && strikes.Allows(attack.id_, kind, data.needLevelInfo(Round).number);

    /// <summary>Of what walks the lanes in this fight; none for what doesn't.</summary>
    private MonsterBasic? KindOf(int unit) => Table.typeOf(unit) switch
    {
        Table.IDType.PlayerCreatedMonster => woodMonsters.Find(monster => monster.id_ == unit) is { } sent ? data.getMonsterBasic(sent.name_) : null,
        Table.IDType.ComputeMonster => data.getMonsterBasic(data.needLevelInfo(Round).monsterName),
        _ => null,
    };

    /// <summary>A king's level costs lumber and adds to the income of who buys it.</summary>
    public (int Lumber, int Income) PriceOf(KingMananger.UPKingType type) =>
        data.scriptData.kingUpgradeInfo.priceOf(type) is { } price ? (price.lumber, price.income) : throw new Refusal();

    public bool Pay(Seat seat, KingMananger.UPKingType type) => PriceOf(type) is var (lumber, income) && seat.Ledger.Invest(lumber, income);

    /// <summary>Two may want a king's last level in the same moment.</summary>
    public void PayBack(Seat seat, KingMananger.UPKingType type)
    {
        var (lumber, income) = PriceOf(type);
        seat.Ledger.Invest(-lumber, -income);
    }

    /// <returns>What the player hears of it; none when the king has the highest level already.</returns>
    public UpgradeKing.Notice? Upgrade(Seat seat, byte type, long operationID)
    {
        var before = kings[seat.Side].HitPoints;
        var level = kings[seat.Side].Upgrade((KingMananger.UPKingType)type, Round);
        if (level == 0)
        {
            return null;
        }

        var frame = NextOrderFrame(kings[seat.Side]);
        var order = new UpgradeKing.Notice(seat.PlayerID, (byte)seat.Side, type, level, 0, null, frame, RoundNow());
        AddHealthOrder(seat.Side, before, frame, order);
        var notice = order with { kings = KingsNow() };
        var own = notice with { operationID = operationID + 1 };
        TellOthers(seat, notice);
        tell(seat, own);
        return own;
    }

    /// <summary>So many seconds of the running step.</summary>
    private int recovered;

    /// <summary>By the frames that the step has lasted, as everywhere. In a judged fight the referee does it.</summary>
    private void RecoverKings()
    {
        for (var seconds = FrameIn(TimeSpan.Zero) / FrameManager.kFixedFrameCount; recovered < seconds && !(IsFighting && IsJudged); recovered++)
        {
            foreach (var king in kings.Values)
            {
                king.Recover();
            }
        }
    }

    public void UpgradeForComputers(KingPos side) => computers.UpgradeKing(side);

    public KingState KingOf(KingPos side) => kings[side];

    /// <summary>None before the round in which kings learn theirs.</summary>
    public string? KingSkill(KingPos side, int round) => round >= rules.KingSkillRound ? kingSkills[side] : null;

    /// <summary>Each player may do it once.</summary>
    public void Treat(Seat seat)
    {
        var succeeds = !seat.HasTreatedKing && !kings[seat.Side].IsDead;
        if (succeeds)
        {
            seat.HasTreatedKing = true;
            var before = kings[seat.Side].HitPoints;
            kings[seat.Side].Heal(data.scriptData.kingUpgradeInfo.kingTreatAddHP);
            var frame = NextOrderFrame(kings[seat.Side]);
            AddHealthOrder(seat.Side, before, frame, new TreatKing.Notice(seat.PlayerID, (byte)seat.Side, 1, null, frame));
        }

        TellAll(new TreatKing.Notice(seat.PlayerID, (byte)seat.Side, (byte)(succeeds ? 1 : 0), KingsNow(), 0));
    }

    /// <summary>
    /// Who steers a king is asked before another takes him over. He is asked for one player at a time, and gives the king to that one, who may
    /// have lost his link meanwhile: then whoever asks next gets him at once.
    /// </summary>
    public void Control(Seat seat, ControlKing control)
    {
        var king = kings[seat.Side];
        var grabber = 0L;
        switch ((KingOP)control.operation)
        {
            case KingOP.Request when !IsHere(king.Controller):
                king.Controller = seat.PlayerID;
                break;
            case KingOP.Request when king.Controller != seat.PlayerID:
                grabber = king.Asker = IsHere(king.Asker) ? king.Asker : seat.PlayerID;
                break;
            case KingOP.GiveUp when king.Controller == seat.PlayerID && king.Asker != 0:
                (king.Controller, king.Asker) = (king.Asker, 0);
                break;
            case KingOP.Hold when king.Controller == seat.PlayerID:
                king.Asker = 0;
                break;
        }

        TellAll(new ControlKing.Notice(Round, (byte)seat.Side, control.operation, king.Controller, grabber));
    }

    /// <summary>Whoever has lost his link can't answer.</summary>
    private bool IsHere(long player) => Awaited.Any(other => other.PlayerID == player);

    /// <summary>Somebody may have taken the king while this player was away, and a new client doesn't know that it commands him.</summary>
    private void TellController(Seat seat)
    {
        var controller = kings[seat.Side].Controller;
        if (controller != 0)
        {
            tell(seat, new ControlKing.Notice(Round, (byte)seat.Side, (byte)KingOP.Request, controller, 0));
        }
    }

    private KingSyncPack KingsNow()
    {
        var (east, west) = (kings[KingPos.East], kings[KingPos.West]);
        return new KingSyncPack
        {
            ekinghp_ = east.HitPoints,
            ekinghplv_ = east.HealthLevel,
            ekinghprecoverlv_ = east.RecoveryLevel,
            ekingattacklv_ = east.AttackLevel,
            wkinghp_ = west.HitPoints,
            wkinghplv_ = west.HealthLevel,
            wkinghprecoverlv_ = west.RecoveryLevel,
            wkingattacklv_ = west.AttackLevel,
            ekinghparray_ = Foresee(KingPos.East),
            wkinghparray_ = Foresee(KingPos.West),
            deadmonsters_ = [],
            serverms_ = NetNtp.currentTimeMillis(),
        };
    }
}
