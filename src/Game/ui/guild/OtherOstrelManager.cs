using ButtonId = Ostrel.Game.UI_TolvManager.EM_UI_BTN_ID;

namespace Ostrel.Game;

/// <summary>A guild that isn't the player's own: its members, studies, fighters and gifts, to look at.</summary>
public class OtherOstrelManager : Tool_MainTab_Btn
{
    private const int MembersTab = 0, TechTab = 1, ShopTab = 2;

    /// <summary>One page for each tab.</summary>
    public SceneObject[] TabRootGo = [];

    public ShowOstrelGlobalInfo card;
    public Label otherSlogan;
    public RecordList ohterMemberGrid;
    public OstrelTechPage techs;
    public OstrelShopPage shop;
    public PlayOhterOstrelEffect ShopEffect;

    /// <summary>What another offer costs its members.</summary>
    public Label LabelFreshNeedDiamond;
    public GxController gxController;

    private readonly List<OstrelMemberPack> members = [];

    private ScrollViewDragHandler memberPages => ohterMemberGrid.Need<ScrollViewDragHandler>();

    private static UI_TolvManager hub => UI_TolvManager._instance;

    /// <summary>The guild to show. To be set before the window's first frame.</summary>
    public long currentClickOstrelID { get; set; }

    /// <summary>Shows a guild over the screen that it was chosen on.</summary>
    /// <param name="ostrelID">Which one.</param>
    /// <param name="known">What that screen knows of it; may be missing.</param>
    public static void Show(long ostrelID, OstrelGlobalInfo? known = null)
    {
        UI_PrefabMgr.showWnd(WND.OTHEROSTRELROOT);
        var shown = UI_PrefabMgr.getWndComponent<OtherOstrelManager>(WND.OTHEROSTRELROOT);
        shown.currentClickOstrelID = ostrelID;
        shown.card.Need<OstrelGloalData>().info = known;
    }

    public override void Out_OnTabClick(int idx)
    {
        SoundHelper.PlaySoundClick();
        for (var i = 0; i < TabRootGo.Length; i++)
        {
            TabRootGo[i].Active = i == idx;
        }

        switch (idx)
        {
            case MembersTab:
                askMembers(1);
                break;
            case TechTab:
                techs.Ask(currentClickOstrelID);
                break;
            case ShopTab:
                shop.Ask(currentClickOstrelID, answer => LabelFreshNeedDiamond.Text = UIManager.amount(answer.neededDiamonds));
                ShopEffect.ShowUIEffect();
                break;
        }
    }

    public override void OnInternalBtnClicked(UI_BtnEventInfo evtInfo)
    {
        if (evtInfo.btnTolvID == ButtonId.BTN_OSTRELMAIN_GX)
        {
            gxController.Open(currentClickOstrelID);
        }
    }

    /// <summary>Somebody may have given meanwhile.</summary>
    public void OnContributionsClosed()
    {
        gxController.Object.Active = false;
        askMembers(1);
    }

    public void BtnMemberReturn() => UI_PrefabMgr.destroyWnd(WND.OTHEROSTRELROOT);

    protected override void OnCreated()
    {
        // It goes with the screen below it.
        UI_PrefabMgr.onStateChangeEvent += BtnMemberReturn;
        AtEnd(() =>
        {
            UI_PrefabMgr.onStateChangeEvent -= BtnMemberReturn;
            ToastTipMsgHelper.CloseToastWhenCloseWnd();
        });
        memberPages.onLoadItem += () => askMembers(memberPages.currPage);
        WhenRefused(refused, GetGuildMembers.ID, GetGuildTechs.ID, GetGuildFighters.ID);
        InitTabs(MembersTab);
    }

    protected override void OnStarted() => Out_OnTabClick(MembersTab);

    /// <summary>The guild has ended: there is nothing to see.</summary>
    private void refused()
    {
        BtnMemberReturn();

        // What was said of it went with the window.
        hub.ToastInfo(Texts.Get("EC_Ostrel_Locked"));
    }

    private void askMembers(int page) => this.Ask(new GetGuildMembers(Lobby.Me, currentClickOstrelID, page), OtherOstrelMembers);

    private void OtherOstrelMembers(GetGuildMembers.Answer answer)
    {
        card.ShowOstrelInfo(OstrelGlobalInfo.of(answer.guild));
        card.ShowRank(answer.rank);
        otherSlogan.Text = Markup.Literal(answer.guild.slogan_);
        memberPages.TakePage(members, answer.page, answer.members ?? [], static member => member.playerid_);
        ohterMemberGrid.Fill(members, static (ItemMemberShowInfo row, OstrelMemberPack member) => row.ShowMemberInfo(member, null), static member => member.playerid_);
    }
}
