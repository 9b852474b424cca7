/*
 * Drives an iterator from one wait to the next. Step moves it on, turns what it yields into a Wait
 * and notes the frame and time; IsDue then tells whether that wait is over. The routine is done
 * when the steps run out, when they or a wait throw, or when its owner calls End.
 */
namespace Ostrel.Engine;

/// <summary>A running routine; can be waited for by another one.</summary>
public sealed class Routine
{
    private readonly Component owner;
    private readonly IEnumerator steps;
    private Wait wait = Wait.NextFrame;
    private int waitingSinceFrame;
    private float waitingSinceTime;

    public bool Done { get; private set; }

    /// <summary>Steps that this one waits for and that stop with it.</summary>
    internal Routine? Inner { get; private set; }

    internal Routine(Component owner, IEnumerator steps)
    {
        this.owner = owner;
        this.steps = steps;
    }

    internal void End() => Done = true;

    /// <summary>
    /// A wait begun in frame 7 can't be over before frame 8, except one for the end of the frame,
    /// which is asked about separately. IsOver comes last because it runs the wait's own code,
    /// which may throw and end the routine.
    /// </summary>
    internal bool IsDue(bool endOfFrame) => !Done
        && ReferenceEquals(wait, Wait.EndOfFrame) == endOfFrame
        && (endOfFrame || waitingSinceFrame != Frame.Number)
        && IsOver();

    /// <summary>Runs to the next wait. A failure ends the routine.</summary>
    internal void Step()
    {
        try
        {
            if (steps.MoveNext())
            {
                // Stands inside the try, so a yielded value of an unknown kind is logged and ends
                // the routine too.
                wait = WaitFor(steps.Current);
                waitingSinceFrame = Frame.Number;
                waitingSinceTime = Frame.Time;
                return;
            }
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure);
        }

        End();
        owner.Forget(this);
    }

    private bool IsOver()
    {
        try
        {
            return wait.IsOver(Frame.Time - waitingSinceTime);
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure);
            End();
            owner.Forget(this);
            return false;
        }
    }

    /// <summary>
    /// The value of a number is ignored: yielding 5 waits one frame, not five. Nested steps become
    /// a routine of the same owner, kept in Inner so that StopRoutine reaches it; a Routine yielded
    /// directly isn't kept there and runs on. If nested steps fail, their routine is done as well
    /// and the outer one continues.
    /// </summary>
    private Wait WaitFor(object? what) => what switch
    {
        null or int or float => Wait.NextFrame,
        Wait other => other,
        Request request => Wait.For(request),
        Routine routine => Wait.Until(() => routine.Done),
        IEnumerator inner => WaitFor(Inner = owner.StartRoutine(inner)),
        _ => throw new ArgumentException($"A routine can't wait for a {what.GetType().Name}"),
    };
}
