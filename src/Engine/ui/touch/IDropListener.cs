namespace Ostrel.Engine;

/// <summary>Components that hear what is dragged over them and let go there.</summary>
public interface IDropListener
{
    void OnDragOver(SceneObject dragged) { }
    void OnDragOut(SceneObject dragged) { }
    void OnDrop(SceneObject dragged) { }
}
