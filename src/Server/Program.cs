using System.Globalization;
using Ostrel.Server;

int port = args.Length > 0 ? int.Parse(args[0], CultureInfo.InvariantCulture) : 8701;
using var server = new GameServer();
Node gateway = server.Open("G00001", port);
Node compute = server.Open("C00001", port + 1);
Console.WriteLine($"Gateway {gateway.ID} on port {gateway.Port}, compute node {compute.ID} on port {compute.Port}. Ctrl+C ends.");

using var end = new ManualResetEventSlim();
Console.CancelKeyPress += (_, e) =>
{
    e.Cancel = true;
    end.Set();
};
end.Wait();
