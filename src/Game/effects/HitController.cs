/*
 * Waits, shows a short effect and recycles its object, led by state_. initWithDelay hides the
 * children and sets kDelayInitialize, or starts at once; OnUpdate counts running_timer_ down and
 * then starts the effect or ends it. The one timer serves both phases, first the delay and then
 * death_time_.
 */
namespace Ostrel.Game;

/// <summary>A short effect where something was struck.</summary>
public class HitController : Component
{
    public enum State { kNone, kInitialized, kDelayInitialize, kRelease }

    public float delay_timer_;
    public float death_time_;

    /// <summary>Above the ground, which is higher around the kings.</summary>
    public float hegiht_ = 1.5f;

    private SoundProvider? hit_sound_provider_;
    private ExplodeParticleBatcher? batcher_;
    private float running_timer_;

    public State state_ { get; private set; }

    /// <summary>Starts the effect after some seconds, or now.</summary>
    public void initWithDelay(float waitTime)
    {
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

    protected virtual void _doRecycleComponent()
    {
        // In this state OnUpdate leaves the timer alone until the next start.
        state_ = State.kRelease;
        Object.Recycle();
    }

    protected virtual void _initComponent()
    {
        // Replaces only the height and keeps X and Z. A computeY of 500 adds 0.5, so with hegiht_
        // at 1.5 the effect stands at 2.
        Object.Position = Object.Position with { Y = hegiht_ + MonsterPosition.computeY(0, false, AstarDef.v3ToV2(Object.Position)) / 1000f };
        Object.show(true);
        batcher_?.initComponent();
        running_timer_ = death_time_;
        state_ = State.kInitialized;
        if (hit_sound_provider_ != null)
        {
            // Runs at the start of the effect, so NormalDelay comes on top of the wait.
            EffectSight.sound(hit_sound_provider_.NormalID, Object.Position, hit_sound_provider_.NormalDelay);
        }
    }

    protected override void OnCreated()
    {
        (hit_sound_provider_, batcher_) = (Get<SoundProvider>(), Get<ExplodeParticleBatcher>());
        batcher_?.IsFixedImitator = false;
    }

    protected override void OnUpdate()
    {
        // Comes before the state check, so a hit out of sight goes even while it waits.
        if (!EffectSight.sees(Object.Position))
        {
            Object.Recycle();
            return;
        }

        if (state_ is not (State.kInitialized or State.kDelayInitialize))
        {
            return;
        }

        running_timer_ -= Frame.Delta;
        if (running_timer_ > 0)
        {
            return;
        }

        if (state_ == State.kDelayInitialize)
        {
            _initComponent();
        }
        else
        {
            _doRecycleComponent();
        }
    }
}
