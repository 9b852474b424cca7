using System.Globalization;
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Authentication;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using System.Threading.Tasks;

namespace Ostrel.Server;

/// <summary>Hands packages out over HTTP, whole or from any byte on, so that a broken download goes on where it ended. It knows no other files.</summary>
internal sealed class PackageNode : IDisposable
{
    private const int MostHeader = 8192;

    /// <summary>For the request, and for each part that the client takes.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(30);

    private readonly Packages packages;
    private readonly X509Certificate2 certificate;
    private readonly TcpListener listener;
    private readonly AddressLimit addresses = new(16);

    public PackageNode(Packages packages, IPAddress address, int port, X509Certificate2 certificate)
    {
        this.packages = packages;
        this.certificate = certificate;
        listener = new TcpListener(address, port);
        listener.Start();
        Port = ((IPEndPoint)listener.LocalEndpoint).Port;
        _ = Accept();
    }

    public int Port { get; }

    public void Dispose() => listener.Dispose();

    private async Task Accept()
    {
        while (true)
        {
            try
            {
                _ = Serve(await listener.AcceptTcpClientAsync());
            }
            catch (Exception e) when (e is ObjectDisposedException or InvalidOperationException or SocketException { SocketErrorCode: SocketError.OperationAborted })
            {
                return;
            }
            catch (SocketException)
            {
                await Task.Delay(10);
            }
        }
    }

    private async Task Serve(TcpClient client)
    {
        var address = (client.Client.RemoteEndPoint as IPEndPoint)?.Address ?? IPAddress.None;
        if (!addresses.TryEnter(address))
        {
            client.Dispose();
            return;
        }

        try
        {
            using (client)
            {
                using var silence = new CancellationTokenSource(patience);
                await using var link = await Open(client, silence.Token);
                await Answer(link, await ReadHeader(link, silence.Token), silence);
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
        if (SecureLink.isLocal(((IPEndPoint)client.Client.RemoteEndPoint).Address))
        {
            return client.GetStream();
        }

        var secure = new SslStream(client.GetStream());
        await secure.AuthenticateAsServerAsync(new SslServerAuthenticationOptions { ServerCertificate = certificate }, silence);
        return secure;
    }

    private static async Task<string[]> ReadHeader(Stream link, CancellationToken silence)
    {
        var text = new byte[MostHeader];
        var count = 0;
        while (text.AsSpan(0, count).IndexOf("\r\n\r\n"u8) < 0)
        {
            var read = count == MostHeader ? 0 : await link.ReadAsync(text.AsMemory(count), silence);
            if (read == 0)
            {
                throw new IOException("No request came.");
            }

            count += read;
        }

        return Encoding.Latin1.GetString(text, 0, count).Split("\r\n");
    }

    private async Task Answer(Stream link, string[] header, CancellationTokenSource silence)
    {
        var request = header[0].Split(' ');
        var package = request is ["GET" or "HEAD", var path, ..] ? packages.All().FirstOrDefault(package => "/" + package.FileName == Uri.UnescapeDataString(path)) : null;
        if (package == null)
        {
            await Say(link, "404 Not Found", 0, "", silence.Token);
            return;
        }

        await using var content = File.OpenRead(package.File);
        var first = FirstByte(header);
        if (first >= content.Length)
        {
            await Say(link, "416 Range Not Satisfiable", 0, $"Content-Range: bytes */{content.Length}\r\n", silence.Token);
            return;
        }

        var range = first == null ? "" : $"Content-Range: bytes {first}-{content.Length - 1}/{content.Length}\r\n";
        content.Position = first ?? 0;
        await Say(link, first == null ? "200 OK" : "206 Partial Content", content.Length - content.Position, range, silence.Token);
        var buffer = new byte[1 << 16];
        for (int read; request[0] == "GET" && (read = await content.ReadAsync(buffer, silence.Token)) > 0;)
        {
            silence.CancelAfter(patience);
            await link.WriteAsync(buffer.AsMemory(0, read), silence.Token);
        }
    }

    /// <summary>Clients ask for all that follows a byte; other ranges get the whole file, which is a right answer too.</summary>
    private static long? FirstByte(string[] header)
    {
        const string Range = "range: bytes=";
        var line = header.FirstOrDefault(line => line.StartsWith(Range, StringComparison.OrdinalIgnoreCase));
        return line?.EndsWith('-') == true && long.TryParse(line[Range.Length..^1], NumberStyles.None, CultureInfo.InvariantCulture, out var first) ? first : null;
    }

    private static async Task Say(Stream link, string status, long length, string more, CancellationToken silence) => await link.WriteAsync(
        Encoding.Latin1.GetBytes($"HTTP/1.1 {status}\r\nContent-Type: application/octet-stream\r\nContent-Length: {length}\r\nAccept-Ranges: bytes\r\n{more}Connection: close\r\n\r\n"), silence);
}
