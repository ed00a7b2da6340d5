/// <summary>Keys that only developers have.</summary>
public static partial class GMCommand
{
    [StandIn("commands of game masters")] public static void Begin() { }
}
