namespace Ostrel.Game;

// What each member gave on the days of this week and the last one. Here the head parts with those who only sleep.
public partial class UI_OstrelMain_Manager
{
    public RecordList ostrelContibureGrid;
    public Button OstrelContributeKickOutBtn;

    private long kickOutostrelMemberPlayerId;
    private OstrelMemberPack[] OstrelContributeRecordList_ = [];
    private long weekDay_;

    public void ostrelContributeKickOut() =>
        UIManager.CreatMessageBox(true, Texts.Get("OstrelMainContributeRecordKickOutTitle"), comfireToKickOutMember, 1);

    private void showActivity(IEnumerable<OstrelMemberPack> members, long weekDay)
    {
        (OstrelContributeRecordList_, weekDay_) = ([.. members], weekDay);
        triggerWho(kickOutostrelMemberPlayerId);
    }

    private void triggerWho(long playerId)
    {
        kickOutostrelMemberPlayerId = Array.Exists(OstrelContributeRecordList_, member => member.playerid_ == playerId) ? playerId : 0;
        OstrelContributeKickOutBtn.Usable = kickOutostrelMemberPlayerId != 0 && kickOutostrelMemberPlayerId != self?.playerid_;
        ostrelContibureGrid.Fill(
            OstrelContributeRecordList_,
            (ItemOstrelContributeCtl row, OstrelMemberPack member) => row.showUI(member, weekDay_, member.playerid_ == kickOutostrelMemberPlayerId, triggerWho),
            static member => member.playerid_);
    }

    private void comfireToKickOutMember(bool result)
    {
        if (result && kickOutostrelMemberPlayerId != 0)
        {
            kickOut(kickOutostrelMemberPlayerId);
        }
    }
}
