/*
 * Checks the chain of skill effects that a monster carries and the messages it sends about them.
 * Effects are added to a monster that TestBattle has put on the field, and chain reads them back
 * as skill ids by following next from skillInfos. Two of the tests only call the monster; the
 * others also let the battle run or read the queue of its manager.
 */
namespace Ostrel.Game.Tests;

public sealed class MonsterEffectTests : IDisposable
{
    private readonly TestBattle battle = new();

    public void Dispose() => battle.Dispose();

    private static List<int> chain(Monster monster)
    {
        List<int> ids = [];
        for (var info = monster.skillInfos; info != null; info = info.next)
        {
            ids.Add(info.skill.skillID);
        }

        return ids;
    }

    private static ScriptedSkill skill(int id) => new("s" + id) { skillID = id };

    [Fact]
    public void Effects_stay_in_the_order_of_their_skills()
    {
        var monster = battle.put(battle.kind("unit"));
        foreach (var id in new[] { 7, 3, 5, 3 })
        {
            monster.addSkillInfo(skill(id), 0, monster, false, false);
        }

        // The second 3 adds no further entry, and the order of adding does not matter.
        Assert.Equal([3, 5, 7], chain(monster));
        Assert.False(monster.addSkillInfoNoRepeat(skill(5), 0, monster, false, false));
        Assert.True(monster.removeSkillInfo(5));
        Assert.False(monster.removeSkillInfo(5));
        Assert.Equal([3, 7], chain(monster));

        monster.resetField();
        Assert.Null(monster.skillInfos);
    }

    [Fact]
    public void A_named_effect_stands_beside_the_plain_one()
    {
        var monster = battle.put(battle.kind("unit"));
        monster.addSkillInfoHasGet(skill(3), 0, monster, false, false);
        monster.addSkillInfoHasGet(skill(8), 0, monster, false, false);

        // False means that no entry was added, yet the call is not without effect: it moves the
        // frame of the plain effect from 0 to 5, as the last assertion shows.
        Assert.False(monster.addSkillInfoHasGet(skill(3), 5, monster, false, false));
        Assert.True(monster.addSkillInfoHasGet(skill(3), 0, monster, false, false, "s3_Slow"));

        // The named effect has the same id 3 but stands behind 8, so the chain is not sorted by id
        // here. getSkillInfo(3) still finds the plain one.
        Assert.Equal([3, 8, 3], chain(monster));
        Assert.Equal(["s3", "s8", "s3_Slow"], monster.getStatusNames());
        Assert.Equal(5, monster.getSkillInfo(3).Found().frame);
    }

    [Fact]
    public void The_manager_ends_an_effect_when_its_time_is_up()
    {
        var monster = battle.put(battle.kind("unit"));
        var slow = skill(3);
        slow.isOver = info => info.getDurationMS() >= 1000;
        monster.addSkillInfo(slow, LogicTime.frameCount, monster, true, true);
        monster.addSkillInfo(skill(9), LogicTime.frameCount, monster, false, true);

        // The end is pinned to a span, not to one frame: the effect is there after 33 frames and
        // gone after 38. Skill 9 has no isOver and stays.
        battle.frames(33);
        Assert.Equal([3, 9], chain(monster));
        battle.frames(5);

        Assert.Equal([9], chain(monster));
        Assert.Equal(0, monster.timeLimitCount);
    }

    [Fact]
    public void Notices_of_the_dead_go_through_the_battle_manager()
    {
        var caster = battle.put(battle.kind("caster"));
        var target = battle.put(battle.kind("target"), 5);
        caster.agentSaved = true;
        caster.notifyOfAddSkill(target, "ice", Monster.SkillType.kFreeze, 3);
        caster.notifyOfRemoveSkill(target, "fire", Monster.SkillType.kNormal);
        // Outside a fighting step a death calls no skill hooks, so only the notices are left to
        // look at.
        battle.table.roundInfo.step_ = TestBattle.BuildStep;
        caster.setDead(Monster.DeadCaller.Remove);
        caster.notifyOfRemoveSkills([target], "ice", Monster.SkillType.kFreeze);

        Assert.Equal<object?>([target, "fire", Monster.SkillType.kNormal, 0], caster.rcvMsg(MsgDir.Logic2UI, [MsgID.SkillRemove]).Found().args);
        // The caster is dead by now, so the notice lies in the manager's queue and carries the
        // caster as its first argument. The earlier one, for "fire", is still in the caster's own
        // queue.
        var late = battle.manager.rcvMsg(MsgDir.Logic2UI, [MsgID.SkillRemoves]).Found().args;
        Assert.Same(caster, late[0]);
        Assert.Equal<Monster>([target], (Monster[])late[1].Found());

        // Whom a fallen unit has called comes out after its fall.
        caster.notifyOfBodyguard("mud", Vector3.UnitX);
        Assert.Equal<object?>([caster, "mud", Vector3.UnitX], battle.manager.rcvMsg(MsgDir.Logic2UI, [MsgID.BodyguardEffect]).Found().args);

        // Only the kFreeze notices have sent orders to the target: false when "ice" was added,
        // true when it was removed. The kNormal "fire" left none between them.
        var orders = target.rcvMsg(MsgDir.UI2Logic, [MsgID.FreezeSkill]);
        Assert.Equal<object?>(["ice", false], orders.Found().args);
        Assert.Equal<object?>(["ice", true], orders.next.Found().args);
    }
}
