using System.Runtime.InteropServices;

namespace Ostrel.Game;

/// <summary>Throws off small pictures among the widgets: drops, smoke, sparks. They live on when it stops or is moved.</summary>
public class Particle2D : Widget
{
    public enum Emitter { POINT, CIRCLE, RECT }

    /// <summary>As far as particles may fly: so long the widget counts as seen.</summary>
    private const float Reach = 2000;

    /// <summary>Each particle takes one of them.</summary>
    public string[] sprites = [];

    /// <summary>Particles stay where they are when the widget moves.</summary>
    public bool worldSpace;

    public Emitter emitter;
    public float emitterRadius = 100, emitterWidth = 100, emitterHeight = 100;

    /// <summary>Seconds between two particles.</summary>
    public float spwnRate = 0.1f;
    public bool looping = true;

    /// <summary>Without an end to it, so many come in so many seconds, once or again and again.</summary>
    public int maxParticles = 10;
    public float duration = 2;
    public bool playOnce;

    public float minLifeTime = 1, maxLifeTime = 1;
    public float minSize = 1, maxSize = 1;

    /// <summary>Degrees from upwards to the right, and units a second.</summary>
    public float minAngle = -180, maxAngle = 180;
    public float minPower, maxPower;

    /// <summary>Units a second squared, doubled.</summary>
    public Vector2 force;

    /// <summary>Its pictures turn by themselves. Without it their right side looks where they fly.</summary>
    public bool useRotation;

    /// <summary>Degrees at the start, beside the way that a picture flies, and those of each second: about x, y and in the picture.</summary>
    public Vector3 minRotation, maxRotation, rotationRate;

    /// <summary>It only throws off pictures for some seconds at a time, and rests between; 0 for always.</summary>
    public float minRandomEmitTime, maxRandomEmitTime, deltaEmitTime;

    /// <summary>Factors and colours at even steps of a particle's life; none for no change.</summary>
    public float[] sizeRate = [], accelerationRate = [];
    public Vector4[] colors = [];

    private readonly List<Unit> live = [];
    private bool enableEmt_ = true;
    private double startTime_, lastGenParticleTime;
    private int curParticleIndex;
    private float RandomEmitTimeValue, deltaEmitTimeValue;

    private readonly record struct Unit(string sprite, double startTime, float life, Vector2 from, Vector2 velocity, float size, Vector3 turned, Vector3 startPoint);

    /// <summary>Switched on, it begins anew.</summary>
    [Authored]
    [NoCaller("for effects that end before their particles do")]
    public bool enableEmit
    {
        get => enableEmt_;
        set
        {
            if (value && !enableEmt_)
            {
                begin();
            }

            enableEmt_ = value;
        }
    }

    /// <summary>How many there are now.</summary>
    internal int flying => live.Count;

    protected override float Margin => Reach;

    public void Reset()
    {
        begin();
        live.Clear();
        Refill();
    }

    protected override void OnCreated()
    {
        Size = Vector2.Zero;
        begin();
        (RandomEmitTimeValue, deltaEmitTimeValue) = (between(minRandomEmitTime, maxRandomEmitTime), deltaEmitTime);
    }

    /// <summary>What comes only for a moment comes from its beginning, however long it was hidden.</summary>
    protected override void OnEnabled()
    {
        if (!looping)
        {
            begin();
        }
    }

    protected override void OnDisabled() => Reset();

    protected override void OnUpdate()
    {
        if (maxRandomEmitTime > 0)
        {
            openAndClose();
        }

        if (enableEmt_ && sprites.Length > 0)
        {
            emit();
        }

        if (live.Count > 0)
        {
            live.RemoveAll(static unit => unit.startTime + unit.life <= Frame.ExactTime);
            Refill();
        }
    }

    protected override void Fill(Quads quads)
    {
        foreach (ref readonly var unit in CollectionsMarshal.AsSpan(live))
        {
            draw(quads, unit);
        }
    }

    private static float between(float least, float most) => least + ((most - least) * Random.Shared.NextSingle());

    private static (int step, float rest) stepOf(int count, float share)
    {
        var at = Math.Clamp(share, 0, 1) * (count - 1);
        var step = Math.Min((int)at, count - 2);
        return (step, at - step);
    }

    private static float factor(float[] curve, float share)
    {
        if (curve.Length < 2)
        {
            return curve.Length == 0 ? 1 : curve[0];
        }

        var (step, rest) = stepOf(curve.Length, share);
        return curve[step] + ((curve[step + 1] - curve[step]) * rest);
    }

    private void begin() => (startTime_, lastGenParticleTime, curParticleIndex) = (Frame.ExactTime, Frame.ExactTime - spwnRate, 0);

    private void openAndClose()
    {
        if (RandomEmitTimeValue > 0)
        {
            RandomEmitTimeValue -= Frame.Delta;
            enableEmit = true;
            return;
        }

        enableEmt_ = false;
        deltaEmitTimeValue -= Frame.Delta;
        if (deltaEmitTimeValue <= 0)
        {
            (RandomEmitTimeValue, deltaEmitTimeValue) = (between(minRandomEmitTime, maxRandomEmitTime), deltaEmitTime);
        }
    }

    private void emit()
    {
        if (!looping && !playOnce && startTime_ + duration <= Frame.ExactTime)
        {
            begin();
        }

        // What would be gone by now needn't come.
        lastGenParticleTime = Math.Max(lastGenParticleTime, Frame.ExactTime - maxLifeTime);
        while (lastGenParticleTime + spwnRate <= Frame.ExactTime && (looping || curParticleIndex < maxParticles))
        {
            lastGenParticleTime += spwnRate;
            curParticleIndex++;
            live.Add(bear(lastGenParticleTime));
        }
    }

    private Unit bear(double time)
    {
        var degrees = between(minAngle, maxAngle);
        var angle = degrees * MathF.PI / 180;
        var turned = useRotation
            ? new Vector3(-between(minRotation.X, maxRotation.X), -between(minRotation.Y, maxRotation.Y), -between(minRotation.Z, maxRotation.Z) - degrees)
            : new Vector3(0, 0, maxPower > 0 ? 90 - degrees : 0);
        var (around, away) = (between(0, MathF.PI), between(-emitterRadius, emitterRadius));
        var from = emitter switch
        {
            Emitter.CIRCLE => away * new Vector2(MathF.Cos(around), MathF.Sin(around)),
            Emitter.RECT => new Vector2(between(-emitterWidth, emitterWidth), between(-emitterHeight, emitterHeight)) / 2,
            _ => Vector2.Zero,
        };
        return new Unit(sprites[Random.Shared.Next(sprites.Length)], time, between(minLifeTime, maxLifeTime), from,
            between(minPower, maxPower) * new Vector2(MathF.Sin(angle), MathF.Cos(angle)), between(minSize, maxSize), turned,
            Object.Position);
    }

    private void draw(Quads quads, in Unit unit)
    {
        var (age, before) = ((float)(Frame.ExactTime - unit.startTime), quads.Count);
        var share = age / unit.life;
        if (AtlasIndex.Holding(unit.sprite) is not { } atlas || atlas.Get(unit.sprite) is not { } picture)
        {
            return;
        }

        var half = picture.Size * unit.size * factor(sizeRate, share) / 2;
        quads.Add(atlas, unit.sprite, new Area(-half.X, -half.Y, half.X, half.Y));
        if (quads.Count == before)
        {
            return;
        }

        var place = unit.from + (unit.velocity * factor(accelerationRate, share) * age) + (force * age * age);
        if (worldSpace)
        {
            var moved = Object.ToLocal(unit.startPoint);
            place += new Vector2(moved.X, moved.Y);
        }

        var turned = unit.turned - (rotationRate * age);
        var turn = Space.Turn(turned.X, turned.Y, turned.Z);
        var tint = QuadVertex.Pack(Colour * colourAt(share));
        foreach (ref var corner in quads.Vertices[^4..])
        {
            var point = Space.Rotate(turn, new Vector3(corner.Position, 0));
            corner = corner with { Position = new Vector2(point.X, point.Y) + place, Colour = tint };
        }
    }

    private Vector4 colourAt(float share)
    {
        if (colors.Length < 2)
        {
            return colors.Length == 0 ? Vector4.One : colors[0];
        }

        var (step, rest) = stepOf(colors.Length, share);
        return Vector4.Lerp(colors[step], colors[step + 1], rest);
    }
}
