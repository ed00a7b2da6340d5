// What messages bring and nobody keeps yet.
public static partial class ClientDropItemUtility
{
    [StandIn("scene")] public static void DropInShortTime(Vector3 place, int itemId) { }
}
