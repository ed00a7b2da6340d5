using Vexal.UI;
using static StageLoadProcessor;

// What runs on a map once its scene is there.
public partial class StageLoad
{
    static readonly Dictionary<int, string> ownStages = new()
    {
        [LoginMap] = nameof(LoginStage), [CreateRoleMap] = nameof(CreateRoleStage), [SelectRoleMap] = nameof(SelectRoleStage),
        [MapIds.SkyTower] = nameof(SkyTowerDungeonStage), [MapIds.RuneTower] = nameof(RuneTowerDungeonStage),
    };

    /// <summary>Stages of dungeons that the client plays, by the name of its class. One that nobody has built yet is a common one.</summary>
    static readonly Dictionary<int, string> clientStages = new()
    {
        [MapIds.DuelRoom] = nameof(ClientCrossServerOneVsOneStage), [MapIds.MistKing] = nameof(ClientHazyDemonKingStage),
        [MapIds.MoonMeadow] = nameof(ClientHazyGrassStage), [MapIds.LastMeadow] = nameof(ClientHazyGrassStage),
        [MapIds.GourdCourt] = nameof(ClientTreasureDungeonStage),
        [MapIds.KylinHalls] = nameof(ClientHazyPreciousDungeonStage), [MapIds.SealedCourt] = nameof(ClientHazyPreciousDungeonStage),
        [MapIds.PersonalBoss] = nameof(ClientPersonalBossDungeonStage), [MapIds.StrawJail] = "GuardDungeonStage", [MapIds.OwnJarHall] = nameof(FakeDemonJarDungeonStage),
    };

    /// <summary>The server may have a dungeon of its own on the map of one that the client plays.</summary>
    internal static Type StageOf(int mapId) =>
        (ownStages.TryGetValue(mapId, out var name) || ClientDungeonStageUtility.isClientDungeon && clientStages.TryGetValue(mapId, out name))
        && ClassNames.FindComponent(name) is { } own && own.IsSubclassOf(typeof(Stage)) ? own : typeof(DungeonStage);

    internal void BeginStage(int mapId, string scene)
    {
        var stage = (Stage)new TreeObject($"__Stage_{scene}_").Add(StageOf(mapId));
        stage.mapId = mapId;
        (currentStage, isLoadingScene) = (stage, false);
    }
}
