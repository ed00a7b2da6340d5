/// <summary>Where somebody stands on his map, and how far around.</summary>
public partial record struct NPCLocation(int mapId, int face, Vector2 position, float scope);

public static partial class GAStaticDefine
{
    [StandIn("where people stand on all maps")]
    public static bool TryGetMapNPCLocation(int npcId, out NPCLocation location)
    {
        location = default;
        return false;
    }
}
