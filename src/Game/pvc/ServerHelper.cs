namespace Ostrel.Game;

/// <summary>What the local server needs at hand: computer players, fighter pools, king skills.</summary>
public partial class ServerHelper
{
    public const int PvcID = 1;
    public static ServerHelper Instance => throw new NotImplementedException();
    public void init() => throw new NotImplementedException();
}
