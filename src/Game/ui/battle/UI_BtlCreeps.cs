namespace Ostrel.Game;

/// <summary>Opens the creeps that the player can send against the other side.</summary>
public class UI_BtlCreeps : UI_BtlPart
{
    public UI_BattlefieldBtn button;

    /// <summary>None before it is first opened.</summary>
    public UI_WndWoodMonsterControler? window;

    public void Open()
    {
        if (!screen.tuhook.preWoodWndOpenAction())
        {
            return;
        }

        if (!UI_WndWoodMonsterControler.showMode)
        {
            screen.CloseSheets();
        }

        // The list lies over what the hand says.
        screen.cards.own.HideGuide();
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

    /// <summary>The list closes because the player has touched somebody, and he goes on looking at that one.</summary>
    public static void KeepView()
    {
        if (UI_WndWoodMonsterControler.hasCamera)
        {
            UIManager.sceneCamChanged();
        }
    }

    /// <summary>Later rounds bring more kinds. A record opens the window by itself.</summary>
    public void BeginRound(int round) => UI_PrefabMgr.getShownComponent<UI_WndWoodMonsterControler>(WND.CHOOSE_WOOD_MONSTER)?.myRoundChange(round);

    /// <summary>Somebody of the own side has sent some.</summary>
    public void OnSent()
    {
        screen.minimap.OnNoticeWoodMonsterLaunched();
        button.SetGuideAni("", true);
    }
}
