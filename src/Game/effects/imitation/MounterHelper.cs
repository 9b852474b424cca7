/*
 * Pairs the systems with their configurators by position, makes one emitting helper for each pair,
 * and passes begin and update on to them for the current mounter.
 */
namespace Ostrel.Game;

/// <summary>Emits for one use of a template, with each of its systems.</summary>
public sealed class MounterHelper(List<ParticleSystem> systems, List<ParticleConfigurator> configurators)
{
    private readonly EmitHelper[] helpers_ = [.. systems.Zip(configurators, static (system, how) => new EmitHelper(system, how))];

    public IImitatorMounter? Mounter { get; private set; }

    public void begin(IImitatorMounter mounter)
    {
        Mounter = mounter;
        foreach (var helper in helpers_)
        {
            helper.begin();
        }
    }

    public void update(float seconds)
    {
        // Before begin, or while the mounter is not alive, no time passes for the helpers.
        if (Mounter is not { } mounter || !mounter.isAlive())
        {
            return;
        }

        foreach (var helper in helpers_)
        {
            helper.updateEmitter(mounter, seconds);
        }
    }
}
