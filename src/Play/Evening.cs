using System.Threading.Tasks;
using Ostrel.Server;

namespace Ostrel.Play;

/// <summary>The game itself: from the title to the lobby and into battles. Without another server it brings its own.</summary>
internal sealed class Evening : IDisposable
{
    private readonly ServerHost? server;
    private readonly App app;

    /// <param name="server">HOST:PORT, and after a blank a certificate's fingerprint; none for a server of this game's own.</param>
    /// <param name="starting">This game's own server.</param>
    internal Evening(string? server, Task<ServerHost>? starting)
    {
        ComputerBattle.loadTables();
        this.server = starting?.GetAwaiter().GetResult();
        if (!NetComManager.Instance.useServer(server ?? $"127.0.0.1:{this.server!.Gateway.Port}"))
        {
            throw new ArgumentException($"{server} names no server");
        }

        app = App.launch();
        UIManager.launch();
    }

    internal static Task<ServerHost> StartServer() => Task.Run(static () => ServerHost.StartForOne(Path.Combine(Device.DataFolder, "server")));

    internal void Run(Window window)
    {
        UI_PrefabMgr.setState(UI_PrefabMgr.UISTATE.LOGIN, false);

        // The picture that has filled the window so far shows the game's name: it stays there.
        _ = Atlas.Find("lobby");
        Atlas.WaitForPages();
        window.Run(() =>
        {
            Screen.FullScreen ^= Input.WentDown(Key.F11);
            return !app.quitting;
        });
        app.Object.ReleaseNow();
    }

    public void Dispose() => server?.Dispose();
}
