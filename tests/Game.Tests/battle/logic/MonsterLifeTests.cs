/*
 * Checks how monsters and kings lose hp, die, choose a side and report their moves. Most tests
 * change hp through addResidualHP, which stops at the maximum, lets skills step in and leads to
 * death. Whether a death happens here also depends on the step of the round, on a running record
 * and on the server, so the tests set these on the battle first.
 */
namespace Ostrel.Game.Tests;

public sealed class MonsterLifeTests : IDisposable
{
    private readonly TestBattle battle = new();

    public void Dispose() => battle.Dispose();

    [Fact]
    public void Healing_stops_at_the_maximum_and_does_not_raise_the_dead()
    {
        var monster = battle.put(battle.kind("unit"));
        monster.addResidualHP(-20, null, 0, null);
        monster.addResidualHP(50, null, 0, null);
        Assert.Equal(100, monster.residualHP);

        monster.addResidualHP(-500, null, 0, null);
        monster.addResidualHP(50, null, 0, null);

        Assert.True(monster.isDead);
        Assert.Equal(0, monster.residualHP);
    }

    [Fact]
    public void A_skill_can_save_its_carrier_from_the_last_blow()
    {
        // The hook runs before hp is cut to 0: 100 - 150 + 110 = 60. From a cut value of 0 the
        // same healing would end at the maximum of 100.
        var rescue = new ScriptedSkill("rescue") { onHp = monster => monster.addResidualHP(110, monster, 0, null) };
        var monster = battle.put(battle.kind("unit", rescue));

        monster.addResidualHP(-150, null, 0, null);

        Assert.False(monster.isDead);
        Assert.Equal(60, monster.residualHP);
    }

    [Fact]
    public void Death_tells_the_monsters_skills_the_effects_on_it_and_its_killer()
    {
        List<string> calls = [];
        var killer = battle.put(battle.kind("killer", new ScriptedSkill("k") { calls = calls }));
        var victim = battle.put(battle.kind("victim", new ScriptedSkill("v") { calls = calls }), 5);
        // The killer's own skill also lies on the victim as an effect, so "k" is heard twice: as
        // beDead from the victim and as killed from the killer.
        victim.addSkillInfo(killer.skillComputers.Found()[0], 0, killer, false, true);
        victim.parent = killer;
        killer.summonMonsters = [victim];

        victim.addResidualHP(-100, killer, 0, null);

        Assert.Equal(["v.dead", "k.beDead", "k.killed"], calls);
        Assert.Empty(killer.summonMonsters);
        Assert.Same(killer, victim.lastFightedBy);
    }

    [Fact]
    public void Outside_a_fighting_step_death_is_silent()
    {
        // The step must be set before the death, because it decides whether hooks are called.
        battle.table.roundInfo.step_ = TestBattle.BuildStep;
        var skill = new ScriptedSkill("v");
        var monster = battle.put(battle.kind("unit", skill));

        monster.setDead(Monster.DeadCaller.Remove);

        Assert.True(monster.isDead);
        Assert.Empty(skill.calls);
    }

    /// <summary>
    /// The creep is left for the record only if a record plays, that record lists a dead monster
    /// and there are three attackers. With four attackers, or with an empty list, it dies here.
    /// </summary>
    [Theory]
    [InlineData(3, null, true)]
    [InlineData(3, true, false)]
    [InlineData(3, false, true)]
    [InlineData(4, true, true)]
    public void Whom_a_king_kills_dies_at_once_unless_it_is_a_record_whose_server_decided_it(int attackers, bool? decidedInRecord, bool diesHere)
    {
        battle.manager._replay = decidedInRecord != null;
        Record.CreateInstance().details_.Add(new RecordDetail());
        if (decidedInRecord == true)
        {
            Record.Instance.Found().details_[0].dms.Add(new RecordDetail.DeadMonster());
        }

        var king = battle.putKing(KingPos.East);
        battle.putKing(KingPos.West);
        var basic = battle.kind("creep");
        basic.type = MonsterBasic.Type.COMPUTER_MONSTER;
        var creep = battle.put(basic, 5);
        creep.leaked = true;
        // Both kings get the same count, so the row holds whichever of them is asked.
        KingBattle.Instance.setKingAttackerCount(KingPos.East, 0, attackers);
        KingBattle.Instance.setKingAttackerCount(KingPos.West, 0, attackers);

        creep.addResidualHP(-100, king, 0, null);

        // Where the record decides, the creep stays at 0 hp without being dead, so code must not
        // take the one for the other.
        Assert.Equal((0, diesHere), (creep.residualHP, creep.isDead));
    }

    [Fact]
    public void In_a_network_battle_only_the_server_hurts_a_king()
    {
        Faults.Expect("caller:");
        var king = battle.putKing(KingPos.West);
        king.addResidualHP(-100, null, 0, null);
        Assert.Equal(10000, king.residualHP);

        king.updateKingHPByServer(9000);
        // Only the loss was refused; healing works here and builds on the server's value.
        king.addResidualHP(50, null, 0, null);

        Assert.Equal(9050, king.residualHP);
    }

    [Fact]
    public void A_side_follows_from_the_lane_the_seat_and_the_kings_ids()
    {
        var basic = battle.kind("wood");
        basic.type = MonsterBasic.Type.LOWER_WOOD_MONSTER;
        var wood = battle.put(basic, 3);
        Assert.Equal((0, KingPos.West), (wood.sendToPlayerPos, wood.kingPos));

        wood.changeToPlayerPos(6, 0, false);

        // Going over to 6 does not change the side that the wood had from the start.
        Assert.Equal(KingPos.West, wood.kingPos);
        Assert.Equal(KingPos.East, battle.put(battle.kind("fighter"), 5).kingPos);
        Assert.Equal(KingPos.East, battle.putKing(KingPos.East).kingPos);
    }

    [Fact]
    public void Moves_are_told_but_not_the_first_placement()
    {
        List<bool> heard = [];
        void hear(Monster monster, bool buildMoveEnd) => heard.Add(buildMoveEnd);
        var monster = battle.put(battle.kind("unit"));
        Monster.regPosChangeCallback(hear);
        try
        {
            // The first call only places the monster. The second changes nothing and is silent,
            // but the third, at the same spot, is told because its flag is true.
            monster.setPosition(new V2(1, 1), false);
            monster.setPosition(new V2(1, 1), false);
            Assert.Empty(heard);
            monster.setPosition(new V2(1, 1), true);
            monster.setPosition(new V2(2, 1), false);
        }
        finally
        {
            // The callbacks are static, so without this hear would go on being called by monsters
            // of later tests.
            Monster.unregPosChangeCallback(hear);
        }

        Assert.Equal([true, false], heard);
    }
}
