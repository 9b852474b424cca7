/*
 * Starts a duel on a shipped map full of units and checks that flashes appear on both sides of the
 * duel's ground. The units must be shown before the duel starts, then two logic frames and six
 * picture frames give the particles time to arise. The particles are read into a list before the
 * managers are cleaned up, and the assertions use that list.
 */
namespace Ostrel.Game.Tests;

public sealed class PKManagerTests
{
    private const float FrameSeconds = 0.025f, WithinCamps = 60;

    [Fact]
    public void Both_sides_are_seen_to_step_onto_the_ground_of_a_duel()
    {
        using ShippedMap map = new(SceneSwitcher.k1V1);
        EffectBatcher.initManager();
        map.seat();
        map.buildEverywhere(map.battle.kind("1_nongming"));
        CameraHelper.mainCameraLookAt(App.Instance.players[0].Object.Position);
        Frame.Step(FrameSeconds);
        Frame.Step(FrameSeconds);
        Assert.NotEmpty(Agent.shown);

        map.startPK();
        map.frame();
        map.frame();
        for (var frame = 0; frame < 6; frame++)
        {
            Frame.Step(FrameSeconds);
        }

        var ground = AstarDef.v2ToV3(PKManagerLogic.pkGround, 0);
        var flashes = EffectBatcher.Root.Found().GetAllInTree<ParticleSystem>().SelectMany(read).ToList();
        EffectBatcher.cleanupManager();
        TaskManager.finiManager();
        // One flash to the west and one to the east of the ground's middle stand for the two
        // sides.
        Assert.Contains(flashes, flash => flash.Position.X < ground.X);
        Assert.Contains(flashes, flash => flash.Position.X > ground.X);
        Assert.All(flashes, flash => Assert.InRange(Vector3.Distance(ground, flash.Position), 0, WithinCamps));

        static Particle[] read(ParticleSystem system)
        {
            // Read fills an array that must be sized beforehand, here by the current count.
            var records = new Particle[system.Count];
            system.Read(records);
            return records;
        }
    }
}
