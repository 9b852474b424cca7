namespace Ostrel.Game;

/// <summary>
/// Plays its template from a recording. A frame only copies particles to where they are to be seen, however many uses there are.
/// </summary>
public sealed class KeepImitator : Imitator
{
    private readonly List<ParticleStepper> steppers_;

    public override int MaxID { get; }

    public KeepImitator(SceneObject template, SceneObject parent) : base(template, parent)
    {
        steppers_ = ParticleSystems.ConvertAll(static system => new ParticleStepper(system));
        MaxID = steppers_.Count > 0 ? steppers_.Max(static stepper => stepper.MaxID) : 0;
        ParticleSystems.ForEach(static system => system.Most = OptimizerDef.buffer_.Length);
    }

    protected override void show()
    {
        for (var i = 0; i < ParticleSystems.Count; i++)
        {
            var count = 0;
            foreach (var mounter in imitators_)
            {
                if (mounter.isAlive() && steppers_[i].at(mounter.getStepID(), mounter.isLoop()) is { } particles)
                {
                    var place = mounter.getMatrix();
                    count = OptimizerDef.gather(particles, place, new Vector3(place.M11, place.M12, place.M13).Length(), count);
                }
            }

            ParticleSystems[i].Replace(OptimizerDef.buffer_, count);
        }
    }
}
