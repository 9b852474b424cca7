namespace Ostrel.Game;

/// <summary>
/// A shot that flies in an arc to its target, wherever that goes. The stepping thread is always a step ahead of what is shown, so that
/// the shot glides however many pictures there are.
/// </summary>
public class ShootTrailController : Component
{
    public enum MoveState { kUnknown, kMoveStep, kMoveStepDone, kMoveReached }

    /// <summary>Two rounds of the thread, which thus has the next step ready before this one has been shown.</summary>
    private const float StepSeconds = 0.05f;

    /// <summary>Beyond its step it flies on straight for so many more, should the thread be late.</summary>
    private const float MostSteps = 3;

    public float speed_;

    /// <summary>Degrees by which it climbs at first; it flattens on its way.</summary>
    public float angle_;
    public float delay_timer_;
    public SceneObject? hit_prefab_;

    /// <summary>Above the quarter of the target's body at which a shot without it would aim.</summary>
    public float height_ = 1.5f;

    /// <summary>How long it stays after its arrival, in seconds.</summary>
    public float destroy_timer_;

    /// <summary>On the ground; twice as far away counts as arrived.</summary>
    public float arrival_distance_ = 0.5f;

    private readonly AsyncMoveResult move_result_ = new();
    private Monster? attack_target_;
    private MotionParticleBatcher? batcher_;
    private float wait;
    private float reached_wait_time_;

    // The step that is being shown, and how much of it has been.
    private Vector3 from_, to;
    private Quaternion from_rotation, to_rotation;
    private float shown, seconds;

    public MoveState state_ => move_result_.stepState;

    private Vector3 aimAt(Monster target) => target.transformPosition + new Vector3(0, target.centerYOffset * 0.5f + height_, 0);

    public void initWithDelay(float waitTime, Monster attackTarget)
    {
        attack_target_ = attackTarget;
        wait = waitTime;
        move_result_.stepState = MoveState.kUnknown;
        if (waitTime <= 0)
        {
            _initComponent(attackTarget);
        }
    }

    protected virtual void _initComponent(Monster target)
    {
        batcher_?.Enabled = true;
        batcher_?.resetComponent();
        reached_wait_time_ = destroy_timer_;
        move_result_.begin(Object.Position, aimAt(target), speed_ * ArcFlight.pace, angle_, 2 * (int)(arrival_distance_ * 10));
        (to, to_rotation) = (move_result_.position_, move_result_.rotation_);
        (shown, seconds) = (0, 0);

        // Nobody waits for the first step.
        requestStep(target);
        move_result_.onMoveStep();
        move_result_.join();
    }

    protected override void OnCreated()
    {
        hit_prefab_?.CreatePool(ObjectPool.kMinPoolLength);
        batcher_ = Get<MotionParticleBatcher>();
    }

    protected override void OnUpdate()
    {
        if (attack_target_ == null || !EffectSight.sees(Object.Position))
        {
            Object.Recycle();
        }
        else if (state_ == MoveState.kUnknown)
        {
            wait -= Frame.Delta;
            if (wait <= 0)
            {
                _initComponent(attack_target_);
            }
        }
        else if (state_ != MoveState.kMoveReached)
        {
            onMoveStepDone(attack_target_);
        }
        else if ((reached_wait_time_ -= Frame.Delta) <= 0)
        {
            Object.Recycle();
        }
    }

    protected override void OnDisabled()
    {
        move_result_.leave();
        batcher_?.Enabled = false;
        attack_target_ = null;
    }

    private void requestStep(Monster target)
    {
        // Whoever sees few pictures needs longer steps.
        move_result_.delta_time_ = Math.Max(StepSeconds, Frame.Delta);
        move_result_.aim_ = aimAt(target);
        move_result_.stepState = MoveState.kMoveStep;
    }

    private void onMoveStepDone(Monster target)
    {
        shown += Frame.Delta;
        if (!ThreadStepper.IsAlive)
        {
            move_result_.onMoveStep();
        }

        if (shown >= seconds && state_ == MoveState.kMoveStepDone)
        {
            if (move_result_.reached_)
            {
                doDeath(target);
                return;
            }

            shown -= seconds;
            (from_, from_rotation, seconds) = (to, to_rotation, move_result_.delta_time_);
            (to, to_rotation) = (move_result_.position_, move_result_.rotation_);
            requestStep(target);
        }

        var part = Math.Min(shown / seconds, MostSteps);
        Object.Place(Vector3.Lerp(from_, to, part), Quaternion.Slerp(from_rotation, to_rotation, Math.Min(part, 1)));
    }

    /// <summary>It has arrived.</summary>
    private void doDeath(Monster target)
    {
        if (hit_prefab_ != null)
        {
            var place = target.transformPosition + new Vector3(0, height_, 0);
            hit_prefab_.Spawn(Object.Parent, place, Object.Rotation, true).Get<HitController>()?.initWithDelay(0);
        }

        move_result_.stepState = MoveState.kMoveReached;
        if (destroy_timer_ <= 0)
        {
            Object.Recycle();
        }
    }
}
