using MoveState = Ostrel.Game.ShootTrailController.MoveState;

namespace Ostrel.Game;

/// <summary>
/// A shot's next step. The main thread says where the shot is to go, another one works out the way; whose turn it is tells
/// <see cref="stepState"/>, and only he touches the rest.
/// </summary>
public sealed class AsyncMoveResult
{
    private static readonly Lock flying_locker = new();
    private static readonly List<AsyncMoveResult> flying = [];
    private static readonly Action stepper_ = stepAll;

    public volatile MoveState stepState;

    /// <summary>Seconds that the step takes.</summary>
    public float delta_time_;
    public Vector3 aim_, position_;
    public Quaternion rotation_ = Quaternion.Identity;

    /// <summary>It had arrived before this step.</summary>
    public bool reached_;

    private float speed_, angle_, distance_target_;
    private int max_geodesic_distance_;

    /// <param name="arrival">In tenths of a unit on the ground.</param>
    public void begin(Vector3 position, Vector3 aim, float speed, float angle, int arrival)
    {
        (position_, aim_, reached_) = (position, aim, false);
        (speed_, angle_, max_geodesic_distance_) = (speed, angle, arrival);
        distance_target_ = Vector3.DistanceSquared(aim, position);
        turn(1);
    }

    /// <summary>The stepping thread takes care of it. One action does for all shots: each costs it a new list.</summary>
    public void join()
    {
        lock (flying_locker)
        {
            flying.Add(this);
            if (flying.Count == 1)
            {
                ThreadStepper.pushEvent(stepper_);
            }
        }
    }

    public void leave()
    {
        lock (flying_locker)
        {
            if (flying.Remove(this) && flying.Count == 0)
            {
                ThreadStepper.popEvent(stepper_);
            }
        }
    }

    public void onMoveStep()
    {
        if (stepState != MoveState.kMoveStep)
        {
            return;
        }

        var left = VectorHelper.DistanceIgnoreY(position_, aim_);
        reached_ = (int)(left * 10) <= max_geodesic_distance_;
        if (!reached_)
        {
            var part = distance_target_ > 0 ? Math.Min(1, Vector3.DistanceSquared(aim_, position_) / distance_target_) : 1;
            var step = speed_ * delta_time_;
            position_ = left < step ? aim_ : position_ + Space.Rotate(rotation_, Vector3.UnitZ) * step;
            turn(part);
        }

        stepState = MoveState.kMoveStepDone;
    }

    /// <summary>To the target and above it, by the less the nearer it is.</summary>
    private void turn(float part)
    {
        if (aim_ != position_)
        {
            rotation_ = Space.Combine(Space.LookAlong(aim_ - position_), ArcFlight.climb(part * angle_));
        }
    }

    private static void stepAll()
    {
        lock (flying_locker)
        {
            foreach (var shot in flying)
            {
                shot.onMoveStep();
            }
        }
    }
}
