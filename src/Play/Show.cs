/*
 * Stages battles in which the computer plays both sides, either as an endless series to watch or
 * as a single picture. Both ways get the battle and its view from Begin. Run gives the battle to a
 * logic thread while the window draws, whereas Photograph advances logic and drawing itself, frame
 * by frame.
 */
namespace Ostrel.Play;

/// <summary>Brings battles on the stage.</summary>
internal static class Show
{
    private const string WatchTemplate = "ui/battle/watch";

    /// <summary>How long one sees who has won.</summary>
    private const float CurtainSeconds = 8;

    /// <summary>So long before a picture bodies and camera begin to move; the battle before that needs no drawing.</summary>
    private const int WarmUpSeconds = 6;

    internal static void Run(Window window, Options options)
    {
        AudioManager.createManager();
        var logic = new LogicThread();
        // Each battle takes the next seed: starting from 5, the series plays 5, 6, 7 and so on
        // until the window closes.
        for (var seed = options.Seed; !window.Closing; seed++)
        {
            window.Still = true;
            var (watch, battle) = Begin(options, seed);
            Atlas.WaitForPages();
            logic.start(battle);
            var curtain = CurtainSeconds;
            window.Run(() =>
            {
                // Stays true while there is no battleground or it has no mesh yet. Once false, the
                // left operand keeps it false for the rest of this battle.
                window.Still = window.Still && Scenes.Any<BattleGround>()?.Object.GetInTree<MeshRenderer>() == null;
                if (battle.isOver)
                {
                    // The curtain falls only after the battle is over, so the loop goes on for 8
                    // seconds of frame time from then, unless Escape cuts it short.
                    curtain -= Frame.Delta;
                }

                return curtain > 0 && !Input.WentDown(Key.Escape);
            });
            // Escape has only ended the inner loop. Asking for it again here closes the window
            // too, so that no further battle begins.
            window.Closing |= Input.WentDown(Key.Escape);
            // The logic thread has to stop first, since it works on the battle that the next two
            // lines take apart.
            logic.stop();
            watch.Object.ReleaseNow();
            battle.end();
        }
    }

    /// <summary>The frames of logic and picture run in step, so the same battle gives the same picture.</summary>
    internal static void Photograph(Window window, Options options)
    {
        var (_, battle) = Begin(options, options.Seed);
        for (var frame = 0; frame < options.At * FrameManager.kFixedFrameCount; frame++)
        {
            battle.fixedUpdate();
            LogicTime.incFrameCount();
            // With At = 10, logic runs alone for the first 4 seconds and drawing joins for the
            // last 6. With At below 6 the bound is negative, and all frames are drawn.
            if (frame >= (options.At - WarmUpSeconds) * FrameManager.kFixedFrameCount)
            {
                Frame.Step(1f / FrameManager.kFixedFrameCount);
            }
        }

        Files.Replace(options.Picture!, PictureFiles.WritePng(window.Capture()));
    }

    private static (BattleWatch, ComputerBattle) Begin(Options options, int seed)
    {
        var setup = new ComputerBattle.Setup(options.FourAgainstFour, seed, ComputerBattle.Side.Normal, ComputerBattle.Side.Normal);
        var battle = new ComputerBattle(setup, hasView: true);
        App.allVisible = true;
        var watch = Templates.Load(WatchTemplate).Copy("Watch", InterfaceRoot.Main.Object).Get<BattleWatch>()!;
        watch.battle = battle;
        if (options.Lines)
        {
            watch.Object.Add<PathLinesView>();
        }

        return (watch, battle);
    }
}
