namespace Ostrel.Game;

/// <summary>Lets one draw and turn a list that comes in pages by something in it, such as a row or its ground.</summary>
public class DragScrollViewFilpPage : Component, IDragListener, IWheelListener
{
    /// <summary>Without one the nearest above.</summary>
    public ScrollViewDragHandler? scrollView;

    private ScrollViewDragHandler? list => scrollView.Alive() ? scrollView : scrollView = Object.GetInAncestors<ScrollViewDragHandler>();

    public void OnDragStart() => list?.OnDragStart();

    public void OnDrag(Vector2 step) => list?.OnDrag(step);

    public void OnDragEnd() => list?.OnDragEnd();

    public void OnWheel(float steps) => list?.OnWheel(steps);
}
