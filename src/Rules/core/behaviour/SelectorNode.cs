/*
 * Tries alternatives by priority, in the order they were added; without children it fails.
 */
namespace Ostrel;

/// <summary>Ticks its children in order until one doesn't fail.</summary>
public class SelectorNode(string name) : ILogicNode
{
    private readonly string name_ = name;
    private readonly List<ITreeNode> children_ = new();

    public void addChild(ITreeNode child) => children_.Add(child);

    public TreeStatus tick(TimeData time)
    {
        // Starts at the first child on each tick, so an earlier child that stops failing takes
        // over from a later one that was running.
        foreach (var child in children_)
        {
            var status = child.tick(time);
            if (status != TreeStatus.kFailure)
            {
                return status;
            }
        }

        return TreeStatus.kFailure;
    }

    public override string ToString() => name_;
}
