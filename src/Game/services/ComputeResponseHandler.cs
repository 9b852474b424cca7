namespace Ostrel.Game;

/// <summary>Applies the answers about the kings to the table.</summary>
public partial class ComputeResponseHandler
{
}
