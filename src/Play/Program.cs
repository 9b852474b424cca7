using System.Globalization;
using System.Runtime.InteropServices;
using System.Threading.Tasks;

namespace Ostrel.Play;

/// <summary>The game's window, and what the command line asks to see in it.</summary>
public static class Program
{
    private const string Title = "Ostrel";

    public static int Main(string[] arguments)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Console.SetError(new LastingConsole(Console.Error));
        if (arguments is ["--help" or "-h"])
        {
            Say(Console.Out, Options.Usage);
            return 0;
        }

        try
        {
            var options = Options.Parse(arguments);
            var broken = Task.Run(static () => Files.FindBrokenAsset(Device.AssetFolder));
            if (options.Picture == null)
            {
                KeepRecords();
            }

            using var server = options is { Picture: null, Watch: false, Practice: false, Server: null } ? new OwnServer() : null;
            using var window = options.Picture == null ? Window.Open(Title, firstPhoto: TitlePhoto) : Window.OpenHidden(options.Width, options.Height);
            if (broken.GetAwaiter().GetResult() is { } file)
            {
                throw new InvalidDataException($"{Texts.Get("app.damaged")} ({file})");
            }

            // Who ends the game from its console, or his whole session, leaves as by the window's own button: his rounds against the computer count.
            Action<PosixSignalContext> close = signal => signal.Cancel = window.Closing = options.Picture == null;
            using var interruption = PosixSignalRegistration.Create(PosixSignal.SIGINT, close);
            using var termination = PosixSignalRegistration.Create(PosixSignal.SIGTERM, close);
            using var hangup = PosixSignalRegistration.Create(PosixSignal.SIGHUP, close);
            Frame.Interface += static () => Screen.FullScreen ^= Input.WentDown(Key.F11);
            if (options.Profile)
            {
                AppProfiler.start();
                FPSDisplayer.show();
            }

            if (options.Picture == null && !options.Watch && !options.Practice)
            {
                new Evening(options.Server, server).Run(window);
                return 0;
            }

            ComputerBattle.loadTables();
            if (options.Picture != null)
            {
                Show.Photograph(window, options);
            }
            else if (options.Watch)
            {
                Show.Run(window, options);
            }
            else
            {
                new Practice(options).Run(window);
            }

            return 0;
        }
        catch (Server.FolderInUseException)
        {
            // Whoever clicks twice looks for a window, not at a console.
            var told = Texts.Get("app.already_open");
            Console.Error.WriteLine(told);
            Window.ShowMessage(Title, told);
            return 1;
        }
        catch (ArgumentException failure)
        {
            Say(Console.Error, $"{failure.Message}\n{Options.Usage}");
            return 2;
        }
        catch (Exception failure) when (failure is WindowException or SceneFileException or InvalidDataException or IOException or UnauthorizedAccessException)
        {
            // Who writes a picture may be a script, which closes no messages.
            Say(Console.Error, failure.Message, toWindow: Console.IsErrorRedirected && !arguments.Contains("--picture"));
            return 1;
        }
    }

    /// <summary>With the game's name as its players read it.</summary>
    private static string TitlePhoto()
    {
        SettingsManager.applyLanguage();
        return Texts.Language == UIManager.CnLang ? "title_zh" : "title";
    }

    /// <summary>On Windows the game has no console. Who starts it by a click would only see that nothing happens.</summary>
    private static void Say(TextWriter console, string text, bool toWindow = false)
    {
        console.WriteLine(text);
        if (toWindow || OperatingSystem.IsWindows())
        {
            Window.ShowMessage(Title, text);
        }
    }

    /// <summary>What happened, and what went wrong, for whoever has to find out.</summary>
    private static void KeepRecords()
    {
        App.persistentPath = Device.DataFolder;
        CrashHooker.initCrashHooker();
        _ = Logger.Instance;
        AppDomain.CurrentDomain.ProcessExit += static (_, _) => Logger.Instance.Exit();

        // A crash is no exit, and the last lines tell what led to it.
        AppDomain.CurrentDomain.UnhandledException += static (_, _) => Logger.Instance.Exit();
        if (OperatingSystem.IsWindows())
        {
            AppDomain.CurrentDomain.UnhandledException += static (_, _) =>
                Window.ShowMessage(Title, string.Format(Texts.Get("crash.told"), Path.Combine(Device.DataFolder, "crash")));
        }
    }
}
