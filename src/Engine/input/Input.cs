namespace Ostrel.Engine;

/// <summary>
/// Where the pointer is and what is held, as of this frame's start. Whoever receives events, a window or a test, reports them
/// at any time of the main thread; the next frame shows them. Something pressed and let go in between went down and up.
/// </summary>
public static class Input
{
    private const long Mouse = 0;

    private static readonly HashSet<Key> held = new();
    private static readonly HashSet<Key> down = new();
    private static readonly HashSet<Key> up = new();
    private static readonly List<(Key Key, bool Pressed)> reportedKeys = new();
    private static readonly List<Touch> touches = new();
    private static readonly List<(long Id, Vector2 Position, bool? Pressed)> reportedTouches = new();
    private static Vector2 reportedPointer;

    /// <summary>The finger that points and presses as the mouse does, 0 for none.</summary>
    private static long leader;
    private static float reportedWheel;

    /// <summary>In pixels from the lower left corner of the game's picture.</summary>
    public static Vector2 Pointer { get; private set; }

    /// <summary>Steps of the mouse wheel in this frame, up is positive.</summary>
    public static float Wheel { get; private set; }

    /// <summary>
    /// Where gravity and a shaking hand draw the machine, 1 as much as gravity: x to its right, y up along the screen, z towards whoever
    /// looks at it. Zero on machines that don't feel it.
    /// </summary>
    public static Vector3 Acceleration { get; private set; }

    /// <summary>In the order in which they began; those that ended in this frame are still among them.</summary>
    public static IReadOnlyList<Touch> Touches => touches;

    /// <summary>When the player last did anything, in seconds of <see cref="Frame.RealTime"/>.</summary>
    public static float LastUsed { get; private set; }

    /// <summary>A key, a button or a finger.</summary>
    public static bool AnyHeld => held.Count > 0 || touches.Count > 0;

    public static bool WentDown(Key key) => down.Contains(key);
    public static bool IsHeld(Key key) => held.Contains(key);
    public static bool WentUp(Key key) => up.Contains(key);

    public static void ReportPointer(Vector2 position)
    {
        reportedPointer = position;
        ReportTouch(Mouse, position, null);
    }

    public static void ReportAcceleration(Vector3 acceleration) => Acceleration = acceleration;

    public static void ReportWheel(float steps) => reportedWheel += steps;

    public static void ReportKey(Key key, bool pressed)
    {
        reportedKeys.Add((key, pressed));
        if (key == Key.MouseLeft)
        {
            ReportTouch(Mouse, reportedPointer, pressed);
        }
    }

    /// <summary>Lets everything go that is held, because nobody will say so any more.</summary>
    public static void ReportAllUp()
    {
        // What was pressed since the last frame counts, too. Whatever is up takes no notice.
        foreach (var key in Enum.GetValues<Key>())
        {
            ReportKey(key, false);
        }

        foreach (var touch in touches)
        {
            ReportTouch(touch.Id, touch.Position, false);
        }

        foreach (var (id, position, _) in reportedTouches.ToArray())
        {
            ReportTouch(id, position, false);
        }
    }

    /// <summary>A finger that was put down, moved (nothing pressed or let go) or lifted. Ids are above 0.</summary>
    public static void ReportTouch(long id, Vector2 position, bool? pressed) => reportedTouches.Add((id, position, pressed));

    /// <summary>Whether the key is held after all that has been reported, also what only the next frame shows.</summary>
    internal static bool IsReportedHeld(Key key)
    {
        var last = reportedKeys.FindLastIndex(reported => reported.Key == key);
        return last < 0 ? IsHeld(key) : reportedKeys[last].Pressed;
    }

    internal static void Sample()
    {
        TextEntry.Sample();
        if (AnyHeld || reportedKeys.Count > 0 || reportedTouches.Count > 0 || reportedWheel != 0)
        {
            LastUsed = Frame.RealTime;
        }

        Pointer = reportedPointer;
        Wheel = reportedWheel;
        reportedWheel = 0;

        down.Clear();
        up.Clear();
        foreach (var (key, pressed) in reportedKeys)
        {
            // A key that is held repeats itself.
            if (pressed && held.Add(key))
            {
                down.Add(key);
            }
            else if (!pressed && held.Remove(key))
            {
                up.Add(key);
            }
        }

        reportedKeys.Clear();

        touches.RemoveAll(static touch => touch.WentUp);
        for (var i = 0; i < touches.Count; i++)
        {
            touches[i] = touches[i] with { WentDown = false };
        }

        foreach (var (id, position, pressed) in reportedTouches)
        {
            Follow(id, position, pressed);
        }

        reportedTouches.Clear();

        // Who lets go and moves on before the next picture has let go where he did.
        if (touches.FindIndex(static touch => touch.Id == Mouse && touch.WentUp) is >= 0 and var released)
        {
            Pointer = touches[released].Position;
        }

        FollowLeader();
    }

    /// <summary>Whatever asks for the pointer and its button, like the scene behind the interface, needn't know of fingers.</summary>
    private static void FollowLeader()
    {
        if (leader == Mouse)
        {
            leader = touches.Find(static touch => touch.WentDown) is { Id: not Mouse } first && held.Add(Key.MouseLeft) ? first.Id : Mouse;
            if (leader == Mouse)
            {
                return;
            }

            down.Add(Key.MouseLeft);
        }

        var finger = touches.FindIndex(static touch => touch.Id == leader);
        if (finger >= 0)
        {
            Pointer = reportedPointer = touches[finger].Position;
        }

        if (finger < 0 || touches[finger].WentUp)
        {
            leader = Mouse;
            held.Remove(Key.MouseLeft);
            up.Add(Key.MouseLeft);
        }
    }

    private static void Follow(long id, Vector2 position, bool? pressed)
    {
        var place = touches.FindIndex(touch => touch.Id == id && !touch.WentUp);
        if (place >= 0)
        {
            touches[place] = touches[place] with { Position = position, WentUp = pressed == false };
        }
        else if (pressed == true)
        {
            touches.Add(new Touch(id, position, position, WentDown: true, WentUp: false));
        }
    }
}
