namespace Ostrel.Game;

/// <summary>The chat's icon. It can be drawn anywhere, and glides to the nearest edge of the screen.</summary>
public class ChatIconDragToBounds : Component, IDragListener
{
    private const float Speed = 14;

    /// <summary>Between the icon's middle and the edges.</summary>
    public Vector2 Margin;

    /// <summary>Where it lies at first, in rooms and in battles: -1 is the left or lower edge, 1 the right or upper one.</summary>
    public Vector2 InRooms, InBattle;

    /// <summary>What waits is told at the side that looks into the screen. So its place depends on the edge.</summary>
    public SceneObject RedDotTrans;
    public Vector2 RedDotLeftPos, RedDotRightPos, RedDotTopPos, RedDotDownPos;

    /// <summary>Where it lies, told like that: so it keeps its edge when the window changes its shape.</summary>
    private Vector2 share;
    private bool held, gliding;

    private Vector2 bounds => InterfaceRoot.ScreenSize / 2 - Margin;

    public void ResetPosition(bool isBattle)
    {
        share = isBattle ? InBattle : InRooms;
        gliding = false;
        Object.LocalPosition = new Vector3(share * bounds, 0);
        placeDot();
    }

    public void OnDragStart() => held = true;

    public void OnDrag(Vector2 step) => Object.LocalPosition += new Vector3(step, 0);

    public void OnDragEnd()
    {
        (held, gliding) = (false, true);
        share = NearestEdge(new Vector2(Object.LocalPosition.X, Object.LocalPosition.Y), bounds) / bounds;
        placeDot();
    }

    /// <summary>Of two that are as near, left comes before right, right before top and top before bottom.</summary>
    internal static Vector2 NearestEdge(Vector2 place, Vector2 bounds)
    {
        var within = Vector2.Clamp(place, -bounds, bounds);
        Vector2[] edges = [within with { X = -bounds.X }, within with { X = bounds.X }, within with { Y = bounds.Y }, within with { Y = -bounds.Y }];
        return edges.MinBy(edge => Vector2.DistanceSquared(edge, place));
    }

    protected override void OnCreated() => ResetPosition(false);

    private void placeDot()
    {
        var place = share switch
        {
            { X: <= -1 } => RedDotLeftPos,
            { X: >= 1 } => RedDotRightPos,
            { Y: >= 1 } => RedDotTopPos,
            _ => RedDotDownPos,
        };
        RedDotTrans.LocalPosition = new Vector3(place, 0);
    }

    protected override void OnUpdate()
    {
        if (held)
        {
            return;
        }

        var way = new Vector3(share * bounds, 0) - Object.LocalPosition;
        gliding &= way.LengthSquared() > 1;
        Object.LocalPosition += gliding ? way * (1 - MathF.Exp(-Speed * Frame.RealDelta)) : way;
    }
}
