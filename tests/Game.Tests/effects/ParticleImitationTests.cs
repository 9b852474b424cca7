namespace Ostrel.Game.Tests;

public sealed class ParticleImitationTests : IDisposable
{
    private const float FrameSeconds = 0.025f;

    private readonly SceneObject field = new("Field");

    public void Dispose()
    {
        field.ReleaseNow();
        BatcherManager.resetBatchers();
    }

    [Theory]
    [InlineData(10, 40)]
    [InlineData(2.5f, 64)]
    [InlineData(0.5f, 0)]
    public void What_goes_on_for_ever_is_recorded_until_it_repeats(float rate, int last)
    {
        var system = template($"Rate {rate}").Copy(parent: field).GetInTree<ParticleSystem>();
        ParticleStepper stepper = new(system.Found());
        Assert.Equal(last, stepper.MaxID);
        Assert.NotNull(stepper.at(last, false));
        Assert.Null(stepper.at(last + 5, false));
        // When repeating, the step after the last one continues from the start: with a last step
        // of 40, step 45 is the very object of step 5. A record whose last step is 0 has a single
        // state, which every later step returns.
        Assert.Same(stepper.at(last > 0 ? 5 : 0, false), stepper.at(last + 5, true));
    }

    [Fact]
    public void A_burst_comes_once_for_each_blow_where_it_struck()
    {
        var flash = template("Looping no; Duration 0.5; Life 1; Rate 50; Most 30; Speed 0");
        ExplodeParticleBatcher near = strike(flash, 0), far = strike(flash, 100);
        run(0.3f);
        var system = Assert.Single(PrewarmOptimizer.Instance.Object.GetAllInTree<ParticleSystem>());
        // Each blow shows the 30 particles that its template allows at most, hence 60. The centre
        // between blows at 0 and 100 is 50, doubled to 100.
        Assert.Equal((60, 100), (system.Count, system.Need<Renderer>().WorldBounds.Centre.X * 2));

        // It is over, and the next one is a new one.
        run(1);
        Assert.Equal(0, system.Count);
        // Calling initComponent again on the same blow starts a fresh burst of 30; the other blow,
        // already over, adds nothing.
        near.initComponent();
        run(0.1f);
        Assert.Equal(30, system.Count);
        far.Object.Active = near.Object.Active = false;
        run(0.1f);
        Assert.Equal(0, system.Count);
    }

    [Fact]
    public void What_is_no_particles_each_blow_has_for_itself()
    {
        var ice = Templates.Parse("object Ice\n    object Block\n        position 0 2 0\n        MeshRenderer\n            Mesh box\n", "ice");
        ExplodeParticleBatcher first = strike(ice, 0), second = strike(ice, 5);
        // The block sits 2 above its template's root and the blow stands at X 5, so the copy is at
        // (5, 2, 0).
        Assert.Equal(new Vector3(5, 2, 0), Assert.Single(second.Object.GetAllInTree<MeshRenderer>()).Object.Position);
        second.resetComponent(false);
        Assert.Empty(second.Object.GetAllInTree<MeshRenderer>());
        Assert.Single(first.Object.GetAllInTree<MeshRenderer>());

        // A template without parts is shown as it is.
        var whole = strike(Templates.Parse("object Box\n    MeshRenderer\n        Mesh box\n", "box"), 0);
        Assert.Single(whole.Object.GetAllInTree<MeshRenderer>());
    }

    [Fact]
    public void Shots_leave_a_wake_that_outlives_them()
    {
        var shot = template("Space World; Rate 40; Life 0.5; Speed 0");
        MotionParticleBatcher first = fly(shot, 0), second = fly(shot, 50);
        var system = Assert.Single(MotionOptimizer.Instance.Object.GetAllInTree<ParticleSystem>());
        move(0.3f, first, second);
        // Shots at X 0 and 50 draw into one system, so its bounds span about 50.
        Assert.Equal(50, system.Need<Renderer>().WorldBounds.Size.X, 5f);
        first.Enabled = second.Enabled = false;
        run(0.1f);
        Assert.True(system.Count > 0);
        // By now 0.7 s have passed since the shots ended, more than the 0.5 s a particle lives.
        run(0.6f);
        Assert.Equal(0, system.Count);
    }

    [Fact]
    public void Sparks_around_a_shot_move_along_and_end_with_it()
    {
        var shot = template("Space Local; Rate 40; Life 0.5; Speed 0");
        MotionParticleBatcher first = fly(shot, 0), second = fly(shot, 50);
        var system = Assert.Single(MotionOptimizer.Instance.Object.GetAllInTree<ParticleSystem>());
        move(0.3f, first, second);
        var bounds = system.Need<Renderer>().WorldBounds;
        // After 12 frames of 0.5 the shot is at Z 6, and the cloud must be centred there. Its
        // length equals its height, so nothing trails behind.
        Assert.Equal((first.Object.Position.Z, 0), (bounds.Centre.Z, bounds.Size.Z - bounds.Size.Y), tolerant);
        var both = system.Count;
        second.Enabled = false;
        run(FrameSeconds);
        // Only the particles of the first shot may remain after a single frame; the extra 1 allows
        // for an uneven split between the two.
        Assert.InRange(system.Count, 1, both / 2 + 1);
        first.Enabled = false;
        run(FrameSeconds);
        Assert.Equal(0, system.Count);
    }

    /// <summary>
    /// Compares pairs of floats number by number, each to within 0.01, since bounds are sums with
    /// rounding.
    /// </summary>
    private static readonly IEqualityComparer<(float, float)> tolerant =
        EqualityComparer<(float, float)>.Create(static (a, b) => Math.Abs(a.Item1 - b.Item1) < 0.01f && Math.Abs(a.Item2 - b.Item2) < 0.01f);

    /// <summary>
    /// Fields are parted by "; " and each becomes one line, indented deep enough to belong to the
    /// ParticleSystem: "Rate 40; Speed 0" gives two lines.
    /// </summary>
    private static SceneObject template(string fields) => Templates.Parse(
        "object Effect\n    object Sparks\n        ParticleRenderer\n        ParticleSystem\n" + string.Concat(fields.Split("; ").Select(static field => $"            {field}\n")), "effect");

    private ExplodeParticleBatcher strike(SceneObject template, float x)
    {
        var blow = new SceneObject("Blow", field) { Position = new Vector3(x, 0, 0) }.Add<ExplodeParticleBatcher>();
        (blow.prefab_, blow.IsFixedImitator) = (template, false);
        // The template has to be set before this call, which builds the burst from it.
        blow.initComponent();
        return blow;
    }

    private MotionParticleBatcher fly(SceneObject template, float x)
    {
        var shot = new SceneObject("Shot", field) { Position = new Vector3(x, 0, 0) }.Add<MotionParticleBatcher>();
        shot.bullet_prefab_ = template;
        shot.resetComponent();
        return shot;
    }

    private static void move(float seconds, params ReadOnlySpan<MotionParticleBatcher> shots)
    {
        for (var time = 0f; time < seconds - 0.001f; time += FrameSeconds)
        {
            foreach (var shot in shots)
            {
                shot.Object.Position += new Vector3(0, 0, 0.5f);
            }

            Frame.Step(FrameSeconds);
        }
    }

    private static void run(float seconds) => move(seconds);
}
