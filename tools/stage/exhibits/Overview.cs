/*
 * Prepares a large fight, then raises the battle's own camera, draws it back and adds the
 * components that let it be dragged and tilted. A half-transparent grid is laid near the point
 * that the camera looked at before.
 */
using Ostrel.Game;

namespace Ostrel.Stage;

public sealed class Overview : Exhibit
{
    private const float Side = 460;

    public override string About => "a whole battlefield under a free camera: drag and turn the wheel; a fine grid lies in its middle";

    public override void Show()
    {
        Ground.Prepare("battle 4v4 2 fight");
        FoWManager.hideAll(false);
        // Read before the camera is moved below, so that the grid lies where the battle had its
        // centre.
        var middle = CameraHelper.getCurrentCenter();
        var camera = CameraHelper.MainCamera!;
        camera.Object.Position += new Vector3(0, 45, -38);
        // The controller gets the field's extent as an otherwise empty object, whose scale is the
        // size: 460 by 460.
        camera.Object.Add<CameraController>().terrain_ = new SceneObject("Extent") { LocalScale = new Vector3(Side, 1, Side) };
        var tilt = camera.Object.Add<GyroscopeController>();
        Console.WriteLine(tilt.isGyroscopeSupport ? "The camera feels how the device is held." : "Not available here: a gyroscope.");

        var grid = new SceneObject("Grid") { Position = middle + new Vector3(-2.5f, 0, -2.5f) }.Add<CreatePlane>();
        (grid.mat, grid.levelYPosition) = (new Material { Shader = "Transparent", Colour = new Vector4(1, 1, 1, 0.5f) }, 0.2f);
    }
}
