namespace Vexal.UI;

/// <summary>A line (copy) of a map. Players and open maps count lines from 1, dungeons as the server does.</summary>
public readonly record struct MapLine(int mapId, int lineIndex, int playerCount, int playerMaxCount = 99999);

/// <summary>A map on the world map.</summary>
public readonly record struct WorldMapArea(int id, bool unLocked);

/// <summary>The maps from the hero's point of view: which are unlocked, where NPCs stand, and how full the lines are.</summary>
public partial class MapModel : Model, IBeforePlayerDataInitialize, ISwitchAccount, IPlayerLoginOk, IMapInitOk
{
    /// <summary>The quest whose "OpenMap" value says which maps are unlocked.</summary>
    const int MapUnlockQuest = 1;

    readonly OrderedDictionary<int, WorldMapArea> worldMapAreas = [];
    readonly Dictionary<int, bool> worldMapUnLockStates = [];
    int mapUnLockIndex, m_SelectedMapEventPoint;

    static PlayerDatas Data => PlayerDatas.Instance;
    static string NewMapKey => $"{Data.PlayerId}NewUnLockMapsTip";

    /// <summary>A map that was unlocked since the login and hasn't been shown on the world map yet; 0 if there is none.</summary>
    public int newUnlockedMap { get; set; }
    /// <summary>The map that is marked as new until the hero visits it.</summary>
    public int newUnlockMapTip { get => LocalSave.GetInt(NewMapKey); set => LocalSave.SetInt(NewMapKey, value); }
    /// <summary>The map that the local map window shows when it opens next; 0 for the hero's own map.</summary>
    public int wannaLookLocalMap { get; set; }
    /// <summary>Lets the local map open where the best hunting ground for the hero is.</summary>
    internal void SelectHuntingMap() => wannaLookLocalMap = MapEventPointConfig.Get(GetRecommendHangPoint())?.DataMapID ?? 0;

    /// <summary>The selected entry of the local map; -1 if nothing is selected.</summary>
    public int selectedMapEventPoint
    {
        get => m_SelectedMapEventPoint;
        set
        {
            if (m_SelectedMapEventPoint == value) return;
            m_SelectedMapEventPoint = value;
            Signals.RaiseEach(selectMapEventPointEvent, value);
        }
    }

    public event Action<int>? selectMapEventPointEvent;
    /// <summary>Raised when the hero's level, realm or quests have changed, because they unlock maps.</summary>
    public event Action? unlockedMapsUpdateEvent;

    public override void Init()
    {
        foreach (var map in MapConfig.GetValues()) if (map.MapFBType == 0) worldMapAreas[map.MapID] = new(map.MapID, true);
        BuildPoints();
        Data.playerDataRefreshEvent += OnPlayerDataRefresh;
        TaskModel.Event_TaskInformation += OnTaskInformation;
        GameNetSystem.logOutEvent += InGameDownLoad.Instance.UnRegisterMapAssetDownLoadOk;
        // The model may be created after the hero has entered the world.
        if (Data.baseData.LV > 0) UpdateMapsUnlockedState();
    }

    public override void UnInit()
    {
        Data.playerDataRefreshEvent -= OnPlayerDataRefresh;
        TaskModel.Event_TaskInformation -= OnTaskInformation;
    }

    public void OnBeforePlayerDataInitialize() => (mapUnLockIndex, newUnlockedMap) = (0, 0);
    /// <summary>Otherwise a map that only the previous hero lacked would be marked as new for this one.</summary>
    public void OnSwitchAccount() => worldMapUnLockStates.Clear();

    /// <summary>Maps that were unlocked before the login aren't shown as new.</summary>
    public void OnPlayerLoginOk()
    {
        UpdateMapsUnlockedState();
        newUnlockedMap = 0;
    }

    public void OnMapInitOk() { if (newUnlockMapTip != 0 && newUnlockMapTip == Data.baseData.MapID) newUnlockMapTip = 0; }

    void OnPlayerDataRefresh(PlayerDataType type) { if (type is PlayerDataType.RealmLevel or PlayerDataType.LV) UpdateMapsUnlockedState(); }

    void OnTaskInformation(int quest, Dictionary<int, Dictionary<string, string>> values)
    {
        if (quest != MapUnlockQuest) return;
        mapUnLockIndex = Numbers.ReadOr<int>(values.GetValueOrDefault(quest)?.GetValueOrDefault("OpenMap") ?? "");
        UpdateMapsUnlockedState();
    }

    bool CanMapUnlock(int mapId) => MapConfig.Get(mapId) is { } map
        && Data.baseData.LV >= map.LV && (map.MainTaskID == 0 || mapUnLockIndex >= map.MainTaskID) && Data.baseData.realmLevel >= map.realmLevel;

    void UpdateMapsUnlockedState()
    {
        foreach (int map in worldMapAreas.Keys)
        {
            bool open = CanMapUnlock(map);
            if (open && map != MapIds.Village && worldMapUnLockStates.TryGetValue(map, out bool wasOpen) && !wasOpen)
                newUnlockedMap = newUnlockMapTip = map;
            worldMapUnLockStates[map] = open;
        }
        Signals.RaiseEach(unlockedMapsUpdateEvent);
    }

    public bool IsMapUnlocked(int mapId) => worldMapUnLockStates.GetValueOrDefault(mapId);

    /// <summary>If the map isn't unlocked, tells the player when he can go there, and returns false.</summary>
    internal bool CheckMapUnlocked(int mapId)
    {
        if (IsMapUnlocked(mapId)) return true;
        if (MapConfig.Get(mapId) is { MapFBType: 0 } map && GetUnlockCondition(map) is (var condition, false))
            SysNotifyMgr.Instance.ShowTip("Map_Locked", condition, map.Name);
        else SysNotifyMgr.Instance.ShowTip("Map_Delivery");
        return false;
    }

    /// <summary>The level or realm from which the hero can go to a map, and whether he has it.</summary>
    internal static (string Text, bool IsMet) GetUnlockCondition(MapConfig map) => map.realmLevel < 1
        ? (Language.Get("WorldMap_LV", map.LV), Data.baseData.LV >= map.LV)
        : (Language.Get("WorldMap_Realm", UIHelper.GetNumberedRealm(map.realmLevel)), Data.baseData.realmLevel >= map.realmLevel);

    public bool TryGetWorldMapArea(int id, out WorldMapArea area) => worldMapAreas.TryGetValue(id, out area);
    [PublicApi] public List<int> GetWorldMapAreas() => [.. worldMapAreas.Keys];

    /// <summary>Some maps have no picture, and in the guild war the local map is disabled.</summary>
    public bool CanOpenLocalMapWin(int mapId) =>
        mapId != MapIds.GuildWar
            && MapResourcesConfig.GetConfig(MapUtility.GetDataMapId(mapId), MapUtility.GetLineId()) is { BigMap: not (null or "") };

    /// <summary>Asks the server to move the hero to another open map.</summary>
    /// <param name="lineId">255 for any line.</param>
    /// <returns>True if the request was sent.</returns>
    public bool RequestMapTransport(int mapId, int lineId)
    {
        if (Data.extersion.pkState == 1) return ShowRefusal("PK_Leave");
        if (MapUtility.IsDungeon(Data.baseData.MapID)) return ShowRefusal("DungeonNoGO");
        if (!worldMapUnLockStates.ContainsKey(mapId) || !CheckMapUnlocked(mapId)) return false;
        if (MapConfig.Get(mapId)?.BornPoints is not [var spawnPoint, ..]) return ShowRefusal("Map_Delivery");
        InGameDownLoad.Instance.UnRegisterMapAssetDownLoadOk();
        return MapTransferUtility.Send_WorldTransfer(mapId, new(spawnPoint.X, 0, spawnPoint.Y), MapTransferType.WorldTransport, (byte)lineId, 0);
    }

    static bool ShowRefusal(string notice)
    {
        SysNotifyMgr.Instance.ShowTip(notice);
        return false;
    }
}
