using System.Runtime.InteropServices;

namespace Pelloria.Desktop;

/// <summary>Keeps the game from holding memory that it no longer uses.</summary>
internal static class SystemMemory
{
    /// <summary>
    /// Takes 20 to 130 ms, and everything waits. Gentler ways leave the holes between what is still used, and those are
    /// a third of all.
    /// </summary>
    internal static void CollectGarbage() =>
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);

    /// <summary>
    /// Textures and drawings in the making lie in the C library's heap. Freed blocks of several megabytes leave holes
    /// there, and it grows for hours though nothing leaks. Above this size they go back to the system at once. Other C
    /// libraries than that of most Linux systems do so anyway.
    /// </summary>
    internal static void ReleaseLargeBlocks()
    {
        // M_MMAP_THRESHOLD
        const int largestInHeap = -3;
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            _ = mallopt(largestInHeap, 1 << 20);
        }
        catch (Exception e) when (e is EntryPointNotFoundException or DllNotFoundException)
        {
            // The game runs all the same, but takes more memory.
        }
    }

    [DllImport("libc", CallingConvention = CallingConvention.Cdecl)]
    private static extern int mallopt(int option, int value);
}
