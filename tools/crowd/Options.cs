using System.Globalization;

namespace Ostrel.Crowd;

/// <summary>What the command line says.</summary>
/// <param name="Seconds">Of measuring, after everybody has come.</param>
/// <param name="Pause">Seconds between two things that a player does in the lobby, on average.</param>
/// <param name="Arrivals">Players who come in a second.</param>
/// <param name="Pace">How many times as fast as people they fight.</param>
/// <param name="First">Of a part of the crowd: the number of its first player.</param>
/// <param name="Port">Of a part of the crowd: where the server is.</param>
/// <param name="Datagrams">How many in the lobby come over UDP.</param>
internal sealed record Options(int Players, int Battles, int Seconds, double Pause, int Arrivals, int Pace, int First, int Port, int Datagrams)
{
    public const string Usage = """
        crowd [--players 1000]    who are online at a server of their own on this machine
              [--battles 50]      that they fight at the same time: of two, four and eight players in turn
              [--seconds 60]      to measure after all have come
              [--pause 10]        seconds between two things that a player does in the lobby, on average
              [--arrivals 300]    players who come in a second
              [--pace 1]          how many times as fast as people they fight
        """;

    /// <summary>None when the arguments make no sense.</summary>
    public static Options? Parse(string[] arguments)
    {
        var options = new Options(1000, 50, 60, 10, 300, 1, 0, 0, 0);
        for (var i = 0; i < arguments.Length; i += 2)
        {
            if (i + 1 == arguments.Length || !int.TryParse(arguments[i + 1], NumberStyles.None, CultureInfo.InvariantCulture, out var number))
            {
                return null;
            }

            switch (arguments[i])
            {
                case "--players":
                    options = options with { Players = number };
                    break;
                case "--battles":
                    options = options with { Battles = number };
                    break;
                case "--seconds":
                    options = options with { Seconds = number };
                    break;
                case "--pause":
                    options = options with { Pause = number };
                    break;
                case "--arrivals" when number > 0:
                    options = options with { Arrivals = number };
                    break;
                case "--pace" when number > 0:
                    options = options with { Pace = number };
                    break;
                case "--first":
                    options = options with { First = number };
                    break;
                case "--port":
                    options = options with { Port = number };
                    break;
                case "--datagrams":
                    options = options with { Datagrams = number };
                    break;
                default:
                    return null;
            }
        }

        return options.Players > 0 && Roster.Fighters(options.Battles) <= options.Players ? options : null;
    }

    /// <summary>For a part of the crowd in a process of its own.</summary>
    public string[] ToArguments() =>
    [
        .. new (string Name, int Value)[]
        {
            ("--players", Players), ("--battles", Battles), ("--seconds", Seconds), ("--pause", (int)Pause), ("--arrivals", Arrivals), ("--pace", Pace), ("--first", First), ("--port", Port),
            ("--datagrams", Datagrams),
        }.SelectMany(option => new[] { option.Name, option.Value.ToString(CultureInfo.InvariantCulture) }),
    ];
}
