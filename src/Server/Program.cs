using System.Globalization;
using Ostrel.Server;

ushort port = 8701;
if (args.Length > 1 || (args.Length == 1 && !ushort.TryParse(args[0], NumberStyles.None, CultureInfo.InvariantCulture, out port)))
{
    Console.Error.WriteLine("Give the gateway's port, or nothing for 8701. The compute node takes the next one.");
    return 1;
}

using var server = new GameServer();
Node gateway = server.Open("G00001", port);
Node compute = server.Open("C00001", gateway.Port + 1);
Console.WriteLine($"Gateway {gateway.ID} on port {gateway.Port}, compute node {compute.ID} on port {compute.Port}. Ctrl+C ends.");

using var end = new ManualResetEventSlim();
Console.CancelKeyPress += (_, e) =>
{
    e.Cancel = true;
    end.Set();
};
end.Wait();
return 0;
