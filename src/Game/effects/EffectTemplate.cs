/*
 * Copies the template once and sorts the copy's active direct children: particle systems to draw
 * in, and other renderers that EffectParts copies for each effect.
 */
namespace Ostrel.Game;

/// <summary>A holder's copy of its template: particle systems to draw in, and things that every effect copies.</summary>
internal sealed class EffectTemplate
{
    private readonly SceneObject copy;

    internal List<SceneObject> renderers { get; } = [];
    internal List<ParticleSystem> systems { get; } = [];

    internal EffectTemplate(SceneObject template)
    {
        copy = template.Copy(template.Name, EffectBatcher.Root, Vector3.Zero, Quaternion.Identity);
        foreach (var child in copy.Children)
        {
            if (!child.Active)
            {
                continue;
            }

            // Asked first, since a child with a particle system may have a renderer too.
            if (child.Get<ParticleSystem>() is { } system)
            {
                systems.Add(system);
            }
            else if (child.Get<Renderer>() is { } renderer)
            {
                // Stays off here; EffectParts.take enables it on each copy.
                renderer.Enabled = false;
                renderers.Add(child);
            }
        }
    }

    internal void release()
    {
        // Runs while the list is still filled, before the copy goes.
        renderers.ForEach(ObjectPool.Forget);
        copy.release();
        renderers.Clear();
        systems.Clear();
    }
}
