using static Ostrel.Player;

namespace Ostrel.Game.Tests;

public sealed class WayOutTests
{
    /// <param name="seats">From the first to the eighth: a player, a computer, the second seat that each has in a battle of two against two, or nobody.</param>
    [Theory]
    [InlineData("P-P-P-P-", false)]
    [InlineData("P-P-P-..", true)]
    [InlineData("P-P-C-C-", true)]
    [InlineData("P-..C-C-", true)]
    public void Nobody_leaves_a_battle_of_equally_many_people(string seats, bool mayLeave)
    {
        using var battle = new TestBattle();
        for (byte seat = 1; seat <= seats.Length; seat++)
        {
            battle.seat(seat).playerType = seats[seat - 1] switch { 'C' => PlayerType.Robot, '-' => PlayerType.Invisible, _ => PlayerType.Player };
            if (seats[seat - 1] == '.')
            {
                battle.table.players[seat] = null!;
            }
        }

        Assert.Equal(mayLeave, App.mayLeave(battle.table, battle.table.players[1].Found()));
    }
}
