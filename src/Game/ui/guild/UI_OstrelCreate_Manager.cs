using CmdId = Ostrel.Game.UI_TolvManager.EM_Net_Cmd;
using ButtonId = Ostrel.Game.UI_TolvManager.EM_UI_BTN_ID;

namespace Ostrel.Game;

/// <summary>For a player without a guild: all guilds, those of a name, and what it takes to join one or to found one's own.</summary>
public partial class UI_OstrelCreate_Manager : UI_Window
{
    /// <summary>The next page is asked for when so much of the list has been seen.</summary>
    private const float NearEnd = 0.8f;

    private const int LongestName = 14;

    public RecordList list;
    public ScrollView CreateWndFirstScrollView;
    public InputField CreateSearchInput;
    public SceneObject CtlNoContent;

    private readonly List<OstrelGroupInfo> infoList = [];
    private int currPage = 1;
    private bool isSearch, isComplete;

    /// <summary>The guild whose answer to an application is waited for, and whether the player withdraws.</summary>
    private (OstrelGroupInfo guild, bool isCancelOstrel) application_;

    private static UI_TolvManager hub => UI_TolvManager._instance;

    public void OnReturnLobbyClicked() => UI_OstrelMain_Manager.Return();

    /// <summary>The list was moved.</summary>
    public void OnLoadItem()
    {
        if (!isComplete && hub.isOstrelCreateInfoRes && CreateWndFirstScrollView.Position.Y > NearEnd)
        {
            ask(currPage + 1, null);
        }
    }

    public void OnSearchInputSubmit()
    {
        var name = CreateSearchInput.Text.Trim();
        if (name == "")
        {
            hub.ToastInfo(Texts.Get("OstrelSearchNameIsNull"));
            ask(1, null);
        }
        else if (isFit(name, CreateSearchInput))
        {
            ask(0, name);
        }
    }

    public override void OnInternalBtnClicked(UI_BtnEventInfo evtInfo)
    {
        switch (evtInfo.btnTolvID)
        {
            case ButtonId.BTN_OSTREL_CREATE_APPLY_JOIN:
                apply(guildOf(evtInfo));
                break;
            case ButtonId.BTN_OSTRELCREATE_CANCELAPPLY:
                sendApplication(guildOf(evtInfo), true);
                break;
            case ButtonId.BTN_OSTRELCREATE_ITEM_CLICK:
                OtherOstrelManager.Show(guildOf(evtInfo).ostrelID);
                break;
            case ButtonId.BTN_OSTREL_CREATE_FRISTUI_CREATE:
                openFounding();
                break;
            case ButtonId.BTN_OSTREL_CREATE_SECOND_CREATE:
                found();
                break;
            case ButtonId.BTN_OSTRELCREATE_TOAST_SUCCESS:
                UI_PrefabMgr.setState(UISTATE.OSTREL_MEMBER, false);
                break;
        }
    }

    /// <summary>Tells the player why he can't.</summary>
    public static bool MayApply(int members, int mostMembers, int leastLevel)
    {
        if (members >= mostMembers)
        {
            hub.ToastInfo(Texts.Get("OstrelMainPerThr"));
            return false;
        }

        if (PlayerManager.myPlayer.level < leastLevel)
        {
            hub.ToastInfo(Texts.Get("LevelJoinCondition").Replace("{0}", $"{leastLevel}"));
            return false;
        }

        return true;
    }

    protected override void OnCreated()
    {
        Listen(() => ref OstrelDelegate.Instance.ostrelInfos, OstrelInfos);
        Listen(() => ref OstrelDelegate.Instance.applyJoinOstrelReponse, ApplyJoinOstrelReponse);
        Listen(() => ref OstrelDelegate.Instance.createOstrelResponse, CreateOstrelResponse);
        AtEnd(static () =>
        {
            hub?.EndRotate();
            ToastTipMsgHelper.CloseToastWhenCloseWnd();
        });
        showPrice();
    }

    protected override void OnStarted() => ask(1, null);

    private static OstrelGroupInfo guildOf(UI_BtnEventInfo evtInfo) => evtInfo.senderObj.Object.GetInAncestors<ShowItemInfo>().scriptInfo;

    /// <summary>Tells the player when it isn't.</summary>
    private static bool isFit(string name, InputField input)
    {
        if (name.Length > LongestName)
        {
            hub.ToastInfo(Texts.Get("OstrelNameLengthToLong"));
            return false;
        }

        if (hub.IsRefused(ref name, input))
        {
            return false;
        }

        return true;
    }

    /// <param name="page">The first is 1; a search brings all that it finds at once, as page 0.</param>
    private void ask(int page, string name)
    {
        (currPage, isSearch) = (page, name != null);
        hub.isOstrelCreateInfoRes = false;
        hub.Await(CmdId.OstrelCreateOstrelInfoCmdId);
        OstrelAction.Instance.getOstrels(page, name);
    }

    private void OstrelInfos(LinkedList<OstrelPack> groupPacks, int level, int diamond, PagePack pagePack, LinkedList<long> appliedOstrels, int joinLevelLimit)
    {
        hub.Answered(CmdId.OstrelCreateOstrelInfoCmdId);
        if (hub.isOstrelCreateInfoRes)
        {
            return;
        }

        hub.isOstrelCreateInfoRes = true;
        setPrice(level, diamond);
        if (currPage <= 1)
        {
            infoList.Clear();
        }

        // Guilds change places while one reads: what moved down to this page is there already.
        var known = infoList.Select(static guild => guild.ostrelID).ToHashSet();
        infoList.AddRange((groupPacks ?? []).Where(pack => known.Add(pack.id_)).Select(pack => new OstrelGroupInfo(pack, appliedOstrels?.Contains(pack.id_) == true)));
        isComplete = isSearch || groupPacks is not { Count: > 0 } || pagePack == null || infoList.Count >= pagePack.totalcount_;
        CtlNoContent.Active = infoList.Count == 0;
        if (isSearch && infoList.Count == 0)
        {
            hub.ToastInfo(Texts.Get("OstrelSearchOstrelNull"));
        }

        showList();
    }

    private void showList() => list.Fill(infoList, static (ShowItemInfo row, OstrelGroupInfo guild) => row.showUIInfo(guild), static guild => guild.ostrelID);

    private void apply(OstrelGroupInfo guild)
    {
        if (MayApply(guild.currentCount, guild.limitCount, guild.joinlevel_))
        {
            sendApplication(guild, false);
        }
    }

    private void sendApplication(OstrelGroupInfo guild, bool isCancelOstrel)
    {
        application_ = (guild, isCancelOstrel);
        hub.Await(CmdId.OstrelCreateApplyJoinCmdId);
        OstrelAction.Instance.applyJoinOstrel(guild.ostrelID, (byte)(isCancelOstrel ? 1 : 0));
    }

    private void ApplyJoinOstrelReponse()
    {
        hub.Answered(CmdId.OstrelCreateApplyJoinCmdId);
        if (application_.guild is not { } guild)
        {
            return;
        }

        guild.isApplied = !application_.isCancelOstrel;
        hub.ToastInfo(Texts.Get(guild.isApplied ? "OstrelMainApplySuccess" : "OstrelMainCancelSuccess"));
        showList();
    }
}
