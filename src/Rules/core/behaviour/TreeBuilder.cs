/*
 * Builds a tree through chained calls around a stack of open nodes. Opening a node attaches it to
 * the one on top and then pushes it; leaves are attached without being pushed and need no end.
 * Closing pops a node and remembers it, and build returns the one remembered last. Thus sequence,
 * exe, end, build yields the sequence.
 */
namespace Ostrel;

/// <summary>
/// Puts a behaviour tree together: every node that can have children stays open, and takes what follows, until its
/// <see cref="end"/>. The node closed last is the root.
/// </summary>
public class TreeBuilder : IDisposable
{
    private ITreeNode? current_node_;
    private readonly Stack<ILogicNode> parent_node_stack_ = new();

    /// <summary>Makes the builder usable again after <see cref="Dispose"/>.</summary>
    public TreeBuilder begin()
    {
        return this;
    }

    public TreeBuilder exe(string name, Func<TimeData, TreeStatus> func)
    {
        if (!hasOpenNode)
        {
            throw new BehaviorException("Can't create an unnested ActionNode, it must be a leaf node.");
        }

        parent_node_stack_.Peek().addChild(new ActionNode(name, func));
        return this;
    }

    /// <summary>
    /// Becomes a leaf that never reports running: true is success and false is failure.
    /// </summary>
    public TreeBuilder condition(string name, Func<TimeData, bool> func) =>
        exe(name, time => func(time) ? TreeStatus.kSuccess : TreeStatus.kFailure);

    [NoCaller("a tree may be built in every way")]
    public TreeBuilder inverter(string name) => open(new InverterNode(name));
    public TreeBuilder sequence(string name) => open(new SequenceNode(name));
    public TreeBuilder selector(string name) => open(new SelectorNode(name));
    public TreeBuilder parallel(string name, int numRequiredToFail, int numRequiredToSucceed) =>
        open(new ParallelNode(name, numRequiredToFail, numRequiredToSucceed));

    /// <summary>Adds a finished tree to the open node.</summary>
    [NoCaller("a tree may be built in every way")]
    public TreeBuilder splice(ITreeNode subTree)
    {
        ArgumentNullException.ThrowIfNull(subTree);
        // A finished tree can't become the root here, since only nodes popped by end are
        // remembered.
        requireParentTree();
        parent_node_stack_.Peek().addChild(subTree);
        return this;
    }

    /// <summary>Adds a finished tree to any node.</summary>
    [NoCaller("a tree may be built in every way")]
    public TreeBuilder insert(ILogicNode parentNode, ITreeNode subTree)
    {
        ArgumentNullException.ThrowIfNull(parentNode, "Logic node is null.");
        // The parent may be any node, even a closed one, yet some node must still be open in this
        // builder.
        requireParentTree();
        parentNode.addChild(subTree);
        return this;
    }

    /// <summary>
    /// Needs an open node, as Pop throws InvalidOperationException on an empty stack. With nested
    /// nodes the inner one closes first, so the outermost ends up as the root.
    /// </summary>
    public TreeBuilder end()
    {
        current_node_ = parent_node_stack_.Pop();
        return this;
    }

    /// <summary>
    /// Call it after the end of the outermost node; before that it returns whichever inner node was
    /// closed last.
    /// </summary>
    public ITreeNode build() =>
        current_node_ ?? throw new BehaviorException("Can't create a behaviour tree with zero nodes");

    /// <summary>
    /// Drops only the builder's own references; a tree already taken from build keeps working,
    /// because its nodes hold their children.
    /// </summary>
    public void Dispose()
    {
        parent_node_stack_.Clear();
        current_node_ = null;
    }

    private bool hasOpenNode => parent_node_stack_.Count > 0;

    private TreeBuilder open(ILogicNode node)
    {
        begin();
        // The first node has no parent to join. Attaching must come before the push, or Peek would
        // return the node itself and make it its own child.
        if (hasOpenNode)
        {
            parent_node_stack_.Peek().addChild(node);
        }

        parent_node_stack_.Push(node);
        return this;
    }

    private void requireParentTree()
    {
        if (!hasOpenNode)
        {
            throw new BehaviorException("Can't splice an unnested sub-tree, there must be a parent-tree.");
        }
    }
}
