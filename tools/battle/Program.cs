/*
 * Sets the culture, parses the arguments and hands the options to the one mode that they ask for.
 * Do picks the mode, and the number it returns becomes the exit code. Main itself answers 2 for
 * arguments that can't be parsed and 1 for failures of files or data; other exceptions pass
 * through.
 */
using System.Globalization;

namespace Ostrel.Battles;

/// <summary>Plays battles among computers without a window: whole ones as fast as the logic runs, or a seat at a server.</summary>
public static class Program
{
    public static int Main(string[] arguments)
    {
        // Numbers are then written and parsed alike whatever the machine's settings, with a point
        // in fractions.
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        if (arguments is ["--help" or "-h"])
        {
            Console.WriteLine(Options.Usage);
            return 0;
        }

        Options options;
        try
        {
            options = Options.Parse(arguments);
        }
        catch (ArgumentException exception)
        {
            Console.Error.WriteLine(exception.Message);
            Console.Error.WriteLine(Options.Usage);
            return 2;
        }

        try
        {
            return Do(options);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Console.Error.WriteLine(failure.Message);
            return 1;
        }
    }

    /// <summary>
    /// The first arm that fits wins, so the order matters: a server with seats must stand before a
    /// server alone, and Compare without With falls through to the arms below.
    /// </summary>
    private static int Do(Options options) => options switch
    {
        { Compare: not null, With: not null } => Compare(options.Compare, options.With),
        { Run: not null } => Scenarios.Run(options),
        { Server: not null, Seats: > 0 } => new Party(options, Console.Out).Play(),
        { Server: not null } => new Seat(options, Console.Out).Play(),
        { Diary: not null } => new Diary(options.Diary, Console.Out).Live(),
        { Orders: not null } => Orders.Give(options),
        { Weigh: not null } => Weighing.Weigh(options),
        { Many: > 0 } => Tournament.Play(options),
        { Seeds.Length: > 0 } => Tournament.PlayInTurn(options),
        { Table: true } => new TableMatch(options, Console.Out).Play(),
        _ => new Match(options, Console.Out).Play(),
    };

    private static int Compare(string run, string other)
    {
        var difference = RunReader.FirstDifference(run, other);
        Console.WriteLine(difference ?? "equal");
        return difference == null ? 0 : 1;
    }
}
