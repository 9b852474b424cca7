/*
 * Host.Finish turns newcomers away at once, lets the running battle go on, and calls back when
 * that has ended.
 */
using Ostrel.Server;

namespace Ostrel.Game.Tests;

// A server that ends when its last battle is over.
public sealed partial class BattleTableTests
{
    [Fact]
    public void A_server_that_closes_lets_its_battles_end_and_begins_none()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        using var eve = new Fighter(host, "eve");
        meet(ann, bob);
        begin(ann, bob);
        using var isOver = new ManualResetEventSlim();
        host.Finish(isOver.Set);
        Assert.Equal(ErrorCodes.EC_Service_Unavailable, eve.look());

        // However long they fight.
        Clock.Ahead = TimeSpan.FromSeconds(40);
        playRound(ann, bob);
        // A whole round later the callback must still be waiting, as the battle isn't decided.
        Assert.False(isOver.Wait(500));

        Assert.Equal(0, bob.ask(new ExitTable()).getErrorCode());
        Assert.NotEmpty(ann.hear<EndBattle.Notice>(EndBattle.ID).players);
        // Only after the battle's end and this further time is the callback expected.
        Clock.Ahead += TimeSpan.FromSeconds(40);
        Assert.True(isOver.Wait(5000));
    }
}
