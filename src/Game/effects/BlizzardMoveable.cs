/*
 * Drops one piece in a straight slanting line until it meets the floor height, shows a hit there
 * and removes the piece shortly after. The constructor registers the piece with its batch holder
 * and with OrbitManager, whose calls to the updater drive it from then on. As create returns
 * nothing, no caller can end the piece: update must reach release, which undoes both
 * registrations.
 */
namespace Ostrel.Game;

/// <summary>One falling piece of a blizzard.</summary>
public sealed class BlizzardMoveable : IEffectProvider
{
    private const float HitSeconds = 0.5f;

    /// <summary>What flies leaves a tail, which ends a little later.</summary>
    private const float AfterSeconds = 0.1f;

    /// <summary>In each effect step, in the caster's own frame: it drifts.</summary>
    private static readonly Vector3 fall = new(-0.25f, -1, 0.25f);

    private readonly IEffectHolder? holder_;
    private readonly SceneObject hit_prefab_;
    private readonly float floor_height_;
    private readonly Vector3 step_;
    private readonly Action updater;

    private readonly EffectParts transforms_ = new();
    private bool moving_ = true;
    private float destroy_timer_ = AfterSeconds;

    public int stepIndex { get; private set; }
    public Vector3 position { get; private set; }
    public Quaternion rotation { get; }
    public Vector3 originalPosition { get; }
    public Quaternion origianlRotation => rotation;

    private BlizzardMoveable(SceneObject? piece, Vector3 place, Quaternion turn, SceneObject hit, float floor)
    {
        (position, originalPosition, hit_prefab_, floor_height_) = (place, place, hit, floor);
        // The turn is applied once, so the direction stays fixed for the whole fall. With no turn
        // each step moves the piece by (-0.25, -1, 0.25).
        step_ = Space.Rotate(turn, fall);
        rotation = Space.LookAlong(step_);
        updater = update;
        holder_ = EffectBatcher.getHolder(piece, EffectBatcher.HolderType.kMoveable);
        // Position and rotation are set before this, as the holder may read them once the piece is
        // its provider.
        holder_?.addProvider(this);
        transforms_.take(holder_, position, rotation, Vector3.One);
        OrbitManager.addOrbitMover(updater);
    }

    /// <param name="piece">What falls.</param>
    /// <param name="hit">What shows where it lands.</param>
    /// <param name="floor">The height at which it lands.</param>
    public static void create(SceneObject? piece, Vector3 position, Quaternion rotation, SceneObject hit, float floor) => _ = new BlizzardMoveable(piece, position, rotation, hit, floor);

    private void update()
    {
        // After landing only the timer runs. With updates of 0.04 s it goes 0.06, 0.02, -0.02, so
        // the third one releases.
        if (!moving_)
        {
            destroy_timer_ -= Frame.Delta;
            if (destroy_timer_ <= 0)
            {
                release();
            }

            return;
        }

        // One frame may hold several effect steps or none; those left over after the landing are
        // dropped.
        for (var step = 0; step < Frame.EffectSteps && moving_; step++)
        {
            // Tests the step before it is made, so the hit appears at the last point above the
            // floor. With floor 0, height 0.4 and a step of -1, it shows at 0.4 and the piece ends
            // at -0.6.
            if (position.Y + step_.Y <= floor_height_)
            {
                SkillHitController.create(hit_prefab_, position, Quaternion.Identity, HitSeconds);
                moving_ = false;
            }

            position += step_;
            stepIndex++;
        }

        transforms_.bring(position, rotation, Vector3.One);
    }

    /// <summary>
    /// Runs inside the very updater that it removes, so OrbitManager has to allow a removal during
    /// the call.
    /// </summary>
    private void release()
    {
        transforms_.release();
        holder_?.removeProvider(this);
        OrbitManager.removeOrbitMover(updater);
    }
}
