namespace Ostrel.Play;

/// <summary>The game itself: from the title to the lobby and into battles.</summary>
/// <param name="server">HOST:PORT, and after a blank a certificate's fingerprint; none where this game has a server of its own.</param>
internal sealed class Evening(string? server, OwnServer? own)
{
    internal void Run(Window window)
    {
        ComputerBattle.loadTables();
        var app = App.launch();
        UIManager.launch();
        UI_PrefabMgr.setState(UI_PrefabMgr.UISTATE.LOGIN, false);

        // The picture that has filled the window so far shows the game's name: it stays there.
        _ = Atlas.Find("lobby");
        Atlas.WaitForPages();

        // Asked as late as possible: this game's own server starts beside all of this.
        var address = server ?? own!.Address;
        if (!NetComManager.Instance.useServer(address))
        {
            throw new ArgumentException($"{address} names no server");
        }

        window.Run(() => !app.quitting);
        app.Object.ReleaseNow();
    }
}
