namespace Ostrel.Game;

/// <summary>Requests of a battle against the computer: turned into messages that the local server answers.</summary>
public partial class PvcRequestListener
{
}
