namespace Ostrel.Game;

/// <summary>Darkens what lies behind a window. The chat's icon lies in front of every room, and would shine out of the dark.</summary>
public class UI_Dim : Component
{
    /// <summary>Behind a room's own windows.</summary>
    private static readonly HashSet<UI_Dim> overRoom = [];

    internal static bool hidesRoom => overRoom.Count > 0;

    protected override void OnEnabled()
    {
        if (Object.Parent?.Get<Panel>() is { } window && EffectBkgInAndOut.IsPart(window.Object))
        {
            overRoom.Add(this);
        }
    }

    protected override void OnDisabled() => overRoom.Remove(this);
}
