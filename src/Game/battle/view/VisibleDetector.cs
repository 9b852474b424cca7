namespace Ostrel.Game;

/// <summary>Tells whether a point of the world is in the battle camera's sight.</summary>
public partial class VisibleDetector : Component
{
    public bool isInVision(Vector3 checkPoint, bool forLookAt) => throw new NotImplementedException();
}
