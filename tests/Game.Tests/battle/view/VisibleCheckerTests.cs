/*
 * Checks that a VisibleChecker calls back once when its body comes into the camera's picture and
 * once when it leaves.
 */
namespace Ostrel.Game.Tests;

public sealed class VisibleCheckerTests
{
    [Fact]
    public void Who_waits_for_a_body_hears_it_come_into_the_picture_and_leave()
    {
        using ShippedMap map = new(SceneSwitcher.k1V1);
        var seen = CameraHelper.getCurrentCenter();
        // The body starts 300 beside the centre of the picture, so the first frame must report
        // nothing.
        var body = new SceneObject("Body", map.scene) { Position = seen + new Vector3(300, 0, 0) };
        body.Add<MeshRenderer>().Mesh = Mesh.Box;
        var checker = body.Add<VisibleChecker>();
        List<string> heard = [];
        (checker.onVisible, checker.onInvisible) = (() => heard.Add("comes"), () => heard.Add("goes"));
        Frame.Step(0.03f);
        Assert.Empty(heard);

        body.Position = seen;
        Frame.Step(0.03f);
        Frame.Step(0.03f);
        Assert.Equal(["comes"], heard);
        Assert.True(checker.isVisible);

        body.Active = false;
        // No frame runs in between: switching the body off reports it at once.
        Assert.Equal(["comes", "goes"], heard);
    }
}
