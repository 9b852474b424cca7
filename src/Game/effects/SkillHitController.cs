namespace Ostrel.Game;

/// <summary>What a flying effect shows where it arrives, also when whoever it strikes falls by it.</summary>
public sealed class SkillHitController : IEffectProvider
{
    /// <summary>Those that have ended, for the next blows: in a late fight there is one in every frame.</summary>
    private static readonly Stack<SkillHitController> spare = [];

    private readonly EffectParts renderers_ = new();
    private readonly Action updater;
    private IEffectHolder? holder_;
    private float live_time_;
    private float last_timer_;
    private bool released;

    public int stepIndex { get; private set; }
    public Vector3 position { get; private set; }
    public Quaternion rotation { get; private set; }
    public Vector3 size { get; private set; }
    public Vector3 originalPosition => position;
    public Quaternion origianlRotation => rotation;

    private SkillHitController() => updater = update;

    public static SkillHitController create(SceneObject template, Vector3 position, Quaternion rotation, float liveTime, float size = 1)
    {
        var hit = spare.Count > 0 ? spare.Pop() : new SkillHitController();
        hit.begin(template, position, rotation, liveTime, new Vector3(size, 1, size));
        return hit;
    }

    /// <summary>Whoever has let it end by itself must not end it: it may show another blow by now.</summary>
    public static void release(SkillHitController? controller) => controller?._release();

    private void begin(SceneObject template, Vector3 place, Quaternion turn, float liveTime, Vector3 width)
    {
        (position, rotation, live_time_, size) = (place, turn, liveTime, width);
        (last_timer_, stepIndex, released) = (Frame.RealTime, 0, false);
        holder_ = EffectBatcher.getHolder(template, EffectBatcher.HolderType.kChangeless);
        holder_?.addProvider(this);

        // A body stands upright wherever the blow came from.
        renderers_.take(holder_, position, Quaternion.Identity, size);
        OrbitManager.addOrbitMover(updater);
    }

    private void update()
    {
        // A stopped battle clock must not keep the flash on the screen.
        live_time_ -= Frame.RealTime - last_timer_;
        last_timer_ = Frame.RealTime;
        stepIndex += Frame.EffectSteps;
        if (live_time_ <= 0)
        {
            _release();
        }
    }

    private void _release()
    {
        if (released)
        {
            return;
        }

        released = true;
        holder_?.removeProvider(this);
        renderers_.release();
        OrbitManager.removeOrbitMover(updater);
        holder_ = null;
        spare.Push(this);
    }
}
