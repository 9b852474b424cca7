namespace Ostrel.Game;

/// <summary>A shot that flies in an arc to its target, wherever that goes.</summary>
public class ShootTrailController : Component
{
    public enum MoveState { kUnknown, kFlying, kMoveReached }

    private const float SteepestClimb = 42;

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

    private Monster? attack_target_;
    private float wait_;
    private float reached_wait_time_;
    private float distance_target_;
    private int max_geodesic_distance_;

    public MoveState state_ { get; private set; }

    private Vector3 aimAt(Monster target) => target.transformPosition + new Vector3(0, target.centerYOffset * 0.5f + height_, 0);

    public void initWithDelay(float waitTime, Monster attackTarget)
    {
        attack_target_ = attackTarget;
        distance_target_ = Vector3.DistanceSquared(aimAt(attackTarget), Object.Position);
        wait_ = waitTime;
        state_ = MoveState.kUnknown;
        if (waitTime > 0)
        {
            Object.show(false);
        }
        else
        {
            _initComponent();
        }
    }

    protected virtual void _initComponent()
    {
        Object.show(true);
        reached_wait_time_ = destroy_timer_;
        state_ = MoveState.kFlying;
    }

    protected override void OnCreated()
    {
        hit_prefab_?.CreatePool(ObjectPool.kMinPoolLength);
        max_geodesic_distance_ = 2 * (int)(arrival_distance_ * 10);
    }

    protected override void OnUpdate()
    {
        if (attack_target_ == null || !EffectSight.sees(Object.Position))
        {
            Object.Recycle();
        }
        else if (state_ == MoveState.kUnknown)
        {
            wait_ -= Frame.Delta;
            if (wait_ <= 0)
            {
                _initComponent();
            }
        }
        else if (state_ == MoveState.kFlying)
        {
            fly(attack_target_);
        }
        else if ((reached_wait_time_ -= Frame.Delta) <= 0)
        {
            Object.Recycle();
        }
    }

    protected override void OnDisabled() => attack_target_ = null;

    private void fly(Monster goal)
    {
        var (here, target) = (Object.Position, aimAt(goal));
        var left = VectorHelper.DistanceIgnoreY(here, target);
        if ((int)(left * 10) <= max_geodesic_distance_)
        {
            arrive(goal);
            return;
        }

        var way = target - here;
        var part = distance_target_ > 0 ? Math.Min(1, way.LengthSquared() / distance_target_) : 1;
        var step = speed_ * Frame.Delta;
        var position = left < step ? target : here + Object.Forward * step;
        Object.Place(position, Space.Combine(Space.LookAlong(way), Space.Turn(-Math.Clamp(part * angle_, -SteepestClimb, SteepestClimb), 0, 0)));
    }

    private void arrive(Monster goal)
    {
        if (hit_prefab_ != null)
        {
            var place = goal.transformPosition + new Vector3(0, height_, 0);
            hit_prefab_.Spawn(Object.Parent, place, Object.Rotation, true).Get<HitController>()?.initWithDelay(0);
        }

        state_ = MoveState.kMoveReached;
        if (destroy_timer_ <= 0)
        {
            Object.Recycle();
        }
    }
}
