/*
 * Checks how a LogicObject runs its behaviours and keeps its messages. The Noted behaviours write
 * their calls into one static log, which the constructor empties because xunit builds a new
 * instance of the class for each test. The message tests post with different levels, let real
 * time, drawn frames and logic frames pass, and then read what is left through fetch.
 */
namespace Ostrel.Game.Tests;

public sealed class LogicObjectTests
{
    private const float FrameSeconds = 0.025f;

    private sealed class Thing : LogicObject;

    private abstract class Noted(BehaviourID id) : LogicBehaviour
    {
        public static readonly List<string> log = [];

        /// <summary>
        /// GetType gives the concrete class, so this one body logs "Path" for Path and "Skills" for
        /// Skills. A leading "~" marks the end of a behaviour.
        /// </summary>
        public virtual void fixedUpdate(LogicObject lo) => log.Add(GetType().Name);

        public void logicDestroy() => log.Add("~" + GetType().Name);

        public BehaviourID logicBehaviourID() => id;
    }

    private sealed class Path() : Noted(BehaviourID.Path);
    private sealed class Pending() : Noted(BehaviourID.PendingMan);
    private sealed class Skills() : Noted(BehaviourID.SkillMan);

    /// <summary>
    /// The base call comes first, so that "Killer" is in the log before the destruction it starts.
    /// Its id runs ahead of SkillMan, so Skills is still waiting for its turn when the object goes.
    /// </summary>
    private sealed class Killer() : Noted(BehaviourID.LeakMon)
    {
        public override void fixedUpdate(LogicObject lo)
        {
            base.fixedUpdate(lo);
            lo.logicDestroy("test");
        }
    }

    private readonly Thing thing = new();

    public LogicObjectTests() => Noted.log.Clear();

    [Fact]
    public void Behaviours_run_by_id_and_each_kind_is_there_once()
    {
        var pending = thing.addLogicBehaviour<Pending>();
        thing.addLogicBehaviour<Path>();
        thing.addLogicBehaviour<Skills>();
        Assert.Same(pending, thing.addLogicBehaviour<Pending>());

        thing.fixedUpdate();
        thing.removeLogicBehaviour(pending.Found());
        thing.fixedUpdate();

        // Added as Pending, Path, Skills, but run by id. The second frame adds only two names
        // because Pending was removed before it.
        Assert.Equal(["Path", "Skills", "Pending", "Path", "Skills"], Noted.log);
    }

    [Fact]
    public void A_behaviour_that_leaves_makes_room_for_a_new_one_at_once()
    {
        var old = thing.addLogicBehaviour<Pending>();
        thing.fixedUpdate();
        thing.removeLogicBehaviour(old.Found());

        Assert.Null(thing.getLogicBehaviour<Pending>());
        var next = thing.addLogicBehaviour<Pending>();
        thing.fixedUpdate();

        Assert.NotSame(old, next);
        Assert.Same(next, thing.getLogicBehaviour<Pending>());
    }

    [Fact]
    public void A_destroyed_object_stops_at_once_and_ends_its_behaviours_once()
    {
        thing.addLogicBehaviour<Skills>();
        thing.addLogicBehaviour<Killer>();

        thing.fixedUpdate();
        thing.logicDestroy("again");
        thing.fixedUpdate();

        // There is no plain "Skills": it was destroyed before its first update. The second
        // logicDestroy and the frame after it add nothing to the log.
        Assert.Equal(["Killer", "~Killer", "~Skills"], Noted.log);
        Assert.Null(thing.addLogicBehaviour<Path>());
    }

    [Fact]
    public void Messages_come_oldest_first_and_others_stay()
    {
        foreach (var value in new[] { 1, 2, 3, 4 })
        {
            thing.postMsg(MsgDir.Logic2UI, value % 2 == 0 ? MsgID.Respawn : MsgID.ShowGold, MsgLevel.CannotDiscard, false, value);
        }

        Assert.Equal([2, 4], fetch(MsgID.Respawn));
        // The fetch before has taken 2 and 4 out of the queue, and Exit was not posted.
        Assert.Empty(fetch(MsgID.Respawn, MsgID.Exit));
        Assert.Equal([1, 3], fetch(MsgID.ShowGold, MsgID.Respawn));
    }

    [Fact]
    public void Overwriting_keeps_one_message_with_the_last_arguments_in_its_place()
    {
        thing.postMsg(MsgDir.Logic2UI, MsgID.ShowGold, MsgLevel.CannotDiscard, true, 1);
        thing.postMsg(MsgDir.Logic2UI, MsgID.Respawn, MsgLevel.CannotDiscard, true, 2);
        thing.postMsg(MsgDir.Logic2UI, MsgID.ShowGold, MsgLevel.CannotDiscard, true, 3);

        // Had the third post been appended instead of replacing the first, this would read 2, 3.
        Assert.Equal([3, 2], fetch(MsgID.ShowGold, MsgID.Respawn));
    }

    [Fact]
    public void An_old_effect_is_dropped_but_nothing_that_the_view_asks_of_the_logic()
    {
        Faults.Expect("should not remove logic msg if timeout");
        thing.postMsg(MsgDir.Logic2UI, MsgID.ShowGold, MsgLevel.Effect, false, 1);
        thing.postMsg(MsgDir.UI2Logic, MsgID.StartNow, MsgLevel.Effect, false, 2);
        // The same 60 ms pass in A_slow_picture_swallows_no_effect, where the effect survives. The
        // difference is the two frames drawn here before the next post; there none is drawn in
        // between.
        Thread.Sleep(60);
        Frame.Step(FrameSeconds);
        Frame.Step(FrameSeconds);
        LogicTime.incFrameCount();
        thing.postMsg(MsgDir.Logic2UI, MsgID.ShowGold, MsgLevel.Effect, false, 3);

        Assert.Equal([3], fetch(MsgID.ShowGold));
        Assert.Equal(2, thing.rcvMsg(MsgDir.UI2Logic, [MsgID.StartNow]).Found().args[0]);
    }

    /// <summary>Else a third of all shots never showed on a machine that draws twenty pictures a second.</summary>
    [Fact]
    public void A_slow_picture_swallows_no_effect()
    {
        thing.postMsg(MsgDir.Logic2UI, MsgID.ShowGold, MsgLevel.Effect, false, 1);
        Thread.Sleep(60);
        LogicTime.incFrameCount();
        thing.postMsg(MsgDir.Logic2UI, MsgID.Respawn, MsgLevel.Effect, false, 2);
        Frame.Step(FrameSeconds);

        Assert.Equal([1], fetch(MsgID.ShowGold));
    }

    [Fact]
    public void What_must_not_be_lost_waits_however_long()
    {
        thing.postMsg(MsgDir.Logic2UI, MsgID.Respawn, MsgLevel.CannotDiscard, false, 1);
        thing.postMsg(MsgDir.Logic2UI, MsgID.ShowGold, MsgLevel.UIMessage, false, 2);
        Thread.Sleep(400);
        LogicTime.incFrameCount();
        thing.postMsg(MsgDir.Logic2UI, MsgID.ShowGold, MsgLevel.CannotDiscard, false, 3);

        // The UIMessage with 2 has gone in the 400 ms, although no frame was drawn; only the two
        // CannotDiscard messages are left.
        Assert.Equal([1, 3], fetch(MsgID.Respawn, MsgID.ShowGold));
    }

    private List<int> fetch(params List<MsgID> ids)
    {
        var values = new List<int>();
        // The matches come as a chain linked by next. With no match rcvMsg gives null, so the loop
        // is skipped and the list stays empty.
        for (var msg = thing.rcvMsg(MsgDir.Logic2UI, ids); msg != null; msg = msg.next)
        {
            values.Add((int)msg.args[0].Found());
        }

        return values;
    }
}
