using System.Diagnostics.CodeAnalysis;

namespace Ostrel.Game;

/// <summary>
/// The team that the player is in, and the requests of the ready room. The team is always replaced whole: the logic thread
/// reads it when a battle starts.
/// </summary>
public partial class TeamAction
{
    public enum TeamActionType { CreateTeam = 1, JoinTeam, LeaveTeam, SyncTeam, MatchStart, FinishMatch }

    public TeamGroupPack? team;
    public int ruleID;

    /// <summary>A <see cref="ModelType"/>.</summary>
    public byte modelID;

    public static TeamAction Instance => Session.Current.Part<TeamAction>();

    private static RequestListener? listener => CommandLayer.Instance.getRequestListener();

    public void setTeam(TeamGroupPack? team) => this.team = team;

    /// <summary>A new team is asked for its state at once; that also ends the repetition of the request.</summary>
    public void joined(TeamGroupPack team)
    {
        setTeam(team);
        syncTeam(team);
    }

    /// <summary>A team whose creator left is no more.</summary>
    public void left(TeamGroupPack? team, long playerID)
    {
        setTeam(team?.creator_ == playerID ? null : team);
        if (this.team != null)
        {
            syncTeam(this.team);
        }
    }

    /// <summary>Takes a newer state of the team over, and asks for the next.</summary>
    public void modifyTeam(TeamGroupPack? team)
    {
        var old = this.team;
        this.team = team;
        if (team != null && (old == null || team.opseq_ > old.opseq_))
        {
            syncTeam(team);
        }
    }

    public void setRuleIDAndModelID(int ruleID, byte modelID)
    {
        this.ruleID = ruleID;
        this.modelID = modelID;
    }

    public void clearTeam()
    {
        team = null;
        setRuleIDAndModelID(0, 0);
    }

    public void createTeam(int ruleID, byte modelID, byte isTrain)
    {
        if (!isLoggedIn(out var me))
        {
            return;
        }

        setRuleIDAndModelID(ruleID, modelID);
        Logger.Log($"Create team:ruleID={ruleID} modelID={modelID} playerID={me} isTrain={isTrain}");
        listener?.createTeam(me, ruleID, modelID, PlayerManager.Instance.group?.id_ ?? 0, UI_WndReadyControler.GetOpID_Add(), isTrain);
    }

    /// <summary>Without a team the server finds one, or the computer plays.</summary>
    public void joinTeam(int ruleID, byte modelID, TeamGroupPack? team, byte pos)
    {
        if (!isLoggedIn(out var me) || listener is not { } server)
        {
            return;
        }

        Logger.Log($"Join team:ruleID={ruleID} modelID={modelID} playerID={me}");
        setRuleIDAndModelID(ruleID, modelID);
        server.joinTeam(me, ruleID, modelID, team, pos, UI_WndReadyControler.GetOpID_Add());
    }

    public void joinTeam(TeamGroupPack team)
    {
        if (isLoggedIn(out var me))
        {
            Logger.Log($"Join team:ruleID={ruleID} modelID={modelID} playerID={me}");
            listener?.joinTeam(me, ruleID, modelID, team, 0, 0);
        }
    }

    public void inviteJoinTeam(LinkedList<long> playerIDs, byte position)
    {
        if (!isCreator(team, out var me))
        {
            return;
        }

        if (playerIDs.Count == 0)
        {
            Logger.Log("playerIDs == null || playerIDs.Count == 0");
            return;
        }

        Logger.Log($"InviteJoinTeam:ruleID={ruleID} modelID={modelID} playerID={me} creator_={me}");
        listener?.inviteJoinTeam(me, ruleID, modelID, team, playerIDs, position);
    }

    public void leaveTeam()
    {
        if (!isLoggedIn(out var me))
        {
            return;
        }

        Logger.Log($"Leave team:ruleID={ruleID} modelID={modelID} playerID={me} creator_={team?.creator_ ?? 0}");
        if (modelID != 0 || team != null)
        {
            // He may sit in a room that he has asked for, and only its answer is missing. The others would begin with him.
            listener?.leaveTeam(me, ruleID, modelID, team, UI_WndReadyControler.GetOpID_Add());
        }

        clearTeam();
    }

    public void matchTeam(TeamGroupPack? team)
    {
        if (isCreator(team, out var me))
        {
            Logger.Log($"Match team:ruleID={ruleID} modelID={modelID} playerID={me} creator_={me}");
            listener?.matchTeam(me, ruleID, modelID, team, UI_WndReadyControler.GetOpID());
        }
    }

    public void syncTeam(TeamGroupPack? team)
    {
        if (!isLoggedIn(out var me))
        {
            return;
        }

        if (team == null)
        {
            Logger.Log("team == null");
            return;
        }

        Logger.Log($"Sync team:ruleID={ruleID} modelID={modelID} playerID={me} creator_={team.creator_}");
        listener?.syncTeam(me, ruleID, modelID, team, UI_WndReadyControler.GetOpID());
    }

    private static bool isLoggedIn(out long playerID)
    {
        playerID = PlayerManager.player?.playerID ?? 0;
        if (PlayerManager.player == null)
        {
            Logger.Log("Not found player");
            return false;
        }

        return true;
    }

    private static bool isCreator([NotNullWhen(true)] TeamGroupPack? team, out long playerID)
    {
        if (!isLoggedIn(out playerID))
        {
            return false;
        }

        if (team?.creator_ != playerID)
        {
            Logger.Log(team == null ? "team == null" : $"team.creator_ != player.playerID:team.creator={team.creator_} player.playerID={playerID}");
            return false;
        }

        return true;
    }
}
