using System.Runtime.InteropServices;

namespace Ostrel.Engine;

/// <summary>
/// The pixels of a picture on its way from a file to the graphics card. They take megabytes for a moment, and the garbage collector
/// would keep that memory for minutes.
/// </summary>
internal sealed unsafe class PixelMemory(int length)
{
    private byte* first = (byte*)NativeMemory.AllocZeroed((nuint)length);

    internal Span<byte> All => new(first, first == null ? 0 : length);

    ~PixelMemory() => Free();

    /// <summary>Nobody may use the pixels any more.</summary>
    internal void Free()
    {
        NativeMemory.Free(first);
        first = null;
        GC.SuppressFinalize(this);
    }
}
