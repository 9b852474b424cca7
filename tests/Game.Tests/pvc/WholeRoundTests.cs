/*
 * Plays one full round and accounts for each change of gold and food. The test gives its orders in
 * the build step, with the local function pay comparing the balance after each purchase, then runs
 * frames through the fight to the second build step. There it compares the income of both players,
 * the round statistic and the surviving fighters with the level data.
 */
namespace Ostrel.Game.Tests;

/// <summary>One round of the shipped game against a computer that does nothing, from the orders to the next build step.</summary>
public sealed class WholeRoundTests : IDisposable
{
    private const string Sent = "7_minbing";
    private const int Fighters = 6;

    private readonly ComputerBattle battle;
    private readonly Player me, opponent;

    public WholeRoundTests()
    {
        ComputerBattle.loadTables();
        battle = new ComputerBattle(new ComputerBattle.Setup(false, 3, ComputerBattle.Side.Normal, ComputerBattle.Side.Normal), hasView: true);
        // Without a robot the opponent gives no orders, so his income can be predicted from the
        // level data alone.
        ServerHelper.Instance.ostrelRobot = null;
        me = PlayerManager.player;
        opponent = battle.table.players.First(player => player?.eastOrWest == KingPos.East).Found();
        frame();
    }

    private static ScriptDataManager data => ComputeContext.scriptDataManager;

    public void Dispose() => battle.end();

    [Fact]
    public void Every_order_has_its_price_and_every_source_of_gold_pays_once()
    {
        me.changeGold(2000, true, true);
        me.changeMaxFoods(60, true, true);
        me.changeTroops(2000, true);
        me.changeLumber(100, true, true);
        // Gold is counted from the 2000 just set, but food from what is already in use, so that
        // pay can compare both exactly.
        var spent = (gold: 0, food: me.foods);

        var kind = data.getMonsterBasic(me.buildMonsterNames.First.Found().Value);
        var fighters = Enumerable.Range(0, Fighters).Select(n => done(BattleOrders.build(me, kind.Found().name, place(n)))).ToArray();
        pay(Fighters * kind.Found().gold, Fighters * kind.food);

        var next = data.getMonsterBasic(kind.upgradeMonsterNames.Found()[0]);
        done(BattleOrders.upgrade(me, fighters[0], next.Found().name));
        pay(next.gold, next.food);

        var heroKind = data.scriptData.heroBasics.First();
        var hero = done(BattleOrders.build(me, heroKind.name, place(Fighters)));
        pay(heroKind.gold, heroKind.food);
        // The order's answer carries the unit as it is after the upgrade; the check for level 2 at
        // the end needs that one.
        hero = done(BattleOrders.upgrade(me, hero));
        pay(heroKind.upgradeInfo.Found().golds[1], heroKind.upgradeInfo.foods[1]);

        frame();
        // Fighter 0 has been upgraded, so fighter 1 is sold: it is still of the first kind, and
        // kind.destroyFood applies to it.
        var sold = fighters[1];
        done(BattleOrders.sell(me, sold));
        frame();
        frame();
        // Negative amounts book a refund, compared only after two frames have passed since the
        // order.
        pay(-sold.saleCompute(), -kind.destroyFood);

        var wood = data.getMonsterBasic(Sent);
        Assert.NotNull(App.Instance.getPlayerWithPlayerID(me.playerID).Found().Logic.Found().summonerSpawnerLogic.summoning(me.playerID, Sent, null, 0));
        Assert.Equal((100 - wood.Found().lumber, (int)wood.gold), (me.lumbers, me.incomes));

        var (mine, theirs) = (me.golds, opponent.golds);
        runWhile(() => battle.table.roundInfo.step_ == TestBattle.BuildStep);
        // Dropping the messages of the build step leaves only those of the fight for the search
        // below.
        battle.table.dropMessages(MsgDir.Logic2UI);
        runWhile(() => battle.table.roundInfo.step_ == TestBattle.FightStep);

        Assert.Equal((2, TestBattle.BuildStep), (battle.table.roundInfo.curround_, battle.table.roundInfo.step_));
        var level = data.getLevelInfo(1);
        var wave = level.Found().number * data.needMonsterBasic(level.monsterName).gold;
        Assert.Equal(mine + wave + wave / 2 + level.protectKingBonus + wood.gold, me.golds);
        Assert.Equal(theirs + wave / 2 + level.protectKingBonus, opponent.golds);

        List<object?>? report = null;
        // Messages form a linked list; the loop keeps the last round statistic, whose first
        // argument is the type and is cut off before comparing.
        for (var message = ComputeContext.battleManager.rcvMsg(MsgDir.Logic2UI, [MsgID.ShowMsg]); message != null; message = message.next)
        {
            if (message.args[0] is MsgType.RoundStatistic)
            {
                report = [.. message.args];
            }
        }

        Assert.Equal([wave / 2, (int)wood.gold, (int)level.protectKingBonus, 0, (int)data.needLevelInfo(2).bulidSec], report.Found()[1..].Cast<int>());
        // Six built, one sold and one hero make 6 again, so none may be missing after the fight.
        Assert.Equal((Fighters, 2), (battle.table.getPlayerMonsters(true, false).Count, (int)hero.level));

        // Adds to the running total and compares at once: after 60 gold spent, 1940 must be left.
        void pay(int gold, int food)
        {
            spent = (spent.gold + gold, spent.food + food);
            Assert.Equal((2000 - spent.gold, spent.food), (me.golds, me.foods));
        }
    }

    private static Monster done(OrderAnswer answer)
    {
        Assert.Equal(OrderRefusal.None, answer.Refusal);
        return answer.Unit.Found();
    }

    /// <summary>
    /// Lays units out in rows of four, three cells apart: 0 stands at (2, 4), 3 at (11, 4), 4 at
    /// (2, 7) and the hero, number 6, at (8, 7).
    /// </summary>
    private static V2 place(int n) => PlayerController.getBarracks(PlayerManager.player.position).Found()[0].logic.getBlockCenter(2 + 3 * (n % 4), 4 + 3 * (n / 4));

    private void frame()
    {
        battle.fixedUpdate();
        LogicTime.incFrameCount();
    }

    /// <summary>
    /// A step that does not end stops after 10,000 frames, and the assertions that follow then fail
    /// instead of the test hanging.
    /// </summary>
    private void runWhile(Func<bool> condition)
    {
        for (var frames = 0; frames < 10_000 && condition(); frames++)
        {
            frame();
        }
    }
}
