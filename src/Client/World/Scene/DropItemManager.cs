/// <summary>What lies on the ground.</summary>
public static partial class DropItemManager
{
    public static void ReleaseAll() { }
}
