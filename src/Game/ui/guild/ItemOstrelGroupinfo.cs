namespace Ostrel.Game;

/// <summary>Holds a guild of the list.</summary>
public class ItemOstrelGroupinfo : Component
{
    [NoCaller("for rows that know no more of a guild")]
    public OstrelGroupInfo info { get; set; }
}
