using System.Diagnostics;
using System.Net.NetworkInformation;
using System.Runtime.InteropServices;

namespace Ostrel;

/// <summary>What the game asks of the machine that it runs on.</summary>
public static class Device
{
    private static readonly TimeSpan NetworkCheckEvery = TimeSpan.FromSeconds(2);
    private static long networkCheckedAt;
    private static volatile bool networkReachable = true;

    /// <summary>The user's data folder; can be set before anything uses it. Who first writes there makes it, and hears when that fails.</summary>
    public static string DataFolder { get; set; } =
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Ostrel");

    /// <summary>The packaged files beside the program.</summary>
    public static string AssetFolder { get; set; } = Path.Combine(AppContext.BaseDirectory, "assets");

    /// <summary>Asks the window system, for systems that name the language in no setting. A program with a window sets it before any text is read.</summary>
    public static Func<string?>? PreferredLanguage { get; set; }

    /// <summary>The two letters of the user's language, "en" when the system names none.</summary>
    public static string SystemLanguage
    {
        get
        {
            foreach (var setting in (string[])["LC_ALL", "LC_MESSAGES", "LANG"])
            {
                if (Environment.GetEnvironmentVariable(setting) is { Length: >= 2 } language && language != "POSIX" && language[1] != '.')
                {
                    return language[..2].ToLowerInvariant();
                }
            }

            return PreferredLanguage?.Invoke() is { Length: >= 2 } preferred ? preferred[..2].ToLowerInvariant() : "en";
        }
    }

    /// <summary>Whether any network beside the machine's own is up. Cheap enough to be asked every frame.</summary>
    public static bool NetworkReachable
    {
        get
        {
            if (networkCheckedAt == 0 || Stopwatch.GetElapsedTime(networkCheckedAt) > NetworkCheckEvery)
            {
                // It takes a millisecond and more, which no frame has to spare.
                networkCheckedAt = Stopwatch.GetTimestamp();
                ThreadPool.QueueUserWorkItem(static _ => networkReachable = IsNetworkUp());
            }

            return networkReachable;
        }
    }

    private static bool IsNetworkUp()
    {
        try
        {
            return NetworkInterface.GetIsNetworkAvailable();
        }
        catch (NetworkInformationException)
        {
            // Some systems hide their networks from programs. That is no reason to end, nor to ask nobody.
            return true;
        }
    }

    /// <summary>Without a window it is the program's own.</summary>
    public static string Clipboard
    {
        get => ClipboardOwner?.Text ?? field;
        set
        {
            field = value;
            if (ClipboardOwner != null)
            {
                ClipboardOwner.Text = value;
            }
        }
    } = "";

    internal static IClipboard? ClipboardOwner { get; set; }

    public static string MachineName => Environment.MachineName;
    public static string OperatingSystem => RuntimeInformation.OSDescription;
    public static string ProcessorType => RuntimeInformation.ProcessArchitecture.ToString();
    public static int ProcessorCount => Environment.ProcessorCount;
    public static int MemoryMegabytes => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>What draws the pictures, as it calls itself; empty until a window was open.</summary>
    public static string GraphicsVendor { get; internal set; } = "";
    public static string GraphicsName { get; internal set; } = "";

    /// <summary>Made up once for each user and kept, so that it says nothing about the machine.</summary>
    public static string UniqueId
    {
        get
        {
            const string key = "device.id";
            if (!Preferences.Has(key))
            {
                Preferences.SetText(key, Guid.NewGuid().ToString("N"));
            }

            return Preferences.GetText(key);
        }
    }

    /// <summary>Opens http and https addresses and no others.</summary>
    public static bool OpenAddress(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
        {
            return false;
        }

        try
        {
            using var browser = Process.Start(new ProcessStartInfo(uri.AbsoluteUri) { UseShellExecute = true });
            return true;
        }
        catch (Exception failure) when (failure is System.ComponentModel.Win32Exception or InvalidOperationException)
        {
            EngineLog.Warning($"No browser opens {uri}: {failure.Message}");
            return false;
        }
    }
}
