namespace Ostrel.Game;

/// <summary>Counts its delay in frames of 25 ms instead of game time.</summary>
public class FixedTaskAction(float delay, Action completeHandler) : TaskAction(delay, completeHandler)
{
    public int delay_frame_ = TaskManager.getFrameCount(delay);

    public override bool isAlive()
    {
        if (delay_frame_ < 1 || on_complete_handler_ == null)
        {
            return false;
        }

        delay_frame_--;
        return true;
    }
}
