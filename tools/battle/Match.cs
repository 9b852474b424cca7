/*
 * Plays one battle frame by frame, between computer players or from a record, and gives 0 if it
 * ran through without a fault, else 1. Play listens for faults, tells them at the end and turns
 * exceptions into faults; the first Run prepares the battle and writes its record, the second is
 * the frame loop. Log handlers, assertions and the watchers of units all report through note into
 * one dictionary, with the frame field as their time. The faults are never cleared, so an instance
 * is good for one battle.
 */
using System.Diagnostics;

namespace Ostrel.Battles;

/// <summary>One battle, with a line for every step of every round and one for its end.</summary>
public sealed class Match(Options options, TextWriter output)
{
    private const int PictureFrames = 10 * FrameManager.kFixedFrameCount;

    /// <summary>No step of a battle lasts a quarter of an hour.</summary>
    private const int EndlessFrames = 15 * 60 * FrameManager.kFixedFrameCount;

    /// <summary>After the last frame of a record so many pass until the king falls, and more.</summary>
    private const int FramesOfEnd = 2 * FrameManager.kFixedFrameCount;

    /// <summary>
    /// Limits what is printed, not what Faults holds.
    /// </summary>
    private const int MostFaultsTold = 20;
    private const int MostKindsTold = 4;

    private readonly StuckUnits stuckUnits = new();
    private readonly Overlaps overlaps = new();
    private readonly Defence defence = new();

    /// <summary>Each fault with the frame in which it first showed, and how often it did.</summary>
    private readonly Dictionary<string, (int Frame, int Times)> faults = [];
    /// <summary>
    /// Set after each update, so a fault heard during an update bears the number from the update
    /// before; while tables load it is 0.
    /// </summary>
    private int frame;

    /// <summary>What went wrong on the way: errors in the log, failed assertions, units that are stuck or stand in each other, steps that never end.</summary>
    public IReadOnlyCollection<string> Faults => faults.Keys;

    public int Play()
    {
        try
        {
            return Run() && faults.Count == 0 ? 0 : 1;
        }
        catch (Exception exception)
        {
            // Trouble with files is told by its message alone, as the user can mend it; for
            // anything else the stack is needed to find the cause.
            note(exception is IOException or UnauthorizedAccessException or InvalidDataException ? exception.Message : exception.ToString());
            return 1;
        }
        finally
        {
            // These events are static and would keep the match listening after its end. The
            // handlers go before the faults are walked through, since one noted meanwhile would
            // change the dictionary under the loop.
            EngineLog.OnAnyThread -= hear;
            Logger.errorLogged -= note;
            Logger.assertionFailed -= noteAssertion;
            foreach (var (fault, (first, times)) in faults.Take(MostFaultsTold))
            {
                Console.Error.WriteLine($"frame {first}{(times > 1 ? $", {times} times" : "")}: {fault}");
            }
        }
    }

    private bool Run()
    {
        // Before the tables are loaded, so that faults in loading count, too.
        EngineLog.OnAnyThread += hear;
        Logger.errorLogged += note;
        Logger.assertionFailed += noteAssertion;
        ComputerBattle.loadTables();
        var setup = new ComputerBattle.Setup(options.FourAgainstFour, options.Seed, Options.ToSide(options.West), Options.ToSide(options.East), options.Record != null);
        // A replay takes its battle from the file; the setup made above isn't used then.
        SteppedBattle battle = options.Replay == null ? new ComputerBattle(setup, false) : new RecordedBattle(File.ReadAllBytes(options.Replay));
        try
        {
            if (!Run(battle))
            {
                // A run that differs from the kept one leaves no record.
                return false;
            }

            if (options.Record != null)
            {
                // Only a computer battle yields a record. Asking for one together with a replay
                // ends in this exception, which Play tells as a fault.
                File.WriteAllBytes(options.Record, (battle as ComputerBattle)?.record ?? throw new InvalidDataException("the battle ended without a record"));
            }

            return true;
        }
        finally
        {
            // Also after a difference or an exception, so that the battle is always closed.
            battle.end();
        }
    }

    /// <summary>False when the battle differs from the kept one.</summary>
    private bool Run(SteppedBattle battle)
    {
        using var recording = options.Save == null ? null : new RunWriter(options.Save);
        using var pictures = options.Pictures == null ? null : new Pictures(options.Pictures, options.Lines);
        using var model = options.Compare == null ? null : new RunReader(options.Compare, options.Replay != null);

        // A record tells the purses only while players build.
        var onlyUnits = options.Record != null || options.Replay != null;
        var times = new List<double>();
        var total = Stopwatch.StartNew();
        // No step has been seen yet, so the first one to differ from round 0, step 0 gets its
        // line. The last value is the frame in which the present step began.
        var (round, step, since) = (0, (byte)0, 0);

        // The record of a network battle ends a moment before the king falls.
        for (var atEnd = 0; (!battle.isOver || (options.Replay != null && battle.winner == KingBattle.KingPos.Unk && atEnd++ < FramesOfEnd)) && battle.table.roundInfo.curround_ <= options.Rounds;)
        {
            // Only the update itself is timed for p99_ms. Hashing, comparing and pictures fall
            // outside, but do count in the total behind realtime.
            var start = Stopwatch.GetTimestamp();
            battle.fixedUpdate();
            LogicTime.incFrameCount();
            frame = battle.frame;
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);

            var now = battle.table.roundInfo;
            if (now.curround_ != round || now.step_ != step)
            {
                // Asked before the next line overwrites the step, for it concerns the one that
                // just ended: only after a fight does Defence have something to tell.
                var fought = step == (byte)CommandLayer.RoundStep.Battle;
                (round, step, since) = (now.curround_, now.step_, battle.frame);
                output.WriteLine($"round={round} step={step} frame={battle.frame} units={battle.table.monsterDicCount} " +
                    $"hash={BattleState.hash(battle.table, onlyUnits):x16} kings={health(KingBattle.KingPos.West)}/{health(KingBattle.KingPos.East)} " +
                    $"troops={troops(battle.table, KingBattle.KingPos.West)}/{troops(battle.table, KingBattle.KingPos.East)}" +
                    (fought ? $" fighters={string.Join('/', defence.Left.Fighters)} attackers={string.Join('/', defence.Left.Attackers)}" : ""));
                // After the line above, which still reads the numbers of the step before.
                defence.Begin();
                if (options.Details)
                {
                    describe(battle.table, KingBattle.KingPos.West);
                    describe(battle.table, KingBattle.KingPos.East);
                }
            }

            // Between fights the count of fighters says nothing of how near a break was, so only
            // the fight is looked at.
            if (battle.frame % Defence.LookFrames == 0 && step == (byte)CommandLayer.RoundStep.Battle)
            {
                defence.Look(battle.table);
            }

            if (battle.frame % StuckUnits.LookFrames == 0)
            {
                foreach (var unit in stuckUnits.Look(battle.table, battle.frame))
                {
                    note(unit);
                }
            }

            if (battle.frame % Overlaps.LookFrames == 0)
            {
                foreach (var pair in overlaps.Look(battle.table, battle.frame))
                {
                    note(pair);
                }
            }

            // Kept before the comparison, so that a saved run includes the frame that differs.
            recording?.Add(battle.table);
            if (model?.FirstDifference(battle.table) is { } difference)
            {
                output.WriteLine($"differs in frame {battle.frame}: {difference}");
                return false;
            }

            if (battle.frame % PictureFrames == 0)
            {
                pictures?.Write(battle);
            }

            // Leaves the loop but still prints the result line; the fault makes the exit code 1.
            // The frames count from the step's beginning, so a long battle of short steps isn't
            // stopped.
            if (battle.frame - since > EndlessFrames)
            {
                note($"step {step} of round {round} never ends");
                break;
            }
        }

        // Frames divided by frames a second give the battle's own time; 600 such seconds played in
        // 20 real ones make realtime=30.0.
        var seconds = battle.frame / (double)FrameManager.kFixedFrameCount;
        times.Sort();
        var winner = battle.winner == KingBattle.KingPos.Unk ? "draw" : battle.winner.ToString().ToLowerInvariant();
        // The loop stops when the round after the last has begun, so round may be one too high:
        // with 10 rounds asked for it is 11, and 10 is told. Of 200 sorted times p99 takes index
        // 198, the second longest.
        output.WriteLine($"result={winner} rounds={Math.Min(round, options.Rounds)} frames={battle.frame} " +
            $"realtime={seconds / total.Elapsed.TotalSeconds:f1} p99_ms={times[times.Count * 99 / 100]:f2}");
        return true;
    }

    /// <summary>What is left of a king, in percent; above 0 while he stands.</summary>
    private static long health(KingBattle.KingPos side)
    {
        var king = KingBattle.Instance.getKingMonster(side)!;
        // The 100L makes the product long, so that many hit points can't overflow an int. Whole
        // division would give a king with 3 of 1000 points 0, hence at least 1 while he lives.
        return king.isDead ? 0 : Math.Max(1, king.residualHP * 100L / king.hp);
    }

    /// <summary>Gold that a side has in fighters.</summary>
    private static long troops(Table table, KingBattle.KingPos side) => table.players.Sum(player => player?.eastOrWest == side ? player.troops : 0L);

    /// <summary>
    /// Tells one side's state in a line. Fighters and those against them count only the living,
    /// while the kinds count the dead, too, and so show what was built. Places without a player are
    /// skipped.
    /// </summary>
    private void describe(Table table, KingBattle.KingPos side)
    {
        var players = table.players.Where(player => player?.eastOrWest == side).ToArray();
        var king = KingBattle.Instance.getKingMonster(side)!;
        var fighters = 0;
        var creeps = 0;
        var kinds = new Dictionary<string, int>();
        foreach (var monster in table.monsters)
        {
            if (monster.kingPos == side && monster.isPlayerMonster)
            {
                kinds[monster.basicName] = kinds.GetValueOrDefault(monster.basicName) + 1;
            }

            fighters += monster.kingPos == side && monster.isPlayerMonster && !monster.isDead ? 1 : 0;
            creeps += monster.kingPos != side && monster.isSystemMonster && !monster.isDead ? 1 : 0;
        }

        output.WriteLine($"  {side.ToString().ToLowerInvariant()}: fighters={fighters} against={creeps} troops={troops(table, side)} " +
            $"gold={players.Sum(player => player!.golds)} lumber={players.Sum(player => player!.lumbers)} lumberjacks={players.Sum(player => player!.sprits.Count)} " +
            $"technology={players.Sum(player => player!.techs)} income={players.Sum(player => player!.incomes)} leaked={players.Sum(player => player!.leakedMonsters)} " +
            $"levels={(int)king.curHPLV}/{(int)king.curHPRecoverLV}/{(int)king.curAttackLV} " +
            $"kinds={kinds.Count} most={string.Join(',', kinds.OrderByDescending(kind => kind.Value).Take(MostKindsTold).Select(kind => $"{kind.Key}:{kind.Value}"))}");
    }

    private void hear(string message, string stack, LogKind kind)
    {
        // Warnings and plain messages are no faults. The stack is part of the text, so one message
        // from two places makes two faults.
        if (kind is LogKind.Error or LogKind.Exception)
        {
            note(message + "\n" + stack);
        }
    }

    /// <summary>
    /// Skips this method and its caller, so that the trace begins nearer to the failed assertion.
    /// </summary>
    private void noteAssertion(object? information) => note($"{information}\n{new StackTrace(2, true)}");

    /// <summary>
    /// A known fault keeps its first frame and only counts up: first in frame 40 and heard three
    /// times, it stands as (40, 3).
    /// </summary>
    private void note(string fault) =>
        faults[fault] = faults.TryGetValue(fault, out var known) ? (known.Frame, known.Times + 1) : (frame, 1);
}
