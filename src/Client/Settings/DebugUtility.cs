/// <summary>What only developers see.</summary>
public static partial class DebugUtility
{
    public static bool debugAccount { get; set; }
}
