namespace Vexal.UI;

/// <summary>A line of a map: players count them from 1, dungeons as the server does.</summary>
public readonly record struct MapLine(int mapId, int lineIndex, int playerCount, int playerMaxCount = 99999);

/// <summary>A place on the map of the world.</summary>
public readonly record struct WorldMapArea(int id, bool unLocked);

/// <summary>The maps as the hero knows them: which are open to him, who is to be found where, and how full their lines are.</summary>
public partial class MapModel : Model, IBeforePlayerDataInitialize, IPlayerLoginOk, IMapInitOk
{
    /// <summary>The quest whose value says how far the maps are open.</summary>
    const int FirstQuest = 1;

    readonly OrderedDictionary<int, WorldMapArea> worldMapAreas = [];
    readonly Dictionary<int, bool> worldMapUnLockStates = [];
    int mapUnLockIndex, m_SelectedMapEventPoint;

    static PlayerDatas Data => PlayerDatas.Instance;
    static string NewMapKey => $"{Data.PlayerId}NewUnLockMapsTip";

    /// <summary>Opened since the login, and not yet shown on the map of the world; 0 for none.</summary>
    public int newUnlockedMap { get; set; }
    /// <summary>The map that bears the mark of a new one until the hero has been there.</summary>
    public int newUnlockMapTip { get => LocalSave.GetInt(NewMapKey); set => LocalSave.SetInt(NewMapKey, value); }
    /// <summary>Which map the next local map shows; 0 for the hero's own.</summary>
    public int wannaLookLocalMap { get; set; }

    /// <summary>What is selected on the local map; -1 for nothing.</summary>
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

    public override void Init()
    {
        foreach (var map in MapConfig.GetValues()) if (map.MapFBType == 0) worldMapAreas[map.MapID] = new(map.MapID, true);
        BuildPoints();
        Data.playerDataRefreshEvent += OnPlayerDataRefresh;
        TaskModel.Event_TaskInformation += OnTaskInformation;
        // Whoever asks for the first time when the hero is in the world already.
        if (Data.baseData.LV > 0) UpdateMapsUnlockedState();
    }

    public override void UnInit()
    {
        Data.playerDataRefreshEvent -= OnPlayerDataRefresh;
        TaskModel.Event_TaskInformation -= OnTaskInformation;
    }

    public void OnBeforePlayerDataInitialize() => (mapUnLockIndex, newUnlockedMap) = (0, 0);

    /// <summary>What was open before the login is nothing new.</summary>
    public void OnPlayerLoginOk()
    {
        UpdateMapsUnlockedState();
        newUnlockedMap = 0;
    }

    public void OnMapInitOk() { if (newUnlockMapTip != 0 && newUnlockMapTip == Data.baseData.MapID) newUnlockMapTip = 0; }

    void OnPlayerDataRefresh(PlayerDataType type) { if (type is PlayerDataType.RealmLevel or PlayerDataType.LV) UpdateMapsUnlockedState(); }

    void OnTaskInformation(int quest, Dictionary<int, Dictionary<string, string>> values)
    {
        if (quest != FirstQuest) return;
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
            if (open && map != MapIds.Village && worldMapUnLockStates.TryGetValue(map, out bool before) && !before) newUnlockedMap = newUnlockMapTip = map;
            worldMapUnLockStates[map] = open;
        }
    }

    public bool IsMapUnlocked(int mapId) => worldMapUnLockStates.GetValueOrDefault(mapId);
    public bool TryGetWorldMapArea(int id, out WorldMapArea area) => worldMapAreas.TryGetValue(id, out area);
    [Spare] public List<int> GetWorldMapAreas() => [.. worldMapAreas.Keys];

    /// <summary>Not every place has been drawn, and in the battle of the guilds nobody reads maps.</summary>
    public bool CanOpenLocalMapWin(int mapId) =>
        mapId != MapIds.GuildWar && MapResourcesConfig.GetConfig(MapUtility.GetDataMapId(mapId), MapUtility.GetLineId()) is { BigMap: not (null or "") };

    /// <summary>At once to another map of the world.</summary>
    /// <param name="lineId">255 for any.</param>
    /// <returns>Whether the server was asked.</returns>
    public bool RequestMapTransport(int mapId, int lineId)
    {
        if (Data.extersion.pkState == 1) return Refuse("PK_Leave");
        if (MapUtility.IsDungeon(Data.baseData.MapID)) return Refuse("DungeonNoGO");
        if (!worldMapUnLockStates.TryGetValue(mapId, out bool open)) return false;
        if (!open || MapConfig.Get(mapId)?.BornPoints is not [var born, ..]) return Refuse("Map_Delivery");
        InGameDownLoad.Instance.UnRegisterMapAssetDownLoadOk();
        return MapTransferUtility.Send_WorldTransfer(mapId, new(born.X, 0, born.Y), MapTransferType.WorldTransport, (byte)lineId, 0);
    }

    static bool Refuse(string notice)
    {
        SysNotifyMgr.Instance.ShowTip(notice);
        return false;
    }
}
