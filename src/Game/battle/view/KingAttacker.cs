namespace Ostrel.Game;

/// <summary>The view of a king's fight.</summary>
public partial class KingAttacker : Component
{
    public void stopZoom() => throw new NotImplementedException();
}
