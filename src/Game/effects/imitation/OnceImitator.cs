namespace Ostrel.Game;

/// <summary>
/// Emits its template's particles anew for each use: the systems go from one to the next, and what they have emitted stays in the world.
/// </summary>
public sealed class OnceImitator : Imitator
{
    private readonly List<ParticleConfigurator> configurators_;
    private readonly List<MounterHelper> helpers_ = [];
    private readonly Stack<MounterHelper> unused = [];

    public OnceImitator(SceneObject template, SceneObject parent) : base(template, parent) =>
        configurators_ = ParticleSystems.ConvertAll(static system => new ParticleConfigurator(system));

    public override void addMounter(IImitatorMounter mounter)
    {
        if (!imitators_.Contains(mounter))
        {
            base.addMounter(mounter);
            var helper = unused.Count > 0 ? unused.Pop() : new MounterHelper(ParticleSystems, configurators_);
            helper.begin(mounter);
            helpers_.Add(helper);
        }
    }

    public override void removeMounter(IImitatorMounter mounter)
    {
        base.removeMounter(mounter);
        for (var i = helpers_.Count - 1; i >= 0; i--)
        {
            if (helpers_[i].Mounter == mounter)
            {
                unused.Push(helpers_[i]);
                helpers_.RemoveAt(i);
            }
        }
    }

    protected override void show()
    {
        foreach (var helper in helpers_)
        {
            helper.update(Frame.Delta);
        }
    }
}
