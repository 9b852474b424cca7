namespace Ostrel.Game;

/// <summary>The view of a king.</summary>
public partial class KingController : Component
{
}
