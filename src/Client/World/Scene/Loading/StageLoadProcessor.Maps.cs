// Which scene belongs to a map.
public partial class StageLoadProcessor
{
    /// <summary>Maps of the client alone; the tables don't know them.</summary>
    internal const int LoginMap = 1, CreateRoleMap = 2, SelectRoleMap = 3;

    internal static bool IsRoleMap(int mapId) => mapId is LoginMap or CreateRoleMap or SelectRoleMap;

    internal static MapResourcesConfig? ResourcesOf(int mapId, int lineId) => MapResourcesConfig.GetConfig(MapUtility.GetDataMapId(mapId), lineId);

    /// <summary>Nothing for a map that the tables lack.</summary>
    internal static string SceneOf(int mapId, int lineId) => mapId switch
    {
        0 => "",
        LoginMap => "Level_Login",
        CreateRoleMap or SelectRoleMap => "CreateRole_001",
        _ => ResourcesOf(mapId, lineId)?.MapResources ?? "",
    };

    /// <summary>The pack that holds the scene; letter case does not matter to packs.</summary>
    public static string GetAssetBundleNameByMapId(int mapId, int lineId) => SceneOf(mapId, lineId) switch
    {
        "" => "",
        var scene => "maps/" + (IsRoleMap(mapId) ? scene.ToLowerInvariant() : scene),
    };
}
