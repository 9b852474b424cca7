/*
 * Checks the unit icons, from the finished atlas down to single pixels of the rasterizer. The
 * portrait tests write a small model into a temporary folder, read it through Workshop and
 * ModelSource and let Portrait draw it under a sun. Folder and sun belong to the fixture and go in
 * Dispose.
 */
using Ostrel.Pack;

namespace Ostrel.Game.Tests;

public sealed class IconTests : IDisposable
{
    /// <summary>
    /// The small blue box lies on the +z side of the red one and marks the face.
    /// </summary>
    private const string Toy = """
        bones
            hips  -  0 0 0
        colours
            red   #ff0000
            blue  #0000ff
        shapes
            hips  box  0 0 0    1 1 1        red
            hips  box  0 0 0.6  0.3 0.3 0.3  blue
        """;

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly SceneObject sun = new("sun") { Angles = new Vector3(40, 30, 0) };

    public void Dispose()
    {
        sun.ReleaseNow();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Every_kind_has_an_icon()
    {
        var atlas = Atlas.Find(IconDrawer.AtlasName);
        var kinds = new GameData(new Workshop(Workshop.SourcesOfThisRepository));

        // Comparing the missing names with nothing, instead of asking All, makes a failure list
        // them.
        Assert.Empty(kinds.All.Where(kind => kind != kinds.King && !atlas.Found().Has(kind.Name)).Select(kind => kind.Name));
    }

    /// <summary>
    /// Without clips the face shows. A half turn in idle hides it, and an icon clip takes
    /// precedence over idle.
    /// </summary>
    [Theory]
    [InlineData("", true)]
    [InlineData("clips\n    idle 1\n        hips yaw 180\n", false)]
    [InlineData("clips\n    idle 1\n        hips yaw 180\n    icon 1\n        hips yaw 0\n", true)]
    public void A_figure_stands_before_the_viewer_as_its_clip_says(string clips, bool showsItsFace)
    {
        const int size = 48, margin = 4;

        var picture = Draw(Toy + "\n" + clips, size, margin);

        // X is red, Z is blue and W is cover; the factor 2 tells the colours apart whatever the
        // shading.
        Assert.Equal(showsItsFace, picture.Any(pixel => pixel.W == 1 && pixel.Z > 2 * pixel.X));
        Assert.Contains(picture, pixel => pixel.W == 1 && pixel.X > 2 * pixel.Z);
        Assert.Contains(picture, pixel => pixel.W is > 0 and < 1);
        var covered = Enumerable.Range(0, picture.Length).Where(i => picture[i].W > 0).ToArray();
        // The picture fills its frame up to the margin: with 48 and 4, covered pixels reach from 4
        // to 43.
        Assert.Equal((margin, size - margin - 1), (covered.Min(i => Math.Min(i % size, i / size)), covered.Max(i => Math.Max(i % size, i / size))));
    }

    [Fact]
    public void Neighbours_leave_no_gap_the_nearer_one_shows_and_backs_do_not()
    {
        var raster = new Raster(6);

        // A back, a square of two triangles, and over its upper left corner a nearer one at the place of the back.
        raster.Draw(
            [new(0, 0, 5), new(5, 0, 5), new(5, 5, 5), new(0, 5, 5), new(-1, -1, 2), new(4, -1, 2), new(-1, 4, 2)],
            [6, 5, 4, 0, 1, 2, 0, 2, 3, 4, 5, 6]);

        var rows = raster.Triangles.Chunk(6).Select(row => string.Concat(row.Select(triangle => triangle < 0 ? "." : triangle.ToString())));
        Assert.Equal(["33311.", "33111.", "32111.", "22211.", "22221.", "......"], rows);
    }

    private Vector4[] Draw(string text, int size, int margin)
    {
        Directory.CreateDirectory(Path.Combine(folder, "models"));
        File.WriteAllText(Path.Combine(folder, "models/toy.model"), text);
        var source = ModelSource.Read(new Workshop(folder), "models/toy.model");
        return new Portrait(ModelMaker.Make("toy", source), sun.Add<Daylight>()).Draw(size, margin);
    }
}
