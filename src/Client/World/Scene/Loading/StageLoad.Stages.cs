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
        [MapIds.DuelClient] = nameof(ClientCrossServerOneVsOneStage), [MapIds.HazyDemonKingClient] = nameof(ClientHazyDemonKingStage),
        [MapIds.HazyHerbField1Client] = nameof(ClientHazyGrassStage), [MapIds.HazyHerbField2Client] = nameof(ClientHazyGrassStage),
        [MapIds.TreasureDungeonClient] = nameof(ClientTreasureDungeonStage),
        [MapIds.KylinHalls] = nameof(ClientHazyPreciousDungeonStage), [MapIds.HazyPreciousDungeon] = nameof(ClientHazyPreciousDungeonStage),
        [MapIds.PersonalBoss] = nameof(ClientPersonalBossDungeonStage), [MapIds.GuardDungeon] = "GuardDungeonStage",
            [MapIds.SoloDemonJar] = nameof(FakeDemonJarDungeonStage),
    };

    /// <summary>A map can be used both by a dungeon of the server and by one that the client simulates.</summary>
    internal static Type GetStageClass(int mapId) =>
        (stageClasses.TryGetValue(mapId, out var name) || ClientDungeonStageUtility.isClientDungeon
            && clientStageClasses.TryGetValue(mapId, out name))
        && ClassNames.FindComponent(name) is { } stageClass && stageClass.IsSubclassOf(typeof(Stage)) ? stageClass : typeof(DungeonStage);

    internal void BeginStage(int mapId, string scene)
    {
        var stage = (Stage)new TreeObject($"__Stage_{scene}_").Add(GetStageClass(mapId));
        stage.mapId = mapId;
        (currentStage, isLoadingScene) = (stage, false);
    }
}
