/*
 * Counts down to the next emission at the mounter's place: a burst comes once after the delay,
 * otherwise single particles follow until the mounter's life passes the duration. Call begin()
 * before each use, since it rearms both the timer and the burst.
 */
namespace Ostrel.Game;

/// <summary>Lets a shared particle system emit for one use of its template.</summary>
public sealed class EmitHelper(ParticleSystem system, ParticleConfigurator configurator)
{
    private float timer_;
    private bool immediately_emited_;

    public void begin()
    {
        immediately_emited_ = false;
        timer_ = configurator.bursts ? configurator.delay : configurator.delay + configurator.period;
    }

    public void updateEmitter(IImitatorMounter mounter, float seconds)
    {
        if (immediately_emited_ || (!configurator.bursts && mounter.lifeTimer() > configurator.duration))
        {
            return;
        }

        timer_ -= seconds;
        if (timer_ <= 0)
        {
            immediately_emited_ = configurator.bursts;
            // With a delay of 1 and a period of 0.5, single particles come about every 1.5
            // seconds, at most one a call.
            timer_ = configurator.delay + configurator.period;
            var place = mounter.getMatrix();
            configurator.place(system, place.Translation, Quaternion.CreateFromRotationMatrix(place));
            system.Emit(configurator.bursts ? ParticleShare.of(configurator.max) : 1);
        }
    }
}
