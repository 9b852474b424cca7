using Silk.NET.OpenGL;

namespace Ostrel.Engine;

/// <summary>The way to the graphics card, with a count of what goes there.</summary>
internal static class GraphicsCard
{
    private static readonly Queue<(uint Name, Action<GL, uint> Delete, int Session)> unneeded = new();
    private static GL? gl;

    internal static GL Gl => gl ?? throw new InvalidOperationException("Nothing is drawn without a window");

    /// <summary>Grows with each window: what was made for an earlier one is gone.</summary>
    internal static int Session { get; private set; }

    internal static int DrawCalls { get; set; }

    internal static void Start(Func<string, nint> find)
    {
        Session++;
        gl = GL.GetApi(find);
        (Device.GraphicsVendor, Device.GraphicsName) = (gl.GetStringS(StringName.Vendor) ?? "", gl.GetStringS(StringName.Renderer) ?? "");
    }

    internal static void Stop()
    {
        gl?.Dispose();
        gl = null;
    }

    /// <summary>Only while developing: the card's answer takes a moment, and players can't do anything about it.</summary>
    [System.Diagnostics.Conditional("DEBUG")]
    internal static void Check()
    {
        if (Gl.GetError() is var error && error != GLEnum.NoError)
        {
            throw new InvalidOperationException($"The graphics card refused something: {error}");
        }
    }

    /// <summary>May be called from any thread, as finalisers do.</summary>
    internal static void Forget(uint name, int session, Action<GL, uint> delete)
    {
        lock (unneeded)
        {
            unneeded.Enqueue((name, delete, session));
        }
    }

    internal static void DeleteUnneeded()
    {
        lock (unneeded)
        {
            while (unneeded.TryDequeue(out var thing))
            {
                if (thing.Session == Session)
                {
                    thing.Delete(Gl, thing.Name);
                }
            }
        }
    }
}
