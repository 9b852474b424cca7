/*
 * Sends itself one byte over loopback UDP about every 20 ms until it is cancelled, and counts each
 * trip in a tally as a measure of the delay that the machine itself adds.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Threading.Tasks;

namespace Ostrel.Crowd;

/// <summary>Speaks to itself by the way that players take to the server: what that takes isn't the server's delay.</summary>
internal static class Echo
{
    private static readonly TimeSpan pause = TimeSpan.FromMilliseconds(20);

    public static async Task Listen(Tally tally, CancellationToken end)
    {
        using var speaker = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        using var listener = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        listener.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        await speaker.ConnectAsync(listener.LocalEndPoint!, end);
        var word = new byte[1];
        while (!end.IsCancellationRequested)
        {
            var spoken = Stopwatch.GetTimestamp();
            // The receive begins before the byte is sent, so the time counted also covers waking a
            // task that waits.
            var heard = listener.ReceiveAsync(word.AsMemory(), end);
            speaker.Send(word);
            await heard;
            tally.Count(Stopwatch.GetElapsedTime(spoken));
            await Task.Delay(pause, end);
        }
    }
}
