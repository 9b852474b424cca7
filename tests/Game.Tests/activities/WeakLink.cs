/*
 * Stands between a client and a local port and closes each connection once the given number of
 * bytes has come back from the target. The constructor starts listening and leaves accept running
 * in the background, which starts one pass for each client.
 */
using System.Net;
using System.Net.Sockets;
using System.Threading.Tasks;

namespace Ostrel.Game.Tests;

/// <summary>Passes connections on to a port, and cuts each one off after so many bytes of what comes back.</summary>
internal sealed class WeakLink : IDisposable
{
    /// <summary>
    /// Port 0 lets the system choose a free one, which is known after Start.
    /// </summary>
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);

    public WeakLink(int target, int bytes)
    {
        listener.Start();
        Port = ((IPEndPoint)listener.LocalEndpoint).Port;
        _ = accept();

        async Task accept()
        {
            while (true)
            {
                _ = pass(await listener.AcceptTcpClientAsync());
            }
        }

        async Task pass(TcpClient client)
        {
            using (client)
            using (var server = new TcpClient())
            {
                await server.ConnectAsync(IPAddress.Loopback, target);
                // The request runs beside the loop and isn't counted.
                _ = client.GetStream().CopyToAsync(server.GetStream());
                var buffer = new byte[bytes];
                // No read asks for more than is left: of 1,250 bytes, a first read of 1,000 leaves
                // 250 for the next. A read of 0 means the target has closed.
                for (int read, left = bytes; left > 0 && (read = await server.GetStream().ReadAsync(buffer.AsMemory(0, left))) > 0; left -= read)
                {
                    await client.GetStream().WriteAsync(buffer.AsMemory(0, read));
                }
            }
        }
    }

    public int Port { get; }

    public void Dispose() => listener.Dispose();
}
