/// <summary>Keys that only developers have.</summary>
public static partial class GMCommand
{
    [StandIn("Settings")] public static void Begin() { }
}
