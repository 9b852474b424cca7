/*
 * Hands each wrapper the whole provider list on update, so one particle system draws the recorded
 * step of every registered effect together.
 */
namespace Ostrel.Game;

/// <summary>Shows effects that play the same each time from one recording.</summary>
public sealed class ChangelessEffectHolder(SceneObject prefab) :
    EffectHolder<ChangelessParticleWapper>(prefab, static system => new ChangelessParticleWapper(system))
{
    private readonly List<IEffectProvider> providers_ = [];

    public override void addProvider(IEffectProvider provider)
    {
        // A provider listed twice would be drawn twice, and an ended holder takes none, as its
        // wrappers are gone.
        if (!ended && !providers_.Contains(provider))
        {
            providers_.Add(provider);
        }
    }

    public override void removeProvider(IEffectProvider provider) => providers_.Remove(provider);

    public override void cleanup()
    {
        providers_.Clear();
        base.cleanup();
    }

    protected override void update()
    {
        foreach (var wapper in particle_wappers_)
        {
            wapper.show(providers_);
        }
    }
}
