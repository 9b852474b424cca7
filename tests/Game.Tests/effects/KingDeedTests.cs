/*
 * Tests the effects a king's deeds set off, using emitters found by name below a copy of his
 * shipped template. A test sets an emitter's times or target, starts it with post or trigger, lets
 * frames pass through run and looks at the children of Emitter.Root. The constructor hangs the
 * template on the king, so find works from the start and Dispose releases both together.
 */
namespace Ostrel.Game.Tests;

public sealed class KingDeedTests : IDisposable
{
    private const float FrameSeconds = 0.025f;

    private readonly TestBattle battle = new(TestBattle.FightStep);
    private readonly SceneObject king = new("King") { Position = new Vector3(0, 4, 0) };
    private readonly KingTrailTarget target = new SceneObject("Target") { Position = new Vector3(0, 5, 16) }.Add<KingTrailTarget>();

    public KingDeedTests() => Templates.Load("effects/king/blue").Copy(parent: king);

    public void Dispose()
    {
        target.Object.ReleaseNow();
        king.ReleaseNow();
        EmitterEffectManager.cleanupAll();
        battle.Dispose();
    }

    [Fact]
    public void A_deed_waits_for_the_arm_and_shows_as_long_as_it_says()
    {
        Faults.Expect("Invalid speed:10.5");
        var treatment = find("TreatEmitter");
        (treatment.m_startTime, treatment.m_time) = (1, 2);
        // The first speed is refused with the expected fault. At speed 2 the start time of 1
        // becomes 0.5 s and the duration of 2 becomes 1 s, so the effect is absent at 0.4 s, there
        // at 0.6 s and gone at 1.6 s.
        treatment.setSpeed(10.5f);
        treatment.setSpeed(2);
        treatment.post(false, null);
        run(0.4f);
        Assert.Empty(Emitter.Root.Children);
        run(0.2f);
        Assert.Single(Emitter.Root.Children);
        run(1);
        Assert.Empty(Emitter.Root.Children);
    }

    [Fact]
    public void A_sacrifice_goes_on_until_it_is_closed()
    {
        var sacrifice = find("ImmoEmitter");
        sacrifice.m_time = 0.5f;
        sacrifice.trigger(true, null);
        // Eight times 0.3 s is 2.4 s, far beyond the m_time of 0.5, so only close can be what ends
        // it.
        for (var i = 0; i < 8; i++)
        {
            run(0.3f);
            Assert.Single(Emitter.Root.Children);
        }

        sacrifice.close();
        run(1);
        Assert.Empty(Emitter.Root.Children);
    }

    [Fact]
    public void His_shot_flies_to_where_its_target_stood_and_leaves_nothing_behind()
    {
        var arm = find("AttackTrialEmitter_far");
        arm.m_target = target;
        arm.trigger(false, null);
        run(FrameSeconds);
        var shot = Assert.Single(Emitter.Root.Children);
        // Noted before the target jumps aside by 9; shot and hit must both end here.
        var place = target.Object.Position;
        target.Object.Position += new Vector3(9, 0, 0);
        run(0.8f);
        Assert.Equal(0, Vector3.Distance(place, shot.Position), 0.01);
        var hit = Assert.Single(Emitter.Root.Children, effect => effect != shot);
        Assert.Equal(place, hit.Position);
        run(2);
        Assert.Empty(Emitter.Root.Children);
    }

    private KingEmit find(string name) => king.Below(name).Found().Need<KingEmit>();

    private static void run(float seconds)
    {
        for (var time = 0f; time < seconds - 0.001f; time += FrameSeconds)
        {
            Frame.Step(FrameSeconds);
        }
    }
}
