namespace Ostrel.Engine;

/// <summary>
/// Hands drags and wheel steps on to a list that is not around the object. Rows inside a list need none: what nobody takes below
/// goes up to it.
/// </summary>
public sealed class DragForwarder : Component, IDragListener, IWheelListener
{
    public ScrollView? List;

    bool IDragListener.Accepts(Vector2 direction) => List.Alive() && ((IDragListener)List).Accepts(direction);
    void IDragListener.OnDragStart() => ((IDragListener?)List)?.OnDragStart();
    void IDragListener.OnDrag(Vector2 step) => ((IDragListener?)List)?.OnDrag(step);
    void IDragListener.OnDragEnd() => ((IDragListener?)List)?.OnDragEnd();
    void IWheelListener.OnWheel(float steps) => ((IWheelListener?)List)?.OnWheel(steps);

    protected internal override void OnCreated() => TouchArea.Of(Object);
}
