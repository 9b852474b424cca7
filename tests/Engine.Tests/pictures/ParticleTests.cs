/*
 * Checks how a ParticleSystem emits, ages and limits its particles, both through Frame.Step and
 * when advanced by hand. The constructor sets ten particles a second, each living one second at
 * speed 2, and the expected numbers follow from that. Read copies the living particles into an
 * array and returns their count.
 */
namespace Ostrel.Engine.Tests;

public sealed class ParticleTests : IDisposable
{
    private readonly SceneObject source = new("Source");
    private readonly ParticleSystem system;

    public ParticleTests()
    {
        system = source.Add<ParticleSystem>();
        (system.Angle, system.Speed, system.Life, system.Rate) = (0, 2, 1, 10);
    }

    public void Dispose() => source.ReleaseNow();

    [Fact]
    public void PausedSystemsAdvanceOnlyWhenToldAndStayPaused()
    {
        system.Pause();
        Frame.Step(0.5f);
        Assert.Equal(0, system.Count);

        // The fraction of a particle is carried over: ten a second in steps of 0.025 s.
        for (var i = 0; i < 12; i++)
        {
            // Each step is worth a quarter of a particle, so twelve give 3; were the rest dropped
            // each time, there would be none.
            system.Advance(0.025f);
        }

        Assert.Equal(3, system.Count);
        Assert.True(system.Paused);
        Assert.Equal(0.3f, system.Time, 4);
        system.Clear();
        Assert.Equal((0, true), (system.Count, system.Time > 0));
    }

    [Fact]
    public void AFireBurnsAsBeforeWhenTheMachineHasSlept()
    {
        // Of an hour only the last second still shows: 10 a second × 1 s of life gives about ten.
        // They must have different ages, so some have already travelled more than 1.
        Frame.Step(3600);
        var records = new Particle[100];
        Assert.InRange(system.Read(records), 9, 11);
        Assert.True(records.Max(static particle => particle.Position.Length()) > 1);
    }

    [Fact]
    public void EmittingWakesASystemWhateverItsSettings()
    {
        (system.Emits, system.Duration, system.Looping, system.Most) = (false, 0.1f, false, 5);
        // Runs past the duration of 0.1 s, so the system has ended before it is asked to emit.
        system.Advance(1);
        system.Stop();
        source.Position = new Vector3(0, 0, 3);
        system.Space = ParticleSpace.World;
        system.Emit(9);
        // Nine were asked for, but Most allows five.
        Assert.Equal((5, true), (system.Count, system.Playing));

        source.Position = Vector3.Zero;
        Frame.Step(0.5f);
        var records = new Particle[8];
        Assert.Equal(5, system.Read(records));
        // In world space the particles don't follow the source back: they began at 3 and moved 2 ×
        // 0.5 s = 1 further.
        Assert.Equal(4, records[0].Position.Z, 3);
        Assert.Equal(0.5f, records[0].Remaining, 3);
        // After 1.1 s in all the particles have outlived their second, and the system ends with
        // them.
        Frame.Step(0.6f);
        Assert.Equal((0, false), (system.Count, system.Playing));
    }

    [Fact]
    public void ReplacedRecordsAreTheParticlesUpToTheMostAllowed()
    {
        system.Pause();
        var records = Enumerable.Range(0, 8).Select(i => new Particle { Position = new Vector3(i, 0, 0), Remaining = 1, StartLife = 1 }).ToArray();
        system.Most = 8;
        // The first call may allocate room for eight; the second, measured below, must manage
        // without.
        system.Replace(records, 8);
        system.Most = 3;
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        system.Replace(records, 8);
        var read = system.Read(records);
        Assert.Equal(bytes, GC.GetAllocatedBytesForCurrentThread());
        Assert.Equal((3, 2), (read, (int)records[2].Position.X));
    }
}
