/*
 * Enters each effect in all of the holder's particle systems, so that every system keeps a
 * collector for it. The update then moves these systems on together, by whole effect steps only.
 */
namespace Ostrel.Game;

/// <summary>Shows effects that move and leave particles behind.</summary>
public sealed class MoveableEffectHolder(SceneObject prefab) :
    EffectHolder<MoveableParticleWapper>(prefab, static system => new MoveableParticleWapper(system))
{
    public override void addProvider(IEffectProvider provider)
    {
        foreach (var wapper in particle_wappers_)
        {
            wapper.addProvider(provider);
        }
    }

    public override void removeProvider(IEffectProvider provider)
    {
        foreach (var wapper in particle_wappers_)
        {
            wapper.removeProvider(provider);
        }
    }

    protected override void update()
    {
        if (Frame.EffectSteps == 0)
        {
            return;
        }

        foreach (var wapper in particle_wappers_)
        {
            // Two steps in a frame make 2 * 0.025 = 0.05 seconds.
            wapper.updateParticles(Frame.EffectSteps * OptimizerDef.kParticleStepTime);
        }
    }
}
