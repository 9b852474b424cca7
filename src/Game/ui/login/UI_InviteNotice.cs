namespace Ostrel.Game;

/// <summary>Somebody invites the player.</summary>
public partial class UI_InviteNotice : UI_Window
{
    public void Setup(string srcNick, int ruleId, byte modId)
    {
    }
}
