namespace Ostrel.Game;

// What each member gave on the days of this week and the last one. Here the head parts with those who only sleep.
public partial class UI_OstrelMain_Manager
{
    public RecordList ostrelContibureGrid;
    public Button OstrelContributeKickOutBtn;

    private long kickOutostrelMemberPlayerId;
    private long weekDay;

    public void ostrelContributeKickOut() => askToKickOut(kickOutostrelMemberPlayerId);

    private void showActivity(long weekDay)
    {
        this.weekDay = weekDay;
        triggerWho(kickOutostrelMemberPlayerId);
    }

    private void triggerWho(long playerId)
    {
        kickOutostrelMemberPlayerId = memberOf(playerId)?.playerid_ ?? 0;
        OstrelContributeKickOutBtn.Usable = kickOutostrelMemberPlayerId != 0 && kickOutostrelMemberPlayerId != self?.playerid_;
        ostrelContibureGrid.Fill(
            members,
            (ItemOstrelContributeCtl row, OstrelMemberPack member) => row.showUI(member, weekDay, member.playerid_ == kickOutostrelMemberPlayerId, triggerWho),
            static member => member.playerid_);
    }
}
