namespace Ostrel.Game;

/// <summary>What the ways into a battle keep from one visit to the next: the last choice, invitations, the penalty for leaving.</summary>
internal sealed class RoomVisit
{
    /// <summary>The last invitation; forgotten once it is accepted.</summary>
    public (TeamGroupPack? team, int rule, ModelType mode) invitation;

    /// <summary>Until then nobody calls him back into his battle: he has said no.</summary>
    public float quietUntil;

    /// <summary>What is fought there, and for how long it goes on if he isn't called again.</summary>
    public int calledRule;
    public float calledUntil;

    /// <summary>What was to be played in a room whose host has left.</summary>
    public int hostlessRule;

    public int rule = UI_TolvManager.RL_4V4, prevOperation;
    public ModelType mode = ModelType.Custom;
    public int punishSec;
    public float fPunishSec;

    /// <summary>The place that the last invitation was for; 0 for any.</summary>
    public byte invitedPos;

    /// <summary>The room whose battle could not be joined, to try it again.</summary>
    public TeamGroupPack? failedTeam;

    public long opID;

    /// <summary>The way led to a battle against the computer.</summary>
    public bool isAgainstComputer;

    /// <summary>The player came by an invitation.</summary>
    public bool isInvited;

    /// <summary>The battle is one that he had lost, and that went on without him.</summary>
    public bool isCalledBack => isInvited && mode == ModelType.Personal;

    /// <summary>Who is waited for until the battle is there; none against the computer.</summary>
    public LinkedList<PlayerInfoPack>? awaited;
}
