/*
 * Checks when a Tween moves, waits and tells that it has finished. The constructor sets up a
 * TweenPosition to x = 100 within 1 s, stops it and counts its Finished events. The tests then
 * play it and let time pass in steps of 0.1 s.
 */
namespace Ostrel.Engine.Tests;

public sealed class TweenTests : IDisposable
{
    private readonly SceneObject thing = new("Thing");
    private readonly TweenPosition tween;
    private int finished;

    public TweenTests()
    {
        tween = thing.Add<TweenPosition>();
        (tween.To, tween.Duration) = (new Vector3(100, 0, 0), 1);
        tween.Stop();
        tween.Finished.Add(() => finished++);
        Frame.Step(0.1f);
    }

    public void Dispose() => thing.ReleaseNow();

    private static void Wait(float seconds)
    {
        // The margin of half a step keeps rounding from adding a step: 0.5 s gives five, at 0 to
        // 0.4.
        for (var time = 0f; time < seconds - 0.05f; time += 0.1f)
        {
            Frame.Step(0.1f);
        }
    }

    [Fact]
    public void EachPlayThatReachesItsEndTellsOnceAndLater()
    {
        tween.PlayForward();
        Wait(0.5f);
        Assert.InRange(thing.LocalPosition.X, 1, 99);
        tween.PlayForward();
        Wait(1.5f);
        Assert.Equal((100, 1), (thing.LocalPosition.X, finished));

        // It stands there already.
        tween.PlayForward();
        // Finished is not raised within the call but in a later frame, so a caller can still add a
        // handler.
        Assert.Equal(1, finished);
        Wait(0.3f);
        Assert.Equal(2, finished);

        tween.PlayReverse();
        Wait(2);
        Assert.Equal((0, 3), (thing.LocalPosition.X, finished));
    }

    [Fact]
    public void WaitsWhileItsObjectIsHidden()
    {
        tween.Delay = 0.3f;
        tween.PlayForward();
        thing.Active = false;
        Wait(3);
        Assert.Equal((0, 0), (thing.LocalPosition.X, finished));
        thing.Active = true;
        Wait(0.2f);
        // The hidden 3 s don't count towards the delay, and 0.2 s is still less than 0.3 s.
        Assert.Equal(0, thing.LocalPosition.X);
        Wait(1.5f);
        Assert.Equal(1, finished);
    }

    [Fact]
    public void AGroupPlaysTogether()
    {
        var other = new SceneObject("Other", thing).Add<TweenScale>();
        (other.Group, other.To, other.Duration) = (2, new Vector3(3), 0.2f);
        other.Stop();
        other.Object.Active = false;
        Tween.RestartAll(thing, group: 2, hiddenToo: false);
        // The tween in group 2 is hidden and passed over, and the other one is in another group.
        Assert.False(other.Playing || tween.Playing);
        Tween.RestartAll(thing, group: 2);
        Assert.True(other.Playing && !tween.Playing);
    }
}
