using ButtonId = Ostrel.Game.UI_TolvManager.EM_UI_BTN_ID;
using OstrelRank = Ostrel.OstrelRank;

namespace Ostrel.Game;

/// <summary>The guild's own room: how the guild stands, and a page for each thing that its members do together.</summary>
public partial class UI_OstrelMain_Manager : Tool_MainTab_Btn
{
    private const int MembersTab = 0, TechTab = 1, ShopTab = 2, LogTab = 3, ActivityTab = 4;

    private const int NotPossible = 400, Forbidden = 403;

    /// <summary>The commands by which members change their guild.</summary>
    private static readonly int[] changes =
    [
        AdmitToGuild.ID, ClearGuildApplications.ID, InviteToGuild.ID, AppointInGuild.ID, TransferGuild.ID, ExpelFromGuild.ID, LeaveGuild.ID,
        ChangeGuildBadge.ID, ChangeGuildSlogan.ID, CashGuildSalary.ID, UpgradeGuildTech.ID, RefreshGuildFighters.ID, BuyGuildFighter.ID,
        ContributeToGuild.ID, CashGuildReward.ID,
    ];

    public static UI_OstrelMain_Manager? _instance;

    /// <summary>One page for each tab.</summary>
    public SceneObject[] GoRoots = [];

    /// <summary>What is there for the head alone, for him and his generals, and for soldiers.</summary>
    public SceneObject[] GoHead = [], GoHeadOrGeneral = [], GoSolider = [];

    public ShowOstrelGlobalInfo card;
    public Label LabelGx;

    /// <summary>The player's own place in the guild.</summary>
    private OstrelMemberPack? self;

    /// <summary>What the player has earned by his work for the guild and can spend here.</summary>
    private long CurrentContribution;

    private static UI_TolvManager hub => UI_TolvManager._instance;

    private static OstrelPack group => PlayerManager.Instance.group!;

    /// <summary>0 for who has just been expelled: the server refuses him.</summary>
    private static long guildID => group?.id_ ?? 0;

    private OstrelRank palyerPos => (OstrelRank)(self?.position_ ?? 0);

    private bool isOfficer => palyerPos is OstrelRank.ArmyCommander or OstrelRank.General;

    /// <summary>Who has just joined or left a guild came from a room that is closed to him now.</summary>
    public static void Return()
    {
        if (UI_PrefabMgr.getSavedOldState() is UISTATE.OSTREL_CREATE or UISTATE.OSTREL_MEMBER)
        {
            UI_PrefabMgr.setState(UISTATE.LOBBY, false);
        }
        else
        {
            UI_PrefabMgr.WndReturn();
        }
    }

    public void OnReturnLobbyClicked() => Return();

    public override void Out_OnTabClick(int idx)
    {
        SoundHelper.PlaySoundClick();

        // Whoever comes back to a page begins at its top, with nobody chosen.
        kickOutostrelMemberPlayerId = 0;
        GoRoots[idx].GetInTree<ChosenRecord>(true)?.Choose(null);
        showPage(idx);
        GoRoots[idx].GetInTree<ScrollView>()?.Reset();
    }

    private void showPage(int idx)
    {
        for (var i = 0; i < GoRoots.Length; i++)
        {
            GoRoots[i].Active = i == idx;
        }

        switch (idx)
        {
            case MembersTab or ActivityTab:
                askMembers();
                break;
            case TechTab:
                askStudies();
                break;
            case ShopTab:
                askShop();
                break;
            case LogTab:
                askLogs(1);
                break;
        }
    }

    public override void OnInternalBtnClicked(UI_BtnEventInfo evtInfo)
    {
        SoundHelper.PlaySoundClick();
        var button = evtInfo.senderObj.Object;
        switch (evtInfo.btnTolvID)
        {
            case ButtonId.BTN_OSTRELMAIN_HANDLE:
                openManaging(button);
                break;
            case ButtonId.BTN_OSTRELMAIN_CLOSEHANDLERGO:
                GoReMingRoot.Active = false;
                break;
            case ButtonId.BTN_OSTRELMAIN_KICKOUT:
                askToKickOut(handlerPlayerId);
                break;
            case ButtonId.BTN_OSTRELMAIN_TRANSFER:
                transfer();
                break;
            case ButtonId.BTN_OSTRELMAIN_ASSIGNGENERAL:
                appoint(OstrelRank.General);
                break;
            case ButtonId.BTN_OSTRELMAIN_ASSIGNSOLIDER:
                appoint(OstrelRank.Soldier);
                break;
            case ButtonId.BTN_OSTRELMAIN_EXITOSTREL:
                exit();
                break;
            case ButtonId.BTN_OSTRELMAIN_UPDATEBADGE:
                openBadges();
                break;
            case ButtonId.BTN_OSTRELBADGE_ITEM_CLICK:
                choose(button.Need<ItemBadgeController>().image.Picture);
                break;
            case ButtonId.BTN_OSTRELBADGE_OK:
                changeBadge();
                break;
            case ButtonId.BTN_OSTRELMAIN_MODIFYNAME:
                openNaming();
                break;
            case ButtonId.BTN_PlayerImage_NAME_OK:
                rename();
                break;
            case ButtonId.OSTREL_APPCONDITION_OPEN:
                openJoinLevel();
                break;
            case ButtonId.OSTREL_APPCONDITION_SENDJOINLEVEL:
                changeJoinLevel();
                break;
            case ButtonId.BTN_OSTRELMAIN_APPLYLIST:
                GoApply.Active = true;
                askApplications(1);
                break;
            case ButtonId.BTN_OSTRELMAIN_APPLY_AGREE:
                admit(button.GetInAncestors<ItemApplyShowInfo>()!.info);
                break;
            case ButtonId.BTN_OSTRELMAIN_APPLY_CLEAR:
                clearApplications();
                break;
            case ButtonId.BTN_OSTRELMAIN_YQ:
                openInvitations();
                break;
            case ButtonId.BTN_REFRESH_INVITE:
                askInvitePlayers(InviteCurrPage + 1);
                break;
            case ButtonId.BTN_ITEM_OSTRELMAIN_INVITE:
                invite(button.GetInAncestors<ItemInviteShowInfo>()!.info);
                break;
            case ButtonId.BTN_OSTRELMAIN_CASHGARARY:
                cashSalary();
                break;
            case ButtonId.BTN_OSTRELMAIN_GX:
                gxController.Open(group.id_);
                break;
            case ButtonId.BTN_OSTRELMAIN_TECH_CARD:
                upgrade(button.GetInAncestors<SciTechEachController>()!.info);
                break;
            case ButtonId.BTN_OSTRELMAIN_MONSER_CARD:
                buy(button.GetInAncestors<OstrelMainMonsterBuyController>()!.monserInfo);
                break;
            case ButtonId.BTN_OSTRELMAIN_REFRESH_CARD:
                freshFighters();
                break;
        }
    }

    protected override void OnCreated()
    {
        _instance = this;
        AtEnd(static () =>
        {
            _instance = null;
            ToastTipMsgHelper.CloseToastWhenCloseWnd();
        });
        Listen(() => ref MessageManager.Instance.ostrelMember, OstrelMember);
        applicationPages.onLoadItem += () => askApplications(applicationPages.currPage);
        joinLevelSteps = new HeldSteps(way => setJoinLevel(joinLevel + way));
        logPages.onLoadItem += () => askLogs(logPages.currPage);
        Listen(() => ref UIDelegate.Instance.errorResponse, refused);
        hub.OstrelMessageAtWhoUI = 1;
        self = PlayerManager.Instance.member!;
        InitTabs(MembersTab);
        showRank();
        OstrelGlobalInfo();
    }

    protected override void OnStarted() => Out_OnTabClick(MembersTab);

    protected override void OnUpdate() => joinLevelSteps.Update();

    /// <summary>Somebody was quicker, or the player's rank is another one now: what stands here no longer holds.</summary>
    private void refused(int command, int error, string message)
    {
        if (group == null)
        {
            return;
        }

        if (command == GetGuildMembers.ID && error == ErrorCodes.Ec_Ostrel_Locked)
        {
            // The guild has ended since he was sent away without hearing of it, and the server no longer tells him.
            MessageManager.Instance.showMessage((int)MessageType.KickOutOstrel, [group]);
            return;
        }

        if (!changes.Contains(command))
        {
            return;
        }

        if (command == ChangeGuildSlogan.ID && error == ErrorCodes.Ec_Exists_Bad_Word)
        {
            writeAnew();
            return;
        }

        if (error is NotPossible or Forbidden)
        {
            hub.ToastInfo(Texts.Get("guild.forbidden"));
        }

        showPage(prevSelIdx);
    }

    /// <summary>Each rank sees what it may do.</summary>
    private void showRank()
    {
        show(GoHeadOrGeneral, isOfficer);
        show(GoSolider, !isOfficer);
        show(GoHead, palyerPos == OstrelRank.ArmyCommander);

        static void show(SceneObject[] parts, bool isShown)
        {
            foreach (var part in parts)
            {
                part.Active = isShown;
            }
        }
    }

    private void OstrelGlobalInfo()
    {
        if (group != null)
        {
            card.ShowOstrelInfo(Game.OstrelGlobalInfo.of(group));
            showSlogan();
        }
    }

    /// <summary>Closes one of the room's own windows, if it is open.</summary>
    private static void close(SceneObject window)
    {
        if (window.Active)
        {
            window.Need<EffectBkgInAndOut>().ShowEffectOut();
        }
    }

    /// <summary>A list that the player has asked for. What changes in one that he reads is just there.</summary>
    private static void fadeIn(RecordList list) => list.Need<TweenAlpha>().Restart();

    private void showPoints(long contribution)
    {
        CurrentContribution = contribution;
        LabelGx.Text = UIManager.amount(contribution);
    }

    /// <summary>Tells the player when his points don't suffice.</summary>
    private bool canPay(int points)
    {
        if (CurrentContribution >= points)
        {
            return true;
        }

        UIManager.CreatMessageBox(false, string.Format(Texts.Get("ExpConfirmBtn"), points), null, 1);
        return false;
    }
}
