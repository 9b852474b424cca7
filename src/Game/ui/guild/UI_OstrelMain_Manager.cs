using System.Globalization;
using ButtonId = Ostrel.Game.UI_TolvManager.EM_UI_BTN_ID;

namespace Ostrel.Game;

/// <summary>The guild's own room: how the guild stands, and its members.</summary>
public partial class UI_OstrelMain_Manager : Tool_MainTab_Btn
{
    private const int MembersTab = 0;

    public static UI_OstrelMain_Manager _instance;

    public Image SpriteBadge;
    public Label LabelOstrelName, LabelLevel, LabelExp, LabelPower, LabelRank, LabelPerson, LabelGx;
    public ProgressBar SliderExp;

    private static UI_TolvManager hub => UI_TolvManager._instance;
    private static OstrelPack group => PlayerManager.Instance.group;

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

        UIAction.Instance.clearAllCmdResend();
    }

    public void OnReturnLobbyClicked() => Return();

    public void MessageTriggerRedDot()
    {
    }

    public override void Out_OnTabClick(int idx) => askMembers();

    public override void OnInternalBtnClicked(UI_BtnEventInfo evtInfo)
    {
        switch (evtInfo.btnTolvID)
        {
            case ButtonId.BTN_OSTRELMAIN_HANDLE:
                openManaging(evtInfo.senderObj.Object);
                break;
            case ButtonId.BTN_OSTRELMAIN_CLOSEHANDLERGO:
                GoReMingRoot.Active = false;
                break;
            case ButtonId.BTN_OSTRELMAIN_KICKOUT:
                kickOut();
                break;
            case ButtonId.BTN_OSTRELMAIN_TRANSFER:
                transfer();
                break;
            case ButtonId.BTN_OSTRELMAIN_ASSIGNGENERAL:
                appoint(OstrelAction.OstrelRank.General);
                break;
            case ButtonId.BTN_OSTRELMAIN_ASSIGNSOLIDER:
                appoint(OstrelAction.OstrelRank.Soldier);
                break;
            case ButtonId.BTN_OSTRELMAIN_EXITOSTREL:
                exit();
                break;
        }
    }

    protected override void OnCreated()
    {
        _instance = this;
        AtEnd(static () =>
        {
            _instance = null;
            hub?.EndRotate();
            ToastTipMsgHelper.CloseToastWhenCloseWnd();
        });
        listenToMembers();
        Listen(() => ref OstrelDelegate.Instance.leaveOstrelReponse, LeaveOstrelReponse);
        Listen(() => ref OstrelDelegate.Instance.modifySloganResponse, ModifySloganResponse);
        InitTabs(MembersTab);
        OstrelGlobalInfo();
    }

    protected override void OnStarted() => Out_OnTabClick(MembersTab);

    private void OstrelGlobalInfo()
    {
        if (group is not { } guild)
        {
            return;
        }

        SpriteBadge.Picture = guild.badgepath_;
        LabelOstrelName.Text = Markup.Literal(guild.name_);
        LabelLevel.Text = Texts.Get("gameLevelLv").Replace("{0}", $"{guild.level_}");
        LabelExp.Text = $"{guild.experience_}/{guild.experiencethr_}";
        SliderExp.Value = guild.experiencethr_ > 0 ? (float)guild.experience_ / guild.experiencethr_ : 0;
        LabelPower.Text = guild.combatpower_.ToString("N0", CultureInfo.InvariantCulture);
        LabelPerson.Text = $"{guild.persons_}/{guild.personsthr_}";
    }
}
