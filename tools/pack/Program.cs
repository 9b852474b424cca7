namespace Ostrel.Pack;

/// <summary>
/// Makes what the game reads out of the sources under "assets": <c>pack FOLDER</c> writes it, <c>pack check</c> only looks
/// for faults, <c>pack curve</c> shows what the game data expects of a battle, round by round, <c>pack sounds</c> how long, loud
/// and bright each sound is, and <c>pack maps FOLDER</c> draws the battle maps from above.
/// </summary>
public static class Program
{
    public static int Main(string[] arguments)
    {
        var drawsMaps = arguments is ["maps", _];
        if ((arguments.Length != 1 && !drawsMaps) || arguments[0].StartsWith('-'))
        {
            Console.Error.WriteLine("usage: pack FOLDER | check | curve | sounds | maps FOLDER");
            return 2;
        }

        // The key of the packed tables comes from the same settings that ship with them.
        Device.AssetFolder = Workshop.SourcesOfThisRepository;
        var shop = new Workshop(Workshop.SourcesOfThisRepository);
        using var turn = shop.Store.TakeTurn();
        if (arguments[0] == "curve")
        {
            shop.Shared<Economy>().Print(Console.Out);
            return 0;
        }

        if (drawsMaps)
        {
            MapsPart.Draw(arguments[1]);
            return 0;
        }

        if (arguments[0] == "sounds")
        {
            SoundsPart.Measure(shop, Console.Out);
        }
        else
        {
            shop.Run(check: arguments[0] == "check");
        }

        foreach (var fault in shop.Faults)
        {
            // In the form of a compiler's, so that a build shows them.
            Console.Error.WriteLine("assets: error PACK: " + fault);
        }

        if (shop.Faults.Count > 0)
        {
            Console.Error.WriteLine($"{shop.Faults.Count} faults");
            return 1;
        }

        if (arguments[0] == "sounds")
        {
            return 0;
        }

        if (arguments[0] == "check")
        {
            Console.WriteLine($"{shop.Output.Count} files, no fault");
        }
        else
        {
            shop.Save(arguments[0]);
            shop.Store.Tidy();
        }

        return 0;
    }
}
