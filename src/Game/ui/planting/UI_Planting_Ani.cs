/*
 * Runs three timed particle effects and a harvest effect that has no timer here. Playing a timed
 * effect adds seconds to its own counter and switches its emitters on; the frame update counts
 * down and switches them off at zero. The harvest just sets sprites and a particle limit, then
 * resets its emitter.
 */
namespace Ostrel.Game;

/// <summary>What flies around a bed when something is done there. Who plays an effect again makes it longer.</summary>
public class UI_Planting_Ani : Component
{
    private const float LvupSeconds = 1, SmokeSeconds = 0.6f, WaterSeconds = 1;

    public Particle2D[] particleLvup = [], particleSmoke = [], particleWater = [];

    /// <summary>Throws down what is harvested.</summary>
    public Particle2D fruits;

    /// <summary>Shown while it waters.</summary>
    public Image can;

    private float lvupTime, smokeTime, waterTime;

    public void PlayLvup() => play(particleLvup, ref lvupTime, LvupSeconds);

    public void PlaySmoke() => play(particleSmoke, ref smokeTime, SmokeSeconds);

    public void PlayWater()
    {
        play(particleWater, ref waterTime, WaterSeconds);
        can.Object.Active = true;
    }

    public void PlayHarvest(string[] kinds, int count)
    {
        (fruits.sprites, fruits.maxParticles) = (kinds, count);
        fruits.Reset();
    }

    protected override void OnCreated()
    {
        foreach (var emitter in particleLvup.Concat(particleSmoke).Concat(particleWater))
        {
            emitter.enableEmit = false;
        }
    }

    protected override void OnUpdate()
    {
        run(particleLvup, ref lvupTime);
        run(particleSmoke, ref smokeTime);
        run(particleWater, ref waterTime);
        // Read after the countdown, so the can vanishes in the frame in which the water's emitters
        // stop.
        can.Object.Active = waterTime > 0;
    }

    /// <summary>Whoever comes back to the bed hasn't harvested again.</summary>
    protected override void OnDisabled() => fruits.sprites = [];

    private static void play(Particle2D[] emitters, ref float time, float seconds)
    {
        // Two smokes in one frame add up to 0.6 + 0.6 = 1.2 seconds.
        time += seconds;
        foreach (var emitter in emitters)
        {
            emitter.enableEmit = true;
        }
    }

    private static void run(Particle2D[] emitters, ref float time)
    {
        // An idle counter fails the first test and isn't lowered further.
        if (time <= 0 || (time -= Frame.Delta) > 0)
        {
            return;
        }

        // Drops the overshoot: a rest of -0.02 would cut the next smoke to 0.58 seconds.
        time = 0;
        foreach (var emitter in emitters)
        {
            emitter.enableEmit = false;
        }
    }
}
