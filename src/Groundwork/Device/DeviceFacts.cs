using System.Net.NetworkInformation;

namespace Groundwork;

/// <summary>The platform that the game believes to run on. It affects the order of the start-up and the folders of files.</summary>
public enum PlatformIdentity { Other, Android, Ios, WindowsPlayer, WindowsEditor }

/// <summary>The kind of network connection. Local means Wi-Fi or a cable.</summary>
public enum Reachability { None, Mobile, Local }

/// <summary>Facts about the computer. Options, the window and tests can set them.</summary>
public static class DeviceFacts
{
    const string IdKey = "Device.Id";
    const double NetworkCheckInterval = 1;
    static Reachability? reachOverride;
    static Reachability lastReach;
    static double nextNetworkCheck;

    public static PlatformIdentity Identity { get; set; } = PlatformIdentity.Other;

    public static int Processors { get; set; } = Environment.ProcessorCount;
    public static int MemoryMegabytes { get; set; } = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
    public static string Name { get; set; } = Environment.MachineName;
    public static string Model { get; set; } = System.Runtime.InteropServices.RuntimeInformation.OSArchitecture.ToString();
    public static string SystemName { get; set; } = Environment.OSVersion.VersionString;

    /// <summary>Size of the whole screen in pixels.</summary>
    public static (int Width, int Height) Screen { get; set; } = ((int)ScreenSpace.DesignWidth, (int)ScreenSpace.DesignHeight);
    /// <summary>Changes the screen's resolution while the game is in full-screen mode. Has no effect in a window.</summary>
    public static Action<int, int>? SetResolution { get; set; }

    /// <summary>An id that stays the same for this player on this computer and contains no personal data.</summary>
    public static string Id
    {
        get
        {
            if (field is null && (field = SettingsFile.User.GetText(IdKey)) == "")
                SettingsFile.User.SetText(IdKey, field = Guid.NewGuid().ToString("N"));
            return field;
        }
        set;
    }

    /// <summary>Address of the first network adapter, without the loopback one, as hexadecimal digits; "" if there is none.</summary>
    public static string HardwareAddress
    {
        get => field ??= GetAdapters().Select(card => card.GetPhysicalAddress().ToString()).FirstOrDefault(address => address.Trim('0') != "") ?? "";
        set;
    }

    /// <summary>
    /// Language and region, such as "zh-CN". Read from environment variables, because the program's own culture is always the same.
    /// </summary>
    public static string Language { get => field ??= ReadLanguage(); set; }

    /// <summary>Returns how many bytes are free on the disk of a file, which may not exist yet.</summary>
    public static Func<string, long> GetFreeSpace { get; set; } = ReadFreeSpace;

    /// <summary>Battery level in percent; 100 without a battery.</summary>
    public static int Battery { get; set; } = 100;
    public static bool Charging { get; set; }

    /// <summary>The kind of network connection. Setting it overrides the real state, for example to play offline with the practice world.</summary>
    public static Reachability Reach
    {
        get
        {
            if (reachOverride is { } known) return known;
            if (Clocks.ExactReal >= nextNetworkCheck)
            {
                // Listing the network adapters takes some time, so only the first call waits for it.
                if (nextNetworkCheck == 0) CheckNetwork(); else ThreadPool.UnsafeQueueUserWorkItem(static _ => CheckNetwork(), null);
                nextNetworkCheck = Clocks.ExactReal + NetworkCheckInterval;
            }
            return lastReach;
        }
        set => reachOverride = value;
    }

    static void CheckNetwork() =>
        lastReach = GetAdapters().Any(static card => card.OperationalStatus == OperationalStatus.Up) ? Reachability.Local : Reachability.None;

    static IEnumerable<NetworkInterface> GetAdapters()
    {
        try { return NetworkInterface.GetAllNetworkInterfaces().Where(card => card.NetworkInterfaceType != NetworkInterfaceType.Loopback); }
        catch (NetworkInformationException failure)
        {
            LogBook.Exception(failure, "Network cards");
            return [];
        }
    }

    static long ReadFreeSpace(string path)
    {
        var folder = new DirectoryInfo(path);
        while (folder is { Exists: false, Parent: { } parent }) folder = parent;
        try { return new DriveInfo(folder.FullName).AvailableFreeSpace; }
        // A folder in the network can have no drive.
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or ArgumentException) { return long.MaxValue; }
    }

    static string ReadLanguage()
    {
        foreach (var name in (string[])["LC_ALL", "LC_MESSAGES", "LANG"])
            if (Environment.GetEnvironmentVariable(name)?.Split('.', '@')[0].Replace('_', '-') is { Length: > 1 } language and not "POSIX")
                return language;
        return "en";
    }
}
