namespace Ostrel.Game.Tests;

// What other fighters to choose from cost.
public sealed partial class BattleTableTests
{
    [Fact]
    public void The_first_prophecy_is_free_and_cards_bought_in_the_battle_count()
    {
        using var ann = new Fighter(host, "ann");
        using var bob = new Fighter(host, "bob");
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
        using var again = new Fighter(host, "ann");
        again.match();
        again.join();
        again.begin();
        Assert.Equal(2, again.start.table.players_.Single(player => player.playerid_ == ann.id).prophesiedcount_);

        (int index, int cards) draw(int index)
        {
            var answer = Prophesy.Answer.read(ann.ask(new Prophesy(index, 0, null, 0)));
            return (answer.index, answer.cards);
        }
    }
}
