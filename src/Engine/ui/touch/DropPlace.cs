namespace Ostrel.Engine;

/// <summary>Where carried items may land: in its middle, or where an arrangement puts them.</summary>
public class DropPlace : Component
{
    /// <summary>Their new parent; the object itself without one.</summary>
    public SceneObject? Holder;

    protected internal override void OnCreated() => TouchArea.Of(Object);

    public virtual bool Takes(DragItem item) => true;
}
