namespace Ostrel.Game;

/// <summary>Shows effects that move and leave particles behind.</summary>
public sealed class MoveableEffectHolder : IEffectHolder
{
    private readonly EffectTemplate template;
    private readonly List<MoveableParticleWapper> particle_wappers_ = [];
    private readonly Action updater;
    private bool ended;

    [NoCaller("for effects that ask whose they are")]
    public int ID { get; private set; }

    public MoveableEffectHolder(SceneObject prefab)
    {
        ID = prefab.Id;
        template = new EffectTemplate(prefab);
        foreach (var system in template.systems)
        {
            particle_wappers_.Add(new MoveableParticleWapper(system));
        }

        updater = update;
        OrbitManager.addOrbitMover(updater);
    }

    public void addProvider(IEffectProvider provider)
    {
        foreach (var wapper in particle_wappers_)
        {
            wapper.addProvider(provider);
        }
    }

    public void removeProvider(IEffectProvider provider)
    {
        foreach (var wapper in particle_wappers_)
        {
            wapper.removeProvider(provider);
        }
    }

    public List<SceneObject>? getRenderers() => ended ? null : template.renderers;

    public void cleanup()
    {
        OrbitManager.removeOrbitMover(updater);
        ended = true;
        ID = 0;
        particle_wappers_.Clear();
        template.release();
    }

    private void update()
    {
        if (Frame.EffectSteps == 0)
        {
            return;
        }

        foreach (var wapper in particle_wappers_)
        {
            wapper.updateParticles(Frame.EffectSteps * OptimizerDef.kParticleStepTime);
        }
    }
}
