using System.Diagnostics;
using System.Threading.Tasks;
using Ostrel.Server;
using Rival = Ostrel.Game.Tests.BattleTableTests.Fighter;

namespace Ostrel.Game.Tests;

/// <summary>A player's client and the server count his money, each by itself.</summary>
public sealed class SameMoneyTests : IDisposable
{
    private const string Creep = "7_minbing";

    /// <summary>Then the server has its turn, or it would take somebody for lost whose words it hasn't read.</summary>
    private const int FramesAtOnce = 10;

    private readonly TestServer server = new(pace: 1);
    private readonly Stopwatch watch = Stopwatch.StartNew();
    private readonly NetworkPlayer client;
    private int frames, built;

    public SameMoneyTests()
    {
        ComputerBattle.loadTables();
        Assert.True(NetComManager.Instance.useServer($"127.0.0.1:{server.Host.Gateway.Port}"));
        client = new(new NetworkPlayer.Setup(new LoginPack { playername_ = "ann" }, OstrelTable.OneAgainstOne, OstrelDef.DifficultyLevel.Normal));
    }

    private Table table => client.table.Found();

    /// <summary>The server begins the next step, and his time to build with it.</summary>
    private bool isFightOver => client.table is { myMonsterCount: 0, enemyMonsterCount: 0 } fought && fought.isFighting();

    public void Dispose()
    {
        client.end();
        NetComManager.Instance.useAnyServer();
        server.Dispose();
    }

    /// <summary>Else one of them takes another price. Too little gold alone isn't seen: whoever says that he has less is believed.</summary>
    [Fact]
    public void Who_builds_sells_sends_creeps_and_raises_his_king_has_the_same_here_and_there()
    {
        const int levels = 3;
        using Rival bob = new(server.Host, "bob");
        meet(bob);
        var me = PlayerManager.player;
        OstrelTable orders = new();
        var kind = me.buildMonsterNames.Select(ComputeContext.scriptDataManager.needMonsterBasic).Where(kind => 3 * kind.gold <= me.golds).MaxBy(static kind => (int)kind.gold).Found();
        Queue<int> army = new();
        int raised() => KingBattle.Instance.getKingMonster(me.eastOrWest)?.getCurLevel((byte)KingMananger.UPKingType.UpAttack) ?? 0;
        for (var round = 1; raised() < levels; round++)
        {
            playUntil(() => table.roundInfo.curround_ == round && table.isBuilding());
            if (round > 1)
            {
                bob.hear<EndRound.Notice>(EndRound.ID);
            }

            playFor(seconds: 1);
            if (round == 3)
            {
                // One who has fought, and one who hasn't.
                Assert.True(orders.sell(me.playerID, army.Dequeue()) && orders.sell(me.playerID, build(orders, kind)));
                Assert.True(orders.createWoodMonster(me.playerID, Creep) > 0);
            }

            while (me.golds >= kind.gold && me.maxFoods - me.foods > kind.food)
            {
                army.Enqueue(build(orders, kind));
            }

            // As far as gold, wood and army go.
            if (orders.buildFeller(me.playerID) > 0)
            {
                bob.hear<RecruitWoodCutter.Notice>(RecruitWoodCutter.ID);
            }

            if (KingMananger.Instance.checkLumber(me.eastOrWest, KingMananger.UPKingType.UpAttack))
            {
                var level = raised();
                orders.upgradeKing(me.playerID, (int)KingMananger.UPKingType.UpAttack);
                playUntil(() => raised() > level, waits: true);
            }

            playUntil(() => table.waitingForBuildEndResponse);
            compare(me, bob);
        }
    }

    private void meet(Rival bob)
    {
        var meeting = Task.Run(() =>
        {
            bob.match();
            bob.join();
            bob.begin();
        });
        playUntil(() => meeting.IsCompleted && client.stage == NetworkPlayer.Stage.Playing, waits: true);
        meeting.Wait();

        // The test plays in his place.
        ServerHelper.Instance.ostrelRobot = null;
    }

    private int build(OstrelTable orders, MonsterBasic kind)
    {
        var me = PlayerManager.player;
        var place = Rival.place(new PlayerMonsterPack { id_ = (me.position << 27) + ++built });
        return orders.buildMonster(me.playerID, kind.name, place.xpoint_, place.zpoint_);
    }

    /// <summary>All others hear the server's account when the fight begins.</summary>
    private static void compare(Player me, Rival bob)
    {
        bob.finishBuild();
        var told = bob.hear<FinishBuild.Notice>(FinishBuild.ID).changes.syncinfolist_.Single(purse => purse.playerid_ == me.playerID);
        Assert.Equal((told.gold_, told.totalincome_, told.troops_, told.food_), (me.golds, me.incomes, me.troops, me.foods));

        // Lumberjacks began when the server said so: here that was heard a moment later.
        Assert.InRange(told.lumber_ - me.lumbers, 0, 2 * me.sprits.Count * ComputeContext.scriptDataManager.scriptData.spriteInfo.cutLumber);
        bob.endFight();
    }

    private void playFor(int seconds)
    {
        var end = frames + (seconds * FrameManager.kFixedFrameCount);
        playUntil(() => frames >= end);
    }

    /// <summary>The server's time goes with the client's frames.</summary>
    /// <param name="waits">For the server: in a hurried time it would find a computer for one of them before it hears of the other.</param>
    private void playUntil(Func<bool> isReached, bool waits = false)
    {
        while (!isReached())
        {
            Assert.True(client.stage is not (NetworkPlayer.Stage.Over or NetworkPlayer.Stage.Refused), client.refusal);
            client.update();
            LogicTime.incFrameCount();
            Clock.Ahead = TimeSpan.FromSeconds((double)++frames / FrameManager.kFixedFrameCount) - watch.Elapsed;
            if (waits || isFightOver)
            {
                Thread.Sleep(1000 / FrameManager.kFixedFrameCount);
            }
            else if (frames % FramesAtOnce == 0)
            {
                Thread.Sleep(1);
            }
        }
    }
}
