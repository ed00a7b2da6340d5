using Vexal.UI;

/// <summary>The server is about to move the hero to another map.</summary>
public class HA126_tagMCPrepareChangeMap : GameNetPackBasic
{
    [WORD] public ushort MapID, FuncLineID;
}

/// <summary>Opens the loading window and stops the hero.</summary>
public class DTCA126_tagMCPrepareChangeMap : DtcBasic<HA126_tagMCPrepareChangeMap>
{
    public override void Done(HA126_tagMCPrepareChangeMap record)
    {
        StageLoadTimeOutCatcher.RecordProtocol(record.socketType, "A126", Clocks.Now);
        if (MapConfig.Get(record.MapID) is not { } map)
        {
            DTCA125_tagMCChangeMapFail.RejectMap(nameof(DTCA126_tagMCPrepareChangeMap), record.MapID);
            return;
        }
        if (!WindowCenter.Instance.IsOpen<LoadingWin>())
        {
            LoadingWin.targetMapResId =
                MapResourcesConfig.GetConfig(MapUtility.GetDataMapId(map.MapID), MapUtility.GetLineId(map.MapID, record.FuncLineID))?.ID ?? 0;
            WindowCenter.Instance.Open<LoadingWin>();
        }
        if (PlayerDatas.Instance.hero is not { } hero) return;
        if (map.CanRide == 0)
        {
            DTC0428_tagPlayerRideHorse.Send_tagPlayerRideHorse(false);
            hero.SwitchHorse(0);
        }
        // The hero stops here, but his route continues on the next map, so this event must not end it.
        hero.OnPathFindStop -= MapTransferUtility.Instance.OnHeroStopPathFind;
        hero.Halt();
        GA_Hero.s_MapSwitching = true;
    }
}

/// <summary>The server has moved the hero to the new map.</summary>
public class HA127_tagMCStartChangeMap : GameNetPackBasic
{
    [DWORD] public uint MapID;
    [WORD] public ushort FuncLineID;
}

/// <summary>Removes everything of the old map and starts loading the new one.</summary>
public class DTCA127_tagMCStartChangeMap : DtcBasic<HA127_tagMCStartChangeMap>
{
    public static event Action? onStartChangeMap;

    static PlayerDatas Data => PlayerDatas.Instance;

    public override void Done(HA127_tagMCStartChangeMap record)
    {
        StageLoadTimeOutCatcher.RecordProtocol(record.socketType, "A127", Clocks.Now);
        int mapId = (int)record.MapID;
        if (MapConfig.Get(mapId) is not { } map)
        {
            DTCA125_tagMCChangeMapFail.RejectMap(nameof(DTCA127_tagMCStartChangeMap), mapId);
            return;
        }
        int lineId = MapUtility.GetLineId(mapId, record.FuncLineID);
        var offset = MapResourcesConfig.GetConfig(MapUtility.GetDataMapId(mapId), lineId)?.MapOffset ?? default;
        GA_Hero.MapOffset = GA_Hero.MapOffset with { X = offset.X, Z = offset.Y };
        BossShowModel.Instance.reqDungeonLineId = record.FuncLineID;
        if (Data.hero is { } hero) ResetArrowAndName(hero);
        LeaveOldMap();
        StoreNewMap(record, map);
        StageLoad.Instance.UpdateServerFlag(record.socketType, false);
        StageLoad.Instance.PushSceneLoadCommand(new()
        {
            toMapId = mapId, toLineId = lineId, needEmpty = true, needLoadResource = true, serverType = record.socketType,
        });
        Signals.RaiseEach(onStartChangeMap);
        MainPositionTween.Switch(true, true);
    }

    static void ResetArrowAndName(GA_Hero hero)
    {
        hero.ShowArrow(false);
        hero.SwitchGrayName(false);
        if (StatusMgr.Instance.IsExist(Data.PlayerId, StatusMgr.Instance.redNameBuffID)) hero.SwitchRedName(true);
    }

    static void LeaveOldMap()
    {
        GAMgr.Instance.UnInit();
        DTCA713_tagMCDynamicBarrierState.Clear();
        GameObjectPoolManager.Instance.UnLoadAll();
        DropItemManager.ReleaseAll();
        ClientDropItemUtility.ReleaseAll();
        LocalSave.SetInt("RecordMapId", Data.baseData.MapID);
        BattleEffectPlayRule.Instance.Clear();
        SelectionManager.ClearJHSfx();
    }

    static void StoreNewMap(HA127_tagMCStartChangeMap record, MapConfig map)
    {
        bool isMainServer = record.socketType == ServerType.Main;
        Data.RefreshProperty(isMainServer, PlayerDataType.MapID, record.MapID);
        Data.RefreshProperty(isMainServer, PlayerDataType.ExAttr3, record.FuncLineID);
        if (Data.hero is { } hero) (hero.LockTarget, hero.SelectTarget) = (null, null);
        DungeonStage.CurrentMapType = (MapType)map.MapFBType;
        if (DungeonStage.CurrentMapType == MapType.OpenCountry) DTCB206_tagMCHelpBattleCallResult.ClearHelpers();
        // The dungeon state is also cleared when the hero comes to an open map. If he was in a dungeon that the client simulates, he has left it.
        ClientDungeonStageUtility.SetClientDungeon(false, 0);
        DungeonModel.Instance.ResetBufData();
    }
}

/// <summary>The map change has failed, and the hero stays where he is.</summary>
public class HA125_tagMCChangeMapFail : GameNetPackBasic;

public class DTCA125_tagMCChangeMapFail : DtcBasic<HA125_tagMCChangeMapFail>
{
    public override void Done(HA125_tagMCChangeMapFail record) => StayOnMap();

    /// <summary>This client doesn't know the map, so it stays on the old one.</summary>
    internal static void RejectMap(string handler, int mapId)
    {
        DebugEx.LogErrorFormat("{0}.Done: no such map: {1}", handler, mapId);
        StayOnMap();
    }

    static void StayOnMap()
    {
        WindowCenter.Instance.Close<LoadingWin>();
        WorldMapSkip.Instance.StopCMD();
        if (PlayerDatas.Instance.hero is null) return;
        var travel = MapTransferUtility.Instance;
        travel.CheckMap(PlayerDatas.Instance.baseData.MapID, true);
        travel.Clear();
        (travel.lastMoveToWorldBossTime, travel.lastMoveToWorldBossNpcID) = (0, 0);
        GA_Hero.s_MapSwitching = false;
    }
}
