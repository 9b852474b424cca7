namespace Ostrel.Game;

/// <summary>The battle screen's ground: moves the camera by touch, and passes on taps on the field.</summary>
public partial class UI_SceneCamCtlDrager : Component
{
    /// <summary>A battle against the computer stands still.</summary>
    public static bool pausDrag;

    /// <summary>Code has moved the camera meanwhile.</summary>
    public static bool logicCamMoved;

    public UI_SceneCamCtl target;
}
