namespace Ostrel.Game;

/// <summary>Draws the line of its object from one point to another.</summary>
#pragma warning disable CS8981 // templates know it by this name
public sealed class addline : Component
#pragma warning restore CS8981
{
    private const int kMaxLineLength = 2;

    private LineRenderer line_renderer_;

    /// <summary>The line leaves so much higher than it was told to: its template knows how high the hand is.</summary>
    private float offset_y_;

    public void initComponent(Vector3 start, Vector3 end)
    {
        var raised = new Vector3(0, offset_y_ * 2, 0);
        resetLineRendererPosition();
        line_renderer_.Points.Add(start + raised);
        line_renderer_.Points.Add(end);
    }

    public void resetLineRendererPosition() => line_renderer_.Clear();

    protected override void OnCreated()
    {
        line_renderer_ = Need<LineRenderer>();
        line_renderer_.Points.Capacity = kMaxLineLength;
        offset_y_ = Object.LocalPosition.Y;
        resetLineRendererPosition();
    }
}
