/*
 * Holds one child, set once through addChild before the first tick, and swaps its success and
 * failure on the way up.
 */
namespace Ostrel;

/// <summary>Turns its only child's success into failure and the other way round.</summary>
public class InverterNode(string name) : ILogicNode
{
    private readonly string name_ = name;
    private ITreeNode? childNode;

    public void addChild(ITreeNode child)
    {
        // A second child is refused, not swapped in, because one result can only mirror one child.
        if (childNode != null)
        {
            throw new BehaviorException("Can't add more than a single child to InverterNode!");
        }

        childNode = child;
    }

    public TreeStatus tick(TimeData time)
    {
        if (childNode == null)
        {
            throw new BehaviorException("InverterNode must have a child node!");
        }

        // Running has no opposite, so it passes through and the parent still sees unfinished work.
        return childNode.tick(time) switch
        {
            TreeStatus.kSuccess => TreeStatus.kFailure,
            TreeStatus.kFailure => TreeStatus.kSuccess,
            var other => other,
        };
    }

    public override string ToString() => name_;
}
