/*
 * Tests how an Emitter carries an attack from the swing to the hit, frame by frame, against a
 * Monster standing 12 ahead on the Z axis. A test gets its emitter from arm, starts it with
 * excuteAttack and lets time pass through run. What the attack makes is then read from the
 * children of Emitter.Root. That root is static and outlives a test, so Dispose clears it with
 * EmitterEffectManager.cleanupAll.
 */
namespace Ostrel.Game.Tests;

public sealed class AttackEffectTests : IDisposable
{
    private const float FrameSeconds = 0.025f;

    private readonly TestBattle battle = new(TestBattle.FightStep);
    private readonly SceneObject unit = new("Unit");
    private readonly Monster target;

    public AttackEffectTests()
    {
        target = battle.put(battle.kind("target"));
        target.transformPosition = new Vector3(0, 0, 12);
    }

    public void Dispose()
    {
        EmitterEffectManager.cleanupAll();
        unit.ReleaseNow();
        battle.Dispose();
    }

    /// <summary>
    /// The checks fall at 0.2 s, 0.6 s and 1 s. At 0.2 s the shot exists but has not moved and has
    /// no enabled renderer; at 0.6 s it can be seen; by 1 s a hit has taken its place at X 5, where
    /// the target went, not at X 0, where it stood when the attack began.
    /// </summary>
    [Fact]
    public void A_shot_leaves_after_the_swing_follows_its_target_and_ends_in_a_hit()
    {
        var emitter = arm("shot_fire_", "shoot_trail_prefab_");
        emitter.excuteAttack(target);
        var shot = Assert.Single(Emitter.Root.Children);
        var start = shot.Position;
        run(0.2f);
        Assert.Equal(start, shot.Position);
        Assert.Empty(bodies());

        // The target walks aside while the shot is on its way.
        run(0.4f);
        Assert.NotEmpty(bodies());
        target.transformPosition = new Vector3(5, 0, 12);
        run(0.4f);
        var hit = Assert.Single(Emitter.Root.Children);
        Assert.NotNull(hit.Get<HitController>());
        Assert.Equal(5, hit.Position.X, 0.01);

        run(0.6f);
        Assert.Empty(Emitter.Root.Children);

        // The next attack needs no new objects.
        emitter.excuteAttack(target);
        Assert.Same(shot, Assert.Single(Emitter.Root.Children));

        IEnumerable<Renderer> bodies() => shot.GetAllInTree<Renderer>().Where(static body => body.Enabled);
    }

    /// <summary>
    /// Distance and time are the same in both cases, so the play speed alone decides: after 0.35 s,
    /// which is 14 frames, the shot is still on its way at Normal and has struck at Quadruple.
    /// </summary>
    [Theory]
    [InlineData(FrameManager.PlaySpeed.Normal, false)]
    [InlineData(FrameManager.PlaySpeed.Quadruple, true)]
    public void Shots_keep_up_with_a_record_that_plays_faster(FrameManager.PlaySpeed speed, bool hasStruck)
    {
        battle.manager._replay = true;
        FrameManager.playSpeed = speed;
        target.transformPosition = new Vector3(0, 0, 20);
        var emitter = arm("shot_fire_", "shoot_trail_prefab_");
        emitter.setSpeedScale(0);
        emitter.excuteAttack(target);
        run(0.35f);
        Assert.Equal(hasStruck, Emitter.Root.Children.Any(static effect => effect.Get<HitController>() != null));
    }

    [Fact]
    public void The_stepping_thread_brings_shots_to_their_target()
    {
        ThreadStepper.startRun();
        arm("shot_fire_", "shoot_trail_prefab_").excuteAttack(target);
        var shot = Assert.Single(Emitter.Root.Children);
        var highest = 0f;
        // The sleep gives the stepping thread real time to work between frames, and the limit of
        // 500 frames turns a shot that never arrives into a failure instead of an endless loop.
        for (var frame = 0; shot.Active; frame++)
        {
            Assert.True(frame < 500, $"stuck at {shot.Position}");
            run(FrameSeconds);
            Thread.Sleep(10);
            highest = Math.Max(highest, shot.Position.Y);
        }

        // Comes ahead of the last checks, so a failure in them doesn't leave the run going.
        ThreadStepper.stopRun();
        Assert.True(highest > 1.5f);
        Assert.Equal(12, Assert.Single(Emitter.Root.Children).Position.Z);
    }

    [Fact]
    public void A_blow_shows_one_hit_at_the_target()
    {
        arm("blow_", "shoot_prefab_").excuteAttack(target);
        List<SceneObject> hits = [];
        for (var time = 0f; time < 1.5f; time += FrameSeconds)
        {
            run(FrameSeconds);
            hits.AddRange(Emitter.Root.Children.Where(effect => effect.Get<HitController>() != null));
        }

        // A hit is gathered again in each frame that shows it, so Distinct has to come before the
        // count.
        Assert.Equal(12, Assert.Single(hits.Distinct()).Position.Z);
        Assert.Empty(Emitter.Root.Children);
    }

    [Fact]
    public void Lightning_reaches_from_the_hand_to_the_ground_below_its_target()
    {
        arm("thunder_", "shoot_prefab_").excuteAttack(target);
        var bolt = Assert.Single(Emitter.Root.Children);
        for (var time = 0f; time < 1 && bolt.GetAllInTree<LineRenderer>().Count == 0; time += FrameSeconds)
        {
            run(FrameSeconds);
        }

        var lines = bolt.GetAllInTree<LineRenderer>();
        Assert.Equal(3, lines.Count);
        Assert.All(lines, line => Assert.Equal([bolt.Position, target.transformPosition], line.Points));
        run(0.8f);
        Assert.Empty(Emitter.Root.Children);
    }

    [Fact]
    public void A_stone_from_the_sky_strikes_together_with_the_blow()
    {
        arm("stone_", "down_trail_prefab").excuteAttack(target);
        Dictionary<SceneObject, float> struck = [];
        var highest = 0f;
        for (var time = 0f; time < 1.5f; time += FrameSeconds)
        {
            run(FrameSeconds);
            foreach (var effect in Emitter.Root.Children)
            {
                highest = Math.Max(highest, effect.Position.Y);
                if (effect.Get<HitController>() != null)
                {
                    // TryAdd keeps the time at which a hit was first seen; later frames find its
                    // key taken and change nothing.
                    struck.TryAdd(effect, time);
                }
            }
        }

        Assert.True(highest > 10);
        Assert.Equal([12, 12], struck.Keys.Select(static hit => hit.Position.Z));
        // Both hits must begin within 0.1 s of each other, which is four frames.
        Assert.InRange(struck.Values.Max() - struck.Values.Min(), 0, 0.1f);
        Assert.Empty(Emitter.Root.Children);
    }

    private static void run(float seconds)
    {
        // Summing floats can end just short of the goal and cost one frame too many; the margin of
        // 0.001 prevents that, so 0.2 s gives exactly 8 frames.
        for (var time = 0f; time < seconds - 0.001f; time += FrameSeconds)
        {
            Frame.Step(FrameSeconds);
        }
    }

    /// <summary>The weapon of the first shipped kind that sends such an effect.</summary>
    private Emitter arm(string effect, string field)
    {
        var folder = Path.Combine(Device.AssetFolder, "effects/units");
        // GetFiles promises no order, so the ordinal sort makes the choice the same on each
        // machine. The text is matched up to the start of the effect's name: "blow_" finds any
        // effect beginning so. First throws if no file fits.
        var kind = Directory.GetFiles(folder).Order(StringComparer.Ordinal).First(file => File.ReadAllText(file).Contains($"{field} template effects/attack/{effect}"));
        return Templates.Load("effects/units/" + Path.GetFileNameWithoutExtension(kind)).Copy(parent: unit).GetInTree<Emitter>().Found();
    }
}
