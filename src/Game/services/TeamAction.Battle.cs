/*
 * Answers a battle's questions from the current team, copies a team member's profile into a
 * battle's Player, and sends chat. The team field is shared with the ready room and may be null,
 * so each query has an answer for that case. Team chat needs a team, while showDownChart names its
 * receivers and needs none.
 */
namespace Ostrel.Game;

/// <summary>What a battle learns from the team that begins it, and what its players write to each other.</summary>
public partial class TeamAction
{
    /// <summary>
    /// Without a team this gives -1, but getRaceTeamID gives 0; callers must not test both for the
    /// same value.
    /// </summary>
    public long getTeamGroupID() => team?.teamgroupid_ ?? -1;

    public long getRaceTeamID() => team?.raceteamid_ ?? 0;

    /// <summary>One seat of each side hands in the record of the battle.</summary>
    public bool isNeedRecordPos(byte pos, KingBattle.KingPos kingPos)
    {
        // The team is read once, so both seats come from the same state even if it is replaced
        // meanwhile.
        if (team is not { } current)
        {
            return false;
        }

        Logger.Log($"Record.pos={pos} eastPos={current.recordpose_} westPos={current.recordposw_}");
        // With recordpose_ 1 and recordposw_ 4, seat 4 is chosen for West but not for East; any
        // other kingPos gives false.
        return kingPos switch
        {
            KingBattle.KingPos.West => pos == current.recordposw_,
            KingBattle.KingPos.East => pos == current.recordpose_,
            _ => false,
        };
    }

    /// <summary>
    /// Null stands for no team, no list or no such player alike.
    /// </summary>
    public PlayerInfoPack? getPlayerInfoPack(long playerID) => team?.playerinfolist_?.FirstOrDefault(info => info.playerid_ == playerID);

    public void setPlayerInfoFromTeam(Player player)
    {
        // A player whom the team doesn't list keeps all his values.
        if (getPlayerInfoPack(player.playerID) is not { } info)
        {
            return;
        }

        player.level = info.level_;
        player.avatarName = info.image_;
        player.mvpLv = info.mvplv_;
        player.exploitLv = info.exploitlv_;
        player.spiritLv = info.spiritlv_;
        player.woodLv = info.woodlv_;
        player.killLv = info.killlv_;
        player.troopsLv = info.troopslv_;
        player.winRate = info.winrate_;
        player.escapeRate = info.escaperate_;
        player.speed = info.speed_;
        player.power = info.power_;
        player.vipLv = info.viplv_;
    }

    public void teamChart(byte type, byte[] context)
    {
        if (team == null)
        {
            Logger.Log("team == null");
            return;
        }

        listener?.teamChart(PlayerManager.player.playerID, team, type, context);
    }

    /// <summary>Text and voice alike travel as the record's audio.</summary>
    public void showDownChart(LinkedList<long> toWhoms, byte type, byte[] context, byte toWho)
    {
        // Without a listener or a player the message is dropped silently. contexttype_ tells the
        // receiver how to read the bytes in audio_.
        if (listener is { } server && PlayerManager.player is { } me)
        {
            server.showDownChart(toWhoms, new ChartPack
            {
                playerid_ = me.playerID,
                image_ = me.avatarName,
                name_ = me.playerName,
                level_ = (short)me.level,
                viplv_ = me.vipLv,
                contexttype_ = type,
                audio_ = context,
                towhomtype_ = toWho,
            });
        }
    }
}
