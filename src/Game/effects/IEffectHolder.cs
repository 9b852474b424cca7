namespace Ostrel.Game;

/// <summary>Draws the particles of one template for all effects that show it.</summary>
public interface IEffectHolder
{
    void addProvider(IEffectProvider provider);

    void removeProvider(IEffectProvider provider);

    /// <summary>What of the template is no particles: each effect has a copy of its own. None after the holder's end.</summary>
    List<SceneObject>? getRenderers();

    void cleanup();
}
