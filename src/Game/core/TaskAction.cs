namespace Ostrel.Game;

/// <summary>An action that runs once on the main thread when its delay is over.</summary>
public class TaskAction(float delay, Action? completeHandler)
{
    /// <summary>Seconds of game time that are left.</summary>
    public float delay_timer_ = delay;
    public Action? on_complete_handler_ = completeHandler;

    /// <summary>Whether the task must wait; asked once a frame. Without a handler there is nothing to wait for.</summary>
    public virtual bool isAlive()
    {
        if (delay_timer_ <= 0 || on_complete_handler_ == null)
        {
            return false;
        }

        delay_timer_ -= Frame.Delta;
        return true;
    }

    public virtual void onComplete() => on_complete_handler_?.Invoke();
}
