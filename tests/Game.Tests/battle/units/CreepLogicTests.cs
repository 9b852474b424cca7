/*
 * Tests creeps on their way along waypoints to the king, and what turns them aside. creep() makes
 * a monster of the COMPUTER_MONSTER type, hands its logic the waypoints and lets UnitField load
 * and run it. Ground is registered by name before the creep exists, because the plane under it
 * decides which waypoint comes next. The last test does without a CreepLogic and gives a bare
 * monster the order to attack the king.
 */
namespace Ostrel.Game.Tests;

public sealed class CreepLogicTests : IDisposable
{
    private readonly UnitField field = new();
    private readonly AgentAndTransform[] waypoints =
    [
        new() { transformName = "wp1", posV2 = UnitField.at(0, 20_000) },
        new() { transformName = "wp2", posV2 = UnitField.at(60_000, 20_000) },
        new() { transformName = "wp3", posV2 = UnitField.at(60_000, 60_000) },
    ];

    public void Dispose() => field.Dispose();

    private CreepLogic creep(V2 position)
    {
        var kind = field.battle.kind("creep");
        kind.type = MonsterBasic.Type.COMPUTER_MONSTER;
        CreepLogic logic = new();
        logic.followWaypoints(waypoints);
        return field.add(logic, field.battle.put(kind, 1), position);
    }

    /// <summary>The ground decides, not the way that the creep has come.</summary>
    [Theory]
    [InlineData(0, 0, "wp1")]
    [InlineData(30_000, 20_000, "wp2")]
    [InlineData(60_000, 40_000, "wp3")]
    public void The_next_waypoint_follows_from_the_ground(int x, int z, string name)
    {
        // Relative to Middle, the bar covers x -3_000 to 67_000 and z 17_000 to 25_000, the path x
        // 55_000 to 65_000 and z 26_000 to 66_000. So (0, 0) lies on neither and gives wp1,
        // (30_000, 20_000) lies on the bar and gives wp2, and (60_000, 40_000) lies on the path
        // and gives wp3.
        V2 bar = UnitField.at(-3_000, 17_000), path = UnitField.at(55_000, 26_000);
        field.ground("MiddlePlane", bar.x, bar.z, bar.x + 70_000, bar.z + 8_000);
        field.ground("PathToKing", path.x, path.z, path.x + 10_000, path.z + 40_000);
        Assert.Equal(name, creep(UnitField.at(x, z)).getWaypoint().Found().Value.transformName);
    }

    [Fact]
    public void A_creep_goes_for_the_fighter_that_it_meets_and_then_on()
    {
        var unit = creep(UnitField.Middle);
        Assert.Equal(AgentStateID.Walk, unit.CurrentStateID);
        Assert.Equal(0, unit.getMonsterData().eulerAngleY);
        var guard = field.fighter(field.battle.kind("guard"), 1, UnitField.at(3_000, 12_000));
        // Held in place, the guard can neither come closer nor strike back, so the creep has to go
        // to it and win.
        AgentLockUp.freezeAgent("held", guard);

        Assert.True(field.runUntil(() => unit.CurrentStateID == AgentStateID.Attack));
        Assert.True(field.runUntil(() => guard.monster.isDead));
        Assert.True(field.runUntil(() => unit.CurrentStateID == AgentStateID.Walk && unit.getTarget()?.transformName == "wp1"));
    }

    /// <summary>Up there no waypoint leads on, and nobody may be in sight who would make it move.</summary>
    [Fact]
    public void A_creep_that_was_frozen_on_the_last_steps_to_the_king_goes_for_him()
    {
        // The field's own lane ends at z 120_000, so this stretch needs a plane before the creep
        // can stand on it.
        field.ground("PathToKing", 100_000, 200_000, 145_000, 230_000);
        field.battle.putKing(KingBattle.KingPos.East);
        field.battle.putKing(KingBattle.KingPos.West);
        waypoints[^1].posV2 = new V2(140_000, 213_000);
        var unit = creep(new V2(118_500, 206_000));
        unit.setTarget(unit.lastWayPoint);
        unit.setCurrentStateWithID(AgentStateID.Walk);
        Assert.True(field.runUntil(() => unit.getMonsterData().logicPosY == MonsterPosition.kingPlaneY));

        // Freezing and releasing in one go takes the creep out of its walk, and the very next
        // frame has to send it to the king.
        AgentLockUp.freezeAgent("held", unit);
        AgentLockUp.activeAgent("held", unit);
        field.frames(1);

        Assert.Equal(AgentStateID.Leak, unit.CurrentStateID);
    }

    [Fact]
    public void A_creep_made_in_the_PK_waits()
    {
        field.battle.table.roundInfo.step_ = TestBattle.PKStep;
        var unit = creep(UnitField.Middle);
        field.frames(30);
        Assert.Equal(AgentStateID.Idle, unit.CurrentStateID);
        Assert.Equal(UnitField.Middle, unit.getMonsterData().logicPosV2);
    }

    /// <summary>The leak monitor sends it once more when it has passed the lane.</summary>
    [Theory]
    [InlineData(300, 300)]
    [InlineData(350, 300)]
    [InlineData(500, 400)]
    public void On_the_small_map_a_creep_reaches_its_king_from_nearby_however_often_it_is_sent(int reach, int atKing)
    {
        SceneSwitcher.change(SceneSwitcher.k1V1, null, null);
        var kind = field.battle.kind("creep");
        kind.attackRange = reach;
        var monster = field.battle.put(kind, 1);
        monster.addLogicBehaviour<KingAttackerLogic>();
        AttackKing order = new();
        for (var i = 0; i < 2; i++)
        {
            order.goAndAttackKing(waypoints[^1], field.battle.putKing(KingBattle.KingPos.West), monster, new AstarCylinderObject());
            // Checked after both orders, because the second must not shorten the range again: 500
            // becomes 400 and stays 400.
            Assert.Equal(atKing, (int)monster.attackRange);
        }
    }
}
