/*
 * Owns one template copy and the wrappers made from its particle systems, and has update
 * registered with OrbitManager from construction until cleanup. Subclasses keep the providers and
 * decide what update draws.
 */
namespace Ostrel.Game;

/// <summary>Keeps one template's particle systems in step with the effects that show it.</summary>
/// <typeparam name="TWapper">What draws one particle system for all of them.</typeparam>
public abstract class EffectHolder<TWapper> : IEffectHolder
{
    private readonly EffectTemplate template;
    private readonly Action updater;

    protected readonly List<TWapper> particle_wappers_ = [];

    protected EffectHolder(SceneObject prefab, Func<ParticleSystem, TWapper> wrap)
    {
        ID = prefab.Id;
        template = new EffectTemplate(prefab);
        particle_wappers_.AddRange(template.systems.Select(wrap));
        updater = update;
        // C# runs a subclass's field initializers before this constructor, so its lists exist by
        // now.
        OrbitManager.addOrbitMover(updater);
    }

    [NoCaller("for effects that ask whose they are")]
    public int ID { get; private set; }

    protected bool ended { get; private set; }

    public abstract void addProvider(IEffectProvider provider);

    public abstract void removeProvider(IEffectProvider provider);

    /// <summary>
    /// Null once ended, so EffectParts.take copies nothing from a released template.
    /// </summary>
    public List<SceneObject>? getRenderers() => ended ? null : template.renderers;

    public virtual void cleanup()
    {
        OrbitManager.removeOrbitMover(updater);
        ended = true;
        ID = 0;
        particle_wappers_.Clear();
        template.release();
    }

    protected abstract void update();
}
