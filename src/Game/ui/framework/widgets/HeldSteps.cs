namespace Ostrel.Game;

/// <summary>Plus and minus buttons: a tap is one step; held, they go on counting.</summary>
/// <param name="step">Gets 1 or -1.</param>
/// <param name="patience">Seconds until the first step of a held button.</param>
/// <param name="pause">Seconds between two steps.</param>
/// <param name="hurry">How much faster the time runs with each frame.</param>
public sealed class HeldSteps(Action<int> step, float patience = 0.2f, float pause = 0.2f, float hurry = 0.2f)
{
    /// <summary>1 while plus is held, -1 while minus is.</summary>
    private int held;
    private float nextStep, speed_;

    /// <summary>The tap that ends a long press is none.</summary>
    private bool wasHeld;

    public void Hold(int way) => (held, nextStep, speed_, wasHeld) = (way, patience, 1, false);

    public void Release() => held = 0;

    public void Tap(int way)
    {
        if (!wasHeld)
        {
            step(way);
        }

        wasHeld = false;
    }

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        if (held == 0)
        {
            return;
        }

        var isDue = nextStep < 0;
        if (!isDue)
        {
            nextStep -= Frame.Delta * speed_;
            speed_ += hurry;

            // What hurries rests for a frame at each step, or nobody could stop it in time.
            isDue = hurry == 0 && nextStep < 0;
        }

        if (isDue)
        {
            nextStep = pause;
            wasHeld = true;
            step(held);
        }
    }
}
