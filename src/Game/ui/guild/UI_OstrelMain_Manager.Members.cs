using ButtonId = Ostrel.Game.UI_TolvManager.EM_UI_BTN_ID;
using CmdId = Ostrel.Game.UI_TolvManager.EM_Net_Cmd;
using OstrelRank = Ostrel.Game.OstrelAction.OstrelRank;

namespace Ostrel.Game;

// The members, and what the head can do with them.
public partial class UI_OstrelMain_Manager
{
    /// <summary>From the pressed button to the sheet that it opens, and how low that may hang.</summary>
    private static readonly Vector3 toSheet = new(-42, -34, 0);
    private const float LowestSheet = -150;

    public RecordList GridMember;
    public SceneObject GoReMingRoot, GoReMing;
    public Label LabelAppoint;
    public UI_BtnEventLauncher BtnAppointEvent;

    private long handlerPlayerId;
    private int CurrentGeneralCount, CurrOstrelPeople;

    public void TransferToHead(OstrelPack ostrelPack) => askMembers();

    /// <summary>What was open may be closed to the new rank.</summary>
    public void OstrelMemberToAppoint(OstrelPack ostrelPack)
    {
        close(GoApply);
        close(GoInvite);
        close(UpdatebadgeRoot);
        InputSlogan.HasFocus = false;
        askMembers();
    }

    private void listenToMembers()
    {
        Listen(() => ref OstrelDelegate.Instance.ostrelMembers, OstrelMembers);
        Listen(() => ref OstrelDelegate.Instance.transferOstrelResponse, TransferOstrelResponse);
        Listen(() => ref OstrelDelegate.Instance.ostrelMember, OstrelMember);
        Listen(() => ref OstrelDelegate.Instance.kickOutOstrelMemberResponse, KickOutOstrelMemberResponse);
        Listen(() => ref MessageManager.Instance.ostrelMember, OstrelMember);
    }

    private static void askMembers()
    {
        hub.Await(CmdId.OstrelMainOstrelMemberCmdId);
        OstrelAction.Instance.getOstrelMembers(0);
    }

    private void OstrelMembers(LinkedList<OstrelMemberPack> members, PagePack pagePack, long contribution, byte cashSalaryFlag, RankOstrelInfoPack ostrelRank, long weekDay)
    {
        hub.Answered(CmdId.OstrelMainOstrelMemberCmdId);
        self = members.LastOrDefault(static member => member.playerid_ == PlayerManager.myPlayer.playerID) ?? self;
        CurrentGeneralCount = members.Count(static member => member.position_ == (byte)OstrelRank.General);
        CurrOstrelPeople = members.Count;
        showRank();
        OstrelGlobalInfo();
        showPoints(contribution);
        card.ShowRank(ostrelRank);
        SetBtnSalaryState(cashSalaryFlag);
        showExit();
        GridMember.Fill(members, (ItemMemberShowInfo row, OstrelMemberPack member) => row.ShowMemberInfo(member, self), static member => member.playerid_);
        showActivity(members, weekDay);
        if (isOfficer)
        {
            OstrelAction.Instance.getApplications(1);
        }

        if (members.Count >= group?.personsthr_)
        {
            close(GoApply);
        }
    }

    private void openManaging(SceneObject button)
    {
        var member = button.GetInAncestors<ItemMemberShowInfo>().info;
        handlerPlayerId = member.playerid_;
        var isGeneral = member.position_ == (byte)OstrelRank.General;
        LabelAppoint.Text = Texts.Get(isGeneral ? "OstrelMainAssignSolider" : "OstrelMainAssignGeneral");
        BtnAppointEvent.tolv_id = isGeneral ? ButtonId.BTN_OSTRELMAIN_ASSIGNSOLIDER : ButtonId.BTN_OSTRELMAIN_ASSIGNGENERAL;
        GoReMingRoot.Active = true;
        var place = GoReMingRoot.ToLocal(button.Position) + toSheet;
        GoReMing.LocalPosition = place with { Y = Math.Max(place.Y, LowestSheet) };
    }

    private void appoint(OstrelRank rank)
    {
        if (rank == OstrelRank.General && CurrentGeneralCount >= group.maxgeneralcount_)
        {
            hub.ToastInfo(Texts.Get("OstrelMainGeneralMax").Replace("{0}", $"{group.maxgeneralcount_}"));
            return;
        }

        hub.Await(CmdId.OstrelMainTransferOstrelCmdId, ref hub.isOstrelMainAppointRes);
        OstrelAction.Instance.appointPlayer(handlerPlayerId, rank);
    }

    private void transfer()
    {
        var heir = handlerPlayerId;
        UIManager.Ask(Texts.Get("guild.transfer.ask"), () =>
        {
            hub.Await(CmdId.OstrelMainTransferOstrelCmdId, ref hub.isOstrelMainTransferRes);
            OstrelAction.Instance.transferOstrel(heir);
        });
    }

    private static void askToKickOut(long playerID) => UIManager.Ask(Texts.Get("OstrelMainContributeRecordKickOutTitle"), () => kickOut(playerID));

    private static void kickOut(long playerID)
    {
        hub.Await(CmdId.OstrelMainKickOutPlayerCmdId, ref hub.isOstrelMainKickOutRes);
        OstrelAction.Instance.kickOutPlayer(playerID);
    }

    private void OstrelMember(OstrelMemberPack memberPack) => managed(CmdId.OstrelMainTransferOstrelCmdId, ref hub.isOstrelMainAppointRes);

    private void TransferOstrelResponse(OstrelPack ostrel, OstrelMemberPack memberPack) => managed(CmdId.OstrelMainTransferOstrelCmdId, ref hub.isOstrelMainTransferRes);

    private void KickOutOstrelMemberResponse(OstrelPack ostrel) => managed(CmdId.OstrelMainKickOutPlayerCmdId, ref hub.isOstrelMainKickOutRes);

    /// <summary>Somebody else changed them, or the guild. Nobody here waits for it.</summary>
    private void OstrelMember(OstrelPack ostrel, LinkedList<OstrelMemberPack> members) => OstrelAction.Instance.getOstrelMembers(0);

    private void managed(CmdId command, ref bool isAnswered)
    {
        if (hub.Answered(command, ref isAnswered))
        {
            GoReMingRoot.Active = false;
            askMembers();
        }
    }
}
