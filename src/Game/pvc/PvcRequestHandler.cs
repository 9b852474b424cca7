namespace Ostrel.Game;

/// <summary>Requests about the kings in a battle against the computer.</summary>
public partial class PvcRequestHandler
{
}
