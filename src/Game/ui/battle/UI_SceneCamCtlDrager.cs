namespace Ostrel.Game;

/// <summary>Moves the battle's camera by touch.</summary>
public partial class UI_SceneCamCtlDrager : Component
{
    /// <summary>Code has moved the camera meanwhile.</summary>
    public static bool logicCamMoved;
}
