/*
 * Drives a bare state machine with recording states and compares the log of what it did. make()
 * builds a machine from Walk and Attack, whose Probe states write into the calls list of the test
 * instance, so a test reads the exact order of exits, entries and cleanups from there. The last
 * test leaves the machine aside and pins down when two targets count as equal.
 */
namespace Ostrel.Game.Tests;

public sealed class AgentFSMTests
{
    private readonly List<string> calls = [];

    private sealed class Probe(AgentStateID id, List<string> calls) : BaseState
    {
        public Probe as_(params (AgentConditionID, AgentStateID)[] transitions)
        {
            state_id_ = id;
            foreach (var (condition, next) in transitions)
            {
                addCondition(condition, next);
            }

            return this;
        }

        public override void onEnter() => calls.Add("enter " + id);
        public override void onExit() => calls.Add("exit " + id);
        public override void cleanup() => calls.Add("clean " + id);
        public override void fixedUpdate(AgentAndTransform? prey) { }
    }

    private sealed class Machine : AgentFSM
    {
        public override void fixedUpdate(LogicObject lo) { }
    }

    private Machine make()
    {
        Machine machine = new();
        // Leak is named as a target but no such state is added, which gives the tests a transition
        // that leads nowhere.
        machine.addState(new Probe(AgentStateID.Walk, calls).as_((AgentConditionID.ReachedAgent, AgentStateID.Attack), (AgentConditionID.LostAgent, AgentStateID.Leak)));
        machine.addState(new Probe(AgentStateID.Attack, calls).as_());
        return machine;
    }

    [Fact]
    public void The_first_state_is_current_but_not_entered()
    {
        var machine = make();
        Assert.Equal((AgentStateID.Walk, 0), (machine.CurrentStateID, calls.Count));

        // Setting the state that is already current still leaves and enters it, which is how the
        // first state gets its entry.
        machine.setCurrentStateWithID(AgentStateID.Walk);
        machine.checkCondition(AgentConditionID.ReachedAgent);
        Assert.Equal(["exit Walk", "enter Walk", "exit Walk", "enter Attack"], calls);
    }

    [Theory]
    [InlineData(AgentConditionID.SawAgent)]
    [InlineData(AgentConditionID.LostAgent)]
    public void A_transition_to_nowhere_changes_nothing(AgentConditionID condition)
    {
        Faults.Expect("failed to get state");
        // SawAgent has no transition from Walk at all and raises both faults; LostAgent leads to
        // the absent Leak and raises just the failed lookup.
        if (condition == AgentConditionID.SawAgent)
        {
            Faults.Expect("failed to obtain state");
        }

        var machine = make();
        machine.checkCondition(condition);
        Assert.Equal((AgentStateID.Walk, 0), (machine.CurrentStateID, calls.Count));
    }

    [Fact]
    public void A_destroyed_machine_is_empty()
    {
        var machine = make();
        machine.logicDestroy();
        // A second call must neither fail nor clean the states again.
        machine.logicDestroy();
        Assert.Equal(["clean Walk", "clean Attack"], calls);
        Assert.Null(machine.CurrentState);
        Assert.Null(machine.getStateWithID(AgentStateID.Attack));
    }

    [Fact]
    public void Targets_are_equal_by_monster_or_by_place()
    {
        Monster one = new(7, new MonsterBasic { moveSpeed = 1, attackRange = 1 }, KingPos.Unk, 1);
        AgentAndTransform here = new() { transformName = "a", posV2 = new V2(1, 2) };
        Assert.True(here == new AgentAndTransform { transformName = "b", posV2 = new V2(1, 2) });
        Assert.True(new AgentAndTransform { monster = one } == new AgentAndTransform { monster = one, transformPos_ = new V2(3, 4) });
        // The place is the same, but one side has a monster and the other has none, so they
        // differ.
        Assert.True(here != new AgentAndTransform { monster = one, transformPos_ = here.posV2 });
        Assert.True(here != null);
    }
}
