/*
 * Sets up a scene around a main camera that the caller gets back to adjust, with ground and
 * further objects made from the same coloured box.
 */
namespace Ostrel.Stage;

/// <summary>What most exhibits stand in: a camera, daylight and a green to stand on.</summary>
internal static class Studio
{
    internal static Camera Build(Vector3 eye, float pitch, float fieldOfView)
    {
        var view = new SceneObject("Camera") { Position = eye, Angles = new Vector3(pitch, 0, 0) };
        var camera = view.Add<Camera>();
        camera.IsMain = true;
        camera.FieldOfView = fieldOfView;
        new SceneObject("Daylight") { Angles = new Vector3(48, -35, 0) }.Add<Daylight>();
        // One unit high and centred at -0.5, the box has its top at y = 0, where things stand.
        Box(new Vector3(0, -0.5f, 0), new Vector3(400, 1, 400), new Vector4(0.55f, 0.72f, 0.38f, 1)).CastsShadow = false;
        return camera;
    }

    internal static MeshRenderer Box(Vector3 middle, Vector3 size, Vector4 colour)
    {
        var renderer = new SceneObject("Box") { Position = middle, LocalScale = size }.Add<MeshRenderer>();
        renderer.Mesh = Mesh.Box;
        // Each box has its own material, so recolouring one leaves the others alone.
        renderer.SharedMaterial = new Material { Colour = colour };
        return renderer;
    }
}
