using System.Net.NetworkInformation;

namespace Groundwork;

/// <summary>The kind of machine that the program believes to run on. It decides the order of the start-up and where files lie.</summary>
public enum PlatformIdentity { Other, Android, Ios, WindowsPlayer, WindowsEditor }

public enum Reachability { None, Mobile, Local }

/// <summary>What the program knows about its machine. Everything can be set: by an option, by the window's host, by a test.</summary>
public static class DeviceFacts
{
    const string IdKey = "Device.Id";
    const double LookEvery = 1;
    static Reachability? fixedReach;
    static Reachability seen;
    static double nextLook;

    public static PlatformIdentity Identity { get; set; } = PlatformIdentity.Other;

    public static int Processors { get; set; } = Environment.ProcessorCount;
    public static int MemoryMegabytes { get; set; } = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
    public static string Name { get; set; } = Environment.MachineName;
    public static string Model { get; set; } = System.Runtime.InteropServices.RuntimeInformation.OSArchitecture.ToString();
    public static string SystemName { get; set; } = Environment.OSVersion.VersionString;

    /// <summary>Pixels of the whole screen.</summary>
    public static (int Width, int Height) Screen { get; set; } = ((int)ScreenSpace.DesignWidth, (int)ScreenSpace.DesignHeight);
    /// <summary>Gives the screen another number of pixels while the game fills it; a window keeps its own.</summary>
    public static Action<int, int>? SetResolution { get; set; }

    /// <summary>Stays the same for this player on this machine and tells nothing about either.</summary>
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

    /// <summary>Hexadecimal digits of the first network card that is more than the machine's talk with itself; "" without one.</summary>
    public static string HardwareAddress
    {
        get => field ??= Cards().Select(card => card.GetPhysicalAddress().ToString()).FirstOrDefault(address => address.Trim('0') != "") ?? "";
        set;
    }

    /// <summary>Language and region, like "zh-CN". The process itself counts and sorts the same way everywhere, so the environment is asked.</summary>
    public static string Language { get => field ??= FromEnvironment(); set; }

    /// <summary>Charge in percent; 100 for machines without a battery.</summary>
    public static int Battery { get; set; } = 100;
    public static bool Charging { get; set; }

    /// <summary>How the network can be reached. Setting it fixes the answer, so that somebody without any network can play with himself.</summary>
    public static Reachability Reach
    {
        get
        {
            if (fixedReach is { } known) return known;
            if (Clocks.ExactReal >= nextLook)
            {
                // The system takes a while to list its cards: only the very first look is waited for.
                if (nextLook == 0) Look(); else ThreadPool.UnsafeQueueUserWorkItem(static _ => Look(), null);
                nextLook = Clocks.ExactReal + LookEvery;
            }
            return seen;
        }
        set => fixedReach = value;
    }

    static void Look() => seen = Cards().Any(static card => card.OperationalStatus == OperationalStatus.Up) ? Reachability.Local : Reachability.None;

    static IEnumerable<NetworkInterface> Cards()
    {
        try { return NetworkInterface.GetAllNetworkInterfaces().Where(card => card.NetworkInterfaceType != NetworkInterfaceType.Loopback); }
        catch (NetworkInformationException failure)
        {
            LogBook.Exception(failure, "Network cards");
            return [];
        }
    }

    static string FromEnvironment()
    {
        foreach (var name in (string[])["LC_ALL", "LC_MESSAGES", "LANG"])
            if (Environment.GetEnvironmentVariable(name)?.Split('.', '@')[0].Replace('_', '-') is { Length: > 1 } language and not "POSIX")
                return language;
        return "en";
    }
}
