using System.Diagnostics.CodeAnalysis;
using KingPos = Ostrel.KingBattle.KingPos;
using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel.Server;

/// <summary>
/// The fights as the referee computes them. His result holds: gold, kings, duels and victory. Clients only say that they have seen the end,
/// and whoever saw another one learns the truth with the round's end.
/// </summary>
internal sealed partial class BattleTable
{
    /// <summary>Orders change a running fight. So often the kings' hit points are computed anew, and once more before it is decided.</summary>
    private static readonly TimeSpan JudgeEvery = TimeSpan.FromSeconds(3);

    /// <summary>So many times as long as the referee took, a fight doesn't ask him again before it has to.</summary>
    private const int Restraint = 10;

    /// <summary>How far ahead clients are told what the kings will lose.</summary>
    private static readonly TimeSpan Foresight = TimeSpan.FromSeconds(1);

    /// <summary>A client's question may take so long to arrive. Whoever shows an earlier moment than that is behind.</summary>
    private static readonly TimeSpan UsualDelay = TimeSpan.FromSeconds(1);

    /// <summary>None where the players are believed, as in a game for one.</summary>
    private readonly Action<FightJob, Action<FightResult?>>? judge;

    private FightJob? job;
    private FightResult? judged;

    /// <summary>So many of the kings' orders are in the result, and have to be before it says that a king falls.</summary>
    private int judgedOrders, healthOrders;

    /// <summary>What treatments and levels have given the kings in this fight, each with the number and the frame of its order.</summary>
    private readonly List<(int Order, int Frame, KingPos Side, int Points)> gifts = [];
    private bool isJudging;
    private DateTime nextJudging;

    /// <summary>Nobody reports better than the referee. Where he fails the fight has no result.</summary>
    [MemberNotNullWhen(true, nameof(judge), nameof(job))]
    private bool IsJudged => judge != null && job != null;

    private void BeginJudging()
    {
        (judged, judgedOrders, healthOrders, isJudging) = (null, 0, 0, false);
        if (judge != null)
        {
            var nobody = new Seat(Seats[0].Player, []);
            job = FightJob.Of(StartFor(Seats[0], RoundNow()), Seats[0].RoundEnd, new FinishBuild.Notice(RoundNow(), ChangesFor(nobody)));
            Judge();
        }
    }

    private void Judge()
    {
        if (!IsJudged)
        {
            return;
        }

        var (fight, orders, asked) = (sequence, kingOrders.Count, Clock.Steady);
        isJudging = true;
        judge(job.With(kingOrders.Select(order => order.Order)), result =>
        {
            // Somebody may have left meanwhile, and with him the battle has ended.
            if (sequence != fight || IsOver)
            {
                return;
            }

            // Where many wait for the referees nobody asks them so often: who orders his king about all the time would keep all fights waiting.
            isJudging = false;
            nextJudging = Clock.Steady + JudgeEvery + (Restraint * (Clock.Steady - asked));
            if (result == null)
            {
                EngineLog.Error($"Room {Room} round {Round} {Step}: the referee has failed, and the fight is undecided.");
                LeaveUndecided();
                return;
            }

            (judged, judgedOrders) = (result, orders);
            FollowJudge();
            GoOn();
        });
    }

    /// <summary>The kings as they are now.</summary>
    private void FollowJudge()
    {
        if (IsFighting && IsJudged && judged != null)
        {
            var frame = FrameIn(TimeSpan.Zero);
            var now = judged.At(frame) with { Frame = frame };
            foreach (var (side, king) in kings)
            {
                king.HitPoints = HealthOf(side, now);
            }
        }
    }

    /// <summary>Whoever catches up with a fight that has run without him sees his kings as they were in the moment that he shows.</summary>
    /// <param name="shown">By the clock of the server.</param>
    private KingSyncPack KingsAt(long shown)
    {
        var kings = KingsNow();
        var ago = TimeSpan.FromMilliseconds(Math.Clamp(NetNtp.currentTimeMillis() - shown, 0, int.MaxValue));
        if (IsFighting && IsJudged && judged != null && ago > UsualDelay)
        {
            var frame = FrameIn(-ago);
            var then = judged.At(frame) with { Frame = frame };
            (kings.ekinghp_, kings.wkinghp_) = (HealthOf(KingPos.East, then), HealthOf(KingPos.West, then));
            (kings.ekinghparray_, kings.wkinghparray_) = (Foresee(KingPos.East, ago), Foresee(KingPos.West, ago));
        }

        return kings;
    }

    /// <summary>
    /// Busy sides order so often that the referee hardly ever knows all. A king who is beaten loses health meanwhile, too: as was foreseen, and
    /// with what he was given since. Only that he falls isn't said before all is known.
    /// </summary>
    private int HealthOf(KingPos side, FightResult.Health foreseen)
    {
        var given = gifts.Where(gift => gift.Side == side && (gift.Order >= judgedOrders || gift.Frame > foreseen.Frame)).Sum(static gift => gift.Points);
        return Math.Clamp(foreseen.Of(side) + given, judgedOrders < healthOrders ? 1 : 0, kings[side].Most);
    }

    /// <summary>A treatment or a level changes what the referee has foreseen.</summary>
    private void AddHealthOrder(KingPos side, int before, int frame, Message order)
    {
        gifts.Add((kingOrders.Count, frame, side, kings[side].HitPoints - before));
        kingOrders.Add((frame, order));
        healthOrders = kingOrders.Count;
    }

    /// <summary>What a king's hit points will be, with the milliseconds until then.</summary>
    /// <param name="ago">For whoever shows an earlier moment.</param>
    private LinkedList<KingHPPack> Foresee(KingPos side, TimeSpan ago = default)
    {
        if (!IsFighting || !IsJudged || judged == null)
        {
            return [];
        }

        var (now, then) = (FrameIn(-ago), FrameIn(Foresight - ago));
        return new(judged.Kings.Where(health => health.Frame > now && health.Frame <= then)
            .Select(health => new KingHPPack { delayms_ = (short)(FrameManager.fixedFrameToMS(health.Frame - now) / Clock.Pace), hp_ = HealthOf(side, health) }));
    }

    private void EndJudgedFight()
    {
        var now = FrameIn(TimeSpan.Zero);
        if (judged == null || isJudging)
        {
            return;
        }

        var isDecided = now >= judged.Frames;
        if ((isDecided || Clock.Steady >= nextJudging) && kingOrders.Skip(judgedOrders).Any(order => order.Frame < judged.Frames))
        {
            Judge();
            return;
        }

        if (!isDecided)
        {
            return;
        }

        // The last blows may have landed since the table has looked.
        FollowJudge();
        if (judged.Fallen != KingPos.Unk)
        {
            Winner = KingBattle.opposite(judged.Fallen);
            return;
        }

        var late = TimeSpan.FromSeconds((double)(now - judged.Frames) / FrameManager.kFixedFrameCount / Clock.Pace);
        if (Awaited.All(seat => seat.Report != null) || late > Grace)
        {
            TakeDead(judged.Deaths.Select(death => new DeadInfoPack { id_ = death.Monster, gold_ = death.Gold, playerid_ = death.Killer }));
            SyncPack[] resources = [.. judged.Earnings.Select(ToResources)];
            foreach (var seat in Playing.Where(seat => seat.Report != null))
            {
                TellDifference("the referee", CountsOf(judged.PKWinner, resources), seat);
            }

            FinishFight(judged.PKWinner, resources);
        }
    }

    /// <summary>Whoever finds an army that no referee can compute must gain nothing by it: the kings are as the fight has found them.</summary>
    private void LeaveUndecided()
    {
        (job, judged) = (null, null);
        kings[KingPos.East].HitPoints = Math.Max(kings[KingPos.East].HitPoints, kingsAtFight.ekinghp_);
        kings[KingPos.West].HitPoints = Math.Max(kings[KingPos.West].HitPoints, kingsAtFight.wkinghp_);
    }

    /// <summary>Neither side has won, and everybody is paid for the creeps that came to him, whatever he says.</summary>
    private void FinishUndecided()
    {
        var creeps = data.needLevelInfo(Round);
        var gold = Step == RoundStep.PK ? 0 : creeps.number * (data.getMonsterBasic(creeps.monsterName)?.gold ?? 0);
        FinishFight(Step == RoundStep.PK ? RoundPay.Draw : (byte)0, [.. Playing.Select(seat => ToResources(new FightResult.Earning(seat.PlayerID, gold, 0, 0)))]);
    }

    private SyncPack ToResources(FightResult.Earning earning) => new()
    {
        playerid_ = earning.PlayerID,
        killmonstergold_ = earning.Gold,
        killmonstercount_ = earning.Count + (Seats.FirstOrDefault(seat => seat.PlayerID == earning.PlayerID)?.Kills.Count ?? 0),
    };
}
