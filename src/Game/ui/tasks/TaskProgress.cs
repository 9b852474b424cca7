namespace Ostrel.Game;

/// <summary>How much of something is done. More than was asked for shows as all of it.</summary>
public readonly record struct TaskProgress(int finished, int target)
{
    public bool isDone => finished >= target;

    public float share => isDone ? 1 : (float)finished / target;

    public override string ToString() => $"{UIManager.amount(Math.Min(finished, target))}/{UIManager.amount(target)}";
}
