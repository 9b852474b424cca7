namespace Ostrel.Engine;

/// <summary>
/// The sun, which shines along its object's forward direction, with the sky, the ground and the haze between things and the
/// viewer. The one that was switched on last counts. Colours are what a white surface would look like in that light alone.
/// </summary>
public sealed class Daylight : Component
{
    private static readonly List<Daylight> working = new();
    private static readonly Daylight plain = MakePlain();

    public Vector4 Sun = new(1.06f, 0.98f, 0.84f, 1);

    /// <summary>What surfaces get from above, and from below.</summary>
    public Vector4 Sky = new(0.56f, 0.64f, 0.78f, 1);
    public Vector4 Ground = new(0.44f, 0.40f, 0.36f, 1);

    /// <summary>How much of the sun a shadow takes, from 0 to 1.</summary>
    public float Shadow = 0.9f;

    /// <summary>How far from the camera shadows reach.</summary>
    public float ShadowDistance = 120;

    public bool ShowsSky = true;
    public Vector4 Zenith = new(0.30f, 0.56f, 0.86f, 1);

    /// <summary>Also the colour that far things fade to.</summary>
    public Vector4 Horizon = new(0.80f, 0.88f, 0.94f, 1);

    /// <summary>Distances at which the haze begins and hides everything; no haze when the end is 0.</summary>
    public float HazeStart = 60;
    public float HazeEnd = 320;

    internal static Daylight Current => working.Count > 0 ? working[^1] : plain;

    protected internal override void OnEnabled() => working.Add(this);
    protected internal override void OnDisabled() => working.Remove(this);

    /// <summary>For scenes without a light of their own.</summary>
    private static Daylight MakePlain()
    {
        var template = new SceneObject("daylight", live: false) { LocalRotation = Space.Turn(48, -35, 0) };
        return template.Add<Daylight>();
    }
}
