namespace Ostrel.Game;

/// <summary>Plus and minus buttons: a tap is one step; held, they count faster and faster.</summary>
/// <param name="step">Gets 1 or -1.</param>
public sealed class HeldSteps(Action<int> step)
{
    private const float TimeDefault = 0.2f, Hurry = 0.2f;

    /// <summary>1 while plus is held, -1 while minus is.</summary>
    private int held_;
    private float nextStep_, speed_;

    /// <summary>The tap that ends a long press is none.</summary>
    private bool wasHeld_;

    public void Hold(int way) => (held_, nextStep_, speed_, wasHeld_) = (way, TimeDefault, 1, false);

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

        nextStep_ -= Frame.Delta * speed_;
        speed_ += Hurry;
        if (nextStep_ < 0)
        {
            nextStep_ = TimeDefault;
            wasHeld_ = true;
            step(held_);
        }
    }
}
