/*
 * Fills in the hooks of TableAnswers with what TeamAction and LogicThread know, so that the
 * table's logic need not know the lobby itself.
 */
namespace Ostrel.Game;

// What the lobby knows of those who meet at a table.
public partial class ComputeResponseListener
{
    /// <summary>
    /// In methods with a parameter called team, the parameter hides this property; those write
    /// TeamAction.Instance instead.
    /// </summary>
    private static TeamAction team => TeamAction.Instance;

    protected override void nameTeam(Table table)
    {
        table.teamGrounpID = team.getTeamGroupID();
        table.raceTeamID = team.getRaceTeamID();
        table.ruleID = team.ruleID;
        // A step remembered from an earlier table must not carry over to this one.
        teamWoodNotifyStep_ = 0;
        teamWoodNotifyRound_ = 0;
    }

    protected override bool keepsRecord => true;

    protected override bool handsRecordIn(Player me) => team.isNeedRecordPos(me.position, me.eastOrWest);

    protected override void introduce(Player player) => team.setPlayerInfoFromTeam(player);

    protected override void forgetTeam() => team.clearTeam();

    protected override int paceAnew(int missedSeconds) => LogicThread.resetTicks(missedSeconds);
}
