/*
 * Runs a shot through its states: an optional hidden wait, then the showing, then the return to
 * the pool. initWithDelay must come first, as it fixes the place of the hit and picks the first
 * state; OnUpdate does nothing for a shot in kNone or kRelease except recycle it when out of
 * sight.
 */
namespace Ostrel.Game;

/// <summary>A blow or a shot that stays where it began and shows its hit at the target.</summary>
public class ShootController : Component
{
    public enum State { kNone, kInitialized, kDelayInitialize, kRelease }

    public SceneObject? hit_prefab_;
    public float shoot_delay_timer_;

    /// <summary>How long it shows, in seconds.</summary>
    public float shoot_destroy_timer_;

    /// <summary>Seconds from the start to the hit. Without any the hit shows at the start and at the end.</summary>
    public float shoot_after_time_hit;

    private ExplodeParticleBatcher? batcher_;

    protected Monster? target_ { get; private set; }

    private float hit_timer;
    /// <summary>
    /// True until play has shown the hit, so that it shows it once per run.
    /// </summary>
    private bool isNotDes = true;
    /// <summary>
    /// Counts the wait first, and from _initComponent on the time left to show.
    /// </summary>
    private float running_timer_;
    private Vector3 target_position_;

    public State state_ { get; private set; }

    public void initWithDelay(float waitTime, Monster target)
    {
        target_ = target;
        // Fixed now, so the hit appears here even if the target moves on or is let go.
        target_position_ = target.transformPosition + new Vector3(0, target.centerYOffset * 0.5f, 0);
        if (waitTime > 0)
        {
            Object.show(false);
            running_timer_ = waitTime;
            state_ = State.kDelayInitialize;
        }
        else
        {
            _initComponent();
        }
    }

    protected virtual void _initComponent()
    {
        Object.show(true);
        batcher_?.initComponent();
        running_timer_ = shoot_destroy_timer_;
        hit_timer = shoot_after_time_hit;
        isNotDes = true;
        state_ = State.kInitialized;
    }

    protected virtual void _doRecycleComponent()
    {
        if (shoot_after_time_hit == 0)
        {
            showHit();
        }

        batcher_?.resetComponent(false);
        state_ = State.kRelease;
        Object.Recycle();
    }

    protected override void OnCreated()
    {
        hit_prefab_?.CreatePool(ObjectPool.kMinPoolLength);
        batcher_ = Get<ExplodeParticleBatcher>();
        batcher_?.IsFixedImitator = false;
    }

    protected override void OnDisabled() => target_ = null;

    protected override void OnUpdate()
    {
        // Out of sight it ends at once, without a hit and without _doRecycleComponent.
        if (!EffectSight.sees(Object.Position))
        {
            Object.Recycle();
            return;
        }

        if (state_ == State.kDelayInitialize)
        {
            // Tested before it is lowered: a wait of 0.05 with frames of 0.02 falls to 0.03, 0.01
            // and -0.01, and the shot starts in the fourth frame.
            if (running_timer_ <= 0)
            {
                _initComponent();
            }
            else
            {
                running_timer_ -= Frame.Delta;
            }
        }
        else if (state_ == State.kInitialized)
        {
            play();
        }
    }

    private void play()
    {
        // The hit comes before the check for the end, so equal times still show it. With
        // shoot_destroy_timer_ well below shoot_after_time_hit, the shot is recycled before its
        // hit.
        if (hit_timer > 0)
        {
            hit_timer -= Frame.Delta;
        }
        else if (isNotDes)
        {
            isNotDes = false;
            showHit();
        }

        if (running_timer_ <= 0)
        {
            _doRecycleComponent();
        }
        else
        {
            running_timer_ -= Frame.Delta;
        }
    }

    private void showHit() =>
        hit_prefab_?.Spawn(Emitter.Root, target_position_, Quaternion.Identity, true).Get<HitController>()?.initWithDelay(0);
}
