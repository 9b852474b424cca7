namespace Ostrel.Game;

/// <summary>Fighters whom the player may use for a while.</summary>
internal sealed class Trials
{
    private const float LongestFrame = 5;

    /// <summary>None before the server has told them.</summary>
    public List<FreeTryMonsterHelper>? List { get; set; }

    /// <summary>When the latest frame was counted.</summary>
    private DateTime counted = DateTime.MaxValue;

    /// <param name="seconds">Of this frame. While the machine slept there was none, so the clock tells of that time.</param>
    public void Count(float seconds, DateTime now)
    {
        var slept = (float)(now - counted).TotalSeconds - seconds;
        seconds += slept > LongestFrame ? slept : 0;
        counted = now;
        if (List == null)
        {
            return;
        }

        foreach (var trial in List)
        {
            // What is left of a frame counts for the next second: a trial lasts for days.
            trial.intervalOneSecond -= seconds;
            while (trial.intervalOneSecond < 0)
            {
                trial.secondleft_--;
                trial.intervalOneSecond++;
            }
        }

        // The server ends it by itself, and takes the fighter into no further battle.
        if (List.RemoveAll(static trial => trial.secondleft_ < 0) > 0)
        {
            PlayerManager.Instance.keepTrials(List);
        }
    }
}
