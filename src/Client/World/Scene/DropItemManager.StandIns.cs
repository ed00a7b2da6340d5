// What messages bring and nobody keeps yet.
public static partial class DropItemManager
{
    [StandIn("scene")] public static void GuardPickupItemSucc(ushort[] drops) { }
}
