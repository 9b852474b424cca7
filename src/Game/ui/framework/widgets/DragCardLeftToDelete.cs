namespace Ostrel.Game;

/// <summary>A friend's card slides to the left and uncovers the button that removes him. One card at a time is open.</summary>
public class DragCardLeftToDelete : Component, IDragListener
{
    private const float Open = -113;

    /// <summary>So far it has to be drawn. The rest of the way it goes by itself, to either side.</summary>
    private const float LeastWay = 5;

    /// <summary>The sliding face.</summary>
    public SceneObject willMoveGo;

    /// <summary>What lies below it. A face that fades in would let it shine through.</summary>
    public SceneObject button;

    private bool wasOpen;

    public bool Accepts(Vector2 direction) => Enabled && Math.Abs(direction.X) > Math.Abs(direction.Y);

    public void Close() => slideTo(0);

    public void OnDragStart()
    {
        wasOpen = button.Active;
        foreach (var other in Object.Parent!.GetAllInTree<DragCardLeftToDelete>())
        {
            if (other != this)
            {
                other.slideTo(0);
            }
        }
    }

    public void OnDrag(Vector2 step) => slideTo(willMoveGo.LocalPosition.X + step.X);

    public void OnDragEnd() => slideTo(willMoveGo.LocalPosition.X < (wasOpen ? Open + LeastWay : -LeastWay) ? Open : 0);

    private void slideTo(float x)
    {
        willMoveGo.LocalPosition = new Vector3(Math.Clamp(x, Open, 0), 0, 0);
        button.Active = x < 0;
    }
}
