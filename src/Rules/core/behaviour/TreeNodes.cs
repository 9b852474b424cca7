namespace Ostrel;

public enum TreeStatus
{
    kSuccess = 0,
    kFailure = 1,
    kRunning = 2,
}

/// <summary>The seconds since the previous tick.</summary>
public readonly struct TimeData(float deltaTime)
{
    private readonly float delta_time_ = deltaTime;
    public float DeltaTime => delta_time_;
}

public interface ITreeNode
{
    /// <summary>Evaluates the node afresh: no node remembers anything between ticks.</summary>
    TreeStatus tick(TimeData time);
}

public interface ILogicNode : ITreeNode
{
    void addChild(ITreeNode child);
}

/// <summary>Misuse of the nodes or of the builder.</summary>
public class BehaviorException(string message) : Exception(message);
