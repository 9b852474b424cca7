using System.Globalization;
using System.Reflection;

namespace Ostrel.Battles;

/// <summary>
/// Runs what a developer wants to try by its name: a static method of a class, or a component for a second. It finds a battle that has
/// just begun or, at a server, a player who has logged in.
/// </summary>
public static class Scenarios
{
    private const int Second = FrameManager.kFixedFrameCount, LongestLogin = 30 * Second, AnswerFrames = 2 * Second;

    private static readonly Assembly[] places = [typeof(App).Assembly, typeof(Table).Assembly];

    private static int failures;

    public static int Run(Options options)
    {
        Logger.errorLogged += Fail;
        Logger.assertionFailed += Fail;
        ComputerBattle.loadTables();
        if (options.Server == null)
        {
            RunInBattle(options);
        }
        else if (NetComManager.Instance.useServer(options.Server))
        {
            RunAtServer(options);
        }
        else
        {
            Fail($"{options.Server} names no server");
        }

        return failures == 0 ? 0 : 1;
    }

    private static void RunInBattle(Options options)
    {
        var battle = new ComputerBattle(new(options.FourAgainstFour, options.Seed, Options.ToSide(options.West), Options.ToSide(options.East)), false);
        while (!battle.table.isBuilding())
        {
            battle.fixedUpdate();
        }

        foreach (var name in options.Run!.Split(','))
        {
            Run(name, battle.fixedUpdate);
        }

        battle.end();
    }

    private static void RunAtServer(Options options)
    {
        var names = options.Run!.Split(',');
        var login = names[0] == nameof(LoginTest) ? null : new LoginPack { playername_ = options.Name };
        var player = new NetworkPlayer(new NetworkPlayer.Setup(login, NetworkPlayer.NoBattle, OstrelDef.DifficultyLevel.Normal));
        for (var frame = 0; login != null && player.stage == NetworkPlayer.Stage.LoggingIn && frame < LongestLogin; frame++)
        {
            Step();
        }

        var told = player.refusal;
        foreach (var name in names)
        {
            Run(name, Step);
            for (var frame = 0; frame < AnswerFrames; frame++)
            {
                Step();
            }

            if (player.refusal != told)
            {
                Fail(told = player.refusal);
            }
        }

        Console.WriteLine($"player {PlayerManager.player?.playerID}: {PlayerManager.player?.diamonds} diamonds, {PlayerManager.player?.jinPo} souls");
        player.end();

        void Step()
        {
            player.update();
            LogicTime.incFrameCount();
            Thread.Sleep(1000 / Second);
        }
    }

    /// <param name="scenario">TYPE or TYPE.METHOD, and after colons what the method takes; it knows the player by itself.</param>
    private static void Run(string scenario, Action step)
    {
        var words = scenario.Split(':');
        var (name, method) = words[0].Split('.') is [var type, var member] ? (type, member) : (words[0], null);
        var found = places.SelectMany(static place => place.GetTypes()).FirstOrDefault(type => type.Name == name && !type.IsNested);
        if (found?.IsAssignableTo(typeof(Component)) == true)
        {
            Show(found, step);
            return;
        }

        var methods = found?.GetMethods(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly).Where(one => method == null || one.Name == method).ToArray() ?? [];
        if (methods.Length == 0)
        {
            Fail($"{words[0]}: nothing is called so");
            return;
        }

        try
        {
            var given = new Queue<string>(words[1..]);
            var values = methods[0].GetParameters().Select(parameter => ToValue(parameter, given)).ToArray();
            Console.WriteLine($"{scenario}: {Describe(methods[0].Invoke(null, values))}");
        }
        catch (Exception failure) when (failure is TargetInvocationException or FormatException or ArgumentException)
        {
            Fail($"{scenario}: {(failure.InnerException ?? failure).Message}");
        }
    }

    private static object Describe(object? result) => result switch
    {
        null => "done",
        byte[] bytes => $"{bytes.Length} bytes",
        string[] names => string.Join(' ', names),
        _ => result,
    };

    private static void Show(Type component, Action step)
    {
        var thing = new SceneObject(component.Name);
        var added = thing.Add(component);
        for (var frame = 0; frame < Second; frame++)
        {
            step();
            Frame.Step(1f / Second);
        }

        var values = component.GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly).Select(field => $"{field.Name}={field.GetValue(added)}")
            .Concat(component.GetProperties(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly).Select(property => $"{property.Name}={property.GetValue(added)}"));
        Console.WriteLine($"{component.Name}: {string.Join(' ', values.DefaultIfEmpty("done"))}");
        thing.ReleaseNow();
    }

    private static object? ToValue(ParameterInfo parameter, Queue<string> given) =>
        parameter.Name == "playerID" ? PlayerManager.player.playerID
        : !given.TryDequeue(out var word) ? parameter.HasDefaultValue ? parameter.DefaultValue : throw new ArgumentException($"{parameter.Name} is missing")
        : parameter.ParameterType.IsEnum ? Enum.Parse(parameter.ParameterType, word, true)
        : Convert.ChangeType(word, parameter.ParameterType, CultureInfo.InvariantCulture);

    private static void Fail(object? what)
    {
        failures++;
        Console.Error.WriteLine(what);
    }
}
