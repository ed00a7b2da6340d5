public static partial class ClientDropItemUtility
{
    [StandIn("finds of this client")] public static bool TryGetDropItem(out DropItem? drop) { drop = null; return false; }
}

public static partial class DropItemManager
{
    /// <summary>The nearest that the hero may have and his player wants.</summary>
    [StandIn("picking up by itself")]
    public static bool HandupTryGetHeroItem(out DropObject drop)
    {
        drop = null!;
        return false;
    }
}
