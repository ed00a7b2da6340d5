// Finds the scene of a map.
public partial class StageLoadProcessor
{
    /// <summary>Ids of maps that only the client has. The tables don't contain them.</summary>
    internal const int LoginMap = 1, CreateRoleMap = 2, SelectRoleMap = 3;

    internal static bool IsRoleMap(int mapId) => mapId is LoginMap or CreateRoleMap or SelectRoleMap;

    internal static MapResourcesConfig? GetResources(int mapId, int lineId) => MapResourcesConfig.GetConfig(MapUtility.GetDataMapId(mapId), lineId);

    /// <summary>Returns an empty string for a map that isn't in the tables.</summary>
    internal static string GetSceneName(int mapId, int lineId) => mapId switch
    {
        0 => "",
        LoginMap => "Level_Login",
        CreateRoleMap or SelectRoleMap => "CreateRole_001",
        _ => GetResources(mapId, lineId)?.MapResources ?? "",
    };

    /// <summary>Name of the asset pack that contains the scene. Pack names ignore case.</summary>
    public static string GetAssetBundleNameByMapId(int mapId, int lineId) => GetSceneName(mapId, lineId) switch
    {
        "" => "",
        var scene => "maps/" + (IsRoleMap(mapId) ? scene.ToLowerInvariant() : scene),
    };
}
