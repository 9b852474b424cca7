using System.Runtime.InteropServices;

namespace Ostrel.Engine;

/// <summary>The memory that native libraries take.</summary>
internal static unsafe class NativeHeap
{
    private const int TrimThreshold = -1, MapThreshold = -3;
    private const int Large = 1 << 20;

    /// <summary>
    /// Where the processor draws, each picture takes and frees megabytes of smaller blocks. Given back each time, they cost as much as the
    /// drawing itself.
    /// </summary>
    private const int KeptForNextPicture = 32 << 20;

    /// <summary>
    /// Linux would keep what pictures and meshes took for a moment: whenever a large block is freed, it takes blocks of that size for
    /// common ones and holds on to them. A battle took 100 MB more for it.
    /// </summary>
    internal static void GiveLargeBlocksBack()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var library) && NativeLibrary.TryGetExport(library, "mallopt", out var set))
        {
            ((delegate* unmanaged[Cdecl]<int, int, int>)set)(MapThreshold, Large);
            ((delegate* unmanaged[Cdecl]<int, int, int>)set)(TrimThreshold, KeptForNextPicture);
        }
    }

    /// <summary>Also what is kept for the next picture: none is expected soon.</summary>
    internal static void GiveAllBack()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out var library) && NativeLibrary.TryGetExport(library, "malloc_trim", out var trim))
        {
            _ = ((delegate* unmanaged[Cdecl]<nuint, int>)trim)(0);
        }
    }
}
