namespace Ostrel.Game;

/// <summary>Plays a record faster, halts it, and leaves it.</summary>
public partial class UI_BtlReplay : Component
{
}
