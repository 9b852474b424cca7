using System.Runtime.InteropServices;

namespace Ostrel.Engine;

/// <summary>A particle in the picture: its middle and its two axes there.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct Billboard
{
    internal Vector3 Centre;
    internal Vector2 Across, Along;
    internal uint Colour;
    internal float Layer;
}
