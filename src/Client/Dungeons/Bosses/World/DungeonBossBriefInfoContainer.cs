namespace Vexal.UI;

/// <summary>Fold-out list of the current map's bosses in the main interface. A click on a boss lets the hero walk there.</summary>
public class DungeonBossBriefInfoContainer : Component
{
    const int WorldBossTab = 1, BossHomeTab = 2, ElderGodTab = 4, CrossServerBossTab = 1, Boss = 2;
    /// <summary>Number of rows that are visible without scrolling, and the heights of the list.</summary>
    const int VisibleRows = 4, RowHeight = 47, HeadHeight = 38;

    PressButton m_Switch;
    UIRect m_BossesContainer;
    ScrollArea m_ScrollRect;
    readonly List<DungeonBossBriefInfoBehaviour> behaviours = [];
    int dataMapId;
    bool bossesInited;
    List<int> bosses = [];

    public void Display(int dataMapId)
    {
        (this.dataMapId, bosses, bossesInited) = (dataMapId, [], false);
        m_BossesContainer.SetActive(false);
        m_Switch.SetListener(OpenFindPreciousFrameWin);
    }

    public void Dispose()
    {
        m_BossesContainer.SetActive(false);
        m_Switch.IfAlive()?.RemoveAllListeners();
    }

    public void SwitchDungeonBossInfoContainer() => Unfold(true);

    public void Unfold(bool unfold)
    {
        if (m_BossesContainer.IfAlive() is not { } panel) return;
        panel.Owner.Active = unfold && !panel.Owner.Active;
        if (!panel.Owner.Active || bossesInited) return;
        ShowBosses();
        bossesInited = true;
    }

    void OnMoveToBoss() => Unfold(false);

    void OpenFindPreciousFrameWin()
    {
        if (dataMapId == MapIds.CrossServerBoss) WindowCenter.Instance.Open("CrossServerWin", false, CrossServerBossTab);
        else WindowCenter.Instance.Open("FindPreciousFrameWin", false,
            dataMapId switch { MapIds.BossHome => BossHomeTab, MapIds.ElderGods => ElderGodTab, _ => WorldBossTab });
    }

    static List<int> GetBosses(int map) => map switch
    {
        MapIds.BossHome => BossHomeModel.Instance.TryGetBossHomeData(PlayerDatas.Instance.baseData.dungeonLineId + 1, out var floor)
            ? floor.bossIds.FindAll(static npc => BossHomeConfig.Get(npc)?.MonsterType == Boss) : [],
        MapIds.ElderGods => ElderGodAreaModel.Instance.GetElderGodBosses(),
        MapIds.CrossServerBoss => CrossServerBossModel.Instance.GetShowBosses(),
        _ => WorldBossModel.Instance.GetWorldBosses(map),
    };

    void ShowBosses()
    {
        bosses = GetBosses(dataMapId);
        while (behaviours.Count < bosses.Count && Add() is { } row) behaviours.Add(row);
        for (int i = 0; i < behaviours.Count; i++)
        {
            behaviours[i].SetActive(i < bosses.Count);
            if (i >= bosses.Count) continue;
            behaviours[i].Dispose();
            behaviours[i].Display(bosses[i], OnMoveToBoss);
        }
        if (m_BossesContainer.IfAlive() is { } panel)
            panel.SizeDelta = panel.SizeDelta with { Y = HeadHeight + RowHeight * Math.Min(VisibleRows, bosses.Count) };
        if (m_ScrollRect.IfAlive() is { } view) view.VerticalPosition = 1;
    }

    DungeonBossBriefInfoBehaviour? Add()
    {
        if (m_ScrollRect.IfAlive()?.Content.IfAlive() is not { } content
            || UIUtility.CreateWidget(nameof(DungeonBossBriefInfoBehaviour)) is not { } widget)
            return null;
        widget.At.SetParentEx(content.At, default, Quaternion.Identity, Vector3.One);
        return widget.Get<DungeonBossBriefInfoBehaviour>();
    }
}

/// <summary>One boss of the list: whether it is alive, or when it respawns.</summary>
public class DungeonBossBriefInfoBehaviour : Component
{
    public enum BossState { None, Locked, Alive, Dead, RebornSoon }

    PressButton m_MoveTo;
    Label m_BossName, m_Level, m_RebornTime, m_Alive, m_RebornAtOnce, m_Locked;
    RebornRightNowBossInfoQuery m_BossInfoQuery;
    int bossId;
    Action? onMoveToBoss;
    float timer;

    static FindPreciousModel Bosses => FindPreciousModel.Instance;

    public void Display(int bossId, Action onMoveToBoss)
    {
        (this.bossId, this.onMoveToBoss, timer) = (bossId, onMoveToBoss, 0);
        var npc = NPCConfig.Get(bossId);
        m_BossName.Write(npc?.charName);
        m_Level.Write(Language.Get("Z1024", npc?.NPCLV ?? 0));
        if (m_BossInfoQuery.IfAlive() is { } query) query.bossId = bossId;
        DisplayBossState();
        m_MoveTo.SetListener(MoveToNpc);
    }

    public void Dispose()
    {
        onMoveToBoss = null;
        m_MoveTo.IfAlive()?.RemoveAllListeners();
    }

    protected override void OnLateStep()
    {
        if ((timer += Clocks.Step) <= 1) return;
        timer = 0;
        DisplayBossState();
    }

    public BossState CalculateBossState() =>
        !Bosses.TryGetBossInfo(bossId, out var info) ? BossState.None
        : !Bosses.IsBossUnlock(bossId) ? BossState.Locked
        : info.IsBossAlive() ? BossState.Alive
        : info.refreshTime >= TimeUtility.ServerNow ? BossState.Dead : BossState.RebornSoon;

    public void DisplayBossState()
    {
        var state = CalculateBossState();
        m_Locked.SetActive(state == BossState.Locked);
        m_Alive.SetActive(state == BossState.Alive);
        m_RebornTime.SetActive(state == BossState.Dead);
        m_RebornAtOnce.SetActive(state == BossState.RebornSoon);
        if (state == BossState.Dead && Bosses.TryGetBossInfo(bossId, out var info))
            m_RebornTime.Write(Language.Get("Beasts_RespawnsIn",
                TimeUtility.SecondsToTitleDHMS((int)(info.refreshTime - TimeUtility.ServerNow).TotalSeconds)));
    }

    public void MoveToNpc()
    {
        if (CalculateBossState() == BossState.Locked)
        {
            if (NPCConfig.Has(bossId)) SysNotifyMgr.Instance.ShowTip("BossRealmHint2", Bosses.GetBossUnLockRealm(bossId));
            return;
        }
        MapTransferUtility.Instance.MoveToNPC(bossId, 0, false);
        onMoveToBoss?.Invoke();
    }
}

/// <summary>Shows the boss list in the main interface on open maps that have bosses.</summary>
public class MapBossList : Component, IMainInterfacePart
{
    DungeonBossBriefInfoContainer m_Bosses;

    public void Init()
    {
        int map = PlayerDatas.Instance.baseData.MapID;
        Owner.Active = GeneralDefine.neutralBossMaps.Contains(map) && !AdventureStage.IsInAdventureStage
            && FuncOpen.Instance.IsFuncOpen(WorldBossModel.Function);
        if (Owner.Active) m_Bosses.IfAlive()?.Display(map);
    }

    public void UnInit() => m_Bosses.IfAlive()?.Dispose();
}
