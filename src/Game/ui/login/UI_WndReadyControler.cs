namespace Ostrel.Game;

/// <summary>The room in which players gather before a battle.</summary>
public partial class UI_WndReadyControler : UI_Window
{
    public static byte amIsInvitedPos;

    /// <summary>The room that could not be joined, to try it again.</summary>
    public static TeamGroupPack joinTableFaileDataNeedSendToServer;

    public long teamCreatorId;
    public TeamAction.ModelType mode;
    public int ruleId;
    public bool enteringBattle;

    private static long opID_;

    /// <summary>Numbers the ready room's operations.</summary>
    public static long GetOpID() => opID_;

    public static long GetOpID_Add() => opID_ = opID_ == long.MaxValue ? 0 : opID_ + 1;

    /// <summary>Another account begins to count anew.</summary>
    public static void ResetOpID() => opID_ = 0;

    public static void OnJoinTableFail(TeamGroupPack team)
    {
    }

    public void Setup(int ruleId, TeamAction.ModelType mode, TeamGroupPack team)
    {
    }
}
