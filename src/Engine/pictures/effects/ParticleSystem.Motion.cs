/*
 * Moves the particles of a system through time and creates new ones. Advance first ages those that
 * exist, then spends the delay, and hands the rest of the time to Run, which cuts it at the ends
 * of turns and lets EmitBetween count what is due. Create, which Emit reaches too, fills the array
 * behind the living particles, so that the first Count entries are the ones in use. Positions and
 * velocities are kept in the space of MovesWith, or in the world's when there is none.
 */
namespace Ostrel.Engine;

// How particles come, move and go.
public sealed partial class ParticleSystem
{
    private const float EarthGravity = 9.81f;

    /// <summary>What particles move along with; none for the world.</summary>
    internal SceneObject? MovesWith => Space switch
    {
        ParticleSpace.Local => Object,
        ParticleSpace.Custom when CustomSpace.Alive() => CustomSpace,
        _ => null,
    };

    /// <summary>Lets time pass without a restart, also while paused, which it then stays.</summary>
    public void Advance(float seconds)
    {
        if (seconds <= 0)
        {
            return;
        }

        // Comes before Run, so that particles born in this call aren't aged by it.
        Age(seconds);
        if (waited < Delay)
        {
            waited += seconds;
            if (waited < Delay)
            {
                return;
            }

            // Only the time beyond the delay counts: with a delay of 1, 0.9 waited and a step of
            // 0.3, Run gets 0.2.
            seconds = waited - Delay;
        }

        Run(seconds);
        if (Playing && !Looping && Time >= Duration && Count == 0)
        {
            Playing = false;
        }
    }

    /// <summary>
    /// At once and where the object stands now, whatever the rate, the duration and the switch say. Sets a paused or stopped
    /// system running.
    /// </summary>
    public void Emit(int count)
    {
        Play();
        Create(count);
    }

    private void Age(float seconds)
    {
        var fall = Vector3.UnitY * (-EarthGravity * Gravity * seconds);
        // Gravity pulls down in the world, but velocities are in the frame's space, so the pull is
        // turned into it.
        if (Gravity != 0 && MovesWith is { } frame)
        {
            fall = Ostrel.Space.Rotate(Ostrel.Space.Inverse(frame.Rotation), fall);
        }

        // Stops at 0, so that a long step halts a particle instead of turning it back: drag 2 over
        // 0.6 seconds would give -0.2.
        var kept = Math.Max(0, 1 - Drag * seconds);
        for (var i = 0; i < Count; i++)
        {
            ref var particle = ref particles[i];
            particle.Remaining -= seconds;
            if (particle.Remaining <= 0)
            {
                // The last one takes the place and is looked at next.
                particle = particles[--Count];
                i--;
                continue;
            }

            particle.Velocity = (particle.Velocity + fall) * kept;
            particle.Position += particle.Velocity * seconds;
            particle.Rotation += Spin * seconds;
        }
    }

    private void Run(float seconds)
    {
        while (seconds > 0)
        {
            var left = Duration - Time;
            // A single turn that is over only counts time. A looping one without duration must
            // leave here as well, since its steps would be 0 and the loop would not end.
            if (left <= 0 && (!Looping || Duration <= 0))
            {
                Time += seconds;
                return;
            }

            // No step crosses the end of a turn. At time 1.5 of 2, one second becomes 0.5 up to
            // the end and 0.5 from 0 on.
            var step = Math.Min(seconds, left);
            if (Emits)
            {
                EmitBetween(Time, Time + step);
            }

            Time += step;
            seconds -= step;
            if (Time >= Duration && Looping)
            {
                Time = 0;
            }
        }
    }

    private void EmitBetween(float from, float to)
    {
        // The part below one particle is carried over: rate 10 over 0.25 seconds gives 2 and
        // leaves 0.5, so the next such step gives 3.
        fraction += Rate * (to - from);
        var whole = (int)fraction;
        fraction -= whole;
        Create(whole);
        foreach (var burst in Bursts)
        {
            // The start belongs to the step and the end doesn't, so a burst on the border of two
            // steps comes once.
            if (burst.Time >= from && burst.Time < to)
            {
                Create(burst.Count);
            }
        }
    }

    private void Create(int count)
    {
        // Never more than Most: with 95 of 100 alive, 10 become 5.
        count = Math.Min(count, Most - Count);
        if (count <= 0)
        {
            return;
        }

        Reserve(Count + count);
        var frame = MovesWith;
        for (var i = 0; i < count; i++)
        {
            var seed = Next();
            var (start, direction) = Begin();
            var life = Life * Vary();
            particles[Count++] = new Particle
            {
                Position = ToFrame(frame, Object.ToWorld(start)),
                Velocity = DirectionToFrame(frame, Ostrel.Space.Rotate(Object.Rotation, direction)) * (Speed * Vary()),
                Rotation = Turned * Part(),
                Size = Size * Vary(),
                Colour = Colour,
                Seed = seed,
                Remaining = life,
                StartLife = life,
            };
        }
    }

    /// <summary>
    /// Both are in the object's own space, where z is forward; Create turns them into the world and
    /// then into the frame.
    /// </summary>
    private (Vector3 Start, Vector3 Direction) Begin()
    {
        var (sine, cosine) = Math.SinCos(Part() * Math.Tau);
        var around = new Vector3((float)cosine, (float)sine, 0);
        switch (Shape)
        {
            case ParticleShape.Ball:
                // An even height gives an even spread over the ball's surface. The root keeps the
                // length at 1: height 0.6 leaves 0.8 around it.
                var height = Part() * 2 - 1;
                var outwards = around * (float)Math.Sqrt(1 - height * height) + new Vector3(0, 0, height);
                return (outwards * (Radius * Part()), outwards);
            case ParticleShape.Ring:
                return (around * Radius, around);
            default:
                // Even over the opening instead of crowded in its middle.
                var (across, along) = Math.SinCos(Angle * Math.PI / 180 * Math.Sqrt(Part()));
                // The root spreads starts evenly over the disc, as half the radius holds a quarter
                // of the area. Start and lean share the same side, so particles fly away from the
                // axis.
                return (around * (Radius * (float)Math.Sqrt(Part())), around * (float)across + new Vector3(0, 0, (float)along));
        }
    }

    private static Vector3 ToFrame(SceneObject? frame, Vector3 point) => frame == null ? point : frame.ToLocal(point);

    private static Vector3 DirectionToFrame(SceneObject? frame, Vector3 direction) =>
        frame == null ? direction : Ostrel.Space.Rotate(Ostrel.Space.Inverse(frame.Rotation), direction);

    /// <summary>
    /// Only ever lowers a value: variety 0.2 gives factors from 1 down to just above 0.8.
    /// </summary>
    private float Vary() => 1 - Variety * Part();

    /// <summary>From 0 to below 1.</summary>
    private float Part() => (Next() >> 8) / 16777216f;

    /// <summary>
    /// A xorshift generator: from 0 it would yield only 0, so the state must start as something
    /// else. Create's results depend on the order of these calls.
    /// </summary>
    private uint Next()
    {
        random ^= random << 13;
        random ^= random >> 17;
        random ^= random << 5;
        return random;
    }
}
