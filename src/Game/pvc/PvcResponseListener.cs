namespace Ostrel.Game;

/// <summary>The local server's answers, applied to the table.</summary>
public partial class PvcResponseListener
{
}
