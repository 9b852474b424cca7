namespace Ostrel.Game;

/// <summary>A button that leads out of a window or a room. The back key presses the one in front.</summary>
public class UI_WayOut : Component
{
    /// <summary>Of a notice, which came by itself: the back key leads out of what the player has opened first.</summary>
    public bool isNotice;

    /// <summary>There is one. But it may lie below what the player has to wait for.</summary>
    public static bool IsThere => Scenes.All<UI_WayOut>().Exists(static way => way.Enabled);

    /// <returns>False when there is no way out that a finger could press.</returns>
    public static bool GoBack()
    {
        var front = Scenes.All<UI_WayOut>().Where(static way => way.Enabled).OrderByDescending(static way => way.isNotice)
            .Select(static way => way.Need<TouchArea>()).LastOrDefault(isWithinReach);
        front?.Tap();
        return front != null;
    }

    private static bool isWithinReach(TouchArea button) =>
        Touches.At(InterfaceRoot.ToPixel(button.Object.ToWorld(new Vector3(button.Area.Middle, 0)))) == button;
}
