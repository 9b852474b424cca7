using System.Diagnostics;

namespace Ostrel.Engine.Tests;

/// <summary>What needs a process of its own: tests start this program with one word and read what it prints.</summary>
internal static class Program
{
    private static int Main(string[] arguments)
    {
        switch (arguments)
        {
            case ["headless"]:
                Headless();
                return 0;
            case ["window"]:
                RealWindow();
                return 0;
            case ["pages"]:
                Pages();
                return 0;
            case ["rest"]:
                Rest();
                return 0;
            default:
                Console.Error.WriteLine("Run the tests with: dotnet test");
                return 2;
        }
    }

    /// <summary>Lets a scene with everything in it run and tells which native libraries that took.</summary>
    private static void Headless()
    {
        new SceneObject("Camera").Add<Camera>().IsMain = true;
        var toy = Stage.WalkingToy.Make(Vector3.Zero, 0, new Material { Texture = new Texture(4, 4) });
        toy.Add<ParticleSystem>();
        toy.Add<ParticleRenderer>();
        toy.Add<TrailRenderer>();
        toy.Add<SoundListener>();
        toy.Add<SoundSource>().PlayOnce(new SoundClip(4800));
        _ = Microphone.Start(10) ?? (object)Microphone.Devices;
        var window = InterfaceRoot.Main.Object;
        window.Add<Image>();
        window.Add<Label>().Text = "measured without fonts";
        _ = window.Need<Label>().PrintedSize;
        for (var i = 0; i < 5; i++)
        {
            Frame.Step(0.1f);
        }

        Console.WriteLine($"{toy.Need<ParticleSystem>().Count} particles");
        foreach (ProcessModule module in Process.GetCurrentProcess().Modules)
        {
            Console.WriteLine(module.ModuleName);
        }
    }

    /// <summary>Opens a window on the display and shows a white picture, which must be seen before the frame ends.</summary>
    private static void RealWindow()
    {
        using var window = Window.Open("Test", 400, 300);
        Texture? picture = null;
        Drawing.Interface += static canvas => canvas.Draw(null,
            [new(new Vector2(0, 0), default, ~0u), new(new Vector2(0, 300), default, ~0u), new(new Vector2(400, 300), default, ~0u), new(new Vector2(400, 0), default, ~0u)],
            Matrix3x2.Identity, 1, ClipArea.None);
        Frame.TextBoxes += () => picture = window.Capture();
        for (var i = 0; i < 3; i++)
        {
            Frame.Step(0.1f);
        }

        Device.Clipboard = "ostrel 你好";
        Console.WriteLine($"{picture.Found().Width} x {picture.Height}: {picture.Pixels[(150 * 400 + 200) * 4]}, {Device.Clipboard}");
    }

    /// <summary>Tells what frames draw when their picture stays, moves, stays, comes back and stays, and whether a still one gets fewer.</summary>
    private static void Rest()
    {
        using var window = Window.Open("Test", 400, 300);
        var place = 0f;
        Drawing.Interface += canvas => canvas.Draw(null,
            [new(new Vector2(place, 0), default, ~0u), new(new Vector2(place, 300), default, ~0u), new(new Vector2(400, 300), default, ~0u), new(new Vector2(400, 0), default, ~0u)],
            Matrix3x2.Identity, 1, ClipArea.None);
        for (var i = 0; i < 10; i++)
        {
            Frame.Step(0.1f);
        }

        var calls = new List<int>();
        for (var i = 0; i < 5; i++)
        {
            place += i == 1 ? 10 : 0;
            if (i == 3)
            {
                window.Draws = false;
                Frame.Step(0.1f);
                window.Draws = true;
            }

            Frame.Step(0.1f);
            calls.Add(Drawing.Calls);
        }

        var (start, frames) = (Stopwatch.GetTimestamp(), 0);
        window.Run(() =>
        {
            frames += Stopwatch.GetElapsedTime(start).TotalSeconds > 1 ? 1 : 0;
            return Stopwatch.GetElapsedTime(start).TotalSeconds < 2;
        });
        Console.WriteLine($"{string.Join(' ', calls)}, {(frames < 45 ? "rests" : frames)}, {RestOfScene(() => place += 10)}");
    }

    /// <summary>
    /// What frames draw behind which a scene rests after a while, until the interface changes and until the pointer moves; last one behind
    /// which it is a window's background, whatever the pointer does, and once more when something changes there.
    /// </summary>
    private static string RestOfScene(Action change)
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.RestsAfter = 0.25f;
        var calls = new List<int>();
        for (var i = 0; i < 12; i++)
        {
            if (i == 7)
            {
                change();
            }
            else if (i == 11)
            {
                Input.ReportPointer(new Vector2(i, i));
            }

            Frame.Step(0.1f);
            calls.Add(Drawing.Calls);
        }

        camera.IsBackdrop = true;
        for (var i = 0; i < 15; i++)
        {
            Input.ReportPointer(new Vector2(i, i));
            Frame.Step(0.1f);
        }

        calls.Add(Drawing.Calls);

        // Something moves there, and has come to its end within one long frame.
        camera.Stir();
        Frame.Step(2);
        calls.Add(Drawing.Calls);
        return string.Join(' ', calls);
    }

    /// <summary>Shows a picture of an atlas whose page is read beside the main thread, and tells its colour frame by frame.</summary>
    private static void Pages()
    {
        Device.AssetFolder = Directory.CreateTempSubdirectory().FullName;
        var red = PictureFiles.WritePng(new Texture(2, 2, [.. Enumerable.Repeat(new byte[] { 255, 0, 0, 255 }, 4).SelectMany(static pixel => pixel)]));
        Files.Replace(Path.Combine(Device.AssetFolder, Atlas.PageFile("common", 0, 0)), red);
        Files.Replace(Path.Combine(Device.AssetFolder, "ui/photos/red.jpg"), red);
        Files.Replace(Path.Combine(Device.AssetFolder, "ui/common.atlas"), """{ "scales": [1], "pictures": { "red": { "size": [2, 2], "border": [0, 0, 0, 0], "places": [[0, 0, 0, 2, 2]] } } }"""u8);
        using var window = Window.Open("Test", 400, 300, firstPhoto: static () => "red");
        var image = InterfaceRoot.Main.Object.Add<Image>();
        (image.Picture, image.Size) = ("red", new Vector2(200, 200));
        var seen = new List<byte>();
        Frame.TextBoxes += () => seen.Add(window.Capture().Pixels[(150 * 400 + 200) * 4]);
        Atlas.Forget();
        Frame.Step(0.1f);
        Atlas.WaitForPages();
        Frame.Step(0.1f);
        Directory.Delete(Device.AssetFolder, recursive: true);
        Console.WriteLine(string.Join(' ', seen));
    }
}
