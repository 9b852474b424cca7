using System.Diagnostics;

namespace Ostrel.Battle;

/// <summary>One battle, with a line for every step of every round and one for its end.</summary>
public sealed class Match(Options options, TextWriter output)
{
    private const int PictureFrames = 10 * FrameManager.kFixedFrameCount;

    /// <summary>No step of a battle lasts a quarter of an hour.</summary>
    private const int StuckFrames = 15 * 60 * FrameManager.kFixedFrameCount;

    private readonly List<string> faults = [];

    public int Play()
    {
        try
        {
            return Run() && faults.Count == 0 ? 0 : 1;
        }
        catch (Exception exception)
        {
            faults.Add(exception.ToString());
            return 1;
        }
        finally
        {
            foreach (var fault in faults.Distinct().Take(20))
            {
                Console.Error.WriteLine(fault);
            }
        }
    }

    /// <summary>False when the battle differs from the kept one.</summary>
    private bool Run()
    {
        EngineLog.OnAnyThread += hear;
        Logger.errorLogged = faults.Add;
        ComputerBattle.loadTables();
        var setup = new ComputerBattle.Setup(options.FourAgainstFour, options.Seed, Options.ToSide(options.West), Options.ToSide(options.East));
        var battle = new ComputerBattle(setup, false);
        using var recording = options.Save == null ? null : new RunWriter(options.Save);
        using var pictures = options.Pictures == null ? null : new Pictures(options.Pictures);
        using var model = options.Compare == null ? null : new RunReader(options.Compare);

        var times = new List<double>();
        var total = Stopwatch.StartNew();
        var (round, step, since) = (0, (byte)0, 0);
        while (!battle.isOver && battle.table.roundInfo.curround_ <= options.Rounds)
        {
            var start = Stopwatch.GetTimestamp();
            battle.fixedUpdate();
            LogicTime.incFrameCount();
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);

            var now = battle.table.roundInfo;
            if (now.curround_ != round || now.step_ != step)
            {
                (round, step, since) = (now.curround_, now.step_, battle.frame);
                output.WriteLine($"round={round} step={step} frame={battle.frame} units={battle.table.monsterDicCount} hash={BattleState.hash(battle.table):x16}");
            }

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

            if (battle.frame - since > StuckFrames)
            {
                faults.Add($"step {step} of round {round} never ends");
                break;
            }
        }

        var seconds = battle.frame / (double)FrameManager.kFixedFrameCount;
        times.Sort();
        var winner = battle.winner == KingBattle.KingPos.Unk ? "draw" : battle.winner.ToString().ToLowerInvariant();
        output.WriteLine($"result={winner} rounds={Math.Min(round, options.Rounds)} frames={battle.frame} " +
            $"realtime={seconds / total.Elapsed.TotalSeconds:f1} p99_ms={times[times.Count * 99 / 100]:f2}");
        battle.end();
        return true;
    }

    private void hear(string message, string stack, LogKind kind)
    {
        if (kind is LogKind.Error or LogKind.Exception)
        {
            faults.Add(message + "\n" + stack);
        }
    }
}
