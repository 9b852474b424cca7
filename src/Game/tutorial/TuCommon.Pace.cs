namespace Ostrel.Game;

// Nobody waits: when there is nothing to do and nothing to read, the time to build runs on to the next step, or to the fight.
public sealed partial class TuCommon
{
    private const float QuietSeconds = 1.5f;

    /// <summary>Before the last assault the player may build what he likes.</summary>
    private const float FreeSeconds = 8;

    /// <summary>So much is left before the fight, because its beginning is counted down.</summary>
    private const int LastSeconds = 4;

    /// <summary>When the player was last seen to do something, or to be asked to.</summary>
    private float busyAt;

    /// <summary>Once a frame in which no step is due.</summary>
    /// <param name="steps">Those that may still come.</param>
    public void hurryOn(IEnumerable<TuConfig> steps)
    {
        if (TuMain.effect.isBusy())
        {
            busyAt = Frame.Time;
        }

        if (Frame.Time < busyAt + (isLastAssault ? FreeSeconds : QuietSeconds))
        {
            return;
        }

        var next = steps.Where(static step => step.awaitsItsTime()).Select(static step => step.condition.secondAfterStep).DefaultIfEmpty(float.MaxValue).Min();
        var left = Math.Max(LastSeconds, (int)(PlayerControllerLogic.buildSecondsLeft + stepSecondPast() - next));
        if (left < PlayerControllerLogic.timeCountDown)
        {
            PlayerControllerLogic.timeCountDown = left;
        }
    }
}
