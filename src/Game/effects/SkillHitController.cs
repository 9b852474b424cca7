namespace Ostrel.Game;

/// <summary>What a flying effect shows where it arrives.</summary>
public sealed class SkillHitController : IEffectProvider
{
    private readonly IEffectHolder? holder_;
    private readonly EffectParts? renderers_;
    private readonly Action updater;
    private float live_time_;
    private float last_timer_ = Frame.RealTime;
    private bool released;

    public int stepIndex { get; private set; }
    public Vector3 position { get; }
    public Quaternion rotation { get; }
    public Vector3 size { get; }
    public Vector3 originalPosition => position;
    public Quaternion origianlRotation => rotation;

    /// <summary>The hit ends with this monster's life.</summary>
    public Monster? Monster { get; set; }

    private SkillHitController(SceneObject template, Vector3 place, Quaternion turn, float liveTime, Vector3 size)
    {
        (position, rotation, live_time_, this.size) = (place, turn, liveTime, size);
        updater = update;
        holder_ = EffectBatcher.getHolder(template, EffectBatcher.HolderType.kChangeless);
        holder_?.addProvider(this);

        // A body stands upright wherever the blow came from.
        renderers_ = EffectParts.of(holder_, position, Quaternion.Identity, size);
        OrbitManager.addOrbitMover(updater);
    }

    public static SkillHitController? create(SceneObject? template, Vector3 position, Quaternion rotation, float liveTime, float size = 1) =>
        template == null ? null : new SkillHitController(template, position, rotation, liveTime, new Vector3(size, 1, size));

    public static void release(SkillHitController? controller) => controller?._release();

    private void update()
    {
        // A stopped battle clock must not keep the flash on the screen.
        live_time_ -= Frame.RealTime - last_timer_;
        last_timer_ = Frame.RealTime;
        stepIndex += Frame.EffectSteps;
        if (live_time_ <= 0 || Monster is { isDead: true })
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
        renderers_?.release();
        OrbitManager.removeOrbitMover(updater);
        Monster = null;
    }
}
