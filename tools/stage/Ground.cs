using System.Runtime.CompilerServices;
using Ostrel.Game;

namespace Ostrel.Stage;

/// <summary>
/// What windows find when they open: somebody has logged in, and is in the lobby or in a battle. There is no server, so what they ask
/// for is answered by samples only.
/// </summary>
public static class Ground
{
    /// <summary>Behind "on" in a sample: the map, and how many seconds the computer has played on it.</summary>
    private const string BattleWord = "battle";

    private static string standing = "";

    /// <summary>What samples hand to windows that look on.</summary>
    public static ComputerBattle? Battle { get; private set; }

    /// <summary>Files name the game's components, which are known once its assembly is there.</summary>
    public static void KnowGame()
    {
        RuntimeHelpers.RunModuleConstructor(typeof(App).Module.ModuleHandle);
        ComponentTypes.Register(typeof(Ground).Assembly);
    }

    /// <summary>A battle stands still while its windows are looked at, so the next one can use it; everything else begins anew.</summary>
    public static void Prepare(string what)
    {
        if (Battle != null && what == standing)
        {
            return;
        }

        Clear();
        standing = what;
        ComputerBattle.loadTables();
        switch (what.Split(' '))
        {
            case [BattleWord, "1v1" or "4v4", var seconds] when int.TryParse(seconds, out var length):
                Battle = Play(what.Contains("4v4"), length);
                break;
            case [""]:
                var context = ComputeContext.getInstance();
                context.begin();
                LocalProfile.load().logIn();
                context.fixedUpdate();
                break;
            default:
                throw new SceneFileException([$"'on {what}' is no ground; one is 'on {BattleWord} 1v1 60'"]);
        }
    }

    public static void Clear()
    {
        Battle?.end();
        Battle = null;
        standing = "";
    }

    private static ComputerBattle Play(bool fourAgainstFour, int seconds)
    {
        var played = new ComputerBattle(new(fourAgainstFour, 1, ComputerBattle.Side.Normal, ComputerBattle.Side.Normal), hasView: true);
        App.allVisible = true;
        for (var frame = 0; frame < seconds * FrameManager.kFixedFrameCount; frame++)
        {
            played.fixedUpdate();
            LogicTime.incFrameCount();

            // Bodies take their places and begin to move towards the end only.
            if (frame > (seconds - 3) * FrameManager.kFixedFrameCount)
            {
                Frame.Step(1f / FrameManager.kFixedFrameCount);
            }
        }

        return played;
    }
}
