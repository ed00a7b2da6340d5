namespace Vexal.UI;

/// <summary>
/// The map of the current area: its monsters and NPCs, the recommended hunting ground, and the choice of the line. A click on the map sends the
/// hero there.
/// </summary>
public partial class LocalMapWin : Window
{
    /// <summary>Achievement type for hunting automatically.</summary>
    const int AutoHuntAchievement = 4;

    CyclicScroll m_EventPointToggleGroup, m_LinesScroll;
    Label m_MapName, m_CurrentLine, m_GoText;
    PressButton m_AutoHangUp, m_WorldMap, m_MapLineSwitch, m_Close;
    LocalMapFindPath m_LocalMap;
    UIRect m_MapLineContainer, m_Nobody;
    LocalMapTreasure m_Treasure;

    int dataMapId, lineId;
    /// <summary>True while the player wants to see the list of lines.</summary>
    bool isLineListOpen;

    static MapModel Maps => MapModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    int ShownMap => MapUtility.GetMapId(dataMapId, lineId);

    protected override void AddListeners()
    {
        m_WorldMap.AddListener(GotoWorldMap);
        m_AutoHangUp.AddListener(GotoHangUp);
        m_MapLineSwitch.AddListener(GetMapLines);
    }

    protected override void OnPreOpen()
    {
        int heroMap = MapUtility.GetDataMapId();
        dataMapId = Maps.wannaLookLocalMap != 0 ? Maps.wannaLookLocalMap : heroMap;
        lineId = Hero.MapID == MapIds.BossHome ? Hero.FBID : dataMapId == heroMap ? Hero.dungeonLineId : 0;
        isLineListOpen = false;
        m_MapLineContainer.SetActive(false);
        m_WorldMap.SetActive(!CrossServerUtility.IsCrossServer() && !MapUtility.IsDungeon(Hero.MapID));
        Maps.mapLinesUpdateEvent += ShowLines;
        Maps.selectMapEventPointEvent += OnSelect;
    }

    /// <summary>The button's text depends on whether the selected entry is a peaceful NPC.</summary>
    void OnSelect(int point)
    {
        bool isPerson = NPCConfig.Get(MapEventPointConfig.Get(point)?.NPCID ?? 0) is { NPCType: (int)E_NpcType.Func };
        m_GoText.Text = Language.Get(isPerson ? "MapWin_Visit" : "MapWin_GoThere");
    }

    protected override void OnActived()
    {
        ShowEventPoints();
        m_LocalMap.Init(dataMapId, lineId);
        m_Treasure.Display(TreasureConfig.GetValues().Find(row => row.MapId == dataMapId && row.LineId == lineId)?.ID ?? 0);
        m_MapName.Text = dataMapId == MapUtility.GetDataMapId() ? PlaceAndTime.MapName : MapResourcesConfig.GetConfig(dataMapId, lineId)?.Name ?? "";
        bool hasLines = !CrossServerUtility.IsCrossServer() && dataMapId == MapUtility.GetDataMapId() && !MapUtility.IsDungeon(Hero.MapID)
            && Hero.MapID != MapIds.BossHome;
        m_MapLineSwitch.SetActive(hasLines);
        if (SuccessConfig.Get(AchievementGoto.guideAchievementId) is { Type: AutoHuntAchievement })
            AchievementGuideEffectPool.Require(1, m_AutoHangUp);
        m_CurrentLine.Text = Language.Get("line", BossFakeLineUtility.Instance.showFakeLine ? 1 : Hero.FBID + 1);
    }

    void ShowEventPoints()
    {
        int[] points = [.. from key in Maps.GetMapEventPoints(dataMapId, lineId) ?? [] let point = MapEventPointConfig.Get(key)
            where point is { IsShowInfo: 1 } orderby point.LowLV, point.Key select key];
        m_EventPointToggleGroup.Init(points.ToList());
        m_Nobody.SetActive(points is []);
        m_AutoHangUp.SetActive(points is not []);
        int best = Maps.GetRecommendHangPoint(dataMapId, lineId);
        Maps.selectedMapEventPoint = best == 0 ? -1 : best;
        if (best != 0) m_EventPointToggleGroup.MoveToCenter(Array.IndexOf(points, best));
    }

    protected override void OnPreClose()
    {
        Maps.wannaLookLocalMap = 0;
        m_LocalMap.UnInit();
        Maps.mapLinesUpdateEvent -= ShowLines;
        Maps.selectMapEventPointEvent -= OnSelect;
    }

    protected override void OnAfterClose() => MainInterfaceWin.Reopen();

    /// <summary>Closes all map windows, because the hero starts to walk.</summary>
    internal static void CloseMapWindows()
    {
        WindowJumpMgr.Instance.ClearJumpData();
        WindowCenter.Instance.Close<WorldMapWin>();
        WindowCenter.Instance.Close<LocalMapWin>();
        WindowCenter.Instance.Open<MainInterfaceWin>();
    }

    void GotoWorldMap()
    {
        WindowJumpMgr.Instance.ClearJumpData();
        CloseClick();
        WindowCenter.Instance.Open<WorldMapWin>();
    }

    void GotoHangUp()
    {
        if (MapEventPointConfig.Get(Maps.selectedMapEventPoint) is { } point)
        {
            CloseMapWindows();
            MapTransferUtility.Instance.MoveToNPC(point.NPCID, 0, false);
        }
        UnSelectedEventPoint();
    }

    void UnSelectedEventPoint() => Maps.selectedMapEventPoint = -1;

    /// <summary>Opens or closes the list of lines. The stored numbers of players are old, so they are only shown until the answer arrives.</summary>
    void GetMapLines()
    {
        isLineListOpen = !isLineListOpen;
        m_MapLineContainer.SetActive(false);
        if (!isLineListOpen) return;
        ShowLines(ShownMap);
        Maps.RequestQueryMapLineState(ShownMap, null, true);
    }

    void ShowLines(int map)
    {
        if (!isLineListOpen || map != ShownMap || Maps.GetMapLines(map) is not { Count: > 0 } lines) return;
        m_MapLineContainer.SetActive(true);
        m_LinesScroll.Init(lines);
    }
}

/// <summary>A line of the map with its number of players.</summary>
public partial class MapLineBehaviour : ScrollItem
{
    PressButton m_Select;
    Label m_Title, m_Players;
    MapLine line;

    protected override void OnFirstFrame() => m_Select.SetListener(() =>
    {
        MapModel.Instance.RequestSelectedLine(line.lineIndex - 1);
        LocalMapWin.CloseMapWindows();
    });

    public override void Display(object _data)
    {
        base.Display(_data);
        line = (MapLine)_data;
        m_Title.Text = Language.Get("line", line.lineIndex);
        m_Players.Text = $"{line.playerCount} / {line.playerMaxCount}";
    }
}
