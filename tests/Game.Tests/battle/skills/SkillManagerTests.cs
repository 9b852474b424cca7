/*
 * Checks in which order and how often the skill manager calls the skills in its queue. Scripted
 * skills note each call as name@monster, so the tests put units on the table, run a few frames and
 * compare the list of calls. The frames go through the whole battle, so step and table are as the
 * manager would find them in a game.
 */
namespace Ostrel.Game.Tests;

public sealed class SkillManagerTests : IDisposable
{
    private readonly TestBattle battle = new();

    public void Dispose() => battle.Dispose();

    [Fact]
    public void Two_working_skills_a_seat_and_frame_the_others_wait_their_turn()
    {
        // Returning true tells the manager that the skill has done some work, which uses up one of
        // the seat's two turns in a frame.
        var loop = new ScriptedSkill("loop") { kind = SkillComputer.SkillType.Loop, onLoop = () => true };
        var basic = battle.kind("unit", loop);
        foreach (var id in new[] { 11, 12, 13 })
        {
            battle.put(basic, 1, id);
        }

        battle.put(basic, 5, 14);

        battle.frames(1);
        // Seat 1 has its two with 11 and 12, so 13 has to wait; 14 belongs to seat 5, which is
        // counted apart. In the next frame 13 goes first and 11 takes the second turn.
        Assert.Equal(["loop@11", "loop@12", "loop@14"], loop.calls);
        loop.calls.Clear();
        battle.frames(1);
        Assert.Equal(["loop@13", "loop@11", "loop@14"], loop.calls);
    }

    [Fact]
    public void Loop_skills_rest_in_a_build_step_and_leave_with_their_monster()
    {
        var loop = new ScriptedSkill("loop") { kind = SkillComputer.SkillType.Loop };
        var monster = battle.put(battle.kind("unit", loop));
        battle.table.roundInfo.step_ = TestBattle.BuildStep;
        battle.frames(3);
        Assert.Empty(loop.calls);

        battle.table.removeMonster_p(monster.monsterID);
        // A frame without the monster lets the manager drop its skills. Putting the monster back
        // on the table doesn't queue them again, so the fight step below stays silent.
        battle.frames(1);
        battle.table.addMonster_p(monster.monsterID, monster, false);
        battle.table.roundInfo.step_ = TestBattle.FightStep;
        battle.frames(3);

        Assert.Empty(loop.calls);
    }

    [Fact]
    public void A_fighting_step_sorts_the_queue_however_the_monsters_were_built()
    {
        // Both skills write to the same list, which shows the order of calls across skills and
        // monsters.
        ScriptedSkill loop(string name, int id, List<string> calls) => new(name) { skillID = id, kind = SkillComputer.SkillType.Loop, calls = calls };
        List<string> calls = [];
        var two = battle.kind("two", loop("nine", 9, calls), loop("four", 4, calls));
        // Built with the higher number first, and with skill nine before four. After the reset the
        // order goes by the monster's number and then by the skill's.
        battle.put(two, 1, 22);
        battle.put(two, 1, 21);

        battle.manager.skillManager.resetAuraQueue();
        battle.frames(1);

        Assert.Equal(["four@21", "nine@21", "four@22", "nine@22"], calls);
    }

    [Fact]
    public void A_watch_list_is_looked_at_every_fifth_frame_until_it_is_empty()
    {
        var frames = new List<int>();
        var watch = new ScriptedSkill("watch") { monsterID = 50, sendToPlayerPos = 1 };
        watch.onWatch = () =>
        {
            frames.Add(LogicTime.frameCount);
            // True on the third look ends the watch. Otherwise 30 frames from 1000 on would give
            // six looks, up to 1025.
            return frames.Count == 3;
        };
        battle.manager.skillManager.addLimitSkill(watch);

        battle.frames(30);

        Assert.Equal([1000, 1005, 1010], frames);
    }
}
