using System.Runtime.InteropServices;

namespace Ostrel.Engine;

/// <summary>One corner of the triangles that a line or trail is made of.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct RibbonCorner
{
    internal Vector3 Position;
    internal Vector3 Texture;
    internal uint Colour;
}
