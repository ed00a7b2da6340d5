public static partial class ClientDropItemUtility
{
    [StandIn("finds of this client")] public static bool TryGetDropItem(out DropItem? drop) { drop = null; return false; }
}
