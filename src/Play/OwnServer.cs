using System.Threading.Tasks;
using Ostrel.Server;

namespace Ostrel.Play;

/// <summary>The server of a game that plays with no other. It starts while the window opens, and ends with the program also when none does.</summary>
internal sealed class OwnServer : IDisposable
{
    private readonly Task<ServerHost> starting = Task.Run(static () => ServerHost.StartForOne(Path.Combine(Device.DataFolder, "server")));

    /// <summary>Waits for it, and fails as its start has failed.</summary>
    internal string Address => $"127.0.0.1:{starting.GetAwaiter().GetResult().Gateway.Port}";

    public void Dispose()
    {
        Task.WaitAny(starting);
        if (starting.IsCompletedSuccessfully)
        {
            starting.Result.Dispose();
        }
    }
}
