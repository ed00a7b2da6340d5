/// <summary>Dungeons whose monsters this client plays.</summary>
public static partial class ClientDungeonStageUtility
{
    public static bool isClientDungeon { get; set; }
    /// <summary>The map on which the client plays the dungeon, and the dungeon as the server names it.</summary>
    public static int clientMapId { get; private set; }
    public static Dungeon dungeonInfo { get; set; }

    /// <summary>Most are played on their own map.</summary>
    public static int GetClientMapId(int mapId) => mapId;
    public static void SetClientDungeon(bool on, int mapId) => (isClientDungeon, clientMapId) = (on, mapId);

    /// <summary>The hero has had enough of it.</summary>
    [StandIn("dungeons of this client")] public static void ExitNormalClientDungeon() => RequestExitClientDungeon();
    /// <summary>Tells the server that the hero is back.</summary>
    public static void RequestExitClientDungeon() => GameNetSystem.Instance.SendInfo(new CA233_tagCMClientExitCustomScene());
}
