/*
 * Copies a template under a parent, gathers the copy's particle systems, deactivates the objects
 * of its other renderers, and keeps the list of mounters that use it. In a frame with mounters,
 * onStepEvent has the subclass's show fill the systems, then onStepDoneEvent tells the living
 * mounters; without mounters, cleanup empties the systems.
 */
namespace Ostrel.Game;

/// <summary>What imitators have in common: a working copy of the template, and who uses it.</summary>
public abstract class Imitator : Iimitator
{
    private readonly List<SceneObject> un_particle_renderers_ = [];
    /// <summary>
    /// Set by the first cleanup and reset by onStepEvent, so that an idle imitator clears its
    /// systems once and not in each frame.
    /// </summary>
    private bool cleanuped_;

    /// <summary>In the order in which they joined.</summary>
    protected readonly List<IImitatorMounter> imitators_ = [];

    public SceneObject Proto { get; }
    public SceneObject Runner { get; }
    public List<ParticleSystem> ParticleSystems { get; }
    public IReadOnlyList<SceneObject> UnParticleRenderers => un_particle_renderers_;
    public virtual int MaxID => 0;

    protected Imitator(SceneObject template, SceneObject parent)
    {
        Proto = template;
        Runner = template.Copy(template.Name, parent, Vector3.Zero, Quaternion.Identity);
        ParticleSystems = Runner.GetAllInTree<ParticleSystem>();
        foreach (var renderer in Runner.GetAllInTree<Renderer>().Where(static renderer => renderer is not ParticleRenderer))
        {
            (renderer as TrailRenderer)?.ReleasesObject = false;
            renderer.Object.Active = false;
            un_particle_renderers_.Add(renderer.Object);
        }
    }

    public bool isAlive() => imitators_.Count > 0;

    public void cleanup()
    {
        if (cleanuped_)
        {
            return;
        }

        cleanuped_ = true;
        foreach (var system in ParticleSystems)
        {
            if (system.Alive())
            {
                system.Clear();
                system.Pause();
            }
        }
    }

    public void onStepEvent()
    {
        cleanuped_ = false;
        show();
    }

    /// <summary>
    /// Passes over mounters that are not alive, though they stay in the list. onStepDone must not
    /// add or remove a mounter here: changing the list during the loop throws.
    /// </summary>
    public void onStepDoneEvent(float deltaTime)
    {
        foreach (var mounter in imitators_)
        {
            if (mounter.isAlive())
            {
                mounter.onStepDone(deltaTime);
            }
        }
    }

    public virtual void addMounter(IImitatorMounter mounter)
    {
        if (!imitators_.Contains(mounter))
        {
            imitators_.Add(mounter);
        }
    }

    public virtual void removeMounter(IImitatorMounter mounter) => imitators_.Remove(mounter);

    protected abstract void show();
}
