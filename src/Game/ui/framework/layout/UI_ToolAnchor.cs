namespace Ostrel.Game;

/// <summary>Moves its object to an edge of screens wider than 16:9. Others show it where its template has it.</summary>
public class UI_ToolAnchor : Component
{
    public bool right = true;

    /// <summary>Beyond the edge.</summary>
    public int padding;

    protected override void OnCreated()
    {
        if (WideScreen.is16To9Exceeded)
        {
            var place = padding + WideScreen.halfWidth;
            Object.LocalPosition = Object.LocalPosition with { X = right ? place : -place };
        }
    }
}
