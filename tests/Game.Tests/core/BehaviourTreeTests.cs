/*
 * Checks what the nodes of a behaviour tree return, how many children they tick, and which misuse
 * TreeBuilder and the nodes refuse. The trees are built with TreeBuilder, where end closes a node
 * before build.
 */
namespace Ostrel.Game.Tests;

public class BehaviourTreeTests
{
    private const TreeStatus S = TreeStatus.kSuccess, F = TreeStatus.kFailure, R = TreeStatus.kRunning;

    /// <summary>
    /// After the node come the expected status, the number of children ticked, and what they
    /// return. Sequence and selector stop at the child that decides, while parallel ticks all. Its
    /// numbers are the failures and successes that decide it: F, F, S meets both limits of "2 1"
    /// and succeeds, but with "2 2" only the failures suffice. A limit of 0 decides nothing.
    /// </summary>
    [Theory]
    [InlineData("sequence", R, 2, S, R, F)]
    [InlineData("sequence", S, 0)]
    [InlineData("selector", S, 2, F, S, R)]
    [InlineData("selector", F, 0)]
    [InlineData("parallel 2 1", S, 3, F, F, S)]
    [InlineData("parallel 2 2", F, 3, F, F, S)]
    [InlineData("parallel 0 0", R, 2, S, F)]
    [InlineData("inverter", R, 1, R)]
    [InlineData("inverter", F, 1, S)]
    public void NodesDecide(string node, TreeStatus expected, int ticked, params TreeStatus[] children)
    {
        var words = node.Split(' ');
        var builder = new TreeBuilder();
        _ = words[0] switch
        {
            "sequence" => builder.sequence(""),
            "selector" => builder.selector(""),
            "inverter" => builder.inverter(""),
            _ => builder.parallel("", int.Parse(words[1]), int.Parse(words[2])),
        };
        var ticks = 0;
        foreach (var child in children)
        {
            builder.exe("", _ =>
            {
                ticks++;
                return child;
            });
        }

        Assert.Equal(expected, builder.end().build().tick(new TimeData(0.1f)));
        Assert.Equal(ticked, ticks);
    }

    [Fact]
    public void MisuseIsNamed()
    {
        var builder = new TreeBuilder();
        Assert.Equal("Can't create a behaviour tree with zero nodes", Message(() => builder.build()));
        Assert.Equal("Can't create an unnested ActionNode, it must be a leaf node.", Message(() => builder.condition("", _ => true)));
        Assert.Equal("Can't splice an unnested sub-tree, there must be a parent-tree.", Message(() => builder.splice(new SequenceNode(""))));
        Assert.Equal("InverterNode must have a child node!", Message(() => new InverterNode("").tick(default)));
        // The inverter stays open without end, so the selector below would be its second child.
        builder.inverter("").condition("", time => time.DeltaTime > 1);
        Assert.Equal("Can't add more than a single child to InverterNode!", Message(() => builder.selector("")));
        Assert.Throws<ArgumentNullException>(() => builder.splice(null!));
        // The refused calls must leave the builder usable: 0.5 is not above 1, the condition
        // fails, and the inverter makes it a success.
        Assert.Equal(S, builder.end().build().tick(new TimeData(0.5f)));

        static string Message(Action action) => Assert.Throws<BehaviorException>(action).Message;
    }
}
