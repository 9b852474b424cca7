namespace Ostrel.Game;

/// <summary>Darkens what lies behind a window. The chat's icon lies in front of every room, and would shine out of the dark.</summary>
public class UI_Dim : Component
{
    protected override void OnEnabled()
    {
        if (Object.Parent?.Get<Panel>() is { } window && EffectBkgInAndOut.IsPart(window.Object))
        {
            UI_Chat_Manager.instance?.roomDim = Object;
        }
    }
}
