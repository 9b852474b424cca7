/*
 * Drops a meteor on the king's place in a shipped map and checks that its burst appears at floor
 * height, lasts a while and leaves nothing under Emitter.Root.
 */
namespace Ostrel.Game.Tests;

public sealed class DownTrailTests
{
    [Fact]
    public void A_stone_from_the_sky_bursts_on_the_floor_around_the_king()
    {
        using ShippedMap map = new(SceneSwitcher.k1V1);
        var floor = Scenes.Any<KingLoad>().Found().m_kingPosition1.Position;
        CameraHelper.mainCameraLookAt(floor);
        Templates.Load("effects/meteor").Copy(parent: map.scene, position: floor).Need<DownTrailController>().initWithDelay(0);
        List<float> bursts = [];
        for (var frame = 0; frame < 100; frame++)
        {
            Frame.Step(0.025f);
            if (Emitter.Root.GetInTree<HitController>() is { } hit)
            {
                // One entry is made for each frame that shows a hit, so 10 to 40 entries mean 0.25
                // to 1 s of visible burst.
                bursts.Add(hit.Object.Position.Y - floor.Y);
            }
        }

        // Long enough to be seen.
        Assert.InRange(bursts.Count, 10, 40);
        Assert.All(bursts, static height => Assert.InRange(height, 0, 2));
        Assert.Empty(Emitter.Root.Children);
        EmitterEffectManager.cleanupAll();
    }
}
