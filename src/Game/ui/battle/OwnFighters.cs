namespace Ostrel.Game;

/// <summary>The fighters that an account has collected, as its battles offer them.</summary>
internal sealed class OwnFighters
{
    /// <summary>Names that the account no longer has fall out of the player's order.</summary>
    public List<string> names = [];

    /// <summary>The preference that keeps the player's order.</summary>
    public string orderKey = "";
}
