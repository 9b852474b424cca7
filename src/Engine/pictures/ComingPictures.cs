using System.Threading.Tasks;

namespace Ostrel.Engine;

/// <summary>
/// Files of pictures, read beside the main thread so that no frame waits for one. Whoever draws without being watched gets them
/// at once.
/// </summary>
internal static class ComingPictures
{
    private static readonly List<(Task<Texture?> File, Action<Texture?> TakeOver)> reading = new();

    /// <summary>One for each frame: bringing a picture to the graphics card takes a while, too.</summary>
    static ComingPictures() => Frame.Interface += static () =>
    {
        var next = reading.FindIndex(static picture => picture.File.IsCompleted);
        if (next >= 0)
        {
            TakeOver(next);
        }
    };

    /// <param name="read">Runs on any thread.</param>
    /// <param name="takeOver">Gets what was read, on the main one.</param>
    internal static void Add(Func<Texture?> read, Action<Texture?> takeOver)
    {
        if (Window.Current is { Hidden: false })
        {
            reading.Add((Task.Run(read), takeOver));
        }
        else
        {
            takeOver(read());
        }
    }

    /// <summary>For moments in which nothing moves on the screen anyway.</summary>
    internal static void WaitForAll()
    {
        while (reading.Count > 0)
        {
            TakeOver(0);
        }
    }

    private static void TakeOver(int next)
    {
        var (file, takeOver) = reading[next];
        reading.RemoveAt(next);
        takeOver(file.GetAwaiter().GetResult());
        InterfaceRoot.DrawAnew();
    }
}
