using Vexal.UI;
using static StageLoadProcessor;

// Chooses the class that runs a map after its scene has been loaded.
public partial class StageLoad
{
    static readonly Dictionary<int, string> stageClasses = new()
    {
        [LoginMap] = nameof(LoginStage), [CreateRoleMap] = nameof(CreateRoleStage), [SelectRoleMap] = nameof(SelectRoleStage),
        [MapIds.SkyTower] = nameof(SkyTowerDungeonStage), [MapIds.RuneTower] = nameof(RuneTowerDungeonStage),
    };

    /// <summary>Classes for dungeons that the client simulates. If a class doesn't exist, the normal stage is used.</summary>
    static readonly Dictionary<int, string> clientStageClasses = new()
    {
        [MapIds.DuelRoom] = nameof(ClientCrossServerOneVsOneStage), [MapIds.KingsHallClient] = nameof(ClientHazyDemonKingStage),
        [MapIds.MoonMeadow] = nameof(ClientHazyGrassStage), [MapIds.LastMeadow] = nameof(ClientHazyGrassStage),
        [MapIds.GourdCourt] = nameof(ClientTreasureDungeonStage),
        [MapIds.KylinHalls] = nameof(ClientHazyPreciousDungeonStage), [MapIds.SealedCourt] = nameof(ClientHazyPreciousDungeonStage),
        [MapIds.PersonalBoss] = nameof(ClientPersonalBossDungeonStage), [MapIds.StrawJail] = "GuardDungeonStage", [MapIds.SoloDemonJar] = nameof(FakeDemonJarDungeonStage),
    };

    /// <summary>A map can be used both by a dungeon of the server and by one that the client simulates.</summary>
    internal static Type GetStageClass(int mapId) =>
        (stageClasses.TryGetValue(mapId, out var name) || ClientDungeonStageUtility.isClientDungeon
            && clientStageClasses.TryGetValue(mapId, out name))
        && ClassNames.FindComponent(name) is { } own && own.IsSubclassOf(typeof(Stage)) ? own : typeof(DungeonStage);

    internal void BeginStage(int mapId, string scene)
    {
        var stage = (Stage)new TreeObject($"__Stage_{scene}_").Add(GetStageClass(mapId));
        stage.mapId = mapId;
        (currentStage, isLoadingScene) = (stage, false);
    }
}
