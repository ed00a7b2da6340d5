using System.Runtime.InteropServices;

namespace Groundwork;

/// <summary>Memory settings of the C library, which the garbage collector doesn't control.</summary>
static partial class SystemMemory
{
    const int MmapThreshold = -3, Large = 1 << 20;

    /// <summary>
    /// Returns the memory of images to the system as soon as they are disposed. Otherwise the C library keeps it for later images, separately for
    /// each thread, which can add up to hundreds of megabytes.
    /// </summary>
    internal static void ReleaseImageMemory()
    {
        if (!OperatingSystem.IsLinux()) return;
        try { _ = Set(MmapThreshold, Large); }
        catch (Exception other) when (other is DllNotFoundException or EntryPointNotFoundException) { /* another library, without that habit */ }
    }

    [LibraryImport("libc.so.6", EntryPoint = "mallopt")] private static partial int Set(int what, int value);
}
