/*
 * Runs the comma-separated names of the options one after another and turns whatever went wrong
 * into an exit code. The first Run chooses the surroundings, a local battle or a login at a
 * server, and each of these hands every name to the second Run together with a step that moves
 * those surroundings on by one frame. Reflection finds the type: a component is shown for a
 * second, otherwise a static method is called with values read from the text. Failures from all
 * sides, the logger's events included, meet in Fail, whose static counter holds for one run at a
 * time.
 */
using System.Globalization;
using System.Reflection;

namespace Ostrel.Battles;

/// <summary>
/// Runs what a developer wants to try by its name: a static method of a class, or a component for a second. It finds a battle that has
/// just begun or, at a server, a player who has logged in.
/// </summary>
public static class Scenarios
{
    /// <summary>
    /// All three count frames. Step sleeps about a frame's length, so the last two stand for
    /// roughly thirty seconds and two seconds of real time.
    /// </summary>
    private const int Second = FrameManager.kFixedFrameCount, LongestLogin = 30 * Second, AnswerFrames = 2 * Second;

    /// <summary>
    /// Searched in this order, so a name that both assemblies have means the type in the first.
    /// </summary>
    private static readonly Assembly[] places = [typeof(App).Assembly, typeof(Table).Assembly];

    private static int failures;

    public static int Run(Options options)
    {
        failures = 0;
        // Subscribed before the tables are loaded, so that an error logged while loading counts
        // too. The events outlive this call, hence the removal in the finally block; otherwise a
        // second run would count each error twice.
        Logger.errorLogged += Fail;
        Logger.assertionFailed += Fail;
        try
        {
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
        finally
        {
            Logger.errorLogged -= Fail;
            Logger.assertionFailed -= Fail;
        }
    }

    private static void RunInBattle(Options options)
    {
        var battle = Opening.Begin(options);
        foreach (var name in options.Run!.Split(','))
        {
            // The names share one battle: each finds it as the one before has left it.
            Run(name, battle.fixedUpdate);
        }

        battle.end();
    }

    private static void RunAtServer(Options options)
    {
        var names = options.Run!.Split(',');
        // A run that begins with the login test gets no login pack and skips the wait below,
        // leaving the login to that test.
        var login = names[0].Split('.')[0] == nameof(LoginTest) ? null : new LoginPack { playername_ = options.Name };
        var player = new NetworkPlayer(new NetworkPlayer.Setup(login, NetworkPlayer.NoBattle, OstrelDef.DifficultyLevel.Normal));
        // Running out of frames isn't reported here; it shows further down, when there is no
        // player account.
        for (var frame = 0; login != null && player.stage == NetworkPlayer.Stage.LoggingIn && frame < LongestLogin; frame++)
        {
            Step();
        }

        // Refusals are compared by reference with the last one known, so one left from the login
        // isn't held against the first scenario.
        var told = player.refusal;
        foreach (var name in names)
        {
            Run(name, Step);
            // Answers come only while the player is updated, so frames go on for a while before
            // the refusal is looked at.
            for (var frame = 0; frame < AnswerFrames; frame++)
            {
                Step();
            }

            // The same words may come twice.
            if (!ReferenceEquals(player.refusal, told))
            {
                Fail(told = player.refusal);
            }
        }

        if (PlayerManager.player is { } account)
        {
            Console.WriteLine($"player {account.playerID}: {account.diamonds} diamonds, {account.jinPo} souls");
        }
        else
        {
            Fail($"nobody could log in at {options.Server}");
        }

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
        // "Foo.Bar:3:x" gives type Foo, method Bar and the values 3 and x. Colons are split first,
        // so a value such as 1.5 keeps its dot.
        var (name, method) = words[0].Split('.') is [var type, var member] ? (type, member) : (words[0], null);
        var found = places.SelectMany(static place => place.GetTypes()).FirstOrDefault(type => type.Name == name && !type.IsNested);
        if (found?.IsAssignableTo(typeof(Component)) == true)
        {
            Show(found, step);
            return;
        }

        // Without a method name all public static methods the type itself declares fit, and the
        // first that reflection lists is called; so it is for overloads.
        var methods = found?.GetMethods(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly).Where(one => method == null || one.Name == method).ToArray() ?? [];
        if (methods.Length == 0)
        {
            Fail($"{words[0]}: nothing is called so");
            return;
        }

        try
        {
            var given = new Queue<string>(words[1..]);
            // ToArray converts at once and in parameter order. A lazy sequence would leave the
            // queue full, and the check for leftover words would refuse them.
            var values = methods[0].GetParameters().Select(parameter => ToValue(parameter, given)).ToArray();
            if (given.TryDequeue(out var rest))
            {
                throw new ArgumentException($"nothing takes {rest}");
            }

            Console.WriteLine($"{scenario}: {Describe(methods[0].Invoke(null, values))}");
        }
        catch (TargetInvocationException failure)
        {
            // What a driver found says all by itself; of anything else one wants to know the place.
            Fail($"{scenario}: {(failure.InnerException is InvalidOperationException told ? told.Message : failure.InnerException)}");
        }
        catch (Exception failure) when (failure is FormatException or ArgumentException or OverflowException or InvalidCastException)
        {
            Fail($"{scenario}: {failure.Message}");
        }
    }

    /// <summary>
    /// A method that returns void gives null as well and reads as done.
    /// </summary>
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

        // Read before the object is released, and only what the component itself declares, without
        // inherited members.
        var values = component.GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly).Select(field => $"{field.Name}={field.GetValue(added)}")
            .Concat(component.GetProperties(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly).Select(property => $"{property.Name}={property.GetValue(added)}"));
        Console.WriteLine($"{component.Name}: {string.Join(' ', values.DefaultIfEmpty("done"))}");
        thing.ReleaseNow();
    }

    /// <summary>
    /// A parameter called playerID takes no word: for M(int playerID, int count), "T.M:5" sets
    /// count to 5. Once the words run out, defaults step in. The invariant culture reads 1.5 alike
    /// on every machine.
    /// </summary>
    private static object? ToValue(ParameterInfo parameter, Queue<string> given) =>
        parameter.Name == "playerID" ? PlayerManager.player?.playerID ?? throw new ArgumentException("there is no player")
        : !given.TryDequeue(out var word) ? parameter.HasDefaultValue ? parameter.DefaultValue : throw new ArgumentException($"{parameter.Name} is missing")
        : parameter.ParameterType.IsEnum ? ToName(parameter.ParameterType, word)
        : Convert.ChangeType(word, parameter.ParameterType, CultureInfo.InvariantCulture);

    private static object ToName(Type names, string word) =>
        Enum.TryParse(names, word, true, out var value) && Enum.IsDefined(names, value) ? value
        : throw new ArgumentException($"{word} is none of {string.Join(", ", Enum.GetNames(names))}");

    private static void Fail(object? what)
    {
        failures++;
        Console.Error.WriteLine(what);
    }
}
