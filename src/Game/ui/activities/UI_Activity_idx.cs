namespace Ostrel.Game;

/// <summary>The place that an activity's window takes among those of all activities.</summary>
public class UI_Activity_idx : Component
{
    public int idx;
}
