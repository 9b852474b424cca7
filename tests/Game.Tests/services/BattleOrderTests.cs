/*
 * Gives orders through UIAction as the battle screens do and checks the purse afterwards and the
 * requests that CallRecorder has caught. The constructor fills the purse and sets prices and
 * limits, and the expected numbers are worked out from these. The last two tests take reports from
 * the server instead: a result that fells a king, and deaths that are credited to a player.
 */
namespace Ostrel.Game.Tests;

/// <summary>Orders of the battle screens: checked, paid, reported.</summary>
public sealed class BattleOrderTests : IDisposable
{
    private readonly TestBattle battle = new(TestBattle.BuildStep);
    private readonly CallRecorder sent;
    private readonly MonsterBasic fighter;

    public BattleOrderTests()
    {
        CommandLayer.Instance.setRequestListener(CallRecorder.Of<RequestListener>(out sent));
        fighter = battle.kind("fighter");
        (fighter.gold, fighter.food) = (30, 2);
        // The tests start from 100 gold, 100 lumber and room for 10 food with none used, so purse
        // is (100, 0, 0, 100) before the first order.
        me.changeGold(100, true, false);
        me.changeMaxFoods(10, true, false);
        me.changeLumber(100, true, false);
        battle.data.scriptData.spriteInfo = new SpriteInfo
        {
            buildGold = 20,
            food = 1,
            maxSprites = 2,
            maxFoods = 20,
            upFoodAddFood = 5,
            upFoodNeedGold = 10,
            upFoodNeedLumber = 40,
            maxTechs = 1,
            upTechAddLumber = 3,
            upTechNeedGold = [1, 1],
            upTechNeedLumber = [10, 10],
            upTechNeedTroop = [0, 0],
        };
    }

    private static Player me => PlayerManager.player;

    private static UIAction orders => UIAction.Instance;

    private static (int gold, int food, int troops, int lumber) purse => (me.golds, me.foods, me.troops, me.lumbers);

    public void Dispose()
    {
        CommandLayer.Instance.setRequestListener(null);
        battle.Dispose();
    }

    [Fact]
    public void A_build_is_paid_and_reported()
    {
        var built = orders.createMonster(me.playerID, "fighter", 1200, 3400);

        // The fighter costs 30 gold and takes 2 food, and his price counts as 30 troops. The
        // report carries these same values, so it has to be sent after the payment.
        Assert.Equal((70, 2, 30, 100), purse);
        var args = sent.the("monsterCreated");
        var pack = (PlayerMonsterPack)args[1].Found();
        Assert.Equal((me.playerID, built.Found().monsterID, "fighter", 1200, 3400), (args[0], pack.id_, pack.name_, pack.xpoint_, pack.zpoint_));
        Assert.Equal([70, 2, 30], args[3..].Cast<int>());
    }

    [Theory]
    [InlineData("gold")]
    [InlineData("food")]
    [InlineData("step")]
    [InlineData("kind")]
    [InlineData("player")]
    public void A_refused_build_costs_nothing_and_is_not_reported(string missing)
    {
        // Gold and food are each one above what is there, 101 against 100 and 11 against 10. The
        // player case is made in the call below, with an id that is not mine. An unknown kind and
        // a wrong step also log a fault, which has to be announced beforehand.
        switch (missing)
        {
            case "gold":
                fighter.gold = 101;
                break;
            case "food":
                fighter.food = 11;
                break;
            case "kind":
                Faults.Expect("monsterName=nobody");
                break;
            case "step":
                Faults.Expect("step is error");
                battle.table.roundInfo.step_ = TestBattle.FightStep;
                break;
        }

        Assert.Null(orders.createMonster(missing == "player" ? 5 : me.playerID, missing == "kind" ? "nobody" : "fighter", 0, 0));
        Assert.Equal((100, 0, 0, 100), purse);
        Assert.Empty(sent.calls);
    }

    [Fact]
    public void Food_technology_and_lumberjacks_stop_at_their_limits()
    {
        Assert.True(orders.upgradeFood());
        Assert.Equal((90, 0, 0, 60), purse);
        Assert.Equal(15, me.maxFoods);
        // Another 5 would now pass maxFoods, 20. The 90 gold and 60 lumber would still pay for it,
        // so the refusal comes from the limit.
        me.changeMaxFoods(16, true, false);
        Assert.False(orders.upgradeFood());

        Assert.True(orders.upgradeTech());
        Assert.True(orders.upgradeTech());
        // With maxTechs 1 the step from 1 to 2 is still allowed, and the one after it is not.
        Assert.False(orders.upgradeTech());
        Assert.Equal((2, 6), (me.techs, me.cutLumberPerTimes));

        Assert.NotNull(orders.createSprite(me.playerID));
        Assert.NotNull(orders.createSprite(me.playerID));
        Assert.Null(orders.createSprite(me.playerID));
        // Gold is 100 - 10 - 2 - 40 and lumber 100 - 40 - 20. The third lumberjack could be paid
        // for, but maxSprites is 2.
        Assert.Equal((48, 2, 0, 40), purse);
        Assert.Equal(["foodAdded", "techUpgraded", "techUpgraded", "spriteCreated", "spriteCreated"], sent.names);
    }

    [Theory]
    [InlineData(true, 1, KingPos.East)]
    [InlineData(true, 0, KingPos.West)]
    [InlineData(false, 1, KingPos.West)]
    public void A_result_fells_the_king_of_the_losing_side(bool mine, byte won, KingPos loser)
    {
        battle.putKing(KingPos.East);
        battle.putKing(KingPos.West);
        var report = new LinkedList<ShowDownPack>([new ShowDownPack { playerid_ = mine ? me.playerID : battle.table.getPlayerByPos(5).Found().playerID, win_ = won }]);

        Showdown.doShowDown(report, TestBattle.FightStep, 0, null, 7, null);

        Assert.True(KingBattle.Instance.getKingMonster(loser).Found().isDead);
        Assert.False(KingBattle.Instance.getKingMonster(KingBattle.opposite(loser)).Found().isDead);
        Assert.Equal((byte)CommandLayer.RoundStep.Showdown, battle.table.roundInfo.step_);
    }

    [Theory]
    [InlineData(TestBattle.FightStep, true)]
    [InlineData(TestBattle.PKStep, false)]
    public void A_reported_death_is_credited_to_the_killer_s_player_outside_a_PK(byte step, bool credited)
    {
        battle.table.roundInfo.step_ = step;
        var creep = battle.kind("creep");
        (creep.type, creep.gold) = (MonsterBasic.Type.COMPUTER_MONSTER, 8);
        var dead = battle.put(creep, 5);
        var other = battle.put(fighter, 5);
        var reports = new[] { dead, other, dead }.Select(monster => new DeadInfoPack { id_ = monster.monsterID, playerid_ = me.playerID });

        new ComputeResponseHandler().monsterDead(new LinkedList<DeadInfoPack>(reports), new());

        Assert.True(dead.isDead && other.isDead);
        // The creep is reported twice and a fighter dies too, yet the credit is 4, half of the
        // creep's 8 gold.
        Assert.Equal(credited ? 4 : 0, me.curRoundKillLeakedMonsters);
    }
}
