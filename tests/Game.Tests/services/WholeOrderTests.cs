/*
 * Gives build, upgrade, move and sell orders through BattleOrders on a small map and checks the
 * answer, the player's purse and the unit on the field. Each test starts with a new map on which
 * the constructor has priced three kinds of unit and given the west player 200 gold and room for
 * 10 food. An order returns an OrderAnswer, which done unpacks into the unit and refused compares
 * with the expected reason. New units are looked up after map.frames has run. Two tests hand the
 * server's answers straight to a ComputeResponseListener instead of giving orders.
 */
namespace Ostrel.Game.Tests;

/// <summary>Orders as a screen gives them, from the refusal to the unit on the field.</summary>
public sealed class WholeOrderTests : IDisposable
{
    private readonly SmallMap map = new SmallMap(30).seated();
    private readonly MonsterBasic small, big, hero;

    /// <summary>
    /// The sums in the tests rest on these prices: small costs 30 gold and 2 food and may become
    /// big for 50 and 1 more, and the hero costs 25 and 2.
    /// </summary>
    public WholeOrderTests()
    {
        (small, big, hero) = (map.battle.kind("small"), map.battle.kind("big"), map.battle.kind("hero"));
        (small.gold, small.food, small.upgradeMonsterNames) = (30, 2, ["big"]);
        (big.gold, big.food) = (50, 1);
        (hero.type, hero.gold, hero.food) = (MonsterBasic.Type.HERO, 25, 2);
        // The second entry of each list belongs to level 2, so the hero rises for 40 troops, 25
        // gold and 1 food.
        hero.upgradeInfo = new HeroUpgradeInfo { hps = [100, 200], attacks = [10, 20], troops = [0, 40], golds = [0, 25], foods = [0, 1] };
        me.changeGold(200, true, false);
        me.changeMaxFoods(10, true, false);
        map.frames(2);
    }

    private Player me => map.west;

    /// <summary>
    /// Worked out anew at each use. The tests rely on getting the same place every time, also when
    /// a unit already stands there.
    /// </summary>
    private V2 here => map.place(me, 0);

    public void Dispose() => map.Dispose();

    [Fact]
    public void A_fighter_is_built_upgraded_moved_and_sold()
    {
        var built = done(BattleOrders.build(me, "small", here));
        map.frames(2);
        Assert.True(fights(built));

        var upgraded = done(BattleOrders.upgrade(me, built, "big"));
        map.frames(2);
        Assert.True(fights(upgraded) && !fights(built));
        // 200 gold less 30 for small and 50 for big leaves 120. Foods count what is in use, and an
        // upgrade adds to what the unit took before: 2 + 1 = 3.
        Assert.Equal((here, 120, 3), (upgraded.logicPosV2, me.golds, me.foods));

        var there = map.place(me, 3);
        done(BattleOrders.move(me, upgraded, there));
        // A move has to change both the unit's place and the original position that its
        // FighterLogic keeps.
        Assert.Equal((there, there), (upgraded.logicPosV2, upgraded.getLogicBehaviour<FighterLogic>().Found().OriginalPositionV2));

        done(BattleOrders.sell(me, upgraded));
        // The filter leaves out the first letter because the names write it both ways, as in
        // monsterCreated and movePlayerMonster. Each accepted order has sent one message, in the
        // order given.
        Assert.Equal(["monsterCreated", "monsterUpgraded", "movePlayerMonster", "monsterDestroyed"], map.sent.names.Where(name => name.Contains("onster")));
        refused(OrderRefusal.Gone, BattleOrders.move(me, upgraded, here));
    }

    [Fact]
    public void A_hero_comes_once_rises_with_the_troops_and_stays()
    {
        var first = done(BattleOrders.build(me, "hero", here));
        refused(OrderRefusal.HasHero, BattleOrders.build(me, "hero", here));
        refused(OrderRefusal.HeroesAreNotSold, BattleOrders.sell(me, first));
        // The 40 is what the upgrade needs, not what is lacking. The player gets just that many
        // troops next, so the same order then succeeds.
        refused(OrderRefusal.Troops, BattleOrders.upgrade(me, first), 40);

        me.changeTroops(40, true);
        var second = done(BattleOrders.upgrade(me, first));
        map.frames(2);
        Assert.True(fights(second) && !fights(first));
        // 200 - 25 for the hero - 25 for level 2 = 150 gold, and 2 + 1 = 3 food.
        Assert.Equal((2, 150, 3), ((int)second.level, me.golds, me.foods));
        refused(OrderRefusal.HighestLevel, BattleOrders.upgrade(me, second));
    }

    [Theory]
    [InlineData("small")]
    [InlineData("hero")]
    public void Who_is_upgraded_on_his_way_to_other_blocks_stands_there(string kind)
    {
        var walker = done(BattleOrders.build(me, kind, here));
        me.changeTroops(40, true);
        map.frames(2);
        var there = map.place(me, 3);
        // Only the original position is changed, so the unit still stands at the old place while
        // he belongs to the new one. The upgraded unit must take the new one.
        walker.getLogicBehaviour<FighterLogic>().Found().OriginalPositionV2 = there;

        Assert.Equal(there, done(BattleOrders.upgrade(me, walker, "big")).logicPosV2);
    }

    /// <summary>When a report comes too late, the server fights with the army that it knew.</summary>
    [Fact]
    public void A_fighter_whose_upgrade_the_server_takes_back_is_found_where_he_stands()
    {
        var answers = new ComputeResponseListener();
        var now = map.battle.table.roundInfo;
        PlayerMonsterPack pack(int sequence, string kind, int n) =>
            new() { id_ = Table.idOf(map.east.position, 1, sequence), name_ = kind, xpoint_ = map.place(map.east, n).x, zpoint_ = map.place(map.east, n).z };
        // The sequence number is part of the id, so the known unit and its upgrade are two units
        // with different ids at the same place.
        var (neighbour, known, upgraded) = (pack(1, "small", 1), pack(2, "small", 0), pack(3, "big", 0));
        answers.monsterCreated(map.east.playerID, neighbour, now, 0, 0, 0);
        answers.monsterCreated(map.east.playerID, known, now, 0, 0, 0);
        answers.monsterUpgraded(map.east.playerID, known.id_, upgraded, now, 0, 0, 0);
        map.frames(2);

        // The sync names the id of the upgraded unit to take away and brings back the pack of the
        // one known before.
        answers.doSyncResult(now, new([upgraded.id_]), new([known]), [], [], [], null, ComputeResponseListener.SyncStep.BuildEnd);
        map.frames(2);

        Monster on(PlayerMonsterPack unit) => map.battle.table.getMonsterFromLogic(unit.id_).Found();
        // The search starts at the neighbour and leaves him out, so a single hit proves both that
        // the restored unit can be found and that the upgraded one is gone.
        Assert.Same(on(known), Assert.Single(on(neighbour).searchSurroundings(searchEnemy: false, containsSelf: false, 1000, 0)));
    }

    /// <summary>His way between two places of the aisle may lead across the lane.</summary>
    [Fact]
    public void A_fighter_on_his_way_can_be_sent_on_over_his_own_ground()
    {
        var aisle = map.westView.barracks[1].logic;
        var mine = done(BattleOrders.build(me, "small", aisle.getBlockCenter(1, 1)));
        map.frames(2);
        // Puts him outside the aisle in which he was built. The ground that he may be sent to
        // still follows from where he was built: the spot he stands on is refused, another block
        // of the aisle is not.
        mine.setPosition(here, false);

        refused(OrderRefusal.NoPlace, BattleOrders.move(me, mine, here));
        done(BattleOrders.move(me, mine, aisle.getBlockCenter(4, 1)));
    }

    [Fact]
    public void A_refused_order_says_why_and_changes_nothing()
    {
        // Has to come before the order for "nobody", whose failed lookup reports this fault.
        Faults.Expect("Not found:monsterName=nobody");
        var mine = done(BattleOrders.build(me, "small", here));
        var foreign = map.battle.put(small, map.east.position);
        map.frames(2);
        // Taken after the one accepted build, so all that follows must leave gold, food, troops
        // and the number of sent messages as they are here.
        var before = (me.golds, me.foods, me.troops, map.sent.names.Count());

        refused(OrderRefusal.NoSuchKind, BattleOrders.build(me, "nobody", here));
        refused(OrderRefusal.NoSuchKind, BattleOrders.upgrade(me, mine, "hero"));
        refused(OrderRefusal.NoPlace, BattleOrders.build(me, "small", SmallMap.leakPoint));
        refused(OrderRefusal.NoPlace, BattleOrders.move(me, mine, map.westView.barracks[1].logic.getBlockCenter(1, 1)));
        refused(OrderRefusal.NotYours, BattleOrders.upgrade(me, foreign, "big"));
        refused(OrderRefusal.NotYours, BattleOrders.sell(me, foreign));
        refused(OrderRefusal.NotYours, BattleOrders.move(me, foreign, here));
        (small.gold, big.food) = (171, 9);
        // One gold short: 200 - 30 for the unit already built leaves 170, and the price is now
        // 171.
        refused(OrderRefusal.Gold, BattleOrders.build(me, "small", here), 171);
        // The unit uses 2 food and the upgrade would add 9, which makes 11 where 10 are allowed.
        refused(OrderRefusal.Food, BattleOrders.upgrade(me, mine, "big"), 9);
        // The countdown and the step come last, since they refuse orders whatever else holds: big
        // would now also need too much food, yet the answer is NotNow.
        PlayerControllerLogic.timeCountDown = 0;
        refused(OrderRefusal.NotNow, BattleOrders.move(me, mine, map.place(me, 3)));
        map.battle.table.roundInfo.step_ = TestBattle.FightStep;
        refused(OrderRefusal.NotNow, BattleOrders.build(me, "big", here));
        refused(OrderRefusal.NotNow, BattleOrders.sell(me, mine));

        Assert.Equal(before, (me.golds, me.foods, me.troops, map.sent.names.Count()));
        Assert.True(fights(mine));
    }

    /// <summary>
    /// The unit is put on the field without an order, so nothing is paid for it. The skill's 90
    /// percent of the destroyGold of 100 adds 90 to the 200 at the start.
    /// </summary>
    [Fact]
    public void A_sale_among_people_pays_the_price_that_the_fighter_s_own_skill_knows()
    {
        var kind = map.battle.kind("crab", new Seafood { skillName = "seafood", percent = 90 });
        kind.destroyGold = 100;
        var fighter = map.battle.put(kind, me.position);
        fighter.isUsed = true;

        new ComputeResponseListener().monsterDestroyed(me.playerID, fighter.monsterID, map.battle.table.roundInfo, 0, 0, 0);
        Assert.Equal(200 + 90, me.golds);
    }

    private static Monster done(OrderAnswer answer)
    {
        Assert.Equal(OrderRefusal.None, answer.Refusal);
        return answer.Unit.Found();
    }

    /// <summary>
    /// Compares the whole answer, so a refusal must also carry no unit and the exact amount needed,
    /// which is 0 unless the reason is a lack of something.
    /// </summary>
    private static void refused(OrderRefusal why, OrderAnswer answer, int needed = 0) => Assert.Equal(new OrderAnswer(null, why, needed), answer);

    /// <summary>
    /// The table must hold this very object under its id, and it must have its FighterLogic. A unit
    /// that was replaced by its upgrade fails here.
    /// </summary>
    private bool fights(Monster unit) => map.battle.table.getMonsterFromLogic(unit.monsterID) == unit && unit.getLogicBehaviour<FighterLogic>() != null;
}
