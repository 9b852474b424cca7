namespace Ostrel.Engine;

/// <summary>
/// Emits, moves and ages particles. It plays from the moment in which it is switched on. A <see cref="ParticleRenderer"/> on the same
/// object shows it.
/// </summary>
public sealed partial class ParticleSystem : Component
{
    /// <summary>In seconds, of what each frame lets pass.</summary>
    private const float LongestStep = 0.1f, LongestHalt = 3;

    private static readonly List<ParticleSystem> working = new();

    /// <summary>Length of a turn in seconds.</summary>
    public float Duration = 5;

    /// <summary>Seconds before the first turn begins.</summary>
    public float Delay;
    public bool Looping = true;

    /// <summary>Off, no particles come but those of <see cref="Emit"/>.</summary>
    public bool Emits = true;

    /// <summary>Particles a second.</summary>
    public float Rate = 10;
    public List<Burst> Bursts = new();

    /// <summary>No more than this many at a time.</summary>
    public int Most = 1000;

    public float Life = 5;
    public float Speed = 5;
    public float Size = 1;
    public Vector4 Colour = Vector4.One;

    /// <summary>In degrees; a particle starts turned by any angle up to this one.</summary>
    public float Turned;

    /// <summary>How much the life, speed and size of single particles differ, from 0 to 1.</summary>
    public float Variety;

    /// <summary>Multiples of 9.81 units a second squared, downwards in the world.</summary>
    public float Gravity;

    /// <summary>Part of the speed that is lost in a second.</summary>
    public float Drag;

    public ParticleShape Shape;
    public float Radius;

    /// <summary>Half the opening of the cone in degrees.</summary>
    public float Angle = 25;

    public ParticleSpace Space;
    public SceneObject? CustomSpace;

    /// <summary>Factors at even steps of a particle's life, from birth to end; none for no change.</summary>
    public float[] SizeOverLife = [];
    public Vector4[] ColourOverLife = [];

    /// <summary>Degrees a second.</summary>
    public float Spin;

    private Particle[] particles = [];
    private float fraction;
    private float waited;
    private uint random = 2463534242;

    static ParticleSystem() => Frame.Animating += static () =>
    {
        for (var i = working.Count - 1; i >= 0; i--)
        {
            // What comes within one step stands in one place: after the machine has slept, a whole night's fire would flare up there.
            for (var left = Math.Min(Frame.Delta, LongestHalt); left > 0 && working[i].Playing; left -= LongestStep)
            {
                working[i].Advance(Math.Min(left, LongestStep));
            }
        }
    };

    public int Count { get; private set; }

    /// <summary>Seconds since the present turn began; the delay doesn't count.</summary>
    public float Time { get; set; }

    /// <summary>False while paused, stopped, or when a system without end has shown all.</summary>
    public bool Playing { get; private set; }
    public bool Paused { get; private set; }

    internal ReadOnlySpan<Particle> Particles => particles.AsSpan(0, Count);

    public void Play()
    {
        Playing = true;
        Paused = false;
    }

    /// <summary>Keeps the picture as it is.</summary>
    public void Pause()
    {
        Paused = true;
        Playing = false;
    }

    /// <summary>Ends it and starts anew from the beginning with the next <see cref="Play"/>.</summary>
    public void Stop()
    {
        Playing = Paused = false;
        Count = 0;
        (Time, fraction, waited) = (0, 0, 0);
    }

    /// <summary>Removes the particles. Time and the fraction of the next particle stay.</summary>
    public void Clear() => Count = 0;

    /// <summary>Copies the particles out and tells how many there were room for.</summary>
    public int Read(Span<Particle> records)
    {
        var count = Math.Min(Count, records.Length);
        particles.AsSpan(0, count).CopyTo(records);
        return count;
    }

    /// <summary>Makes the first records the particles, up to the most allowed.</summary>
    public void Replace(ReadOnlySpan<Particle> records, int count)
    {
        Count = Math.Clamp(Math.Min(count, Most), 0, records.Length);
        Reserve(Count);
        records[..Count].CopyTo(particles);
    }

    protected internal override void OnEnabled()
    {
        working.Add(this);
        random ^= (uint)Id * 2654435761;
        if (!Paused)
        {
            Play();
        }
    }

    protected internal override void OnDisabled()
    {
        working.Remove(this);
        if (!Paused)
        {
            Stop();
        }
    }

    private void Reserve(int count)
    {
        if (count > particles.Length)
        {
            Array.Resize(ref particles, Math.Max(count, Math.Min(particles.Length * 2, Most)));
        }
    }
}
