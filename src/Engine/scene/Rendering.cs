/*
 * Declares what drawing and animating work with: Mesh, Material and ClipState are plain holders of
 * data, while the renderer, the camera and the animation are components that sit on scene objects.
 */
namespace Ostrel.Engine;

/// <summary>
/// A class, so whoever holds the same mesh sees a change to it. The arrays start empty, not null,
/// and can be looped over at once; nothing here keeps their lengths in step.
/// </summary>
public sealed class Mesh
{
    public Vector3[] Positions = [];
    public Vector3[] Normals = [];
    public Vector2[] TextureCoordinates = [];
    public Vector4[] Colours = [];
    public int[] Triangles = [];
    public string Name = "";
}

public sealed class Material
{
    public string Name = "";
    public string Shader = "";
}

/// <summary>Draws a mesh. Its world bounds are right at once, also while it is off.</summary>
public class MeshRenderer : Component
{
    /// <summary>
    /// Null until it is set, as is the material, so readers must check both.
    /// </summary>
    public Mesh? Mesh;
    public Material? SharedMaterial;
    public Bounds WorldBounds => throw new NotImplementedException();
}

/// <summary>A view of the scene; also converts between screen, viewport and world.</summary>
public sealed class Camera : Component
{
    /// <summary>
    /// May be null by its type; test it before use.
    /// </summary>
    public static Camera? Main => throw new NotImplementedException();
    public float FieldOfView = 60;
    public Vector3 WorldToViewport(Vector3 point) => throw new NotImplementedException();
    public Vector3 WorldToScreen(Vector3 point) => throw new NotImplementedException();
    public Vector3 ScreenToWorld(Vector3 point) => throw new NotImplementedException();
    public Ray ScreenRay(Vector2 point) => throw new NotImplementedException();
}

/// <summary>Plays the named clips of a model.</summary>
public sealed class ModelAnimation : Component
{
    /// <summary>
    /// The type allows null, so check the state before setting its speed or time.
    /// </summary>
    public ClipState? this[string clip] => throw new NotImplementedException();
    public void Play(string clip) => throw new NotImplementedException();
    public void CrossFade(string clip, float seconds = 0.3f) => throw new NotImplementedException();
    public void CrossFadeQueued(string clip, float seconds = 0.3f) => throw new NotImplementedException();
    public void Stop() => throw new NotImplementedException();
    public bool IsPlaying(string clip) => throw new NotImplementedException();
}

public sealed class ClipState
{
    public string Name = "";
    public float Speed = 1;
    /// <summary>
    /// Starts at 0, so dividing Time by it in a fresh state gives NaN.
    /// </summary>
    public float Length;
    public float Time;
    public bool Loop;
}
