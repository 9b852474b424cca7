using Silk.NET.OpenGL;

namespace Ostrel.Engine;

/// <summary>How far the sun's light reaches, over the part of the field that a camera sees.</summary>
internal sealed class ShadowMap
{
    internal const int Size = 2048;

    /// <summary>The map's area grows by such a part at a time, so that shadow edges hold still while things move.</summary>
    private const float Growth = 1.25f;

    /// <summary>Light comes back towards the map's edge, which must not touch any shadow.</summary>
    private const float Margin = 1.12f;

    private readonly uint texture;
    private readonly uint target;

    /// <summary>From the world into the map, all axes from 0 to 1.</summary>
    internal Matrix4x4 ToMap { get; private set; }
    internal Matrix4x4 ToClip { get; private set; }

    /// <summary>In the world.</summary>
    internal float TexelSize { get; private set; }

    internal unsafe ShadowMap()
    {
        var gl = GraphicsCard.Gl;
        texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.DepthComponent16, Size, Size, 0, PixelFormat.DepthComponent, PixelType.UnsignedShort, null);
        Set(TextureParameterName.TextureMinFilter, GLEnum.Linear);
        Set(TextureParameterName.TextureMagFilter, GLEnum.Linear);
        Set(TextureParameterName.TextureCompareMode, GLEnum.CompareRefToTexture);
        Set(TextureParameterName.TextureCompareFunc, GLEnum.Lequal);
        Set(TextureParameterName.TextureWrapS, GLEnum.ClampToEdge);
        Set(TextureParameterName.TextureWrapT, GLEnum.ClampToEdge);

        target = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, target);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, TextureTarget.Texture2D, texture, 0);
        gl.DrawBuffer(DrawBufferMode.None);
        gl.ReadBuffer(ReadBufferMode.None);

        void Set(TextureParameterName name, GLEnum value) => gl.TexParameter(TextureTarget.Texture2D, name, (int)value);
    }

    internal void Begin()
    {
        var gl = GraphicsCard.Gl;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, target);
        gl.Viewport(0, 0, Size, Size);
        gl.DepthMask(true);
        gl.Clear(ClearBufferMask.DepthBufferBit);
    }

    internal void Bind(int unit)
    {
        var gl = GraphicsCard.Gl;
        gl.ActiveTexture(TextureUnit.Texture0 + unit);
        gl.BindTexture(TextureTarget.Texture2D, texture);
    }

    /// <summary>
    /// Fits the map to what the camera sees, as far as anything there can lie in a shadow. False when nothing can.
    /// </summary>
    internal bool Fit(Camera camera, Daylight light, MeshCollector seen)
    {
        var toSun = Matrix4x4.CreateFromQuaternion(Space.Inverse(light.Object.Rotation));
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        var end = Math.Min(camera.Far, light.ShadowDistance);
        Span<Vector3> corners = stackalloc Vector3[8];
        for (var corner = 0; corner < 8; corner++)
        {
            corners[corner] = camera.ViewportToWorld(new Vector3(corner & 1, corner >> 1 & 1, corner < 4 ? camera.Near : end));
        }

        for (var corner = 0; corner < 8; corner++)
        {
            for (var side = 1; side < 8; side <<= 1)
            {
                if ((corner & side) == 0)
                {
                    Include(corners[corner], corners[corner | side]);
                }
            }
        }

        // Shadows fall straight along the light, so none lies beside all that cast one. What casts them may stand outside the
        // picture, on the way to the sun.
        var (castersMin, castersMax) = seen.BoundsOfCasters(toSun, camera.Layers);
        (min.X, min.Y) = (Math.Max(min.X, castersMin.X), Math.Max(min.Y, castersMin.Y));
        (max.X, max.Y) = (Math.Min(max.X, castersMax.X), Math.Min(max.Y, castersMax.Y));
        if (max.X <= min.X || max.Y <= min.Y)
        {
            return false;
        }

        var width = GrowInSteps((max.X - min.X) * Margin);
        var height = GrowInSteps((max.Y - min.Y) * Margin);
        TexelSize = Math.Max(width, height) / Size;
        var left = Snap((min.X + max.X - width) / 2, width / Size);
        var bottom = Snap((min.Y + max.Y - height) / 2, height / Size);
        var (front, back) = (min.Z - light.ShadowDistance, max.Z + 1);
        ToMap = toSun * Matrix4x4.CreateTranslation(-left, -bottom, -front) * Matrix4x4.CreateScale(1 / width, 1 / height, 1 / (back - front));
        ToClip = ToMap * Matrix4x4.CreateScale(2) * Matrix4x4.CreateTranslation(-1, -1, -1);
        return true;

        // The part of an edge of what the camera sees that lies at the heights where there is something.
        void Include(Vector3 from, Vector3 to)
        {
            var way = to - from;
            var (start, stop) = (0f, 1f);
            if (Math.Abs(way.Y) > 1e-6f)
            {
                var (a, b) = ((seen.Lowest - from.Y) / way.Y, (seen.Highest - from.Y) / way.Y);
                (start, stop) = (Math.Max(0, Math.Min(a, b)), Math.Min(1, Math.Max(a, b)));
            }
            else if (from.Y < seen.Lowest || from.Y > seen.Highest)
            {
                return;
            }

            if (start > stop)
            {
                return;
            }

            foreach (var place in (ReadOnlySpan<float>)[start, stop])
            {
                var point = Vector3.Transform(from + way * place, toSun);
                min = Vector3.Min(min, point);
                max = Vector3.Max(max, point);
            }
        }
    }

    private static float GrowInSteps(float size) => MathF.Pow(Growth, MathF.Ceiling(MathF.Log(size, Growth)));

    private static float Snap(float value, float step) => MathF.Floor(value / step) * step;
}
