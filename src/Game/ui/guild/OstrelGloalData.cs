namespace Ostrel.Game;

/// <summary>What is known of a guild before the server has told the rest.</summary>
public class OstrelGloalData : Component
{
    public OstrelGlobalInfo? info { get; set; }
}
