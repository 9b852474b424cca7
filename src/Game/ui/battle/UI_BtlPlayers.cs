/*
 * Creates the players' table on first use, shows or hides it, and fills it with the current wave
 * and players. Show and Hide first ask the guide's hook, which can refuse, and report to it
 * afterwards. A newly made panel takes its visibility from isOpen.
 */
namespace Ostrel.Game;

/// <summary>Opens the table of all players.</summary>
public class UI_BtlPlayers : UI_BtlPart
{
    public UI_BattlefieldBtn button;

    public bool isOpen;
    private UI_BtlInfoPan? panel;

    /// <summary>Made when it is first needed.</summary>
    public UI_BtlInfoPan table
    {
        get
        {
            if (!panel.Alive())
            {
                panel = UI_PrefabMgr.getPrefab(WND.BTL_INFO_PAN).Copy(parent: screen.Object).Need<UI_BtlInfoPan>();
                panel.Object.Active = isOpen;
                panel.Begin(screen);
            }

            return panel;
        }
    }

    /// <summary>The button shows the table and hides it again.</summary>
    public void Switch()
    {
        if (isOpen)
        {
            Hide();
        }
        else
        {
            Show();
        }
    }

    public void Show()
    {
        if (!screen.tuhook.prePlayerInfoOpenAction())
        {
            return;
        }

        screen.CloseSheets();
        UI_PrefabMgr.destroyWnd(WND.ROUND_ALERT);
        isOpen = true;
        // Fills the table before it becomes visible, so that the player doesn't see old numbers
        // first.
        Follow();
        table.Object.Active = true;
        screen.tuhook.playerInfoOpenedAction();
    }

    public void Hide()
    {
        if (!isOpen || !screen.tuhook.prePlayerInfoCloseAction())
        {
            return;
        }

        isOpen = table.Object.Active = false;
        screen.tuhook.playerInfoClosedAction();
    }

    public void Follow()
    {
        var rounds = screen.rounds;
        table.ShowWave(rounds.waveName, rounds.waveArmy, rounds.waveKind);
        // Without seats only the wave is renewed; the players' rows are not touched.
        if (ComputeContext.battleManager.table is { } seats)
        {
            table.ShowPlayers(seats);
        }
    }
}
