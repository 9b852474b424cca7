using System.Diagnostics;

namespace Ostrel.Bench;

/// <summary>Where there is no display, a virtual one for as long as the program runs.</summary>
internal static class Display
{
    internal static void Need()
    {
        if (!OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 } || Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is { Length: > 0 })
        {
            return;
        }
        // The server picks a free number and writes it to the file that it is given. Between two windows it must not begin anew.
        var server = Process.Start(new ProcessStartInfo("Xvfb", "-displayfd 1 -noreset -screen 0 1600x900x24") { RedirectStandardOutput = true, RedirectStandardError = true })!;
        // Nobody wants its complaints, but a full pipe would stop it.
        server.BeginErrorReadLine();
        AppDomain.CurrentDomain.ProcessExit += (_, _) => server.Kill();
        AppDomain.CurrentDomain.UnhandledException += (_, _) => server.Kill();
        SetVariable("DISPLAY", ":" + server.StandardOutput.ReadLine());
    }

    /// <summary>Native libraries read the process's own environment, which the runtime only copies.</summary>
    private static void SetVariable(string name, string value)
    {
        Environment.SetEnvironmentVariable(name, value);
        _ = setenv(name, value, 1);
    }

    [System.Runtime.InteropServices.DllImport("libc", CharSet = System.Runtime.InteropServices.CharSet.Ansi)]
    private static extern int setenv(string name, string value, int overwrite);
}
