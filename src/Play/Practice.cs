/*
 * Plays battles against the computer through the game's own interface. The constructor launches
 * the application and the interface manager and then logs in a local profile. Run checks the lobby
 * on each pass of the window's loop and lets Begin join a new team, until the application is
 * quitting.
 */
namespace Ostrel.Play;

/// <summary>Battles against the computer, one after another, without an account.</summary>
internal sealed class Practice
{
    private const byte OneAgainstOne = 1, FourAgainstFour = 2;

    private readonly Options options;
    private readonly App app;

    internal Practice(Options options)
    {
        this.options = options;
        app = App.launch();
        UIManager.launch();
        UIManager.novicePacksStateInLogin = true;
        UI_Chat_Manager.isOffered = false;
        LocalProfile.load().logIn();
    }

    internal void Run(Window window)
    {
        UI_PrefabMgr.setState(UI_PrefabMgr.UISTATE.LOBBY, false);
        UI_Controler3DLoading.Show(true, true);
        window.Run(() =>
        {
            // Whoever comes back to the lobby begins anew.
            if (UI_PrefabMgr.getCurState() == UI_PrefabMgr.UISTATE.LOBBY && PlayerManager.myPlayer != null && ComputeContext.battleManager.table == null)
            {
                // Begin sets the READY state, so the lobby test fails on later passes until the
                // lobby is shown again. The test for the player waits for the login, and the test
                // for the table keeps a battle that still exists from being joined over.
                Begin();
            }

            return !app.quitting;
        });
        app.Object.ReleaseNow();
    }

    private void Begin()
    {
        App._pvc = true;
        App.pvcDifficulty = options.FourAgainstFour ? FourAgainstFour : OneAgainstOne;
        CommandLayer.Instance.getRequestListener()?.joinTeam(PlayerManager.myPlayer.playerID, Table.RulePVC, (byte)ModelType.Personal, null, 0, 0);
        UI_PrefabMgr.setState(UI_PrefabMgr.UISTATE.READY, false);
        UI_WndFinalControler.pvc = true;
        UI_Controler3DLoading.Show(true, true);
    }
}
