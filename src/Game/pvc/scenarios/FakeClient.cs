namespace Ostrel.Game;

/// <summary>Stands in a scene for a player who does nothing.</summary>
public sealed class FakeClient : Component
{
}
