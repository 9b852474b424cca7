/*
 * Counts the results of all its children within one tick and compares the counts with two
 * thresholds. The counts are local, so a success from an earlier tick has no weight in the next.
 */
namespace Ostrel;

/// <summary>Ticks all children every time; enough successes decide first, then enough failures. 0 never decides.</summary>
public class ParallelNode(string name, int numRequiredToFail, int numRequiredToSucceed) : ILogicNode
{
    private readonly string name_ = name;
    private readonly int required_to_fail_ = numRequiredToFail;
    private readonly int required_to_succeed_ = numRequiredToSucceed;
    private readonly List<ITreeNode> children_ = new();

    public void addChild(ITreeNode child) => children_.Add(child);

    public TreeStatus tick(TimeData time)
    {
        var succeeded = 0;
        var failed = 0;
        foreach (var child in children_)
        {
            // Running children enter neither count.
            switch (child.tick(time))
            {
                case TreeStatus.kSuccess:
                    succeeded++;
                    break;
                case TreeStatus.kFailure:
                    failed++;
                    break;
            }
        }

        // Success is tested first and so wins a tie: with both thresholds at 1, one success and
        // one failure give success.
        if (required_to_succeed_ > 0 && succeeded >= required_to_succeed_)
        {
            return TreeStatus.kSuccess;
        }

        if (required_to_fail_ > 0 && failed >= required_to_fail_)
        {
            return TreeStatus.kFailure;
        }

        // Also the answer without children, or when neither threshold is reached although all
        // children have finished.
        return TreeStatus.kRunning;
    }

    public override string ToString() => name_;
}
