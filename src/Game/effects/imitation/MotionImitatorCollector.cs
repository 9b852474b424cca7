namespace Ostrel.Game;

/// <summary>Has the particle systems of one flying template and draws in them the particles of all that fly.</summary>
public sealed class MotionImitatorCollector
{
    private readonly List<IMotionImitator> particle_observers_ = [];
    private readonly List<SceneObject> trail_renderers_ = [];

    public SceneObject Runner { get; }
    public List<ParticleSystem> ParticleSystems { get; }
    public List<ParticleConfigurator> Configurators { get; }

    /// <summary>What of the template is no particles. They wait hidden: each flight has copies of its own.</summary>
    public IReadOnlyList<SceneObject> Trails => trail_renderers_;

    public MotionImitatorCollector(SceneObject template, SceneObject parent)
    {
        Runner = template.Copy(template.Name, parent, Vector3.Zero, Quaternion.Identity);
        ParticleSystems = Runner.GetAllInTree<ParticleSystem>();
        Configurators = ParticleSystems.ConvertAll(static system => new ParticleConfigurator(system));
        foreach (var child in Runner.Children.Where(static child => child.Get<ParticleSystem>() == null))
        {
            child.Active = false;
            trail_renderers_.Add(child);
        }
    }

    public void addObserver(IMotionImitator observer)
    {
        if (!particle_observers_.Contains(observer))
        {
            particle_observers_.Add(observer);
        }
    }

    public void removeObserver(IMotionImitator observer) => particle_observers_.Remove(observer);

    /// <summary>What is emitted into the world moves by itself; the rest is asked of those that fly.</summary>
    public void updateParticleRenderer()
    {
        var first = true;
        for (var i = 0; i < ParticleSystems.Count; i++)
        {
            if (Configurators[i].space == ParticleSpace.World)
            {
                continue;
            }

            var count = 0;
            foreach (var observer in particle_observers_)
            {
                var added = Math.Min(observer.simulateParticle(i, first, ParticleSystems[i], out var particles), OptimizerDef.buffer_.Length - count);
                particles.AsSpan(0, added).CopyTo(OptimizerDef.buffer_.AsSpan(count));
                count += added;
            }

            first = false;
            ParticleSystems[i].Replace(OptimizerDef.buffer_, count);
        }
    }
}
