namespace Ostrel.Engine;

/// <summary>Work that goes on over frames: a bundle or a scene being loaded. Never done within the call that starts it.</summary>
public abstract class Request
{
    public abstract bool Done { get; }

    /// <summary>From 0 to 1; 1 only when the request is done.</summary>
    public abstract float Progress { get; }

    /// <summary>Why the request ended without a result; none when it has one.</summary>
    public virtual Exception? Failure => null;
}

/// <summary>Reads on another thread and finishes on the main thread, in a later frame.</summary>
public sealed class Request<T> : Request where T : class
{
    private readonly System.Threading.Tasks.Task reading;
    private readonly Func<T> finish;
    private bool done;
    private Exception? failure;

    /// <summary>None until the request is done, and after a failure.</summary>
    public T? Result { get; private set; }
    public override bool Done => done;
    public override float Progress => done ? 1 : reading.IsCompleted ? 0.9f : 0;
    public override Exception? Failure => failure;

    internal Request(Action read, Func<T> finish)
    {
        this.finish = finish;
        reading = System.Threading.Tasks.Task.Run(read);
        Requests.Add(Poll);
    }

    private bool Poll()
    {
        if (!reading.IsCompleted)
        {
            return false;
        }

        try
        {
            reading.GetAwaiter().GetResult();
            Result = finish();
        }
        catch (Exception problem)
        {
            failure = problem;
            EngineLog.Exception(problem);
        }

        done = true;
        return true;
    }
}
