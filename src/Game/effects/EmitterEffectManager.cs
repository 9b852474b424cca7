namespace Ostrel.Game;

/// <summary>Keeps what attacks and deaths show below one object, so that the end of a battle clears all of it.</summary>
public sealed class EmitterEffectManager
{
    private static EmitterEffectManager? instance_;

    private SceneObject? self_;

    public static EmitterEffectManager Instance => instance_ ??= new EmitterEffectManager();

    public void initManager(SceneObject root) => self_ = root;

    /// <summary>What came from a pool goes back to it, anything else is destroyed.</summary>
    public static void cleanupAll()
    {
        if (instance_?.self_ is not { } root || !root.Alive())
        {
            return;
        }

        while (root.Children.Count > 0)
        {
            var effect = root.Children[0];
            effect.Parent = null;
            effect.Recycle();
        }
    }
}
