namespace Ostrel.Engine.Tests;

public class EffortTests
{
    [Fact]
    public void ASlowMachineLosesSmoothEdgesThenShadowsAndGetsThemBackWhenThereIsTime()
    {
        var effort = new Effort();
        draw(4, 90, 90, 4, 4);
        Assert.Equal((Screen.Samples, true), (effort.Samples, effort.Shadows));

        draw(40, 40, 9, 40, 40);
        Assert.Equal((1, true), (effort.Samples, effort.Shadows));
        draw(20, 20, 20, 20, 20);
        Assert.Equal((1, false), (effort.Samples, effort.Shadows));

        // What just fits in would not any more with something added.
        draw(10, 10, 10, 10, 10);
        Assert.False(effort.Shadows);
        draw(2, 2, 2, 2, 2);
        draw(2, 2, 2, 2, 2);
        Assert.Equal((Screen.Samples, true), (effort.Samples, effort.Shadows));

        void draw(params double[] times) => Array.ForEach(times, effort.Judge);
    }
}
