/*
 * Runs steps that must all succeed, in the order they were added; without children it succeeds.
 */
namespace Ostrel;

/// <summary>Ticks its children in order until one doesn't succeed.</summary>
public class SequenceNode(string name) : ILogicNode
{
    private readonly string name_ = name;
    private readonly List<ITreeNode> children = new();

    public void addChild(ITreeNode child) => children.Add(child);

    public TreeStatus tick(TimeData time)
    {
        // Starts at the first child on each tick, so an early condition is tested again while a
        // later step is running.
        foreach (var child in children)
        {
            var status = child.tick(time);
            if (status != TreeStatus.kSuccess)
            {
                return status;
            }
        }

        return TreeStatus.kSuccess;
    }

    public override string ToString() => name_;
}
