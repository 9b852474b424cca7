/*
 * Plays one battle at a server's table without waiting for real time. Play fills the seats with
 * computer players, then ticks the table until it is over or the round limit is passed, telling
 * the state at every new step. The field now is the battle's time: Pass moves it on by a tick and
 * shifts the shared Clock to match before the table looks at it. Judge plays each fight on the
 * spot and takes the time this needed off the clock again.
 */
using Ostrel.Server;
using KingPos = Ostrel.KingBattle.KingPos;
using Place = Ostrel.Server.Seat;

namespace Ostrel.Battles;

/// <summary>
/// One battle among the computer players of a game server, at its table and judged by its referee. No time passes but the battle's. It says the
/// same lines as a <see cref="Match"/>; its luck is the server's, and has no seed.
/// </summary>
public sealed class TableMatch(Options options, TextWriter output)
{
    /// <summary>Tables look at their clock as often.</summary>
    private static readonly TimeSpan tick = TimeSpan.FromSeconds(0.25);

    /// <summary>
    /// Starts at the clock's time and is moved on only by Pass; all durations here are differences
    /// of it.
    /// </summary>
    private DateTime now = Clock.Steady;

    public int Play()
    {
        ComputerBattle.loadTables();
        BattleTable.LoadMaps();
        var economy = Economy.Load();
        var rule = options.Map switch { "1v1" => OstrelTable.OneAgainstOne, "2v2" => OstrelTable.TwoAgainstTwo, _ => OstrelTable.FourAgainstFour };
        Place[] seats = [.. Lineup.Both(rule).Select(position => Sit(position, rule, economy))];

        // Without anybody there no battle begins.
        using var server = new GameServer();
        seats[0].Client = new Client(server, "nobody");
        var table = new BattleTable(1, rule, seats, new ScriptDataManager(), economy.Battle, static (_, _) => { }, judge: Judge);
        // The wait for the first round is left out of the battle's time, which is counted from the
        // line after this loop.
        while (table.Round == 0)
        {
            Pass(table);
        }

        var (began, round, step, stepBegan) = (now, 0, CommandLayer.RoundStep.Building, now);
        while (!table.IsOver && table.Round <= options.Rounds)
        {
            // The round is no longer 0 here while the remembered one is, so the first pass always
            // tells a line.
            if ((table.Round, table.Step) != (round, step))
            {
                (round, step, stepBegan) = (table.Round, table.Step, now);
                Tell(table, now - began);
            }

            // Building ends by the battle's time: 30 seconds would take 120 ticks of a quarter
            // second.
            if (table.IsBuilding && now - stepBegan >= TimeSpan.FromSeconds(table.BuildSeconds))
            {
                table.BeginFight();
            }

            Pass(table);
        }

        // The loop ends before it can tell the last change. If the limit ended it, this line bears
        // a round beyond the limit, while the result names the last one played.
        Tell(table, now - began);
        output.WriteLine($"result={(table.Winner is { } winner ? winner.ToString().ToLowerInvariant() : "draw")} rounds={Math.Min(round, options.Rounds)} frames={ToFrames(now - began)}");
        return 0;
    }

    private static int ToFrames(TimeSpan time) => (int)(time.TotalSeconds * FrameManager.kFixedFrameCount);

    private Place Sit(byte position, int rule, Economy economy)
    {
        // A side with a level is left to the server's own computer player; one without gets a
        // PlainPlayer as builder.
        var side = Options.ToSide(Place.SideOf(position) == KingPos.West ? options.West : options.East);
        var info = ComputerPlayers.Invite(position, $"player{position}", economy.Start.Hero, 1);
        PlainPlayer? plain = null;
        return new Place(info, economy.FreeRaces)
        {
            Level = side.Level ?? OstrelDef.DifficultyLevel.Idiot,
            Builder = side.Level != null ? null : table =>
                (plain ??= new PlainPlayer(table, new Player { playerID = info.playerid_, position = position }, rule, side)).update(StepOf(table)),
        };
    }

    private static byte StepOf(OstrelTableIF table) => table.buildingLeftSec() > 0 ? table.buildingStepValue() : table.battleStepValue();

    /// <summary>The machine's own time doesn't count, however busy it is.</summary>
    private void Pass(BattleTable table)
    {
        now += tick;
        // Adds what the clock lacks to now, or takes off what it is ahead: at 10.10 with now at
        // 10.25, Ahead grows by 0.15; at 10.40 it shrinks by as much.
        Clock.Ahead += now - Clock.Steady;
        table.Tick();
    }

    private void Judge(FightJob job, Action<FightResult?> done)
    {
        var asked = Clock.Steady;
        using var fight = new JudgedFight(job);
        var result = fight.Play();
        // A fight that took three seconds to compute sets the clock back by three, so the table
        // gets the result at the time it asked. This must come before done, which hands the result
        // on.
        Clock.Ahead -= Clock.Steady - asked;
        done(result);
    }

    private void Tell(BattleTable table, TimeSpan time)
    {
        // Percent, rounded down but at least 1 for a living king: 3 of 1000 points give 1. So 0
        // means dead or missing.
        long health(KingPos side) => table.KingOf(side) is { IsDead: false } king ? Math.Max(1, king.HitPoints * 100L / king.Most) : 0;
        long troops(KingPos side) => table.Seats.Where(seat => seat.Side == side).Sum(static seat => (long)seat.Purse.Troops);
        string levels(KingPos side) => table.KingOf(side) is var king ? $"{king.HealthLevel}-{king.RecoveryLevel}-{king.AttackLevel}" : "";
        output.WriteLine($"round={table.Round} step={(int)table.Step} frame={ToFrames(time)} kings={health(KingPos.West)}/{health(KingPos.East)} " +
            $"troops={troops(KingPos.West)}/{troops(KingPos.East)} levels={levels(KingPos.West)}/{levels(KingPos.East)}");
        if (options.Details)
        {
            Describe(table, KingPos.West);
            Describe(table, KingPos.East);
        }
    }

    /// <summary>The armies and purses with which the step begins.</summary>
    private void Describe(BattleTable table, KingPos side)
    {
        Place[] seats = [.. table.Seats.Where(seat => seat.Side == side)];
        // Each purse is packed once, and all the sums below come from these same packs.
        SyncPack[] purses = [.. seats.Select(static seat => seat.Purse.ToPack(seat.PlayerID))];
        output.WriteLine($"  {side.ToString().ToLowerInvariant()}: fighters={seats.Sum(static seat => seat.Army.myplayermonsters_.Count)} " +
            $"gold={purses.Sum(static purse => purse.gold_)} lumber={purses.Sum(static purse => purse.lumber_)} " +
            $"lumberjacks={purses.Sum(static purse => purse.spirit_)} technology={purses.Sum(static purse => purse.techefficiency_)} " +
            $"income={purses.Sum(static purse => purse.totalincome_)}");
    }
}
