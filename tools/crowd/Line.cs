/*
 * Carries questions, answers and notices between one player and the server over TCP or UDP. Open
 * connects and starts Read, which cuts what arrives into frames by their four-byte length and
 * hands each to Take until the socket closes. Ask files a question under a new tag, sends it and
 * waits; Take finds it again by the tag in the answer and completes it. Wait repeats the frame
 * while no answer comes, and Greet says hello on a quiet link.
 */
using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Threading.Tasks;
using Ostrel.Battles;

namespace Ostrel.Crowd;

/// <summary>One of a player's links to the server. He asks, waits for the answer, and may listen to what comes unasked.</summary>
internal sealed class Line : IDisposable
{
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(20);

    /// <summary>As games do: datagrams get lost.</summary>
    private static readonly TimeSpan askAgainAfter = TimeSpan.FromMilliseconds(SendCmdAndData.DefaultRetryIntervalMS);

    /// <summary>After so much silence games ask whether the server is still there.</summary>
    private static readonly TimeSpan silence = TimeSpan.FromSeconds(2);

    private static readonly byte[] hello = PackHello();

    private readonly string client;
    private readonly Tally tally;
    private readonly Socket socket;
    private readonly bool isDatagram;
    private readonly ConcurrentDictionary<long, TaskCompletionSource<NetBeanKVMap>> questions = new();
    private long lastTag = Random.Shared.NextInt64(1L << 60);
    /// <summary>
    /// Set by answers and hellos that arrive, not by notices, and by Greet itself, so that its
    /// hellos are at least two seconds apart.
    /// </summary>
    private long lastAnswer = Stopwatch.GetTimestamp();

    private Line(string client, Tally tally, bool isDatagram)
    {
        this.client = client;
        this.tally = tally;
        this.isDatagram = isDatagram;
        socket = isDatagram ? new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) : new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
    }

    /// <summary>Hears notices; without it they are only counted.</summary>
    public Action<NetBeanKVMap>? Listener { get; set; }

    public static async Task<Line> Open(int port, string client, Tally tally, bool isDatagram = false)
    {
        var line = new Line(client, tally, isDatagram);
        await line.socket.ConnectAsync(new IPEndPoint(IPAddress.Loopback, port));
        if (!isDatagram)
        {
            var opening = new NetHttpRequest("PembrikGame", client);
            line.Send(opening.data().AsSpan(0, opening.length()));
        }

        _ = line.Read();
        return line;
    }

    public void Dispose() => socket.Dispose();

    /// <summary>None when no answer comes.</summary>
    /// <param name="end">From then on nobody waits for one.</param>
    public async Task<NetBeanKVMap?> Ask(int command, NetBeanKVMap values, string target, CancellationToken end = default)
    {
        var tag = Interlocked.Increment(ref lastTag);
        // Without this option Take could run the rest of Ask inside the read loop, and further
        // frames would have to wait.
        var answer = new TaskCompletionSource<NetBeanKVMap>(TaskCreationOptions.RunContinuationsAsynchronously);
        // Filed before sending, or a quick answer would find no question and be dropped.
        questions[tag] = answer;
        var asked = Stopwatch.GetTimestamp();
        try
        {
            var frame = Peer.Pack(command, values, target, tag, client);
            Send(frame);
            var result = await Wait(answer.Task, frame, end);
            // Runs from the first sending, repeats included. A refusal is an answer too: it is
            // timed, counted by its reason and returned.
            tally.Count(Stopwatch.GetElapsedTime(asked));
            if (result.getErrorCode() is var code and not 0)
            {
                var name = CommandCatalogue.Requests.First(info => info.ID == command).Name;
                tally.CountRefused($"{name}: {code} {result.getErrorComment()}");
            }

            return result;
        }
        catch (Exception e) when (e is TimeoutException or SocketException or ObjectDisposedException)
        {
            tally.CountLost();
            return null;
        }
        catch (OperationCanceledException)
        {
            // The caller has stopped waiting, so this doesn't count as lost.
            return null;
        }
        finally
        {
            questions.TryRemove(tag, out _);
        }
    }

    private async Task<NetBeanKVMap> Wait(Task<NetBeanKVMap> answer, byte[] frame, CancellationToken end)
    {
        // Were the interval 5 s, this would wait with 20, 15 and 10 s left and send again after
        // each. The last 5 s are waited below, where a timeout goes on to Ask and counts as lost.
        for (var left = patience; left > askAgainAfter; left -= askAgainAfter)
        {
            try
            {
                return await answer.WaitAsync(askAgainAfter, end);
            }
            catch (TimeoutException)
            {
                Send(frame);
            }
        }

        return await answer.WaitAsync(askAgainAfter, end);
    }

    /// <summary>Says something if nothing was heard for a while. To be called often.</summary>
    public void Greet()
    {
        if (Stopwatch.GetElapsedTime(lastAnswer) > silence)
        {
            lastAnswer = Stopwatch.GetTimestamp();
            try
            {
                Send(hello);
            }
            catch (Exception e) when (e is SocketException or ObjectDisposedException)
            {
                // Whoever asks something next learns of it.
            }
        }
    }

    private static byte[] PackHello()
    {
        // The length 10 covers '@', Hello and the checksum, but not itself. The checksum is taken
        // over the six bytes from offset 4 and written at offset 10, big-endian like the length.
        var frame = new byte[] { 0, 0, 0, 10, (byte)'@', (byte)'H', (byte)'e', (byte)'l', (byte)'l', (byte)'o', 0, 0, 0, 0 };
        BinaryPrimitives.WriteInt32BigEndian(frame.AsSpan(10), CRC32.Compute(frame, 4, 6));
        return frame;
    }

    /// <summary>Whole frames: several may have something to say here.</summary>
    private void Send(ReadOnlySpan<byte> frame)
    {
        lock (socket)
        {
            socket.Send(frame);
        }
    }

    private async Task Read()
    {
        var buffer = new byte[2048];
        var count = 0;
        try
        {
            while (await socket.ReceiveAsync(buffer.AsMemory(count)) is var read and > 0)
            {
                count += read;
                var first = 0;
                // A frame is taken only once it is whole. Of 20 bytes that begin with a length of
                // 10, the first 14 are a frame; the other 6 move to the front and wait for more.
                while (count - first >= 4 && BinaryPrimitives.ReadInt32BigEndian(buffer.AsSpan(first)) + 4 is var length && length <= count - first)
                {
                    Take(buffer.AsSpan(first + 4, length - 4));
                    first += length;
                }

                buffer.AsSpan(first, count - first).CopyTo(buffer);
                count -= first;
                var needed = count >= 4 ? BinaryPrimitives.ReadInt32BigEndian(buffer) + 4 : 0;
                // With a full buffer the receive would get no room, return 0 and look like a
                // closed link, so a length of 4996 makes the buffer 5000 bytes. UDP gets 65536
                // after its first datagram, because what doesn't fit is cut off.
                if (needed > buffer.Length || isDatagram && buffer.Length < 1 << 16)
                {
                    Array.Resize(ref buffer, Math.Max(needed, isDatagram ? 1 << 16 : 0));
                }
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // The server has ended the link, or this player.
        }
    }

    /// <summary>Behind the kind and the route stand a mark, the game's name, the command and the values.</summary>
    private void Take(ReadOnlySpan<byte> frame)
    {
        // A '?' marks a notice and '@' a bare sign of life without values; anything else is
        // treated as an answer.
        var isNews = frame[0] == '?';
        if (!isNews)
        {
            lastAnswer = Stopwatch.GetTimestamp();
            if (frame[0] == '@')
            {
                return;
            }
        }

        if (isNews && Listener == null)
        {
            tally.CountLine();
            return;
        }

        // Skips the first bar and eight bytes behind it: with the bar at 5 the values begin at 14.
        var values = NetBeanKVMap.unpack(NetBuf.wrap(frame[(frame.IndexOf((byte)'|') + 9)..].ToArray()));
        if (isNews)
        {
            Listener?.Invoke(values!);
        }
        else if (questions.TryGetValue(values!.getEtag(), out var question))
        {
            // A repeated question may be answered twice. The second answer finds the entry gone
            // or, thanks to TrySetResult, changes nothing.
            question.TrySetResult(values);
        }
    }
}
