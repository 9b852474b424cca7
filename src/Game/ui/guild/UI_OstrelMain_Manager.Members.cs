using System.Globalization;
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

    private OstrelMemberPack self;
    private long handlerPlayerId;
    private int CurrentGeneralCount, CurrOstrelPeople;

    private OstrelRank palyerPos => (OstrelRank)(self?.position_ ?? 0);

    public void TransferToHead(OstrelPack ostrelPack) => askMembers();

    public void OstrelMemberToAppoint(OstrelPack ostrelPack) => askMembers();

    private void listenToMembers()
    {
        Listen(() => ref OstrelDelegate.Instance.ostrelMembers, OstrelMembers);
        Listen(() => ref OstrelDelegate.Instance.transferOstrelResponse, TransferOstrelResponse);
        Listen(() => ref OstrelDelegate.Instance.ostrelMember, OstrelMember);
        Listen(() => ref OstrelDelegate.Instance.kickOutOstrelMemberResponse, KickOutOstrelMemberResponse);
        Listen(() => ref MessageManager.Instance.ostrelMember, OstrelMember);
    }

    private void askMembers()
    {
        hub.isOstrelMainMembersRes = false;
        hub.Await(CmdId.OstrelMainOstrelMemberCmdId);
        OstrelAction.Instance.getOstrelMembers(0);
    }

    private void OstrelMembers(LinkedList<OstrelMemberPack> members, PagePack pagePack, long contribution, byte cashSalaryFlag, RankOstrelInfoPack ostrelRank, long weekDay)
    {
        hub.Answered(CmdId.OstrelMainOstrelMemberCmdId);
        OstrelGlobalInfo();
        LabelGx.Text = contribution.ToString("N0", CultureInfo.InvariantCulture);
        LabelRank.Text = ostrelRank is { rank_: > 0 } ? $"{ostrelRank.rank_}" : Texts.Get("rankNoIn");
        if (hub.isOstrelMainMembersRes)
        {
            return;
        }

        hub.isOstrelMainMembersRes = true;
        self = members.LastOrDefault(static member => member.playerid_ == PlayerManager.myPlayer.playerID) ?? self;
        CurrentGeneralCount = members.Count(static member => member.position_ == (byte)OstrelRank.General);
        CurrOstrelPeople = members.Count;
        showExit();
        showSlogan();
        GridMember.Fill(members, (ItemMemberShowInfo row, OstrelMemberPack member) => row.ShowMemberInfo(member, self), static member => member.playerid_);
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
            ToastTipMsgHelper.ToastTipMsg(Texts.Get("OstrelMainGeneralMax").Replace("{0}", $"{group.maxgeneralcount_}"));
            return;
        }

        hub.isOstrelMainAppointRes = false;
        hub.Await(CmdId.OstrelMainTransferOstrelCmdId);
        OstrelAction.Instance.appointPlayer(handlerPlayerId, rank);
    }

    private void transfer()
    {
        hub.isOstrelMainTransferRes = false;
        hub.Await(CmdId.OstrelMainTransferOstrelCmdId);
        OstrelAction.Instance.transferOstrel(handlerPlayerId);
    }

    private void kickOut()
    {
        hub.isOstrelMainKickOutRes = false;
        hub.Await(CmdId.OstrelMainKickOutPlayerCmdId);
        OstrelAction.Instance.kickOutPlayer(handlerPlayerId);
    }

    private void OstrelMember(OstrelMemberPack memberPack) => managed(CmdId.OstrelMainTransferOstrelCmdId, ref hub.isOstrelMainAppointRes);

    private void TransferOstrelResponse(OstrelPack ostrel, OstrelMemberPack memberPack) => managed(CmdId.OstrelMainTransferOstrelCmdId, ref hub.isOstrelMainTransferRes);

    private void KickOutOstrelMemberResponse(OstrelPack ostrel) => managed(CmdId.OstrelMainKickOutPlayerCmdId, ref hub.isOstrelMainKickOutRes);

    /// <summary>Somebody else changed them.</summary>
    private void OstrelMember(OstrelPack ostrel, LinkedList<OstrelMemberPack> members) => askMembers();

    private void managed(CmdId command, ref bool isAnswered)
    {
        hub.Answered(command);
        if (isAnswered)
        {
            return;
        }

        isAnswered = true;
        GoReMingRoot.Active = false;
        askMembers();
    }
}
