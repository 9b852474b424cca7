using KingPos = Ostrel.KingBattle.KingPos;
using RoundStep = Ostrel.CommandLayer.RoundStep;

namespace Ostrel.Server;

/// <summary>
/// How a client gets into a battle, at its beginning or later. Whoever has missed news is told the latest round's end with the
/// running step: his client leaps there. While the others build it asks what stands on the table, and its player builds on. In a fight it ends its
/// build step within a second, and learns that from the answer.
/// </summary>
internal sealed partial class BattleTable
{
    private static readonly TimeSpan RemindEvery = TimeSpan.FromSeconds(2);

    private readonly Dictionary<KingPos, string> kingSkills;

    private static string DrawKingSkill()
    {
        string[] skills = [KingMananger.King_Immo, KingMananger.King_QuakeGround, KingMananger.king_ShockWave];
        return skills[Random.Shared.Next(skills.Length)];
    }

    /// <summary>A client can open a battle in its first round only. With an army elsewhere it has no time to build there.</summary>
    private void Welcome(Seat seat, bool isFirst)
    {
        if (IsBuilding)
        {
            TakeOrdered(seat);

            // He may have ended it before, and builds on.
            (seat.HasReported, seat.HasBuilt) = (false, false);
        }

        (seat.IsReturning, seat.HasAsked) = (!isFirst, false);
        seat.HasReturned |= !isFirst;
        seat.BuiltStep = default;
        seat.PaidOrders = kingOrders.Count;
        seat.KnownIncome = seat.Ledger.Income;
        seat.Ledger.Forget();
        seat.Shown = Seat.WithLists(new MonsterSyncReqPack());
        var round = RoundToOpen();
        if (Round == 1 && IsBuilding && !isFirst)
        {
            // No round has ended yet whose end would tell him to ask for his army.
            seat.RoundEnd = new EndRound.Notice(round, [], 0, Left(), new LinkedList<SyncPack>(Playing.Select(PurseOf)), 0, KingsNow());
        }

        tell(seat, StartFor(seat, round));
        foreach (var healer in Seats.Where(static other => other.HasTreatedKing))
        {
            tell(seat, new TreatKing.Notice(healer.PlayerID, (byte)healer.Side, TreatKing.Earlier, null, 0));
        }
    }

    /// <summary>Clients open a battle in its first build step, and leap from there.</summary>
    private RoundInfoPack RoundToOpen()
    {
        var round = RoundNow();
        if (Round > 1 || Step != RoundStep.Building)
        {
            (round.curround_, round.step_, round.roundtimeleft_) = (1, (byte)RoundStep.Building, 1);
        }

        return round;
    }

    private void Watch(Seat seat, DateTime now)
    {
        var isHere = seat.Client?.IsHere == true && seat.Client.PlayerID == seat.PlayerID && !seat.IsInLobby;
        if (isHere && (seat.LostSince != null || seat.DeadLinks != seat.Client!.DeadLinks || seat.TableLinks < seat.Client.TableLinks))
        {
            (seat.DeadLinks, seat.TableLinks) = (seat.Client!.DeadLinks, Math.Max(seat.TableLinks, seat.Client.TableLinks));
            seat.IsBehind = true;
            TellController(seat);
        }

        seat.LostSince = isHere ? null : seat.LostSince ?? now;
        if (!isHere && now >= seat.NextInvitation)
        {
            // The title drops what comes before the lobby is open, and each second there is one that the battle goes on without him.
            seat.NextInvitation = now + RemindEvery;
            seat.Invite?.Invoke();
        }

        if (seat.IsBehind && isHere && now >= seat.NextReminder)
        {
            seat.NextReminder = now + RemindEvery;

            // Until he has ended the build step he shows what nobody here knows of. He hears of the fight when he does.
            if (IsFighting && seat.BuiltStep == LatestBuildStep)
            {
                TellWaiting(seat);
                tell(seat, new FinishBuild.Notice(RoundNow(), ChangesFor(seat)));
                TellOrders(seat, KingsNow());
            }
            else
            {
                TellRound(seat);
            }
        }
    }

    /// <summary>
    /// Creeps that are sent in a fight walk in the next one. Whoever comes late to it doesn't show them, and who has started his game anew has to know
    /// when he has sent his.
    /// </summary>
    private void TellWaiting(Seat seat)
    {
        foreach (var (other, sent) in Playing.SelectMany(static other => other.Sent.Select(sent => (other, sent))))
        {
            var purse = other.Purse;
            tell(seat, new SendWoodMonster.Notice(other.PlayerID, new LinkedList<WoodMonsterPack>([Send(other, sent.Creep)]), sent.Round, purse.Lumber, purse.Income));
        }
    }

    /// <summary>Brings the client of who has missed a round's end, or the beginning of the battle, to the running step.</summary>
    private void TellRound(Seat seat)
    {
        if (seat.RoundEnd == null)
        {
            tell(seat, StartFor(seat, RoundToOpen()));
        }
        else
        {
            var purse = PurseFor(seat, seat);
            purse.lumber_ += seat.Ledger.LumberBegun;
            LinkedList<SyncPack> purses = new(seat.RoundEnd.resources.Select(other => other.playerid_ == seat.PlayerID ? purse : other));
            tell(seat, seat.RoundEnd with { round = RoundNow(), resources = purses, kings = IsFighting ? kingsAtFight : KingsNow() });
        }
    }

    /// <summary>None before the result is on disk. Whoever was away names the round in which the battle has ended, not the one in which he was lost.</summary>
    public void TellResult(Seat seat)
    {
        if (seat.Result != null)
        {
            if (seat.IsBehind || seat.LostSince != null)
            {
                TellRound(seat);
            }

            tell(seat, seat.Result);
        }
    }

    /// <summary>What has to change on the fields of a client that has leapt to the running build step. A new one shows nothing yet.</summary>
    public SyncMonsters.Answer? Sync(Seat seat, SyncMonsters sync)
    {
        if (!IsBuilding || !IsNow(sync.round) || sync.monsters == null || UnitsIn(Seat.WithLists(sync.monsters)) > MostShown)
        {
            return null;
        }

        if (seat.IsReturning)
        {
            TellWaiting(seat);
        }

        (seat.IsReturning, seat.HasAsked) = (false, seat.HasAsked || seat.IsReturning);
        var changes = Compare(sync.monsters, Playing.SelectMany(static other => other.Ordered.Values).ToDictionary(static unit => unit.id_));
        changes.newwoodmonsters_ = new LinkedList<WoodMonsterPack>(Playing.SelectMany(other => other.Sent.Select(sent => Send(other, sent.Creep))));
        changes.syncinfolist_ = PursesFor(seat);
        return new SyncMonsters.Answer(RoundNow(), 0, changes);
    }

    private ReadyForBattle.Notice StartFor(Seat seat, RoundInfoPack round) => new(
        round, seat.Fighters, [], new LinkedList<string>([kingSkills[KingPos.East]]), new LinkedList<string>([kingSkills[KingPos.West]]),
        new LinkedList<int>([rules.KingSkillRound]), new QVRNTablePack
        {
            gameid_ = TableHeader.GameID,
            roomid_ = Room,
            tableid_ = ID,
            handseq_ = Room,
            ruleid_ = Rule,
            greengroundarmor_ = rules.GroundArmor,
            racepredictionlimit_ = MostCards,
            players_ = new LinkedList<QVRNPlayerPack>(Seats.Where(other => !other.HasLeft).Select(ToPack)),
        });

    private QVRNPlayerPack ToPack(Seat seat) => ToPack(seat, PurseOf(seat));

    private QVRNPlayerPack ToPack(Seat seat, SyncPack purse) => new()
    {
        playerid_ = seat.PlayerID,
        name_ = seat.Player.name_,
        position_ = seat.Position,
        kingpos_ = (byte)seat.Side,

        // The others still show what he sent before he went.
        opseq_ = woodTargets.Keys.Where(id => Table.seatOf(id) == seat.Position).Select(Table.sequenceOf).DefaultIfEmpty().Max(),
        clienttype_ = (byte)(seat.Level == null ? Player.PlayerType.Player : Player.PlayerType.Robot),
        gold_ = purse.gold_,
        food_ = purse.food_,
        foodlimit_ = purse.foodlimit_,
        lumber_ = purse.lumber_,
        spirit_ = purse.spirit_,
        bonuspercent_ = 100,
        prophesiedcount_ = seat.ProphecyIndex,
        _cardscount = seat.Cards,
        _collectedmonsters = new LinkedList<MonsterCollectPack>(
            seat.Kinds.Except(seat.Trials).Select(data.getMonsterBasic).OfType<MonsterBasic>().Select(kind => new MonsterCollectPack { mstname_ = kind.name })),
    };
}
