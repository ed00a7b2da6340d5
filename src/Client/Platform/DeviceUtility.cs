/// <summary>What is known of the machine that the game runs on.</summary>
public static partial class DeviceUtility
{
    public static int cpu = 2;
    /// <summary>In megabytes.</summary>
    public static int memory = 2048;
}
