namespace Ostrel.Engine;

/// <summary>What the pointer touches in the interface.</summary>
public static class Touches
{
    /// <summary>In units: what moves less is a tap.</summary>
    public const float Still = 9;

    /// <summary>Kept, because the pointer asks in each frame.</summary>
    private static Standing ofFound = new(), ofTaker = new(), ofNext = new();

    /// <summary>A touch is over, wherever it was; the events of what it touched come first.</summary>
    public static event Action? Ended;

    /// <summary>Where the touch is that an event is about, in pixels; the middle of the screen before the first one.</summary>
    public static Vector2 Position { get; internal set; } = new Vector2(Screen.Width, Screen.Height) / 2;

    /// <summary>Where that touch began.</summary>
    public static Vector2 Start { get; internal set; }

    /// <summary>How many there are at the moment.</summary>
    public static int Count => Input.Touches.Count;

    /// <summary>How far it moved since the last frame, in units of the screen.</summary>
    public static Vector2 Step { get; internal set; }

    /// <summary>Steps of the wheel, during its event.</summary>
    public static float Wheel { get; internal set; }

    /// <summary>Whether something of the interface turns with the wheel in this frame, and not the scene behind it.</summary>
    public static bool TakesWheel { get; internal set; }

    /// <summary>What is being dragged, during the events of that drag.</summary>
    public static SceneObject? Carried { get; internal set; }

    /// <summary>Whether a touch that is held, or else the mouse, belongs to the interface and not to the scene behind it.</summary>
    public static bool Busy { get; internal set; }

    /// <summary>What would be touched at that pixel.</summary>
    public static TouchArea? At(Vector2 pixel)
    {
        var point = InterfaceRoot.ToWorld(pixel);
        TouchArea? found = null, taker = null;
        foreach (var area in TouchArea.Known)
        {
            if (area.TakesAllBelow != int.MinValue)
            {
                KeepFirst(area, area.TakesAllBelow, ref taker, ref ofTaker);
            }

            if (area.Covers(point))
            {
                KeepFirst(area, area.Get<Widget>()?.Depth ?? 0, ref found, ref ofFound);
            }
        }

        return taker != null && (found == null || !ofFound.IsInFrontOf(ofTaker, orBeside: true)) ? taker : found;
    }

    internal static void TellEnded()
    {
        if (Ended != null)
        {
            Guard(Ended);
        }
    }

    private static void KeepFirst(TouchArea area, int depth, ref TouchArea? first, ref Standing standing)
    {
        ofNext.Set(area.Object, depth);
        if (first == null || ofNext.IsInFrontOf(standing))
        {
            first = area;
            (standing, ofNext) = (ofNext, standing);
        }
    }

    internal static void Guard(Action listener)
    {
        try
        {
            listener();
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure);
        }
    }
}
