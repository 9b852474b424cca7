namespace Ostrel.Game;

/// <summary>Shows effects that play the same each time from one recording.</summary>
public sealed class ChangelessEffectHolder : IEffectHolder
{
    private readonly EffectTemplate template;
    private readonly List<ChangelessParticleWapper> particle_wappers_ = [];
    private readonly List<IEffectProvider> providers_ = [];
    private readonly Action updater;
    private bool ended;

    [NoCaller("for effects that ask whose they are")]
    public int ID { get; private set; }

    public ChangelessEffectHolder(SceneObject prefab)
    {
        ID = prefab.Id;
        template = new EffectTemplate(prefab);
        foreach (var system in template.systems)
        {
            particle_wappers_.Add(new ChangelessParticleWapper(system));
        }

        updater = update;
        OrbitManager.addOrbitMover(updater);
    }

    public void addProvider(IEffectProvider provider)
    {
        if (!ended && !providers_.Contains(provider))
        {
            providers_.Add(provider);
        }
    }

    public void removeProvider(IEffectProvider provider) => providers_.Remove(provider);

    public List<SceneObject>? getRenderers() => ended ? null : template.renderers;

    public void cleanup()
    {
        OrbitManager.removeOrbitMover(updater);
        ended = true;
        ID = 0;
        providers_.Clear();
        particle_wappers_.Clear();
        template.release();
    }

    private void update()
    {
        foreach (var wapper in particle_wappers_)
        {
            wapper.show(providers_);
        }
    }
}
