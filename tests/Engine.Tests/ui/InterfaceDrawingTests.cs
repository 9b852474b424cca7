/*
 * Draws widgets into a hidden window and compares single pixels of the captured picture with the
 * colours expected there. Make and MakeWindow build the tree under one root, Draw steps a frame
 * and captures it, and At reads a pixel. The window has 640 x 360 pixels for 1504 x 846 units, so
 * a unit is about 0.4255 pixels and the root's origin falls on pixel (320, 180). Tests that swap
 * Device.AssetFolder change state that outlives them, and put it back at their end.
 */
namespace Ostrel.Engine.Tests;

/// <summary>The interface as it is drawn, with real letters.</summary>
public sealed class InterfaceDrawingTests : IDisposable
{
    private readonly Window window = Window.OpenHidden(640, 360);
    private readonly SceneObject root = new("Interface");

    public InterfaceDrawingTests()
    {
        root.Add<InterfaceRoot>();
        new SceneObject("Camera", root).Add<Camera>();
    }

    public void Dispose()
    {
        root.ReleaseNow();
        window.Dispose();
        Frame.Step(1);
    }

    private T Make<T>(float x, float y, float width, float height, int depth = 0, SceneObject? parent = null) where T : Widget, new()
    {
        var thing = new SceneObject(typeof(T).Name);
        thing.SetParent(parent ?? root, keepWorldPlacement: false);
        thing.LocalPosition = new Vector3(x, y, 0);
        var widget = thing.Add<T>();
        (widget.Size, widget.Depth) = (new Vector2(width, height), depth);
        return widget;
    }

    private Texture Draw()
    {
        Frame.Step(0.02f);
        return window.Capture();
    }

    private static (int Red, int Green, int Blue) At(Texture picture, int x, int y)
    {
        // Rows run from the top, with four bytes to a pixel; the last, alpha, is left out.
        var place = (y * picture.Width + x) * 4;
        return (picture.Pixels[place], picture.Pixels[place + 1], picture.Pixels[place + 2]);
    }

    [Fact]
    public void DepthAlphaAndClippingHoldDownTheTree()
    {
        var white = Texture.White;
        var back = Make<TextureImage>(0, 0, 1504, 846);
        (back.Texture, back.Colour) = (white, new Vector4(0, 0, 1, 1));
        var panel = new SceneObject("Panel");
        panel.SetParent(root, keepWorldPlacement: false);
        (panel.Add<Panel>().Clips, panel.Need<Panel>().Size) = (true, new Vector2(400, 400));
        // The image with the greater depth is made first, so the order of making can't be what
        // puts it in front.
        var high = Make<TextureImage>(0, 0, 1000, 200, depth: 2, parent: panel);
        (high.Texture, high.Colour) = (white, new Vector4(1, 0, 0, 1));
        var low = Make<TextureImage>(0, 0, 1000, 1000, depth: 1, parent: panel);
        (low.Texture, low.Colour) = (white, new Vector4(0, 1, 0, 1));

        var picture = Draw();
        Assert.Equal((255, 0, 0), At(picture, 320, 180));
        // 60 pixels above the middle are 141 units: beyond the 100 that the red image reaches,
        // within the 200 of its panel.
        Assert.Equal((0, 255, 0), At(picture, 320, 120));
        Assert.Equal((0, 0, 255), At(picture, 100, 180));

        panel.Need<Panel>().Alpha = 0.5f;
        high.Alpha = 0;
        // Half of 255 is 127.5. The green image's own alpha is untouched, so this comes from the
        // panel, over a blue that has no green in it.
        Assert.InRange(At(Draw(), 320, 120).Green, 120, 135);
    }

    [Fact]
    public void WindowsLieWhollyInFrontOfOthersInTheOrderOfTheirOpening()
    {
        // The depths of both windows interleave, -50, 0, 1 and 900, so sorting by depth alone
        // would mix their images.
        var red = MakeWindow(new Vector4(1, 0, 0, 1), backDepth: 0, frontDepth: 900);
        var green = MakeWindow(new Vector4(0, 1, 0, 1), backDepth: -50, frontDepth: 1);
        // It lies over the windows' large images, around pixel 320 + 600 x 0.4255 = 575 and 180 -
        // 300 x 0.4255 = 52.
        var onTop = Make<TextureImage>(600, 300, 100, 100, depth: 1);
        (onTop.Texture, onTop.Colour) = (Texture.White, new Vector4(0, 0, 1, 1));
        TouchArea.Of(onTop.Object);

        Check(green, (0, 255, 0));
        red.Active = false;
        red.Active = true;
        Check(red, (255, 0, 0));
        green.Need<Panel>().Depth = 1;
        Check(green, (0, 255, 0));

        // What is moved out of a window lies in front of it.
        Assert.Equal((0, 0, 255), At(Draw(), 575, 52));
        Assert.Equal(onTop.Object, Touches.At(new Vector2(575, 360 - 52)).Found().Object);

        // Looks at one point where both images of a window lie and at one, 634 units to the left,
        // that only the large one reaches. What is seen and what is touched must agree; touches
        // count y from the bottom, pictures from the top.
        void Check(SceneObject front, (int, int, int) colour)
        {
            var picture = Draw();
            foreach (var (x, y) in new[] { (320, 180), (50, 180) })
            {
                Assert.Equal(colour, At(picture, x, y));
                Assert.Equal(front, Touches.At(new Vector2(x, 360 - y)).Found().Object.Parent);
            }
        }
    }

    /// <summary>With something large at one depth and something small at another one.</summary>
    private SceneObject MakeWindow(Vector4 colour, int backDepth, int frontDepth)
    {
        var window = new SceneObject("Window");
        window.SetParent(root, keepWorldPlacement: false);
        window.Add<Panel>().IsWindow = true;
        foreach (var (size, depth) in new[] { (1400, backDepth), (200, frontDepth) })
        {
            var image = Make<TextureImage>(0, 0, size, size, depth, window);
            (image.Texture, image.Colour) = (Texture.White, colour);
            TouchArea.Of(image.Object);
        }

        // As when it is made from a file, it opens with what it is.
        (window.Active, window.Active) = (false, true);
        return window;
    }

    [Theory]
    [InlineData(80, 20)]
    [InlineData(20, 80)]
    public void APhotoThatKeepsItsShapeShowsItsMiddle(int width, int height)
    {
        // Green is the square in the middle, red what lies beside it.
        var pixels = new byte[width * height * 4];
        for (var i = 0; i < width * height; i++)
        {
            // Distances are doubled so that a pixel's centre stays a whole number. At 80 x 20,
            // columns 30 to 49 and all rows pass, a square of 20 x 20.
            var inside = Math.Abs(i % width * 2 + 1 - width) < 20 && Math.Abs(i / width * 2 + 1 - height) < 20;
            (pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 3]) = (inside ? (byte)0 : (byte)255, inside ? (byte)255 : (byte)0, 255);
        }

        var photo = Make<TextureImage>(0, 0, 400, 400);
        (photo.Texture, photo.KeepsShape) = (new Texture(width, height, pixels), true);
        var picture = Draw();
        // The outer points lie 70 pixels or 164 units from the middle, near the edges at 200. Were
        // the photo squeezed into the square, green would reach only 50 units to two of the sides.
        foreach (var (x, y) in new[] { (320, 180), (250, 180), (390, 180), (320, 110), (320, 250) })
        {
            Assert.Equal((0, 255, 0), At(picture, x, y));
        }
    }

    [Fact]
    public void GreyTakesTheColoursOutOfEverythingBelow()
    {
        var card = Make<TextureImage>(0, 0, 10, 10);
        card.Grey = true;
        var inner = Make<TextureImage>(0, 0, 400, 400, parent: card.Object);
        (inner.Texture, inner.Colour) = (Texture.White, new Vector4(1, 0, 0, 1));
        var (red, green, blue) = At(Draw(), 320, 180);
        // Equal weights would give 85 and the usual luma weight of 0.299 gives 76; the range
        // leaves that choice open.
        Assert.InRange(red, 60, 100);
        Assert.Equal((red, red), (green, blue));
        card.Grey = false;
        Assert.Equal((255, 0, 0), At(Draw(), 320, 180));
    }

    [Fact]
    public void EachCharacterIsOneQuadInEveryBlock()
    {
        var counts = new List<int>();
        var label = Make<Label>(0, 0, 1400, 100);
        (label.FontSize, label.Outline, label.Shadow) = (80, 2, new Vector2(0, -3));
        label.Filled += (_, quads) => counts.AddRange([label.Blocked, quads.Count]);
        label.Text = "office [ff0000]fi[-] 战场！";
        var picture = Draw();
        // Tags and spaces get no quad: 6 + 2 + 3 = 11 characters, and shadow, outline and letter
        // make that 33. Ligatures for ffi and fi would lower the count.
        Assert.Equal([11, 33], counts);
        Assert.Contains(Enumerable.Range(0, picture.Width), x => At(picture, x, 180) is { Red: > 200, Green: < 30, Blue: < 30 });

        // What stands still isn't made anew, and what is scaled gets letters of its size.
        label.Object.LocalPosition += new Vector3(3, 0, 0);
        Draw();
        // Each filling adds two numbers, so 2 means that moving caused none, and 4 below that
        // scaling caused one more.
        Assert.Equal(2, counts.Count);
        label.Object.LocalScale = new Vector3(0.5f);
        Draw();
        Assert.Equal(4, counts.Count);
    }

    [Fact]
    public void APictureInATextIsNoBlankPatchWhileItsPageIsRead()
    {
        Atlas.Add(new Atlas("late", [1], new() { ["coin"] = new AtlasPicture(new Vector2(10), default, []) }));
        var behind = At(Draw(), 320, 180);
        var label = Make<Label>(0, 0, 1400, 400);
        (label.FontSize, label.Text) = (300, "[=coin]");
        // The atlas knows the coin's size but has no place for it on a page, so what lies behind
        // must still show, while its quad is counted.
        Assert.Equal(behind, At(Draw(), 320, 180));
        Assert.Equal(1, label.Blocked);
        Atlas.Forget();
    }

    [Fact]
    public void PicturesOfManyAtlasesAreDrawnTogether()
    {
        // The folder is global and atlases are looked up below it, so it must be set before
        // Atlas.Find and restored afterwards.
        var packaged = Device.AssetFolder;
        Device.AssetFolder = Directory.CreateTempSubdirectory().FullName;
        var colours = new (string Name, byte[] Pixel)[] { ("red", [255, 0, 0, 255]), ("green", [0, 255, 0, 255]), ("blue", [0, 0, 255, 255]) };
        foreach (var (name, pixel) in colours)
        {
            Files.Replace(Path.Combine(Device.AssetFolder, Atlas.PageFile(name, 0, 0)), PictureFiles.WritePng(new Texture(4, 4, [.. Enumerable.Repeat(pixel, 16).SelectMany(static one => one)])));
            Files.Replace(Path.Combine(Device.AssetFolder, $"ui/{name}.atlas"), """{ "scales": [1], "pictures": { "all": { "size": [4, 4], "border": [0, 0, 0, 0], "places": [[0, 0, 0, 4, 4]] } } }"""u8);
            // Indexes 0, 1 and 2 become x = -300, 0 and 300, which are pixels 192, 320 and 448.
            var image = Make<Image>((Array.FindIndex(colours, colour => colour.Name == name) - 1) * 300, 0, 200, 200);
            (image.Atlas, image.Picture) = (Atlas.Find(name), "all");
        }

        var picture = Draw();
        Assert.Equal([(255, 0, 0), (0, 255, 0), (0, 0, 255)], new[] { 192, 320, 448 }.Select(x => At(picture, x, 180)));

        // One for the sky.
        Assert.Equal(2, Drawing.Calls);
        Directory.Delete(Device.AssetFolder, recursive: true);
        Device.AssetFolder = packaged;
    }

    [Fact]
    public void APictureThatShowsMuchLargerThanOthersIsCutOutOfItsPage()
    {
        const int Band = 8;
        var packaged = Device.AssetFolder;
        Device.AssetFolder = Directory.CreateTempSubdirectory().FullName;
        byte[][] bands = [[255, 0, 0, 255], [0, 255, 0, 255], [0, 0, 255, 255]];
        // Three bands lie one below the other, so the page is 8 wide and 24 high; "lower" begins
        // at row 16, where blue starts.
        var page = new Texture(Band, Band * bands.Length, [.. bands.SelectMany(static pixel => Enumerable.Repeat(pixel, Band * Band)).SelectMany(static one => one)]);
        Files.Replace(Path.Combine(Device.AssetFolder, Atlas.PageFile("bands", 1, 0)), PictureFiles.WritePng(page));
        // Neither picture has a place at scale 1, so only the page of scale 8 can serve them.
        Files.Replace(Path.Combine(Device.AssetFolder, "ui/bands.atlas"), """
            { "scales": [1, 8], "pictures": {
                "upper": { "size": [8, 8], "border": [0, 0, 0, 0], "places": [[], [0, 0, 0, 8, 8]] },
                "lower": { "size": [8, 8], "border": [0, 0, 0, 0], "places": [[], [0, 0, 16, 8, 8]] } } }
            """u8);
        foreach (var (name, x) in new[] { ("lower", -300), ("upper", 300) })
        {
            var image = Make<Image>(x, 0, 200, 200);
            (image.Atlas, image.Picture) = (Atlas.Find("bands"), name);
        }

        var picture = Draw();
        Assert.Equal([(0, 0, 255), (255, 0, 0)], new[] { 192, 448 }.Select(x => At(picture, x, 180)));
        Directory.Delete(Device.AssetFolder, recursive: true);
        Device.AssetFolder = packaged;
    }
}
