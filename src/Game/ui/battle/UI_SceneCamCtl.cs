namespace Ostrel.Game;

/// <summary>Keeps the camera above the field while it is dragged, and lets it glide on.</summary>
public partial class UI_SceneCamCtl : Component
{
    /// <summary>A battle against the computer stands still.</summary>
    public static bool pausDrag;

    public static void setIs_1v1_map_mode(bool is1v1)
    {
    }
}
