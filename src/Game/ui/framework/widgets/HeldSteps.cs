namespace Ostrel.Game;

/// <summary>Plus and minus buttons: a tap is one step; held, they go on counting.</summary>
/// <param name="step">Gets 1 or -1.</param>
/// <param name="patience">Seconds until the first step of a held button.</param>
/// <param name="pause">Seconds between two steps.</param>
/// <param name="hurry">How much faster the time runs with each frame.</param>
public sealed class HeldSteps(Action<int> step, float patience = 0.2f, float pause = 0.2f, float hurry = 0.2f)
{
    /// <summary>1 while plus is held, -1 while minus is.</summary>
    private int held_;
    private float nextStep_, speed_;

    /// <summary>The tap that ends a long press is none.</summary>
    private bool wasHeld_;

    public void Hold(int way) => (held_, nextStep_, speed_, wasHeld_) = (way, patience, 1, false);

    public void Release() => held_ = 0;

    public void Tap(int way)
    {
        if (!wasHeld_)
        {
            step(way);
        }

        wasHeld_ = false;
    }

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        if (held_ == 0)
        {
            return;
        }

        var isDue = nextStep_ < 0;
        if (!isDue)
        {
            nextStep_ -= Frame.Delta * speed_;
            speed_ += hurry;

            // What hurries rests for a frame at each step, or nobody could stop it in time.
            isDue = hurry == 0 && nextStep_ < 0;
        }

        if (isDue)
        {
            nextStep_ = pause;
            wasHeld_ = true;
            step(held_);
        }
    }
}
