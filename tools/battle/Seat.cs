using System.Diagnostics;

namespace Ostrel.Battles;

/// <summary>
/// One seat of a battle at a game server, played by the computer's rules in the server's time. A line tells the state at
/// every step, to be compared with the other seats', which are processes of their own.
/// </summary>
public sealed class Seat(Options options, TextWriter output)
{
    /// <summary>How long the link stays away.</summary>
    private static readonly TimeSpan Outage = TimeSpan.FromSeconds(10);

    private static readonly TimeSpan LongestLogin = TimeSpan.FromSeconds(30);

    /// <summary>A line tells the state of a fight every so many frames of it.</summary>
    private const int FightFrames = 2 * FrameManager.kFixedFrameCount;

    private TimeSpan? offlineSince;

    public int Play()
    {
        Logger.errorLogged += Console.Error.WriteLine;
        ComputerBattle.loadTables();
        if (!NetComManager.Instance.useServer(options.Server!))
        {
            Console.Error.WriteLine($"{options.Server} names no server");
            return 2;
        }

        if (options.Save != null)
        {
            Directory.CreateDirectory(options.Save);
        }

        var side = Options.ToSide(options.West);
        var player = new NetworkPlayer(new NetworkPlayer.Setup(
            new LoginPack { playername_ = options.Name },
            options.Map switch { "1v1" => OstrelTable.OneAgainstOne, "2v2" => OstrelTable.TwoAgainstTwo, _ => OstrelTable.FourAgainstFour },
            side.Level ?? OstrelDef.DifficultyLevel.Normal));
        try
        {
            return Run(player);
        }
        finally
        {
            player.end();
            Logger.errorLogged -= Console.Error.WriteLine;
        }
    }

    private int Run(NetworkPlayer player)
    {
        var watch = Stopwatch.StartNew();
        var due = TimeSpan.Zero;
        var (stage, round, step) = (NetworkPlayer.Stage.LoggingIn, 0, (byte)0);
        var fightFrame = 0;
        RunWriter? run = null;
        while (player.stage is not (NetworkPlayer.Stage.Over or NetworkPlayer.Stage.Refused))
        {
            player.update();
            LogicTime.incFrameCount();
            if (stage == NetworkPlayer.Stage.LoggingIn && watch.Elapsed > LongestLogin)
            {
                Console.Error.WriteLine($"{options.Server} doesn't answer");
                return 1;
            }

            if (player.stage != stage)
            {
                stage = player.stage;
                output.WriteLine($"stage={stage}");
            }

            if (player.table?.roundInfo is { } now && (now.curround_ != round || now.step_ != step))
            {
                (round, step, fightFrame) = (now.curround_, now.step_, 0);

                // As in the game: no fight makes up for the time lost before it.
                due = watch.Elapsed > due ? watch.Elapsed : due;
                run?.Dispose();
                run = options.Save != null && player.table.isFighting() ? new RunWriter(Path.Combine(options.Save, $"{round}-{step}.run")) : null;
                output.WriteLine($"round={round} step={step} units={player.table.monsterDicCount} hash={BattleState.hash(player.table, onlyUnits: true):x16}");
                if (round == options.Offline && step == (byte)CommandLayer.RoundStep.Battle)
                {
                    App.networkNotReachable = true;
                    offlineSince = watch.Elapsed;
                    output.WriteLine("offline");
                }
            }

            else if (player.table?.isFighting() == true && ++fightFrame % FightFrames == 0 && round != options.Offline && isSameForAll(player.table))
            {
                output.WriteLine($"fight={round}-{step} frame={fightFrame} hash={BattleState.hash(player.table, onlyUnits: true):x16}");
            }

            run?.Add(player.table!);
            if (watch.Elapsed - offlineSince > Outage)
            {
                App.networkNotReachable = false;
                offlineSince = null;
                output.WriteLine("online");
            }

            due += TimeSpan.FromSeconds(1 + KingBattle.Instance.takePause()) / (FrameManager.kFixedFrameCount * options.Pace);
            var early = due - watch.Elapsed;
            if (early > TimeSpan.Zero)
            {
                Thread.Sleep(early);
            }
        }

        if (player.stage == NetworkPlayer.Stage.Refused)
        {
            Console.Error.WriteLine(player.refusal);
            return 1;
        }

        var me = player.report.FirstOrDefault(result => result.playerid_ == PlayerManager.player.playerID);
        output.WriteLine($"result={(me == null ? "unknown" : me.win_ != 0 ? "won" : "lost")} rounds={round} orders={KingBattle.Instance.orderCount} late={KingBattle.Instance.lateOrderCount}");
        if (options.Record != null)
        {
            File.WriteAllBytes(options.Record, player.record ?? throw new InvalidDataException("the battle ended without a record"));
        }

        return 0;
    }

    /// <summary>Not for who loses his link: he hears too late what the kings were told to do. In a decided PK the winners only stroll about.</summary>
    private static bool isSameForAll(Table table) =>
        table.roundInfo.step_ != (byte)CommandLayer.RoundStep.PK || (table.myMonsterCount != 0 && table.enemyMonsterCount != 0);
}
