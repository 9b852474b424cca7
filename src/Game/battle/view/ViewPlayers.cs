namespace Ostrel.Game.View;

/// <summary>The players that the battle view knows.</summary>
public partial class PlayerManager
{
    public static PlayerManager Instance => throw new NotImplementedException();
    public PlayerController CurrentPlayer;
}
