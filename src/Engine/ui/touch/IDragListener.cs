namespace Ostrel.Engine;

/// <summary>Components that can be dragged. A drag goes to the nearest one that accepts it, from the pressed object upwards.</summary>
public interface IDragListener
{
    /// <summary>Whether a drag that starts in this direction is meant for it.</summary>
    bool Accepts(Vector2 direction) => true;
    void OnDragStart();

    /// <summary>In units of the screen.</summary>
    void OnDrag(Vector2 step);
    void OnDragEnd();
}
