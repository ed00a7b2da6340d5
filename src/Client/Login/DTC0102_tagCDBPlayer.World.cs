using Vexal.UI;

// Prepares the map on which the hero is, and clears the old one.
public partial class DTC0102_tagCDBPlayer
{
    /// <summary>In the server's mark for a client-side dungeon, the thousands are the map and the rest is the line.</summary>
    const int LineFactor = 1000;

    static void PrepareMap(int clientDungeonMark)
    {
        var dungeon = new Dungeon(clientDungeonMark / LineFactor, clientDungeonMark % LineFactor);
        if (!ClientDungeonStageUtility.isClientDungeon && dungeon.mapId != 0 && ClientDungeonStageUtility.IsStillInside(dungeon)
            && ClientDungeonStageUtility.GetClientMapId(dungeon.mapId) is not 0 and int map)
        {
            ClientDungeonStageUtility.SetClientDungeon(true, map);
            ClientDungeonStageUtility.dungeonInfo = dungeon;
        }
        // For the server the hero is still outside of the client-side dungeon.
        if (ClientDungeonStageUtility.isClientDungeon)
            (Data.MapID, Data.dungeonLineId) = (ClientDungeonStageUtility.clientMapId, ClientDungeonStageUtility.dungeonInfo.lineId);
        int dataMap = MapUtility.GetDataMapId(Data.MapID);
        var offset = MapResourcesConfig.GetConfig(dataMap, MapUtility.GetLineId(Data.MapID, Data.dungeonLineId))?.MapOffset ?? default;
        GA_Hero.MapOffset = new(offset.X, 0, offset.Y);
        DungeonStage.CurrentMapType = (MapType)(MapConfig.Get(Data.MapID)?.MapFBType ?? 0);
        if (DungeonStage.CurrentMapType == MapType.OpenCountry) DTCB206_tagMCHelpBattleCallResult.ClearHelpers();
        else if (DungeonOpenTimeConfig.Get(dataMap) is { DoFight: 1 }) GA_Hero.forceAutoFight = true;
    }

    static void ClearWorld()
    {
        CameraController.Create();
        HUDCenter.CreateHUDRoot().SetCamera(CameraController.Instance!.CameraObject);
        DropItemManager.ReleaseAll();
        ClientDropItemUtility.ReleaseAll();
        StatusMgr.Instance.ReleaseActor(PlayerDatas.Instance.PlayerId);
    }

    static void PlaceHero(H0102_tagCDBPlayer player)
    {
        var data = PlayerDatas.Instance;
        bool adventure = AdventureStage.IsInAdventureStage;
        if (data.hero is { } other && other.ServerInstID != data.PlayerId)
        {
            GAMgr.Instance.ServerDie(other.ServerInstID);
            GAMgr.Instance.Release(other);
            data.hero = null;
        }
        if (data.hero is not { } hero) data.hero = hero = GAMgr.Instance.RequestPlayer<GA_Hero>(data.PlayerId, E_ActorGroup.User);
        else if (PreFightMission.Instance.IsFinished())
        {
            hero.Halt();
            if (!adventure && !ClientDungeonStageUtility.isClientDungeon) hero.InitBornPos(player.PosX, player.PosY);
            hero.RequestName();
            hero.ActorInfo.serverDie = false;
            hero.IdleImmediate();
        }
        if (adventure) AdventureStage.ReleaseMapActors();
        else if (!ClientDungeonStageUtility.isClientDungeon) GAMgr.Instance.UnInit();
        SubscribeTravelUtility(hero);
    }

    /// <summary>
    /// Subscribes the travel utility to the end of the hero's movement. It removes the old subscription first, so that several logins don't add
    /// up.
    /// </summary>
    internal static void SubscribeTravelUtility(GA_Hero hero)
    {
        hero.OnPathFindStop -= MapTransferUtility.Instance.OnHeroStopPathFind;
        hero.OnPathFindStop += MapTransferUtility.Instance.OnHeroStopPathFind;
    }

    static void LoadMap(ServerType from)
    {
        var net = GameNetSystem.Instance;
        bool toCrossServer = from == ServerType.Main && net.crossServerData.crossState == GameNetSystem.CrossServerState.Yes;
        StageLoad.Instance.UpdateServerFlag(from, false);
        StageLoad.Instance.PushSceneLoadCommand(new()
        {
            toMapId = Data.MapID, toLineId = MapUtility.GetLineId(Data.MapID, Data.dungeonLineId), needEmpty = true,
            // The map itself is loaded after the cross-server has sent its own record.
            needLoadResource = !toCrossServer, serverType = from,
        });
        if (!toCrossServer) return;
        var login = LoginModel.Instance;
        CrossServerLogin.Instance.AccountLogin(login.accountBuf, net.crossServerData.ip, net.crossServerData.port, login.reconnectBackGround);
    }
}
