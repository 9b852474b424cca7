namespace Ostrel.Game;

/// <summary>Fighters whom the player may use for a while.</summary>
internal sealed class Trials
{
    /// <summary>None before the server has told them.</summary>
    public List<FreeTryMonsterHelper>? List { get; set; }

    private DateTime counted = DateTime.UtcNow;

    /// <param name="seconds">Of this frame. While the machine slept there was none.</param>
    public void Count(float seconds)
    {
        var now = DateTime.UtcNow;
        seconds = MathF.Max(seconds, (float)(now - counted).TotalSeconds);
        counted = now;
        if (List == null)
        {
            return;
        }

        foreach (var trial in List)
        {
            for (trial.intervalOneSecond -= seconds; trial.intervalOneSecond < 0; trial.intervalOneSecond++)
            {
                trial.secondleft_--;
            }
        }

        // The server ends it by itself, and takes the fighter into no further battle.
        if (List.RemoveAll(static trial => trial.secondleft_ < 0) > 0)
        {
            PlayerManager.Instance.keepTrials(List);
        }
    }
}
