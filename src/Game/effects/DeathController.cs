/*
 * Waits out a delay, shows the death for destroy_timer_ seconds and then recycles the object.
 * initWithDelay hides the children and sets wait, or calls _initComponent at once; OnUpdate counts
 * down wait until begin sets initialized_, and last_destroy_time_ from then on. OnDisabled resets
 * all three, so a reused object idles until its next initWithDelay.
 */
namespace Ostrel.Game;

/// <summary>What a unit's death shows.</summary>
public class DeathController : Component
{
    public float delay_timer_;

    /// <summary>How long it shows, in seconds.</summary>
    public float destroy_timer_ = 0.3f;

    private ExplodeParticleBatcher? batcher_;
    private float wait;
    private float last_destroy_time_;
    private bool initialized_;

    /// <summary>Starts the effect after some seconds, or now.</summary>
    public void initWithDelay(float delayTimer)
    {
        wait = delayTimer;
        if (delayTimer > 0)
        {
            Object.show(false);
        }
        else
        {
            _initComponent();
        }
    }

    /// <summary>Deaths off the screen are over.</summary>
    protected virtual bool isSeen => EffectSight.sees(Object.Position);

    protected virtual void _initComponent()
    {
        begin();
        batcher_?.initComponent();
    }

    /// <summary>
    /// A subclass can call this alone to start the countdown without the batcher.
    /// </summary>
    protected void begin()
    {
        Object.show(true);
        last_destroy_time_ = destroy_timer_;
        initialized_ = true;
    }

    protected override void OnCreated() => batcher_ = Get<ExplodeParticleBatcher>();

    protected override void OnUpdate()
    {
        // Comes before the timers, so an effect out of sight goes even while it still waits.
        if (!isSeen)
        {
            Object.Recycle();
        }
        else if (initialized_)
        {
            last_destroy_time_ -= Frame.Delta;
            if (last_destroy_time_ <= 0)
            {
                Object.Recycle();
            }
        }
        else if (wait > 0 && (wait -= Frame.Delta) <= 0)
        {
            _initComponent();
        }
    }

    protected override void OnDisabled() => (initialized_, last_destroy_time_, wait) = (false, 0, 0);
}
