/*
 * Checks how Effort gives up smooth edges and then shadows when frames take long, and brings them
 * back in the opposite order when frames get quick. Draw passes five times to Judge, repeating its
 * arguments as needed, and AssertShown compares the resulting samples and shadows. Effort carries
 * its state from one Draw to the next, so the order of the calls matters.
 */
namespace Ostrel.Engine.Tests;

public class EffortTests
{
    private readonly Effort effort = new();

    [Fact]
    public void ASlowMachineLosesSmoothEdgesThenShadowsAndGetsThemBackWhenThereIsTime()
    {
        // Two slow frames among five cost nothing, though their mean is 38.4. One quick frame
        // among four slow ones, below, doesn't save the edges either.
        Draw(4, 90, 90, 4, 4);
        AssertShown(edges: true, shadows: true);

        Draw(40, 40, 9, 40, 40);
        AssertShown(edges: false, shadows: true);
        Draw(20);
        AssertShown(edges: false, shadows: false);

        Draw(20);
        Assert.False(effort.Sharp);
        Draw(10);
        Draw(5);
        Assert.True(effort.Sharp);

        // What just fits in would not any more with something added.
        Draw(10);
        AssertShown(edges: false, shadows: false);
        Draw(5);
        AssertShown(edges: false, shadows: true);
        Draw(5);
        AssertShown(edges: true, shadows: true);

        // Once is enough.
        Draw(16);
        Draw(1);
        Draw(1);
        AssertShown(edges: false, shadows: true);
    }

    [Fact]
    public void WhatCostsMuchNeedsMuchTimeToComeBack()
    {
        // Here 4 is too slow to bring the edges back, though 5 was enough above, and only 2 does
        // it.
        Draw(40);
        Draw(8);
        Draw(4);
        AssertShown(edges: false, shadows: true);
        Draw(2);
        AssertShown(edges: true, shadows: true);
    }

    private void Draw(params double[] times)
    {
        for (var i = 0; i < 5; i++)
        {
            effort.Judge(times[i % times.Length]);
        }
    }

    private void AssertShown(bool edges, bool shadows) => Assert.Equal((edges ? Screen.Samples : 1, shadows), (effort.Samples, effort.Shadows));
}
