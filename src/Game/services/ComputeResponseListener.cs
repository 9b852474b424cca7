namespace Ostrel.Game;

/// <summary>The single handler of all server responses.</summary>
public partial class ComputeResponseListener
{
}
