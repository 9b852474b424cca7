namespace Ostrel.Game;

/// <summary>Puts a count of diamonds to its place at the top of a room.</summary>
public class AnchorDiamond : Component
{
    private static readonly Vector3 place = new(-177, 356, 0);
    private const float Top = 0.9775148f, Bottom = 0.8650888f, Left = 0.2811451f;

    public SceneObject? tsParent;
    public Widget? wgt;

    protected override void OnStarted()
    {
        Object.LocalPosition = place;
        if (tsParent.Alive() && wgt.Alive())
        {
            var edges = wgt.Get<Anchor>() ?? wgt.Object.Add<Anchor>();
            (edges.Target, edges.Top, edges.Bottom, edges.Left) = (tsParent, new Vector2(Top, 0), new Vector2(Bottom, 0), new Vector2(Left, 0));
        }
    }
}
