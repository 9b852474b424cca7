namespace Ostrel.Game;

/// <summary>Victory or defeat, and what the player gained.</summary>
public partial class UI_FinalAni : Component
{
}
