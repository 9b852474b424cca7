namespace Ostrel.Game;

/// <summary>Covers the screen until the battle is there, and shows which teammates have arrived.</summary>
public partial class UI_Controler3DLoading : UI_Window
{
    private const string LastPicture = "ctl3DLoadingTextureIdx";
    private const float StatusSeconds = 4;
    private const float LongestSeconds = 36;

    private static UI_Controler3DLoading? ins_;

    /// <summary>Fades the screen; its end closes it.</summary>
    public TweenAlpha taa;
    public TextureImage tx;

    /// <summary>First what all battles need, then the map of this one.</summary>
    public ProgressBar bar;
    public Label share;

    /// <summary>One after another, a new one each time.</summary>
    public Texture[] pictures = [];

    private readonly HashSet<long> joinedList = [];
    private bool joinedStatusShowed;
    private float timeSum;

    /// <summary>The player's team, set by the room.</summary>
    public static LinkedList<PlayerInfoPack>? team { get => Session.Current.Part<RoomVisit>().awaited; set => Session.Current.Part<RoomVisit>().awaited = value; }

    public static void Show(bool show, bool pvc)
    {
        UI_PrefabMgr.destroyWnd(WND.WND_3DLOADING_STATUS);
        if (show)
        {
            UI_PrefabMgr.showWnd(WND.WND_3DLOADING);
        }
        else
        {
            UI_PrefabMgr.destroyWnd(WND.WND_3DLOADING);
            team = null;
            if (UI_PrefabMgr.getCurState() != UISTATE.BATTLE)
            {
                // It could have been the guided one, and didn't come.
                UIManager.ResetGuildSetting();
            }
        }
    }

    public static void StartCloseTaa()
    {
        if (ins_.Alive())
        {
            ins_.taa.Restart();
        }
    }

    public void OnTaaFinishDestroySelf() => Show(false, false);

    protected override void OnCreated()
    {
        ins_ = this;

        // Whoever still said yes to something would be led out of his battle.
        UI_MessageBoxBtnHandler.RefuseAll();
        Listen(() => ref TeamDelegate.Instance.joinedPlayersResposne, OnJoinedStatus);
        var next = (Preferences.GetNumber(LastPicture) + 1) % pictures.Length;
        tx.Texture = pictures[next];
        Preferences.SetNumber(LastPicture, next);
    }

    protected override void OnUpdate()
    {
        const int Percent = 100;
        var assets = AssetManager.Instance;
        bar.Value = ((assets.isLoadDone ? 1 : assets.percent / (float)Percent) + SceneSwitcher.progress) / 2;
        share.Text = $"{(int)(bar.Value * Percent)}%";
        var before = timeSum;
        timeSum += Frame.Delta;
        if (before < StatusSeconds && timeSum >= StatusSeconds && team != null && joinedList.Count > 0)
        {
            showTeam();
        }

        // Servers and other players may never answer. What is only being read comes, however slow the disk is, and this fades over it.
        if (timeSum <= LongestSeconds || App.isBattleLoading || App.battleStarted_)
        {
            return;
        }

        if (ComputeContext.battleManager._replay)
        {
            giveUpRecord();
        }
        else
        {
            UI_WndReadyControler.ClearFaileSavePack();
            Logger.Log("The battle didn't load in time");
            Show(false, false);
            App.Instance.leaveLoadingBattle("nobody began it");
            UI_PrefabMgr.setState(UISTATE.ENTER, false);

            // A battle against the computer was chosen there, and has closed that window.
            UI_PrefabMgr.showWnd(WND.ENTER);
        }
    }

    /// <summary>A record can be made so that its battle never begins. As long as it is played, no other battle is.</summary>
    private static void giveUpRecord()
    {
        const string Reason = "its battle doesn't begin";
        Show(false, false);
        App.Instance.gameOverLogic(Reason, App.QuitMode.BattleEnd);
        App.Instance.gameOverUI(Reason);
        Record.refuse(Reason);
    }

    private void OnJoinedStatus(LinkedList<long> players)
    {
        if (UI_PrefabMgr.isBattle() != null || UI_PrefabMgr.getCurState() != UISTATE.READY)
        {
            UI_PrefabMgr.destroyWnd(WND.WND_3DLOADING_STATUS);
            joinedStatusShowed = false;
            joinedList.Clear();
            return;
        }

        joinedList.UnionWith(players);
        if (joinedStatusShowed)
        {
            showWhoIsThere();
        }
    }

    private void showTeam()
    {
        joinedStatusShowed = true;
        UI_PrefabMgr.showWnd(WND.WND_3DLOADING_STATUS);
        foreach (var (row, player) in rows())
        {
            row.Object.Active = true;
            row.info = player;
            row.SetContent(player.image_, ServerHelper.nameOf(player.playerid_, player.name_), player.playerid_, player.level_, player.viplv_);
        }

        showWhoIsThere();
    }

    private void showWhoIsThere()
    {
        foreach (var (row, player) in rows())
        {
            row.goOnline.Active = joinedList.Contains(player.playerid_);
        }
    }

    /// <summary>Whoever has no place in the room is left out.</summary>
    private static IEnumerable<(UI_ReadyPlayerItem, PlayerInfoPack)> rows()
    {
        var places = UI_PrefabMgr.getWndComponent<UI_3DLoadingStatus>(WND.WND_3DLOADING_STATUS).itemList;
        return (team ?? []).Where(player => player.position_ > 0 && player.position_ <= places.Length).Select(player => (places[player.position_ - 1], player));
    }
}
