using System.Runtime.InteropServices;

namespace Groundwork;

/// <summary>How the system's own library keeps memory outside the collector's reach.</summary>
static partial class SystemMemory
{
    const int MapFrom = -3, Large = 1 << 20;

    /// <summary>
    /// Pictures take megabytes each. Once one has gone, the library would keep room for more like it, for every thread apart: hundreds of
    /// megabytes after some journeys. With a limit of our own it hands back each by itself.
    /// </summary>
    internal static void ReleaseImageMemory()
    {
        if (!OperatingSystem.IsLinux()) return;
        try { _ = Set(MapFrom, Large); }
        catch (Exception other) when (other is DllNotFoundException or EntryPointNotFoundException) { /* another library, without that habit */ }
    }

    [LibraryImport("libc.so.6", EntryPoint = "mallopt")] private static partial int Set(int what, int value);
}
