/*
 * Checks what can only be seen in a process of its own: loaded libraries, opening a window, and
 * drawing. Run starts this test assembly again through dotnet with a word that picks what it does,
 * and returns its output, errors and exit code. Tests that need a screen first start a virtual one
 * with StartDisplay and end it themselves.
 */
using System.Diagnostics;

namespace Ostrel.Engine.Tests;

public sealed class ProcessTests
{
    [Fact]
    public void HeadlessScenesLoadNeitherWindowNorPictureLibraries()
    {
        var (output, _, code) = Run("headless", display: null);
        Assert.Equal(0, code);
        Assert.Contains("particles", output);
        Assert.DoesNotContain("0 particles", output.Split('\n')[0][..2]);
        Assert.DoesNotContain("SDL", output);
        Assert.DoesNotContain("Skia", output);
        Assert.DoesNotContain("libGL", output);
    }

    [Fact]
    public void WindowOpensOnADisplayAndSaysSoWhereThereIsNone()
    {
        using var server = StartDisplay(out var display);
        try
        {
            var (output, errors, _) = Run("window", display);
            Assert.True(output.StartsWith("400 x 300: 255, ostrel 你好"), output + errors);
        }
        finally
        {
            // Disposing a Process lets go of the handle but doesn't end the program, so the server
            // would go on running.
            server.Kill();
        }

        var (_, failure, code) = Run("window", display: null);
        Assert.Contains("There is no display", failure);
        Assert.NotEqual(0, code);
    }

    [Fact]
    public void NoFrameOfAWindowWaitsForAPageOfAnAtlas()
    {
        using var server = StartDisplay(out var display);
        try
        {
            var (output, errors, _) = Run("pages", display);
            Assert.True(output == "0 255\n", output + errors);
        }
        finally
        {
            server.Kill();
        }
    }

    [Fact]
    public void APictureThatStaysIsNotDrawnAgain()
    {
        using var server = StartDisplay(out var display);
        try
        {
            var (output, errors, _) = Run("rest", display);
            Assert.True(output == "0 1 0 1 0, rests, 2 2 2 0 0 0 0 1 0 0 0 2 0 2\n", output + errors);
        }
        finally
        {
            server.Kill();
        }
    }

    private static Process StartDisplay(out string name)
    {
        var server = Process.Start(new ProcessStartInfo("Xvfb", "-displayfd 1 -screen 0 800x600x24") { RedirectStandardOutput = true, RedirectStandardError = true }).Found();
        // With -displayfd the server picks a free number and writes it to its output once it is
        // ready. Reading the line therefore also waits for the start. A line of 99 gives ":99".
        name = ":" + server.StandardOutput.ReadLine();
        return server;
    }

    private static (string Output, string Errors, int Code) Run(string word, string? display)
    {
        var start = new ProcessStartInfo("dotnet", ["exec", typeof(ProcessTests).Assembly.Location, word]) { RedirectStandardOutput = true, RedirectStandardError = true };
        // The child inherits the environment, so both variables must go. Otherwise it could open
        // its window on the desktop of whoever runs the tests.
        start.Environment.Remove("WAYLAND_DISPLAY");
        start.Environment.Remove("DISPLAY");
        if (display != null)
        {
            start.Environment["DISPLAY"] = display;
        }

        using var process = Process.Start(start).Found();
        // Errors are read alongside the output. If they were left until afterwards, a child that
        // fills their pipe would stop, and both sides would wait forever.
        var errors = process.StandardError.ReadToEndAsync();
        var output = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return (output, errors.Result, process.ExitCode);
    }
}
