/*
 * Runs a small HTTP server on a TCP listener. The constructor starts Accept, which hands each
 * connection to Serve without waiting for it. Serve limits connections by address, opens the
 * stream, reads one header and passes it to Take for a log file or to Answer for a package; after
 * one answer the connection closes. A single timer per connection goes through all these steps and
 * is set anew with each part sent or received, so it ends silent clients but not long transfers.
 */
using System.Globalization;
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Authentication;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using System.Threading.Tasks;

namespace Ostrel.Server;

/// <summary>
/// Hands packages out over HTTP, whole or from any byte on, so that a broken download goes on where it ended. It knows no other files, and takes
/// only those that <see cref="LogInbox"/> waits for.
/// </summary>
internal sealed class PackageNode : IDisposable
{
    /// <summary>
    /// In bytes, with the empty line that ends the header.
    /// </summary>
    private const int MostHeader = 8192;

    /// <summary>For the request, and for each part that the client takes.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(30);

    private readonly Packages packages;
    private readonly LogInbox logs;
    private readonly X509Certificate2? certificate;
    private readonly TcpListener listener;
    /// <summary>
    /// Shared by all connections. Whoever enters has to leave, which the finally in Serve sees to.
    /// </summary>
    private readonly AddressLimit addresses = new(16);

    public PackageNode(Packages packages, LogInbox logs, IPAddress address, int port, X509Certificate2? certificate)
    {
        this.packages = packages;
        this.logs = logs;
        this.certificate = certificate;
        listener = new TcpListener(address, port);
        try
        {
            listener.Start();
        }
        catch (SocketException failure) when (failure.SocketErrorCode == SocketError.AddressAlreadyInUse)
        {
            throw new PortTakenException(port, failure);
        }

        // Read back after the start, because for port 0 the system chooses one.
        Port = ((IPEndPoint)listener.LocalEndpoint).Port;
        // Comes last, since clients may be served from here on and need the fields above.
        _ = Accept();
    }

    public int Port { get; }

    /// <summary>Where a client finds this node, who knows the server by the address of his link.</summary>
    public string AddressFor(Link link, string path)
    {
        // Has to agree with Open, which uses the same test to choose between plain and encrypted.
        var (scheme, address) = SecureLink.isLocal(link.PeerAddress) ? ("http", link.LocalAddress.Address) : ("https", link.ShortAddress);
        return new UriBuilder(scheme, address.ToString(), Port, path).Uri.AbsoluteUri;
    }

    /// <summary>
    /// Ends Accept; connections already being served run on to their end.
    /// </summary>
    public void Dispose() => listener.Dispose();

    private async Task Accept()
    {
        while (true)
        {
            try
            {
                // Not awaited, so that a slow client doesn't keep the next ones waiting.
                _ = Serve(await listener.AcceptTcpClientAsync());
            }
            catch (Exception e) when (e is ObjectDisposedException or InvalidOperationException or SocketException { SocketErrorCode: SocketError.OperationAborted })
            {
                return;
            }
            catch (SocketException)
            {
                // A failure that lasts would otherwise make this loop spin.
                await Task.Delay(10);
            }
        }
    }

    private async Task Serve(TcpClient client)
    {
        var address = AddressLimit.HouseOf((client.Client.RemoteEndPoint as IPEndPoint)?.Address ?? IPAddress.None);
        if (!addresses.TryEnter(address))
        {
            // Stands before the try, because a client who didn't enter must not leave.
            client.Dispose();
            return;
        }

        try
        {
            using (client)
            {
                // Handshake and header share these 30 seconds: nothing renews them in between, so
                // sending byte by byte gains no time.
                using var silence = new CancellationTokenSource(patience);
                await using var link = await Open(client, silence.Token);
                var (header, rest) = await ReadHeader(link, silence.Token);
                // Any other POST goes to Answer and gets a 404.
                if (header[0].StartsWith($"POST /{LogInbox.Address}?", StringComparison.Ordinal))
                {
                    await Take(link, header, rest, silence);
                }
                else
                {
                    await Answer(link, header, silence);
                }
            }
        }
        catch (Exception e) when (e is IOException or OperationCanceledException or SocketException or AuthenticationException)
        {
            // The client is gone, or was none. It asks again for what it lacks.
        }
        finally
        {
            addresses.Leave(address);
        }
    }

    /// <summary>Only this machine speaks plainly.</summary>
    private async Task<Stream> Open(TcpClient client, CancellationToken silence)
    {
        if (SecureLink.isLocal(((IPEndPoint)client.Client.RemoteEndPoint!).Address))
        {
            return client.GetStream();
        }

        var secure = new SslStream(client.GetStream());
        await secure.AuthenticateAsServerAsync(new SslServerAuthenticationOptions { ServerCertificate = certificate }, silence);
        return secure;
    }

    private static async Task<(string[] Lines, byte[] Begun)> ReadHeader(Stream link, CancellationToken silence)
    {
        var text = new byte[MostHeader];
        var count = 0;
        int end;
        // Searches all that has come so far, as the four bytes may be split between two reads.
        while ((end = text.AsSpan(0, count).IndexOf("\r\n\r\n"u8)) < 0)
        {
            // A full buffer without an end is treated like a closed connection.
            var read = count == MostHeader ? 0 : await link.ReadAsync(text.AsMemory(count), silence);
            if (read == 0)
            {
                throw new IOException("No request came.");
            }

            count += read;
        }

        // What follows the four bytes already belongs to the body, and Take needs it.
        return (Encoding.Latin1.GetString(text, 0, end).Split("\r\n"), text[(end + 4)..count]);
    }

    /// <summary>A file that comes only in part, or changed, isn't kept.</summary>
    private async Task Take(Stream link, string[] header, byte[] rest, CancellationTokenSource silence)
    {
        const string Length = "content-length:";
        // "POST /logs?preFix=ab&fileName=x%20y HTTP/1.1" gives preFix "ab" and fileName "x y".
        // Entries without "=" are dropped, and of equal names the first counts. Serve has checked
        // the beginning, so the blank and the "?" are there.
        var query = header[0].Split(' ')[1].Split('?', 2)[1].Split('&').Select(static entry => entry.Split('=', 2)).Where(static entry => entry.Length == 2)
            .GroupBy(static entry => entry[0]).ToDictionary(static entry => entry.Key, static entry => Uri.UnescapeDataString(entry.First()[1]));
        // A missing or unreadable length leaves 0, which PlaceFor refuses.
        _ = long.TryParse(header.FirstOrDefault(static line => line.StartsWith(Length, StringComparison.OrdinalIgnoreCase))?[Length.Length..], out var length);
        // Has to come before the buffer is made, as it bounds the length to 64 << 20 = 67108864
        // bytes. The file counts against its question from here on, even if it breaks off later.
        if (logs.PlaceFor(query, length) is not { } place)
        {
            await Say(link, "403 Forbidden", 0, "", silence.Token);
            return;
        }

        var content = new byte[length];
        // More may have come than was announced; the surplus is dropped, and the loop below
        // doesn't run.
        rest.AsSpan(0, (int)Math.Min(rest.Length, length)).CopyTo(content);
        for (var have = rest.Length; have < length;)
        {
            silence.CancelAfter(patience);
            var read = await link.ReadAsync(content.AsMemory(have), silence.Token);
            // Nothing has been written yet, so a broken upload leaves no file behind. Serve ends
            // the connection without an answer.
            have += read > 0 ? read : throw new IOException("The file broke off.");
        }

        // Compared as text, an unsigned decimal number. Without a check sum the file counts as
        // damaged and Keep isn't called.
        var isWhole = query.GetValueOrDefault("checkSum") == ((uint)CRC32.Compute(content, 0, content.Length)).ToString(CultureInfo.InvariantCulture);
        await Say(link, !isWhole ? "400 Bad Request" : Keep(place, content) ? "200 OK" : "507 Insufficient Storage", 0, "", silence.Token);
    }

    /// <summary>Whoever has asked for the file waits for it, so he hears why it doesn't come.</summary>
    private static bool Keep(string place, byte[] content)
    {
        try
        {
            Files.Replace(place, content);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Caught here because Serve would swallow the one exception silently and doesn't catch
            // the other.
            Console.Error.WriteLine($"A player's log file can't be kept: {e.Message}");
            return false;
        }
    }

    private async Task Answer(Stream link, string[] header, CancellationTokenSource silence)
    {
        var request = header[0].Split(' ');
        // The path is only compared with the names of packages; what gets opened is the package's
        // own file. A request line without a path matches nothing and ends in a 404 too.
        var package = request is ["GET" or "HEAD", var path, ..] ? packages.All().FirstOrDefault(package => "/" + package.FileName == Uri.UnescapeDataString(path)) : null;
        if (package == null)
        {
            await Say(link, "404 Not Found", 0, "", silence.Token);
            return;
        }

        await using var content = File.OpenRead(package.File);
        var first = FirstByte(header);
        // Without a range this is false, as null compares so. Of 1000 bytes the last is 999, so a
        // start at 1000 is refused.
        if (first >= content.Length)
        {
            await Say(link, "416 Range Not Satisfiable", 0, $"Content-Range: bytes */{content.Length}\r\n", silence.Token);
            return;
        }

        // From byte 400 of 1000 it says "bytes 400-999/1000", and the length sent below is 600.
        var range = first == null ? "" : $"Content-Range: bytes {first}-{content.Length - 1}/{content.Length}\r\n";
        content.Position = first ?? 0;
        await Say(link, first == null ? "200 OK" : "206 Partial Content", content.Length - content.Position, range, silence.Token);
        var buffer = new byte[1 << 16];
        // For HEAD the loop ends before its first read, so only the header goes out.
        for (int read; request[0] == "GET" && (read = await content.ReadAsync(buffer, silence.Token)) > 0;)
        {
            // Gives each piece of up to 65536 bytes its own 30 seconds.
            silence.CancelAfter(patience);
            await link.WriteAsync(buffer.AsMemory(0, read), silence.Token);
        }
    }

    /// <summary>Clients ask for all that follows a byte; other ranges get the whole file, which is a right answer too.</summary>
    private static long? FirstByte(string[] header)
    {
        const string Range = "range: bytes=";
        var line = header.FirstOrDefault(line => line.StartsWith(Range, StringComparison.OrdinalIgnoreCase));
        // "bytes=400-" gives 400. "bytes=400-499", "bytes=-500" and numbers too large for a long
        // give null, and so the whole file.
        return line?.EndsWith('-') == true && long.TryParse(line[Range.Length..^1], NumberStyles.None, CultureInfo.InvariantCulture, out var first) ? first : null;
    }

    /// <summary>
    /// Each line in "more" has to bring its own line end, because the next header follows directly.
    /// </summary>
    private static async Task Say(Stream link, string status, long length, string more, CancellationToken silence) => await link.WriteAsync(
        Encoding.Latin1.GetBytes($"HTTP/1.1 {status}\r\nContent-Type: application/octet-stream\r\nContent-Length: {length}\r\nAccept-Ranges: bytes\r\n{more}Connection: close\r\n\r\n"), silence);
}
