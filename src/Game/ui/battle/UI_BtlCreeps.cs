namespace Ostrel.Game;

/// <summary>Opens the creeps that the player can send against the other side.</summary>
public class UI_BtlCreeps : Component
{
    public UI_BattlefieldBtn button;

    /// <summary>None before it is first opened.</summary>
    public UI_WndWoodMonsterControler? window;

    private static UI_Controler_BattleField screen => UI_PrefabMgr.ctlBtl!;

    public void Open()
    {
        if (!screen.tuhook.preWoodWndOpenAction())
        {
            return;
        }

        screen.players.Hide();
        if (!UI_PrefabMgr.getWndVisable(WND.CHOOSE_WOOD_MONSTER))
        {
            UI_PrefabMgr.showWnd(WND.CHOOSE_WOOD_MONSTER);
        }

        if (!window.Alive())
        {
            window = UI_PrefabMgr.getWndComponent<UI_WndWoodMonsterControler>(WND.CHOOSE_WOOD_MONSTER);
            window.init(screen);
        }

        window.SetVisable(true);
    }

    public void Close()
    {
        if (window.Alive())
        {
            window.OnCloseBtnClicked();
        }
    }

    /// <summary>Later rounds bring more kinds.</summary>
    public void BeginRound(int round)
    {
        if (UI_PrefabMgr.getWndVisable(WND.CHOOSE_WOOD_MONSTER))
        {
            window?.myRoundChange(round);
        }
    }

    /// <summary>Somebody of the own side has sent some.</summary>
    public void OnSent()
    {
        screen.minimap.OnNoticeWoodMonsterLaunched();
        button.SetGuideAni("", true);
    }
}
