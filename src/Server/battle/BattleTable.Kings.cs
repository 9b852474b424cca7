using KingOP = Ostrel.Game.KingBattle.KingOPType;
using KingPos = Ostrel.Game.KingBattle.KingPos;

namespace Ostrel.Server;

/// <summary>The kings: hits, upgrades, treatments and who steers them.</summary>
internal sealed partial class BattleTable
{
    public SyncKings.Answer SyncKings(SyncKings sync)
    {
        if (IsFighting && sync.round == Round && sync.attacks != null)
        {
            kings[KingPos.East].Take(sync.attacks.attackekings_);
            kings[KingPos.West].Take(sync.attacks.attackwkings_);
            foreach (var monster in sync.attacks.deadmonsters_ ?? [])
            {
                dead.TryAdd(monster.id_, monster);
                if (Seats.FirstOrDefault(seat => seat.Position == Table.seatOf(monster.id_)) is { } leaky)
                {
                    leaky.LastLeak = Round;
                }
            }
        }

        LinkedList<long> healers(KingPos side) => new(Seats.Where(seat => seat.HasTreatedKing && seat.Side == side).Select(seat => seat.PlayerID));
        var answer = new SyncKings.Answer(RoundNow(), healers(KingPos.East), healers(KingPos.West), KingsNow());
        GoOn();
        return answer;
    }

    /// <summary>A king's level costs lumber and adds to the income of who buys it.</summary>
    public (int Lumber, int Income) PriceOf(KingMananger.UPKingType type)
    {
        var costs = data.scriptData.kingUpgradeInfo;
        return type switch
        {
            KingMananger.UPKingType.UpHP => (costs.upHPNeedLumber, costs.upHPAddGold),
            KingMananger.UPKingType.UpRecover => (costs.upHPRecoverNeedLumber, costs.upHPRecoverAddGold),
            _ => (costs.upAttackNeedLumber, costs.upAttackAddGold),
        };
    }

    public bool Pay(Seat seat, KingMananger.UPKingType type) => PriceOf(type) is var (lumber, income) && seat.Ledger.Spend(lumber, income);

    /// <summary>False when the king has the highest level already.</summary>
    public bool Upgrade(Seat seat, byte type, long operationID)
    {
        var level = kings[seat.Side].Upgrade((KingMananger.UPKingType)type, Round);
        if (level == 0)
        {
            return false;
        }

        foreach (var other in Playing)
        {
            tell(other, new UpgradeKing.Notice(seat.PlayerID, (byte)seat.Side, type, level, other == seat ? operationID + 1 : 0, KingsNow()));
        }

        return true;
    }

    public void UpgradeForComputers(KingPos side) => computers.UpgradeKing(side);

    public KingState KingOf(KingPos side) => kings[side];

    /// <summary>None before the round in which kings learn theirs.</summary>
    public string KingSkill(KingPos side, int round) => round >= rules.KingSkillRound ? kingSkills[side] : null;

    /// <summary>Each player may do it once.</summary>
    public void Treat(Seat seat)
    {
        var succeeds = !seat.HasTreatedKing && !kings[seat.Side].IsDead;
        if (succeeds)
        {
            seat.HasTreatedKing = true;
            kings[seat.Side].Heal(data.scriptData.kingUpgradeInfo.kingTreatAddHP);
        }

        TellAll(new TreatKing.Notice(seat.PlayerID, (byte)seat.Side, (byte)(succeeds ? 1 : 0), KingsNow()));
    }

    /// <summary>Who steers a king is asked before another takes him over.</summary>
    public void Control(Seat seat, ControlKing control)
    {
        var king = kings[seat.Side];
        var grabber = 0L;
        switch ((KingOP)control.operation)
        {
            case KingOP.Request when king.Controller == 0 || Playing.All(other => other.PlayerID != king.Controller):
                king.Controller = seat.PlayerID;
                break;
            case KingOP.Request:
                grabber = kingGrabber = seat.PlayerID;
                break;
            case KingOP.GiveUp when king.Controller == seat.PlayerID:
                king.Controller = kingGrabber;
                break;
        }

        TellAll(new ControlKing.Notice(Round, (byte)seat.Side, control.operation, king.Controller, grabber));
    }

    private long kingGrabber;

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
            ekinghparray_ = [],
            wkinghparray_ = [],
            deadmonsters_ = new LinkedList<DeadInfoPack>(dead.Values),
            serverms_ = NetNtp.currentTimeMillis(),
        };
    }
}
