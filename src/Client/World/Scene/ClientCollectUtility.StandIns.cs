/// <summary>Things that only this client lets the hero gather.</summary>
public static partial class ClientCollectUtility
{
    [StandIn("things that the client lets gather")] public static void Update() { }
    [StandIn("things that the client lets gather")] public static void HandleCallback(int kind, int npcId, uint sid) { }
}
