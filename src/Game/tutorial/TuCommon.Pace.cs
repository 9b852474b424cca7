namespace Ostrel.Game;

// Nobody waits: when there is nothing to do and nothing to read, the time to build runs on to the next step, or to the fight.
public sealed partial class TuCommon
{
    private const float QuietSeconds = 1.5f;

    /// <summary>Before the last assault the player may build what he likes.</summary>
    private const float FreeSeconds = 8;

    /// <summary>So much is left before the fight, because its beginning is counted down.</summary>
    private const int LastSeconds = 4;

    /// <summary>Where the count stands still while he is being waited for: in the middle of a second, so that the number doesn't flicker.</summary>
    private const float WaitingSeconds = LastSeconds + 0.5f;

    /// <summary>In so few nobody does anything new.</summary>
    private const int HastySeconds = 3;

    /// <summary>So long nothing else happens after an invitation: a hand that vanishes before one has understood it leaves a doubt.</summary>
    private const float InvitationSeconds = 9;

    /// <summary>When the player was last seen to do something, or to be asked to.</summary>
    private float busyAt;
    private float invitedUntil;
    private Action? takeBack;

    /// <summary>The fight is about to begin: nothing more is asked for or explained.</summary>
    public bool isTooLate => isBuildStep && PlayerControllerLogic.timeCountDown <= HastySeconds;

    /// <summary>The player is shown something that he may try, but needn't.</summary>
    /// <param name="takeBack">Shows it no longer, when he hasn't tried it in time.</param>
    public void invite(Action? takeBack) => (invitedUntil, this.takeBack) = (Frame.Time + InvitationSeconds, takeBack);

    /// <summary>He has tried it, or begun something else.</summary>
    public void endInvitation() => (invitedUntil, takeBack) = (0, null);

    /// <summary>Once a frame: neither the next step nor the fight interrupts him.</summary>
    public bool waitsForAnswer()
    {
        if (isBuildStep && Frame.Time < invitedUntil)
        {
            PlayerControllerLogic.buildSecondsLeft = Math.Max(PlayerControllerLogic.buildSecondsLeft, WaitingSeconds);
            return true;
        }

        var end = takeBack;
        endInvitation();
        end?.Invoke();
        return false;
    }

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
