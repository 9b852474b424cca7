using Silk.NET.OpenGL;

namespace Ostrel.Engine;

/// <summary>How far the sun's light reaches, over the part of the field that a camera sees.</summary>
internal sealed class ShadowMap
{
    internal const int Size = 2048;

    /// <summary>The map's area grows in steps, so that shadow edges hold still while the camera moves.</summary>
    private const float AreaStep = 8;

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

    /// <summary>Fits the map to what the camera sees between two heights.</summary>
    internal void Fit(Camera camera, Daylight light, float lowest, float highest)
    {
        var toSun = Matrix4x4.CreateFromQuaternion(Space.Inverse(light.Object.Rotation));
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        var end = Math.Min(camera.Far, light.ShadowDistance);
        for (var corner = 0; corner < 4; corner++)
        {
            var near = camera.ViewportToWorld(new Vector3(corner & 1, corner >> 1, camera.Near));
            var far = camera.ViewportToWorld(new Vector3(corner & 1, corner >> 1, end));
            Include(Cut(near, far, lowest, highest));
            Include(Cut(far, near, lowest, highest));
        }

        // What casts the shadows may stand outside the picture, on the way to the sun.
        var step = AreaStep;
        var width = MathF.Ceiling((max.X - min.X) / step + 1) * step;
        var height = MathF.Ceiling((max.Y - min.Y) / step + 1) * step;
        TexelSize = Math.Max(width, height) / Size;
        var left = Snap((min.X + max.X - width) / 2, width / Size);
        var bottom = Snap((min.Y + max.Y - height) / 2, height / Size);
        var (front, back) = (min.Z - light.ShadowDistance, max.Z + step);
        ToMap = toSun * Matrix4x4.CreateTranslation(-left, -bottom, -front) * Matrix4x4.CreateScale(1 / width, 1 / height, 1 / (back - front));
        ToClip = ToMap * Matrix4x4.CreateScale(2) * Matrix4x4.CreateTranslation(-1, -1, -1);

        void Include(Vector3 point)
        {
            point = Vector3.Transform(point, toSun);
            min = Vector3.Min(min, point);
            max = Vector3.Max(max, point);
        }
    }

    /// <summary>The end of a line, or where it leaves the heights that matter.</summary>
    private static Vector3 Cut(Vector3 end, Vector3 other, float lowest, float highest)
    {
        var way = other - end;
        if (end.Y > highest && way.Y < 0)
            return end + way * Math.Min(1, (highest - end.Y) / way.Y);
        if (end.Y < lowest && way.Y > 0)
            return end + way * Math.Min(1, (lowest - end.Y) / way.Y);
        return end;
    }

    private static float Snap(float value, float step) => MathF.Floor(value / step) * step;
}
