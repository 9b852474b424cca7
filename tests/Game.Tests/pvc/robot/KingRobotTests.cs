namespace Ostrel.Game.Tests;

public sealed class KingRobotTests : IDisposable
{
    private readonly TestBattle battle = new();

    public void Dispose()
    {
        App._pvc = false;
        battle.Dispose();
    }

    [Theory]
    [InlineData("7_yinshi", 50, 1000, 1)]
    [InlineData("7_tufu", 101, 49, 6)]
    [InlineData("7_tufu", 101, 50, 14)]
    [InlineData("7_tufu", 100, 1, int.MaxValue)]
    [InlineData("7_bingshuangfashi", 101, 49, 7)]
    [InlineData("7_bingshuangfashi", 101, 50, int.MaxValue)]
    [InlineData("7_saman", 101, 50, 15)]
    [InlineData("1_kulou", 0, 1, 16)]
    public void A_king_hits_the_dangerous_and_the_nearly_dead_first(string name, int lumber, int hitPoints, int rank) =>
        Assert.Equal(rank, KingRobotControl.getOrder(name, lumber, hitPoints, 10));

    [Theory]
    [InlineData(10, 1, true)]
    [InlineData(9, 30, false)]
    [InlineData(8, 9, false)]
    [InlineData(8, 10, true)]
    [InlineData(11, 3, false)]
    [InlineData(11, 4, true)]
    [InlineData(40, 1, false)]
    [InlineData(40, 4, true)]
    public void A_king_without_defenders_is_raised_when_many_attack(int round, int attackers, bool raised)
    {
        App._pvc = true;
        battle.data.scriptData.kingUpgradeInfo = new KingInfo { maxUPAttackCount = 5, maxUPHPCount = 5, maxUPHPRecoverCount = 5, upHPNeedLumber = 10 };
        battle.table.roundInfo.curround_ = round;
        var computer = battle.table.getPlayerByPos(5);
        computer.playerType = Player.PlayerType.Robot;
        computer.changeLumber(100, true, false);
        ServerHelper.Instance.lt = new OstrelTable();
        ServerHelper.Instance.ostrelRobot = new OstrelRobot();
        var creep = battle.kind("creep");
        creep.type = MonsterBasic.Type.COMPUTER_MONSTER;
        var fighting = new StableIKeyHash<KingControllerLogic.AttackerInfo>();
        for (var i = 1; i <= attackers; i++)
        {
            fighting.Add(i, new KingControllerLogic.AttackerInfo { monster = new Monster(i + 10, creep, KingPos.West, 1) });
        }

        KingRobotControl.upgradeKing(battle.putKing(KingPos.East), fighting, "k_jianta_xp");

        Assert.Equal(raised, battle.manager.rcvMsg(MsgDir.UI2Logic, [MsgID.Pvc]) != null);
    }
}
