namespace Ostrel.Game;

/// <summary>Scenery of which each side sees its own half.</summary>
public sealed class EnvController : Component
{
    public SceneObject left_, right_;

    public void showLeft() => show(left_, right_);

    public void showRight() => show(right_, left_);

    private static void show(SceneObject half, SceneObject other) => (half.Active, other.Active) = (true, false);
}
