namespace Ostrel.Game.View;

/// <summary>Names the local player's view to the screens and the unit views.</summary>
public sealed class PlayerManager
{
    public static PlayerManager Instance { get; } = new();

    /// <summary>Stays after the battle, until the next one replaces it.</summary>
    public PlayerController? CurrentPlayer { get; set; }

    [NoCaller("for whoever asks for the seat of the view")]
    public long CurrentPlayerID => CurrentPlayer.Alive() ? CurrentPlayer.ID : 0;
}
