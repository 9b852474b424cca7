using System.Globalization;

namespace Ostrel.Battle;

/// <summary>Plays whole battles among computers, without a window and as fast as the logic runs.</summary>
public static class Program
{
    public static int Main(string[] arguments)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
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

        return options.Weigh != null ? Weighing.Weigh(options) : options.Many > 0 ? Tournament.Play(options) : new Match(options, Console.Out).Play();
    }
}
