/*
 * Checks how copies of a scene object are pooled: CreatePool fills the pool, Spawn takes from it
 * before it makes new copies, and Recycle puts them back. The pools are shared by the whole
 * process, so Dispose releases them all before it destroys the prototype.
 */
namespace Ostrel.Game.Tests;

public sealed class ObjectPoolTests : IDisposable
{
    private readonly SceneObject prototype = new("arrow") { LocalPosition = new Vector3(1, 0, 0) };

    public void Dispose()
    {
        ObjectPool.ReleaseAll();
        prototype.ReleaseNow();
    }

    [Fact]
    public void CopiesComeFromThePoolFirst()
    {
        prototype.CreatePool(1);
        var pooled = Assert.Single(ObjectPool.instance.Object.Children);
        Assert.False(pooled.Active);
        Assert.True(prototype.Active);

        var first = prototype.Spawn(new Vector3(5, 0, 0), Space.Turn(0, 90, 0), false);
        var second = prototype.Spawn(false);
        Assert.Same(pooled, first);
        // The prototype's own offset (1, 0, 0) is turned by 90 degrees to (0, 0, -1) and added to
        // the position asked for.
        Assert.True(Vector3.Distance(new Vector3(5, 0, -1), first.Position) < 1e-5f);
        Assert.False(first.Active);
        Assert.True(second.Active);
        Assert.True(ObjectPool.IsSpawned(second));

        // Destroyed while still spawned; RecycleAll has to cope with that and return only the
        // second copy.
        first.ReleaseNow();
        prototype.RecycleAll();
        Assert.Equal([second], ObjectPool.instance.Object.Children);
        Assert.Same(second, prototype.Spawn(true));
    }

    [Fact]
    public void ForgottenAndForeignCopiesAreDestroyed()
    {
        var foreign = new SceneObject();
        foreign.Recycle();
        prototype.CreatePool();
        var spawned = prototype.Spawn(true);
        ObjectPool.ReleaseAll();
        Assert.False(ObjectPool.IsSpawned(spawned));
        spawned.Recycle();
        // Recycle leaves the destruction to the frame, so one has to pass before the check.
        Frame.Step(0.02f);
        Assert.False(foreign.Alive() || spawned.Alive());
    }

    [Fact]
    public void RoundingDownToThousandths()
    {
        Assert.Equal(1.234f, MathHelper.Floor3(1.23456f), 5);
        // Rounds towards minus infinity; cutting off digits would give -1.234.
        Assert.Equal(-1.235f, MathHelper.Floor3(-1.23456f), 5);
    }
}
