using System.Runtime.CompilerServices;
using Ostrel.Game;

namespace Ostrel.Stage;

/// <summary>
/// What windows find when they open: somebody has logged in, and is in the lobby or in a battle. There is no server, so what they ask
/// for is answered by samples only.
/// </summary>
public static class Ground
{
    /// <summary>Behind "on" in a sample: the map, the round and its step. The computer plays up to there.</summary>
    private const string BattleWord = "battle";

    /// <summary>By then everybody has built something, or the fight is on.</summary>
    private const int SecondsIntoStep = 8;

    /// <summary>What is there, in its language.</summary>
    private static (string What, string Language) standing;

    /// <summary>What samples hand to windows that look on.</summary>
    public static ComputerBattle? Battle { get; private set; }

    /// <summary>The player's own place in the battle.</summary>
    private static PlayerController? Seat => Scenes.All<PlayerController>().Find(static view => view.canControl);

    /// <summary>Files name the game's components, which are known once its assembly is there.</summary>
    public static void KnowGame()
    {
        RuntimeHelpers.RunModuleConstructor(typeof(App).Module.ModuleHandle);
        ComponentTypes.Register(typeof(Ground).Assembly);
        Sample.Tell = static answer => Lobby.Tell((Message)answer);
        var chinese = JsonMapper.ToObject<Dictionary<string, string>>(File.ReadAllText(Path.Combine(Sources.Folder, "ui", "samples", "zh.json")));
        Sample.Say = text => Texts.Language == UIManager.CnLang && chinese.TryGetValue(text.Trim('"'), out var said) ? $"\"{said}\"" : text;
    }

    /// <summary>A battle stands still while its windows are looked at, so the next one can use it; everything else begins anew.</summary>
    public static void Prepare(string what)
    {
        var ground = (what, Texts.Language);
        if (Battle == null || ground != standing)
        {
            Clear();
            Session.StartAnew();
            standing = ground;
            Begin(what);
        }

        // Lives that were shown on the way here hang in no window.
        UIManager.ClearHpBars();

        // The last window may have looked elsewhere.
        if (Seat is { } seat)
        {
            CameraHelper.mainCameraLookAt(seat.Object.Position);
        }
    }

    /// <summary>Touches the dearest of the player's own fighters, as he would on the field.</summary>
    public static void TouchFighter() => touch(static unit => !unit.isHero);

    public static void TouchHero() => touch(static unit => unit.isHero);

    /// <summary>For who looks on: a seat that is played from shows lives of its own.</summary>
    public static void LeaveSeat() => Seat?.achieveUIController(false);

    public static void Clear()
    {
        Battle?.end();
        Battle = null;
        standing = default;
        // Something that was pressed may have asked for a battle against the computer.
        App._pvc = false;
    }

    private static void touch(Predicate<Monster> isMeant)
    {
        Monster? fighter = null;
        foreach (var monster in ComputeContext.battleManager.table!.monsters)
        {
            if (monster is { isDead: false, isCountMonster: true } && monster.builderPos == PlayerManager.player.position && isMeant(monster)
                && (fighter == null || monster.basicGold > fighter.basicGold))
            {
                fighter = monster;
            }
        }

        Seat?.selectCallback(fighter, false, out _, true, null, 0);
    }

    private static void Begin(string what)
    {
        ComputerBattle.loadTables();
        switch (what.Split(' '))
        {
            case [BattleWord, "1v1" or "4v4", var number, "build" or "fight" or "pk"] when int.TryParse(number, out var round):
                Battle = Play(what.Contains("4v4"), round, what.Split(' ')[3] switch
                {
                    "build" => CommandLayer.RoundStep.Building,
                    "fight" => CommandLayer.RoundStep.Battle,
                    _ => CommandLayer.RoundStep.PK,
                });
                break;
            case [""]:
                var context = ComputeContext.getInstance();
                context.begin();
                LocalProfile.load().logIn();
                context.fixedUpdate();
                break;
            default:
                throw new SceneFileException([$"'on {what}' is no ground; one is 'on {BattleWord} 1v1 3 fight'"]);
        }
    }

    private static ComputerBattle Play(bool fourAgainstFour, int round, CommandLayer.RoundStep step)
    {
        var played = new ComputerBattle(new(fourAgainstFour, 1, ComputerBattle.Side.Normal, ComputerBattle.Side.Normal), hasView: true);
        App.allVisible = true;
        for (var since = 0; since < SecondsIntoStep * FrameManager.kFixedFrameCount && !played.isOver;)
        {
            played.fixedUpdate();
            LogicTime.incFrameCount();
            var info = played.table.roundInfo;
            if (since == 0 && (info.curround_ < round || info.step_ != (byte)step))
            {
                continue;
            }

            // Only from here on bodies take their places and move.
            since++;
            Frame.Step(1f / FrameManager.kFixedFrameCount);
        }

        return played;
    }
}
