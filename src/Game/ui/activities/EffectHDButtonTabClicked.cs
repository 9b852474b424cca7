namespace Ostrel.Game;

/// <summary>A light that runs over the tab that was tapped.</summary>
public class EffectHDButtonTabClicked : Component
{
    private static readonly Vector3 start = new(-180, 0, 0);

    /// <param name="brother">Something of the tab's look.</param>
    public void HDBtnPlayAnimation(SceneObject brother, int tabNum)
    {
        Object.Active = true;
        Object.SetParent(brother.Parent!.Parent, keepWorldPlacement: false);
        Object.LocalPosition = start;
        Tween.RestartAll(Object);
    }
}
