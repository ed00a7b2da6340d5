using System.Text.RegularExpressions;

/// <summary>Facts about the device: processor, memory, address.</summary>
public static partial class DeviceUtility
{
    const int IosMemoryMB = 2048, OtherMemoryMB = 4096;

    static string ip = "";
    static bool isRequestingIp;

    public static int cpu = 2;
    /// <summary>In MB.</summary>
    public static int memory = 2048;

    [GeneratedRegex(@"[0-9]{1,3}\.[0-9]{1,3}\.[0-9]{1,3}\.[0-9]{1,3}")]
    private static partial Regex IpPattern();

    public static string GetMac() => DeviceFacts.HardwareAddress;
    public static string GetDeviceUniquenessIdentify() => DeviceFacts.Id;
    public static string GetDeviceOSLevel() => DeviceFacts.SystemName;
    public static string GetDeviceName() => DeviceFacts.Name;
    public static string GetDeviceModel() => DeviceFacts.Model;
    public static bool IsLowMemory() => false;

    /// <summary>The public IP address. The first call requests it; "" until the answer has arrived.</summary>
    public static string GetIp()
    {
        if (ip != "" || isRequestingIp || OutsideServices.Get().location is not { Length: > 0 } service) return ip;
        isRequestingIp = true;
        HttpRequest.Instance.RequestHttpGet(service.TrimEnd('/') + "/cityjson", result: (ok, text) =>
        {
            isRequestingIp = false;
            if (ok) ip = IpPattern().Match(text).Value;
        });
        return ip;
    }

    /// <summary>
    /// These values decide how many tables load at the same time, and the initial graphics quality. Phones with unknown values count as weak.
    /// </summary>
    public static void GetCpuAndMemory(out int cpu, out int memory)
    {
        if (DeviceFacts.Identity == PlatformIdentity.Android && SDKUtility.Instance.Device is null)
        {
            DebugEx.Log("The platform has not described the device yet");
            (cpu, memory) = (2, 2048);
            return;
        }
        DeviceUtility.cpu = cpu = DeviceFacts.Processors;
        DeviceUtility.memory = memory = DeviceFacts.Identity switch
        {
            PlatformIdentity.Ios => IosMemoryMB,
            PlatformIdentity.Android => SDKUtility.Instance.Device!.totalMemory,
            _ => OtherMemoryMB,
        };
    }
}
