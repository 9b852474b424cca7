/*
 * Exercises three skills of a king, quake, shock wave and sacrifice, by calling their methods
 * directly on a small battle field. A test first gets its skill through kingWith, which puts the
 * king on the field and returns the copy that he carries. It then places enemies, triggers the
 * skill and lets frames pass where an effect needs time. Outcomes are read from hit points, mana,
 * status or the messages sent to the UI.
 */
using static Ostrel.Game.Tests.SkillField;

namespace Ostrel.Game.Tests;

public sealed class KingSkillTests : IDisposable
{
    private readonly SkillField field = new();

    public void Dispose() => field.Dispose();

    /// <summary>
    /// Work on the returned copy, not on the argument: the king carries the copy, which also bears
    /// his monsterID. The king is entered by hand into the static searchCompute_, with null as the
    /// first argument of his grid entry.
    /// </summary>
    private T kingWith<T>(T skill, out King king) where T : SkillComputer
    {
        king = field.battle.putKing(KingPos.West);
        stand(king, 0);
        var copy = (T)skill.clone();
        copy.monsterID = king.monsterID;
        king.skillComputers = [copy];
        AstarPathBehaviour.searchCompute_.addMonster(new AstarMonsterInGrid(null, king), "test");
        return copy;
    }

    [Fact]
    public void A_quake_hurts_all_but_the_immune_and_costs_mana_when_it_lands()
    {
        var skill = kingWith(
            new KingQuakeGround { skillName = "quake", skillID = 5, mana = 60, point = 30, durationMS = 1000, cdMS = 9, delayFrame = 2 }, out var king);
        var enemy = field.put(East, 50);
        var immune = field.put(East, 50, basic => basic.magicImmunity = 1);
        skill.setSkillStatus(king, out var before);

        // The call itself changes neither hit points nor mana. With delayFrame 2 both changes are
        // there after three frames: 1000 - 30 = 970 and 100 - 60 = 40. The immune enemy keeps its
        // 1000.
        skill.doQuakeGround(king, [enemy, immune]);
        Assert.Equal((1000, 100), (enemy.residualHP, king.residualMP));
        field.frames(3);
        skill.setSkillStatus(king, out var after);

        Assert.Equal((970, 1000, 40), (enemy.residualHP, immune.residualHP, king.residualMP));
        Assert.Equal((KingMananger.KingSkillStatus.Enabled, KingMananger.KingSkillStatus.Disabled), (before, after));
        Assert.True(enemy.contiansSkill(5));
        field.frames(40);
        Assert.False(enemy.contiansSkill(5));
    }

    [Fact]
    public void A_shock_wave_strikes_the_given_units()
    {
        var skill = kingWith(new KingShockWave { skillName = "wave", mana = 60, point = 30, cdMS = 9, width = 1 }, out var king);
        var enemy = field.put(East, 50);

        skill.doShockWave(king, 1, 0, [enemy]);
        field.frames(1);

        Assert.Equal((970, 40, 9), (enemy.residualHP, king.residualMP, skill.getCDMS()));
    }

    [Fact]
    public void Who_comes_near_a_king_that_sacrifices_himself_burns_until_it_stops()
    {
        var skill = kingWith(new KingSacrifice { skillName = "sacrifice", skillID = 5, point = 8 }, out var king);
        var (near, leaving) = (field.put(East, 100), field.put(East, 200));
        near.agentSaved = leaving.agentSaved = true;

        skill.startSacrifice(king);
        Assert.Equal((1, 0, 1, 0), (told(near, MsgID.SkillInit), told(near, MsgID.SkillRemove), told(leaving, MsgID.SkillInit), told(leaving, MsgID.SkillRemove)));
        // Moving from 200 to 1000 ends the effect only once loopCompute has run again.
        stand(leaving, 1000);
        skill.loopCompute(king);
        Assert.Equal((0, 0, 1), (told(near, MsgID.SkillInit), told(near, MsgID.SkillRemove), told(leaving, MsgID.SkillRemove)));
        skill.stopSacrifice(king);
        Assert.Equal(1, told(near, MsgID.SkillRemove));

        // Reading takes the messages out of the queue, so a count covers what came since the last
        // read. That is why near shows 1 SkillInit after the start and 0 at the next look.
        static int told(Monster unit, MsgID what)
        {
            var count = 0;
            for (var news = unit.rcvMsg(MsgDir.Logic2UI, [what]); news != null; news = news.next)
            {
                count++;
            }

            return count;
        }
    }

    [Fact]
    public void A_sacrifice_drains_those_near_the_king_until_it_stops()
    {
        var skill = kingWith(new KingSacrifice { skillName = "sacrifice", skillID = 5, point = 8 }, out var king);
        var near = field.put(East, 100);
        var leaving = field.put(East, 200);
        Assert.False(skill.loopCompute(king));

        skill.startSacrifice(king);
        Assert.Equal((-8, -8, king), (near.hpChangeRate, leaving.hpChangeRate, near.lastMonster));
        stand(leaving, 1000);
        // The result tells whether the sacrifice is running: false before startSacrifice and after
        // stopSacrifice, true in between.
        Assert.True(skill.loopCompute(king));
        Assert.Equal((-8, 0), (near.hpChangeRate, leaving.hpChangeRate));
        skill.stopSacrifice(king);
        Assert.Equal(0, near.hpChangeRate);
        Assert.False(skill.loopCompute(king));
    }
}
