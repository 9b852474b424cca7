namespace Ostrel.Game;

/// <summary>An activity's picture in the lobby, which leads to its window.</summary>
public partial class LobbyIconActivity : Component
{
    public Activity activityIns;
}
