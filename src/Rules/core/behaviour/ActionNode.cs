/*
 * Wraps a delegate as a leaf of the tree: a tick calls it and returns its status unchanged.
 */
namespace Ostrel;

public class ActionNode(string name, Func<TimeData, TreeStatus> func) : ITreeNode
{
    private readonly string name_ = name;
    private readonly Func<TimeData, TreeStatus> invoker_ = func;

    public TreeStatus tick(TimeData time) => invoker_(time);
    public override string ToString() => name_;
}
