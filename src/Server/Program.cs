using System.Globalization;
using System.Net.Sockets;
using Ostrel.Server;

ushort port = 8701;
if (args.Length > 1 || (args.Length == 1 && !ushort.TryParse(args[0], NumberStyles.None, CultureInfo.InvariantCulture, out port))
    || port == ushort.MaxValue)
{
    Console.Error.WriteLine("Give the gateway's port, or nothing for 8701. The compute node takes the next one.");
    return 1;
}

using var server = new GameServer();
Node gateway, compute;
try
{
    gateway = server.Open("G00001", port);
    compute = server.Open("C00001", gateway.Port + 1);
}
catch (SocketException e)
{
    Console.Error.WriteLine($"Port {port} or the next one can't be had: {e.Message}. Is another server running?");
    return 1;
}

Console.WriteLine($"Gateway {gateway.ID} on port {gateway.Port}, compute node {compute.ID} on port {compute.Port}. Ctrl+C ends.");

using var end = new ManualResetEventSlim();
Console.CancelKeyPress += (_, e) =>
{
    e.Cancel = true;
    end.Set();
};
end.Wait();
return 0;
