namespace Ostrel.Play;

/// <summary>The game itself: from the title to the lobby and into battles.</summary>
internal sealed class Evening
{
    private readonly App app;

    /// <param name="server">HOST:PORT, and after a blank a certificate's fingerprint; none where this game has a server of its own.</param>
    internal Evening(string? server, OwnServer? own)
    {
        ComputerBattle.loadTables();
        var address = server ?? own!.Address;
        if (!NetComManager.Instance.useServer(address))
        {
            throw new ArgumentException($"{address} names no server");
        }

        app = App.launch();
        UIManager.launch();
    }

    internal void Run(Window window)
    {
        UI_PrefabMgr.setState(UI_PrefabMgr.UISTATE.LOGIN, false);

        // The picture that has filled the window so far shows the game's name: it stays there.
        _ = Atlas.Find("lobby");
        Atlas.WaitForPages();
        window.Run(() => !app.quitting);
        app.Object.ReleaseNow();
    }
}
