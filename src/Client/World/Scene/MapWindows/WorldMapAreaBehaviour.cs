using System.Collections;

namespace Vexal.UI;

/// <summary>A map on the world map. While it is pressed, it shows the conditions for opening it. A click takes the hero there.</summary>
public partial class WorldMapAreaBehaviour : Component, ITakesDown, ITakesUp, ITakesClick
{
    const byte AnyLine = 255;
    /// <summary>Achievement type for visiting a map.</summary>
    const int VisitMapAchievement = 37;

    UIRect m_Conainter, m_PlayerHead, m_Locked;
    UIRect m_NewUnLockArrowPoint, m_NewUnLockTip;
    ScaleTween m_ScaleTween;
    Picture m_MapBackGround;
    Label m_AreaName, m_AreaLevel;
    WorldMapUnLockTip m_UnLockTip;
    WorldMapArea m_MapArea;
    MapAssetDownLoadProgress? mapAssetDownLoadProgress;

    static MapModel Maps => MapModel.Instance;
    static InGameDownLoad Downloads => InGameDownLoad.Instance;
    bool Locked => !Maps.IsMapUnlocked(m_MapArea.id);

    public UIRect container => m_Conainter;
    public UIRect playerHead => m_PlayerHead;
    public UIRect? newUnLockArrowPoint => m_NewUnLockArrowPoint;

    public void Init(WorldMapArea area)
    {
        m_MapArea = area;
        m_ScaleTween.SetStartState();
        m_UnLockTip.SetActive(false);
        DrawArea();
        m_NewUnLockTip.SetActive(area.id != Maps.newUnlockedMap && area.id == Maps.newUnlockMapTip);
        if (SuccessConfig.Get(AchievementGoto.guideAchievementId) is { Type: VisitMapAchievement, Condition: [var mapId, ..] } && mapId == area.id)
            AchievementGuideEffectPool.Require(4, m_Conainter);
    }

    public void DrawArea()
    {
        if (MapConfig.Get(m_MapArea.id) is not { } map) return;
        (m_AreaName.Text, m_AreaLevel.Text) = (map.Name, $"{map.LV}");
        m_Locked.SetActive(Locked);
        SetMaterial(Locked ? "Gray" : "Normal");
    }

    /// <param name="name">"Normal" for an open map, "Gray" for a locked one, "Lerp" while it is being unlocked.</param>
    public void SetMaterial(string name) => Fade(name == "Normal" ? 1 : 0);
    void Fade(float colour) => m_MapBackGround.Colour = Tint.Mix(new(.5f, .54f, .6f, .8f), Tint.White, colour);

    public void BeginUnLockShow()
    {
        m_Locked.SetActive(false);
        StartRoutine(FadeToColour());

        IEnumerator FadeToColour()
        {
            for (float time = 0; time < 1; time += Clocks.Step)
            {
                Fade(time);
                yield return null;
            }
            SetMaterial("Normal");
        }
    }

    public void OnDown(PointerEvent at)
    {
        m_ScaleTween.Play(true);
        if (!Locked) return;
        m_UnLockTip.SetActive(true);
        m_UnLockTip.Display(m_MapArea.id);
    }

    public void OnUp(PointerEvent at)
    {
        m_ScaleTween.Play(false);
        m_UnLockTip.SetActive(false);
    }

    public void OnClick(PointerEvent at)
    {
        if (Locked) return;
        if (m_MapArea.id == PlayerDatas.Instance.baseData.MapID) { SysNotifyMgr.Instance.ShowTip("NowWorldMap"); return; }
        HeroControl.Instance.PauseQuests();
        PlayerDatas.Instance.hero?.StopAll();
        MapTransferUtility.Instance.Clear();
        if (Downloads.GetMapAssetDownLoadProgress(m_MapArea.id) >= 1) { TravelToMap(); return; }
        if (mapAssetDownLoadProgress.IfAlive() is null
            && UIUtility.CreateWidget(nameof(MapAssetDownLoadProgress), nameof(MapAssetDownLoadProgress)) is { } widget)
        {
            widget.At.SetParentEx(m_Conainter.At, Vector3.Zero, Quaternion.Identity, Vector3.One);
            mapAssetDownLoadProgress = widget.Get<MapAssetDownLoadProgress>();
        }
        Downloads.UnRegisterMapAssetDownLoadOk();
        if (mapAssetDownLoadProgress.IfAlive() is { } progress)
        {
            progress.mapId = m_MapArea.id;
            progress.OnComplete(TravelToMap);
        }
        if (Downloads.state == InGameDownLoad.State.DownLoad) SysNotifyMgr.Instance.ShowTip("MapAssetDowning");
        else Downloads.TryDownLoad(InGameDownLoad.Dominant.Whole);
    }

    void TravelToMap() => TravelTo(m_MapArea.id);

    /// <summary>The player may have selected a quest during the download. It must not lead the hero away from the map.</summary>
    static void TravelTo(int map) { if (Maps.RequestMapTransport(map, AnyLine)) HeroControl.Instance.PauseQuests(isLeaving: true); }

    /// <summary>If the player closes the map during the download, he is asked whether to travel when it is complete.</summary>
    protected override void OnDisabled()
    {
        StopRoutines();
        if (mapAssetDownLoadProgress.IfAlive() is not { } progress) return;
        progress.OnComplete(null);
        // A logout closes the map, too. The hero is gone then.
        if (GameNetSystem.Instance.netState == GameNetSystem.NetState.NerverConnect) return;
        int map = m_MapArea.id;
        Downloads.RegisterMapAssetDownLoadOk(map,
            () => ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("LoadMap1", MapConfig.Get(map)?.Name ?? ""),
            ok => { if (ok) TravelTo(map); }));
    }
}

/// <summary>Conditions for opening a map. Those that the hero doesn't meet are red.</summary>
public partial class WorldMapUnLockTip : Component
{
    Picture m_ConditionSign1, m_ConditionSign2;
    Label m_Condtion1, m_Condition2;

    public void Display(int mapId)
    {
        if (MapConfig.Get(mapId) is not { } map) return;
        (m_Condtion1.Text, bool isMet) = MapModel.GetUnlockCondition(map);
        m_Condtion1.Colour = UIHelper.GetUIColor(isMet ? TextColType.Green : TextColType.Red, false);
        m_ConditionSign2.SetActive(map.MapTaskText != "");
        m_Condition2.Text = map.MapTaskText;
    }
}

/// <summary>Progress of downloading a map's files, shown on its area.</summary>
public partial class MapAssetDownLoadProgress : Component
{
    const float AlmostFullShare = 0.9999f;

    Picture m_SliderProgress;
    Label m_Progress;
    Action? onComplete;

    public int mapId { get; set; }
    public void OnComplete(Action? callback) => onComplete = callback;

    protected override void OnStep()
    {
        float downloaded = InGameDownLoad.Instance.GetMapAssetDownLoadProgress(mapId), shown = Math.Clamp((downloaded + 0.1f) * 0.91f, 0, 1);
        if (downloaded > AlmostFullShare)
        {
            var callback = onComplete;
            onComplete = null;
            Owner.Destroy();
            callback?.Invoke();
            return;
        }
        m_Progress.Text = $"{Language.Get("LoadMap")}{(int)(shown * 100)}%";
        m_SliderProgress.Fill = shown;
    }
}
