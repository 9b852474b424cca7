namespace Ostrel.Game;

/// <summary>The local server's answers about the kings.</summary>
public partial class PvcResponseHandler
{
}
