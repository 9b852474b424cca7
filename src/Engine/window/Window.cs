using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Threading.Tasks;
using SDL;
using static SDL.SDL3;

namespace Ostrel.Engine;

/// <summary>
/// The window that shows the game and hears its user. While one is open every frame is drawn; without one the engine runs
/// headless and neither the window system nor the graphics card are touched.
/// </summary>
public sealed unsafe partial class Window : IDisposable
{
    private const int LeastWidth = 320;
    private const int LeastHeight = 180;

    /// <summary>Every graphics card can draw a picture of this size.</summary>
    private const int LongestSide = 8192;

    private readonly SDL_Window* window;
    private readonly SDL_GLContextState* context;
    private readonly FrameDrawer drawer;
    private readonly (int Width, int Height) screenBefore = (Screen.Width, Screen.Height);
    private bool? synchronised;
    private bool fullScreen;

    /// <summary>The window system begins so.</summary>
    private bool awake = true;

    /// <summary>Whether this frame gets a picture.</summary>
    private bool draws;

    /// <summary>The picture on the screen is lost or was never there.</summary>
    private bool anew = true;

    public static Window? Current { get; private set; }

    public string Title { set => SDL_SetWindowTitle(window, value); }

    /// <summary>Nobody watches it: it only makes pictures.</summary>
    internal bool Hidden { get; }

    /// <summary>The picture on the screen stays while frames go on behind it, for instance until a scene is there.</summary>
    public bool Still { get; set; }

    /// <summary>The user wants the window gone.</summary>
    public bool Closing { get; set; }

    /// <summary>Off, frames pass without a picture: much faster where only a later one is wanted.</summary>
    public bool Draws { get; set; } = true;

    /// <summary>Of the whole window, bars included.</summary>
    private (int Width, int Height) Size
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(window, &width, &height);
            return (Math.Max(1, width), Math.Max(1, height));
        }
    }

    /// <summary>Fails with a <see cref="WindowException"/> where there is no display.</summary>
    /// <param name="firstPhoto">
    /// Names a packaged photo that fills the window from the start until the first frame is drawn. It is asked when the user's language is known.
    /// </param>
    public static Window Open(string title, int width = 1280, int height = 720, Func<string>? firstPhoto = null) =>
        new(title, width, height, hidden: false, firstPhoto);

    /// <summary>Draws without any display; <see cref="Capture"/> gives the pictures.</summary>
    public static Window OpenHidden(int width = 1280, int height = 720) =>
        width is > 0 and <= LongestSide && height is > 0 and <= LongestSide ? new("", width, height, hidden: true, null)
        : throw new WindowException($"No picture can be {width} x {height}: each side has 1 to {LongestSide} pixels");

    private Window(string title, int width, int height, bool hidden, Func<string>? firstPhoto)
    {
        if (Current != null)
        {
            throw new InvalidOperationException("There is one window at a time");
        }

        Hidden = hidden;
        NativeHeap.GiveLargeBlocksBack();
        Device.PreferredLanguage ??= PreferredLanguage;

        // Meanwhile the window system starts.
        var photo = firstPhoto?.Invoke();
        var reading = photo == null ? null : Task.Run(() => Texture.OfPhoto(photo));
        if (hidden && OperatingSystem.IsLinux())
        {
            SDL_SetHint("SDL_VIDEO_DRIVER", "offscreen");
        }
        else
        {
            SDL_ResetHint("SDL_VIDEO_DRIVER");
        }

        SDL_SetHint("SDL_MOUSE_TOUCH_EVENTS", "0");

        // Who comes back from another window has pressed what he sees.
        SDL_SetHint("SDL_MOUSE_FOCUS_CLICKTHROUGH", "1");
        SDL_SetHint("SDL_IME_IMPLEMENTED_UI", "composition");
        SDL_SetHint("SDL_TOUCH_MOUSE_EVENTS", "0");
        Check(SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO), "There is no display");
        try
        {
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GL_CONTEXT_PROFILE_CORE);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);
            var flags = SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
            if (hidden && !OperatingSystem.IsLinux())
            {
                // Only Linux draws without a display.
                flags |= SDL_WindowFlags.SDL_WINDOW_HIDDEN;
            }

            window = SDL_CreateWindow(title, width, height, flags);
            Check(window != null, "No window opens");
            SDL_SetWindowMinimumSize(window, LeastWidth, LeastHeight);
            if (!hidden)
            {
                StayOnDesktop();
            }

            var picture = reading?.GetAwaiter().GetResult();
            var isShown = picture != null && FirstPicture.Show(window, picture);
            if (isShown)
            {
                picture!.ForgetPixels();
            }

            context = SDL_GL_CreateContext(window);
            Check(context != null, "The graphics card does not offer OpenGL 3.3");
            GraphicsCard.Start(static name => SDL_GL_GetProcAddress(name));
            if (picture != null && !isShown)
            {
                FrameDrawer.Fill(picture, Size.Width, Size.Height);
                SDL_GL_SwapWindow(window);
                SDL_PumpEvents();
            }

            if (!hidden)
            {
                // Fonts are large files, and the first letter would wait for them.
                Task.Run(static () => RuntimeHelpers.RunClassConstructor(typeof(Fonts).TypeHandle));
            }

            drawer = new FrameDrawer(adapts: !hidden);
        }
        catch
        {
            Close();
            throw;
        }

        SDL_StopTextInput(window);
        FitScreen();
        Current = this;
        Device.ClipboardOwner = this;
        Frame.Polling += Poll;
        Frame.Drawing += Draw;
        Frame.Showing += Show;
        if (!Hidden)
        {
            SoundDevice.Open();
            MotionSensor.Open();
        }
    }

    /// <summary>For those who see no console. Returns when the user has closed it.</summary>
    public static void ShowMessage(string title, string text) => SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);

    /// <summary>Runs frames until the user closes the window, or as long as <paramref name="goesOn"/> wants more.</summary>
    public void Run(Func<bool>? goesOn = null)
    {
        var last = Stopwatch.GetTimestamp();
        while (!Closing && (goesOn == null || goesOn()))
        {
            var now = Stopwatch.GetTimestamp();
            var seconds = (float)Stopwatch.GetElapsedTime(last, now).TotalSeconds;
            last = now;
            Frame.Step(seconds);
            Rest(now);
        }
    }

    /// <summary>
    /// The game's picture as it stands. A window that is shown has one only until the frame ends: ask in <see cref="Frame.TextBoxes"/>.
    /// </summary>
    public Texture Capture() => drawer.Capture();

    /// <summary>What the program no longer needs goes back to the system. Everything halts for some tenths of a second: call it where nothing moves.</summary>
    public void GiveMemoryBack()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        NativeHeap.GiveAllBack();
    }

    public void Resize(int width, int height)
    {
        SDL_SetWindowSize(window, width, height);
        SDL_SyncWindow(window);
        FitScreen();
    }

    public void Dispose()
    {
        if (Current != this)
        {
            return;
        }

        Frame.Polling -= Poll;
        Frame.Drawing -= Draw;
        Frame.Showing -= Show;
        (Screen.Width, Screen.Height) = screenBefore;
        Device.ClipboardOwner = null;
        Current = null;
        if (!Hidden)
        {
            MotionSensor.Close();
            SoundDevice.Close();
        }

        drawer.Dispose();
        Close();
    }

    /// <summary>As Windows and macOS are set to.</summary>
    private static string? PreferredLanguage()
    {
        using var preferred = SDL_GetPreferredLocales();
        return preferred is { Count: > 0 } ? PtrToStringUTF8(preferred[0].language) : null;
    }

    private void Draw()
    {
        FitScreen();
        draws = !Still && Draws && !Unseen;
        if (draws)
        {
            var (width, height) = Size;
            drawer.Draw((width - Screen.Width) / 2, width, height, anew || Hidden);
        }
        else
        {
            (anew, stillFrames) = (true, 0);
        }
    }

    private void Show()
    {
        // Also while nobody sees it: a game in the background must not keep the screen awake for ever.
        if (Screen.StaysAwake != awake && !Hidden)
        {
            awake = Screen.StaysAwake;
            _ = awake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
        }

        if (!draws)
        {
            return;
        }

        var changed = drawer.Finish(anew: anew || Hidden);
        if (Hidden)
        {
            return;
        }

        if (Screen.VerticalSync != synchronised)
        {
            synchronised = Screen.VerticalSync;
            driverWaits = SDL_GL_SetSwapInterval(Screen.VerticalSync ? 1 : 0) && Screen.VerticalSync;
        }

        if (Screen.FullScreen != fullScreen)
        {
            SDL_SetWindowFullscreen(window, fullScreen = Screen.FullScreen);
        }

        if (changed)
        {
            SDL_GL_SwapWindow(window);
        }

        (anew, stillFrames) = (false, changed ? 0 : stillFrames + 1);
    }

    /// <summary>On a small display the taskbar would cover the lower edge, where the game has its buttons.</summary>
    private void StayOnDesktop()
    {
        SDL_Rect desktop;
        int top, left, bottom, right, width, height;
        if (!SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(window), &desktop) || !SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right)
            || !SDL_GetWindowSize(window, &width, &height))
        {
            return;
        }

        var (widest, highest) = (desktop.w - left - right, desktop.h - top - bottom);
        if (width > widest || height > highest)
        {
            SDL_SetWindowSize(window, Math.Min(width, widest), Math.Min(height, highest));
            SDL_SetWindowPosition(window, desktop.x + left, desktop.y + top);
        }
    }

    private void FitScreen()
    {
        var (width, height) = Size;
        Screen.Width = Math.Min(width, (int)MathF.Ceiling(height * Screen.WidestShape));
        Screen.Height = height;
    }

    private void Close()
    {
        GraphicsCard.Stop();
        if (context != null)
        {
            SDL_GL_DestroyContext(context);
        }

        if (window != null)
        {
            SDL_DestroyWindow(window);
        }

        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    private static void Check(bool worked, string failure)
    {
        if (!worked)
        {
            throw new WindowException($"{failure}: {SDL_GetError()}");
        }
    }
}
