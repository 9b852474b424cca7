using System.Diagnostics;
using System.Net.Sockets;
using System.Runtime.InteropServices;
using System.Text;

namespace Ostrel.Game.Tests;

/// <summary>
/// A display that nobody sees, with a mouse and a keyboard in front of it. While it is there this process opens its windows on it. Both
/// are moved through the display's own protocol, so what a window hears comes the same way as from a person.
/// </summary>
internal sealed class VirtualScreen : IDisposable
{
    private const string Variable = "DISPLAY";
    private const byte KeyDown = 2, KeyUp = 3, ButtonDown = 4, ButtonUp = 5, Motion = 6;
    private const byte FirstKey = 8, Keys = 248;

    private readonly Process server;
    private readonly NetworkStream connection;
    private readonly byte testRequests;
    private readonly List<uint> keys;
    private readonly string? before = Environment.GetEnvironmentVariable(Variable);

    internal VirtualScreen(int width, int height)
    {
        server = Process.Start(new ProcessStartInfo("Xvfb", $"-displayfd 1 -screen 0 {width}x{height}x24") { RedirectStandardOutput = true, RedirectStandardError = true }).Found();
        var number = server.StandardOutput.ReadLine();
        var socket = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
        socket.Connect(new UnixDomainSocketEndPoint($"/tmp/.X11-unix/X{number}"));
        connection = new NetworkStream(socket, ownsSocket: true);
        send([(byte)'l', 0, 11, 0, 0, 0, 0, 0, 0, 0, 0, 0]);
        var greeting = receive(8);
        receive(4 * BitConverter.ToUInt16(greeting, 6));
        testRequests = findExtension("XTEST");
        keys = readKeys();
        Name = $":{number}";
        setenv(Variable, Name, 1);
    }

    internal string Name { get; }

    /// <summary>In pixels from the upper left corner.</summary>
    internal void Move(int x, int y) => fake(Motion, 0, x, y);

    internal void Press() => fake(ButtonDown, 1, 0, 0);

    internal void Release() => fake(ButtonUp, 1, 0, 0);

    /// <param name="symbol">A small letter, a digit or a space, or what the display calls another key.</param>
    internal void Type(uint symbol)
    {
        var key = (byte)(FirstKey + keys.IndexOf(symbol));
        fake(KeyDown, key, 0, 0);
        fake(KeyUp, key, 0, 0);
    }

    public void Dispose()
    {
        connection.Dispose();
        server.Kill();
        server.Dispose();
        if (before == null)
        {
            unsetenv(Variable);
        }
        else
        {
            setenv(Variable, before, 1);
        }
    }

    private byte findExtension(string name)
    {
        const byte queryExtension = 98;
        send([queryExtension, 0, 4, 0, (byte)name.Length, 0, 0, 0, .. Encoding.ASCII.GetBytes(name.PadRight(8, '\0'))]);
        return receive(32)[9];
    }

    /// <summary>What each key means without another one.</summary>
    private List<uint> readKeys()
    {
        const byte getKeyboardMapping = 101;
        send([getKeyboardMapping, 0, 2, 0, FirstKey, Keys, 0, 0]);
        var answer = receive(32);
        var symbols = receive(4 * BitConverter.ToInt32(answer, 4));
        return [.. Enumerable.Range(0, Keys).Select(key => BitConverter.ToUInt32(symbols, 4 * key * answer[1]))];
    }

    private void fake(byte what, byte detail, int x, int y)
    {
        var request = new byte[36];
        (request[0], request[1], request[2], request[4], request[5]) = (testRequests, 2, 9, what, detail);
        BitConverter.TryWriteBytes(request.AsSpan(24), (short)x);
        BitConverter.TryWriteBytes(request.AsSpan(26), (short)y);
        send(request);
    }

    private void send(byte[] request) => connection.Write(request);

    private byte[] receive(int length)
    {
        var answer = new byte[length];
        connection.ReadExactly(answer);
        return answer;
    }

    // The window system reads the process's own environment, which .NET keeps apart from its copy.
    [DllImport("libc")]
    private static extern int setenv(string name, string value, int overwrite);

    [DllImport("libc")]
    private static extern int unsetenv(string name);
}
