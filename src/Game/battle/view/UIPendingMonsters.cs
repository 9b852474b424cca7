namespace Ostrel.Game;

/// <summary>New monsters on their way from the logic to the view.</summary>
public partial class UIPendingMonsters
{
}
