/*
 * Checks a player's purse, kill rewards, round exploit and lumberjacks by calling the logic
 * directly and reading the fields it leaves behind. The player under test is the static
 * PlayerManager.player, which is used together with the TestBattle held by the test object. xUnit
 * makes a new test object for each case, so every case starts with its own battle and ends in
 * Dispose. Time moves only where a test sets LogicTime.
 */
namespace Ostrel.Game.Tests;

public sealed class PlayerTests : IDisposable
{
    private readonly TestBattle battle = new();

    private static Player me => PlayerManager.player;

    public void Dispose()
    {
        // A static value would outlive the battle and reach the next test, so it goes back to 0
        // here.
        App.pvcDifficulty = 0;
        battle.Dispose();
    }

    [Fact]
    public void Nobody_owes_anything_and_spent_lumber_is_counted_in_full()
    {
        // 30 - 50 stops at 0 instead of going to -20, yet usedLumbers takes the full 50.
        me.changeGold(30, true, false);
        me.changeGold(-50, false, false);
        me.changeLumber(30, true, false);
        me.changeLumber(-50, false, false);

        Assert.Equal((0, 0, 50), (me.golds, me.lumbers, me.usedLumbers));
    }

    [Fact]
    public void A_leaked_creep_pays_who_kills_it_for_another_and_not_who_let_it_through()
    {
        var basic = battle.kind("creep");
        basic.type = MonsterBasic.Type.COMPUTER_MONSTER;
        basic.gold = 25;
        var creep = battle.put(basic, 5);
        creep.leaked = true;
        var builder = battle.table.players[5];
        builder.Found().bonusPercents = 40;

        // The killer gets 25 * 40 / 100 = 10 gold, by the bonus percent of the creep's own seat.
        // That seat's player gets no gold for the same leaked creep, though the kill is counted
        // for him.
        me.killMonster(creep);
        builder.killMonster(creep);

        Assert.Equal((10, 10, 12, 1), (me.golds, me.killMonsterGolds, me.curRoundKillLeakedMonsters, me.killMonsters));
        Assert.Equal((0, 1), (builder.golds, builder.killMonsters));
        me.killMonster(battle.put(basic, 0));
        Assert.Equal(1, me.killMonsters);
    }

    /// <summary>
    /// The percents fit troops * 100 / level troops, held to 100, less the leaked count and not
    /// below 0: 900 of 600 with 3 leaked gives 97, and 300 of 600 with 60 leaked gives 0. Zero
    /// level troops must give 0 and not a division by zero.
    /// </summary>
    [Theory]
    // troops, leaked, round, level troops, king bonus -> bonus percent, exploit
    [InlineData(300, 0, 4, 600, 10, 50, 10)]
    [InlineData(300, 0, 2, 600, 10, 50, 40)]
    [InlineData(900, 3, 4, 600, 10, 97, 26)]
    [InlineData(300, 60, 4, 600, 10, 0, 2)]
    [InlineData(300, 0, 4, 0, 0, 0, 0)]
    public void The_exploit_of_a_round(int troops, int leaked, int round, int levelTroops, int bonus, int percent, int exploit)
    {
        me.changeTroops(troops, true);
        me.leakedMonsters = leaked;

        me.computeExploit(levelTroops, round, bonus, false, 0, 0);

        Assert.Equal((percent, exploit), (me.bonusPercents, me.militaryExploit));
    }

    [Fact]
    public void The_showdown_rates_who_spent_the_most_lumber()
    {
        int[] spent = [100, 40, 60];
        for (byte seat = 1; seat <= 3; seat++)
        {
            var player = battle.seat(seat);
            player.militaryExploit = 1;
            // The first four entries add up to 100, 40 and 60. The 1000 in fifth place must stay
            // out of the result.
            player.roundLumber = [spent[seat - 1] - 9, 2, 3, 4, 1000];
        }

        var most = battle.table.getMaxLumber(KingBattle.KingPos.East);

        Assert.Equal((100, 160), (most, battle.table.getLumberCount(KingBattle.KingPos.East, most)));
    }

    [Fact]
    public void Lumberjacks_cut_by_logic_time_and_keep_what_a_skipped_span_leaves_over()
    {
        battle.data.scriptData.spriteInfo = new SpriteInfo { cutLumberIntervalMS = 2000 };
        me.cutLumberPerTimes = 7;
        var sprite = me.addSpirit(false);
        Assert.Equal(16777216 + 1, sprite.spriteID);

        LogicTime.set(1064);
        sprite.computeLumbers();
        Assert.Equal(0, me.lumbers);
        LogicTime.set(1065);
        sprite.computeLumbers();
        Assert.Equal(7, me.lumbers);

        // 10 frames since the cut at 1065 and 5 seconds of 32 frames make 170. Two intervals of 64
        // frames use up 128, and the 42 left over are kept by setting lastCutFrame back.
        LogicTime.set(1075);
        battle.table.computeLumberAndKingHP(5);

        Assert.Equal(7 + 2 * 7, me.lumbers);
        Assert.Equal(1075 - 42, sprite.lastCutFrame);
    }

    [Fact]
    public void A_lumberjack_built_while_the_others_work_does_not_disturb_them()
    {
        me.addSpirit(false);
        // Adding to a plain List inside its own foreach would throw. The count of 2 also shows
        // that the loop did not go on to the newcomer.
        foreach (var working in me.sprits)
        {
            Assert.Equal(working.spriteID + 1, me.addSpirit(false).spriteID);
        }

        Assert.Equal(2, me.sprits.Count);
    }
}
