using System.Runtime.InteropServices;

namespace Ostrel.Engine;

/// <summary>What the card has to know of each thing that shares a mesh with others.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct Instance
{
    /// <summary>World x, y and z of a point of the mesh. Not used for skinned things.</summary>
    internal Vector4 X, Y, Z;

    /// <summary>Scale and offset of the texture coordinates.</summary>
    internal Vector4 TextureFit;
    internal Vector4 Colour;

    /// <summary>The texture's layer, the first bone, and the glow, which is light that comes from the thing itself.</summary>
    internal float Layer, FirstBone, Glow, Unused;
}
