/// <summary>Keys that only developers have.</summary>
public static partial class GMCommand
{
    public static void Begin() { }
}
