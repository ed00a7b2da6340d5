using System.Runtime.InteropServices;

namespace Groundwork;

/// <summary>Memory settings of the C library, which the garbage collector doesn't control.</summary>
static partial class SystemMemory
{
    const int MmapThreshold = -3, TrimThreshold = -1, LargeBlockBytes = 1 << 20, FreeBytesToKeep = 128 << 20;

    /// <summary>
    /// Returns the memory of images to the system as soon as they are disposed. Otherwise the C library keeps it for later images, separately for
    /// each thread, which can add up to hundreds of megabytes. Smaller blocks are kept, because without a graphics card drawing needs them again in
    /// each frame, and returning them took longer than the drawing.
    /// </summary>
    internal static void Configure()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            _ = SetOption(MmapThreshold, LargeBlockBytes);
            _ = SetOption(TrimThreshold, FreeBytesToKeep);
        }
        catch (Exception other) when (other is DllNotFoundException or EntryPointNotFoundException) { /* other C libraries don't need this */ }
    }

    [LibraryImport("libc.so.6", EntryPoint = "mallopt")] private static partial int SetOption(int option, int value);
}
