/*
 * Spoils one line of a shipped map and checks that MapsPart reports a fault naming the spoiled
 * place. Each case works on a temporary copy of the needed assets and points Device.AssetFolder at
 * it while the part runs. The asset folder and the remembered templates are static, so Dispose has
 * to put the folder back and forget the templates before other tests use them.
 */
using Ostrel.Pack;

namespace Ostrel.Game.Tests;

public sealed class MapRulesTests : IDisposable
{
    /// <summary>
    /// Read before the test redirects the folder. It serves as the source of the copy and as the
    /// value that Dispose restores.
    /// </summary>
    private readonly string shipped = Device.AssetFolder;
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    /// <summary>Otherwise kings come to the map, whose models this test's folder lacks.</summary>
    public MapRulesTests() => PlayerManager.player = null!;

    public void Dispose()
    {
        Device.AssetFolder = shipped;
        Templates.Forget();
        Directory.Delete(folder, true);
    }

    /// <summary>
    /// Each case gives a file below maps, a text in it, its replacement and a part of the expected
    /// fault. Numbers in the faults are thousandths of those in the files: the LaneBarrack centred
    /// at 134000 with a depth of 45 begins at 134000 - 22500 = 111500. With the shipped depth of 48
    /// it begins at 110000, just where the computer builds.
    /// </summary>
    [Theory]
    [InlineData("parts/side.template", "scale 157.7 1 25", "scale 94.3 1 25", "WestTeam/Way/NorthWest: lies on 1 planes")]
    [InlineData("parts/side.template", "position 48.85 0 102.5", "position 48.85 0 107.5", "WestTeam/Way/NorthWest: stands 7 cells from the edge")]
    [InlineData("parts/side.template", "scale 19.8 1 129", "scale 4.2 1 129", "WestTeam/Way/StairsTop: is out of reach for a unit of radius 9")]
    [InlineData("parts/side.template", "scale 27 1 48", "scale 27 1 45", "WestTeam/NorthWest/LaneBarrack: spans 35350_111500 to 62350_156500, but the computer builds from 35350_110000")]
    [InlineData("parts/side.template", "position 111.85 7.38 226", "position 111.85 7 226", "WestTeam/StagingArea: lies at height 7, but units stand there at 7.38")]
    [InlineData("parts/side.template", "position 0 0 49", "position 0 0 -49", "WestTeam/SouthWest: lies so close to NorthWest that units see each other")]
    [InlineData("ostrel_4v4.scene", "scale 28 1 58", "scale 8 1 10", "PK/East: has no room for 400 units")]
    [InlineData("ostrel_1v1.scene", "position 112.5 0 79", "position 115.5 0 79", "WestTeam/Ground/king_battle_room: only touches stairs_path_to_wp3")]
    [InlineData("ostrel_1v1.scene", "scale 29 1 32", "scale 33 1 32", "EastTeam/Ground/king_battle_room: lies so close to the other king")]
    [InlineData("ostrel_1v1.scene", "position 158.379 4 88", "position 158.379 4 79", "Kings/East: is attacked from the side")]
    [InlineData("ostrel_1v1.scene", "object path_to_wp3", "object path_to_wp7", "WestTeam/Ground/path_to_wp7: leads to a waypoint that doesn't exist")]
    public void A_map_that_would_leave_units_standing_is_refused_by_the_name_of_the_place(string file, string before, string after, string expected)
    {
        // Maps show pictures of effects, which an earlier test may have loaded or not.
        string[] needed = ["maps", "effects/pictures"];
        foreach (var source in needed.SelectMany(part => Directory.GetFiles(Path.Combine(shipped, part), "*", SearchOption.AllDirectories)))
        {
            // The relative path keeps the folder structure, so the copy can stand in for the asset
            // folder.
            var copy = Path.Combine(folder, Path.GetRelativePath(shipped, source));
            Directory.CreateDirectory(Path.GetDirectoryName(copy).Found());
            File.Copy(source, copy);
        }

        var path = Path.Combine(folder, "maps", file);
        var text = File.ReadAllText(path);
        // If the map no longer holds this text, Replace would change nothing. Failing here shows
        // that the case is out of date and not the rule.
        Assert.Contains(before, text);
        File.WriteAllText(path, text.Replace(before, after));
        Device.AssetFolder = folder;
        // Must come before the run, or templates remembered from the shipped folder could hide the
        // change.
        Templates.Forget();
        Workshop shop = new(Workshop.SourcesOfThisRepository);

        new MapsPart().Run(shop);

        // One spoiled line may break several rules, so other faults are allowed beside the
        // expected one.
        Assert.Contains(shop.Faults, fault => fault.Contains(expected));
    }
}
