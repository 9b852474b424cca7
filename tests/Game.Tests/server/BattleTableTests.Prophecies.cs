/*
 * Checks what further draws of fighters cost a player during a battle, and what becomes of the
 * cards spent on them. One test plays on the host that the whole class shares and puts cards
 * straight into the database. The other needs a server of its own, because it restarts it to cut a
 * battle short.
 */
namespace Ostrel.Game.Tests;

// What other fighters to choose from cost.
public sealed partial class BattleTableTests
{
    [Fact]
    public void The_first_prophecy_is_free_and_cards_bought_in_the_battle_count()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
        // This comes after both logins, so goods that a login may have brought are gone too, and
        // ann begins without a card.
        change("DELETE FROM goods");
        meet(ann, bob);
        begin(ann, bob);
        Assert.Equal((1, 0), draw(0));
        Assert.Equal(ErrorCodes.Ec_Prop_Not_Enough, ann.ask(new Prophesy(1, 0, null, 0)).getErrorCode());

        change($"INSERT INTO goods (player, type, id, quantity) VALUES ({ann.id}, {(int)Goods.GoodsType.Prop}, {(int)PropInfo.PropID.ProphsyCard}, 2)");
        Assert.Equal((2, 1), draw(1));

        // His client asks again when an answer is late.
        Assert.Equal((2, 1), draw(1));

        // Another client of his knows from the start that the free one is gone.
        using var again = comeBack("ann");
        // One free draw and one paid with a card make 2; the repeated question added nothing.
        Assert.Equal(2, again.start.table.players_.Single(player => player.playerid_ == ann.id).prophesiedcount_);

        (int index, int cards) draw(int index)
        {
            var answer = Prophesy.Answer.read(ann.ask(new Prophesy(index, 0, null, 0)));
            return (answer.index, answer.cards);
        }
    }

    /// <summary>What he has played in a battle that was fought to its end is gone.</summary>
    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 1)]
    public void Cards_of_a_battle_that_the_servers_end_has_ended_come_back(bool isFought, long left)
    {
        using var server = new TestServer();
        using (Fighter ann = new(server.Host, "ann"), bob = new(server.Host, "bob"))
        {
            server.Change(static store => store.Change("DELETE FROM goods"));
            server.Change(store => store.Change("INSERT INTO goods (player, type, id, quantity) VALUES ($1, $2, $3, 2)", ann.id, (int)Goods.GoodsType.Prop, (int)PropInfo.PropID.ProphsyCard));
            meet(ann, bob);
            begin(ann, bob);
            // The free draw comes first, so only the next one, at index 1, takes a card.
            ann.ask(new Prophesy(0, 0, null, 0));
            Assert.Equal(1, Prophesy.Answer.read(ann.ask(new Prophesy(1, 0, null, 0))).cards);
            if (isFought)
            {
                bob.ask(new ExitTable());
                // Waiting for the notice makes sure that the battle is over before the restart;
                // otherwise the card could come back here too.
                ann.hear<EndBattle.Notice>(EndBattle.ID);
            }
        }

        server.Restart();
        var again = server.Connect("ann");
        Assert.Equal(left, cards());
        // A second restart must not give the card back again: 2 stays 2, and 1 stays 1.
        server.Restart();
        again = server.Connect("ann");
        Assert.Equal(left, cards());

        long cards()
        {
            // They come with whatever else is due.
            again.Ask(new GetBackpack(again.PlayerID));
            System.Threading.Thread.Sleep(500);
            return GetBackpack.Answer.read(again.Ask(new GetBackpack(again.PlayerID))).goods.Single(static goods => goods.id_ == (int)PropInfo.PropID.ProphsyCard && goods.type_ == (byte)Goods.GoodsType.Prop).quantity_;
        }
    }
}
