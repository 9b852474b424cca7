/*
 * Checks that MonoSingleton makes its instance on first use, drops a second one within a frame,
 * and starts each accepted one once.
 */
namespace Ostrel.Game.Tests;

public class MonoSingletonTests
{
    public sealed class Only : MonoSingleton<Only>
    {
        public int inits;

        public override void Init() => inits++;
    }

    [Fact]
    public void One_instance_stays_and_starts_once()
    {
        var first = Only.Instance;
        Assert.Equal("Temp Instance of Only", first.Object.Name);

        var second = new SceneObject("second").Add<Only>();
        Frame.Step(0.1f);

        Assert.False(second.Alive());
        Assert.Same(first, Only.Instance);
        Assert.Equal(1, first.inits);

        // With the first one gone its place is free, so Instance must now find the placed object
        // and not make another.
        first.Object.ReleaseNow();
        var placed = new SceneObject("placed").Add<Only>();
        Assert.Same(placed, Only.Instance);
        Assert.Equal(1, placed.inits);
        placed.Object.ReleaseNow();
    }
}
