using static StageLoadProcessor;

// What runs on a map once its scene is there.
public partial class StageLoad
{
    /// <summary>Maps with a stage of their own, by the name of its class. A stage that nobody has built yet is a common one.</summary>
    static readonly Dictionary<int, string> ownStages = new()
    {
        [LoginMap] = nameof(LoginStage), [CreateRoleMap] = nameof(CreateRoleStage), [SelectRoleMap] = nameof(SelectRoleStage),
        [1000] = "ClientCrossServerOneVsOneStage", [2000] = "ClientHazyDemonKingStage", [3240] = "ClientHazyGrassStage", [3250] = "ClientHazyGrassStage",
        [4000] = "ClientTreasureDungeonStage", [31130] = "RuneTowerDungeonStage", [31190] = "ClientHazyPreciousDungeonStage",
        [31240] = "ClientPersonalBossDungeonStage", [31250] = "GuardDungeonStage", [31370] = "SkyTowerDungeonStage", [52020] = "FakeDemonJarDungeonStage",
    };

    internal static Type StageOf(int mapId) =>
        ownStages.TryGetValue(mapId, out var name) && ClassNames.FindComponent(name) is { } own && own.IsSubclassOf(typeof(Stage)) ? own : typeof(DungeonStage);

    internal void BeginStage(int mapId, string scene)
    {
        var stage = (Stage)new TreeObject($"__Stage_{scene}_").Add(StageOf(mapId));
        stage.mapId = mapId;
        (currentStage, isLoadingScene) = (stage, false);
    }
}
