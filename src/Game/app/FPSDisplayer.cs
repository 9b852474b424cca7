/*
 * Averages the speed of the frames drawn between two readings and writes it into a label, coloured
 * by how fluent it is. OnUpdate adds each frame's own rate to accum and counts it in frames; the
 * routine that OnStarted begins reads both after each wait and clears them for the next.
 */
using System.Globalization;

namespace Ostrel.Game;

/// <summary>Tells how many pictures a second there are, in a small window that can be drawn aside.</summary>
public sealed class FPSDisplayer : Component, IDragListener
{
    private const string Template = "ui/settings/fps";
    private const float Fluent = 30, Jerky = 10;

    public Label text;
    public bool updateColor = true;
    public bool allowDrag = true;

    /// <summary>Seconds between two readings.</summary>
    public float frequency = 0.5f;
    public int nbDecimal = 1;

    private float accum;
    private int frames;

    public static void show() => Templates.Load(Template).Copy(parent: InterfaceRoot.Main.Object);

    bool IDragListener.Accepts(Vector2 direction) => allowDrag;

    void IDragListener.OnDragStart() => Need<Anchor>().Enabled = false;

    void IDragListener.OnDrag(Vector2 step) => Object.LocalPosition += new Vector3(step, 0);

    void IDragListener.OnDragEnd() { }

    protected override void OnStarted() => StartRoutine(measure());

    protected override void OnUpdate()
    {
        if (Frame.RealDelta > 0)
        {
            accum += 1 / Frame.RealDelta;
            frames++;
        }
    }

    private IEnumerator measure()
    {
        while (true)
        {
            yield return Wait.Seconds(frequency);
            // The mean of the single rates, not frames over time: frames of 10 ms and 40 ms give
            // (100 + 25) / 2 = 62.5, though two in 50 ms make 40 a second.
            var rate = frames == 0 ? 0 : accum / frames;
            text.Text = rate.ToString("F" + Math.Clamp(nbDecimal, 0, 10), CultureInfo.InvariantCulture) + " FPS";
            text.Colour = !updateColor ? Vector4.One : Styles.Colour(rate >= Fluent ? "good_light" : rate > Jerky ? "gold" : "bad_light");
            (accum, frames) = (0, 0);
        }
    }
}
