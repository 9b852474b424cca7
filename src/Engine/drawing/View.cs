/*
 * Gathers a camera's matrices and axes, the light and an optional shadow map, and hands them to
 * shader programs. The camera's values are taken once, in the constructor, so a view keeps them
 * even if the camera moves on. Use sets what is common to all; UseLit and DrawSky begin with it
 * and add shadows and bones, or the sky's own values and its draw call.
 */
using Silk.NET.OpenGL;

namespace Ostrel.Engine;

/// <summary>What all programs have to know of the camera that is drawing, and of the light.</summary>
internal readonly struct View
{
    private const int ShadowUnit = 1;
    private const int PaletteUnit = 2;

    private readonly Daylight light;
    private readonly ShadowMap? shadows;
    private readonly Matrix4x4 view, projection;

    internal bool Shaded => shadows != null;
    /// <summary>
    /// Also guards the division in Use: an end at or before the start means no haze.
    /// </summary>
    internal bool Hazy => light.HazeEnd > light.HazeStart;
    internal Vector3 Eye { get; }
    internal Vector3 Right { get; }
    internal Vector3 Up { get; }
    internal Vector3 Forward { get; }
    internal Matrix4x4 ToClip { get; }

    internal View(Camera camera, Daylight light, ShadowMap? shadows)
    {
        this.light = light;
        this.shadows = shadows;
        (view, projection) = (camera.ViewMatrix, camera.Projection);
        // Vectors are rows, so the view comes first and the projection second.
        ToClip = view * projection;
        var thing = camera.Object;
        (Eye, Right, Up, Forward) = (thing.Position, thing.Right, thing.Up, thing.Forward);
    }

    /// <summary>Starts to use a program with the values that "light.glsl" asks for.</summary>
    internal void Use(ShaderProgram program)
    {
        program.Use();
        program.Set("toClip", ToClip);
        program.Set("eye", Eye);
        // Negated, because the light's forward axis points the way its rays travel.
        program.Set("toSun", -light.Object.Forward);
        program.Set("sunLight", Linear(light.Sun));
        program.Set("skyLight", Linear(light.Sky));
        program.Set("groundLight", Linear(light.Ground));
        program.Set("haze", Linear(light.Horizon));
        // The start and the inverse of the length: haze from 50 to 150 gives (50, 0.01). Without
        // haze both are 0.
        program.Set("hazeRange", Hazy ? new Vector2(light.HazeStart, 1 / (light.HazeEnd - light.HazeStart)) : default);
        program.Set("picture", 0);
    }

    internal void UseLit(ShaderProgram program, BonePalette palette)
    {
        Use(program);
        program.Set("shadows", ShadowUnit);
        program.Set("shadowTexel", new Vector2(1f / ShadowMap.Size));
        // Without a shadow map the depth, the bias and the matrix are all zero, and nothing is
        // bound to the shadow unit.
        program.Set("shadowDepth", shadows == null ? 0 : light.Shadow);
        // Two texels; a missing map makes the whole product null, which then becomes 0.
        program.Set("shadowBias", shadows?.TexelSize * 2 ?? 0);
        program.Set("toShadow", shadows?.ToMap ?? default);
        program.Set("palette", PaletteUnit);
        palette.Bind(PaletteUnit);
        shadows?.Bind(ShadowUnit);
    }

    internal void DrawSky(ShaderProgram program)
    {
        // Without the eye's place in it the matrix leads back to directions.
        Matrix4x4.Invert(view with { M41 = 0, M42 = 0, M43 = 0 } * projection, out var fromClip);
        Use(program);
        program.Set("fromClip", fromClip);
        program.Set("zenith", Linear(light.Zenith));
        GraphicsCard.Gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        GraphicsCard.DrawCalls++;
    }

    /// <summary>
    /// Squaring stands in for the exact conversion from screen colours to linear light: 0.5 becomes
    /// 0.25. Alpha is dropped.
    /// </summary>
    private static Vector3 Linear(Vector4 colour) => new(colour.X * colour.X, colour.Y * colour.Y, colour.Z * colour.Z);
}
