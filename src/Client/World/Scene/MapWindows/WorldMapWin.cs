using System.Collections;

namespace Vexal.UI;

/// <summary>The world map. A click on a map takes the hero there. A newly unlocked map is shown with an animation.</summary>
public partial class WorldMapWin : Window
{
    [Serializable]
    public class AreaBehaviourTable
    {
        public string id = "";
        public WorldMapAreaBehaviour areaBehaviour = null!;
    }

    const int BackgroundEffect = 1143, UnlockEffect = 3053, EffectOrder = 3500;
    const float MapEffectSeconds = 5;

    PressButton m_LocalMap, m_Close;
    BoundedDrag m_BoudedDrag;
    AreaBehaviourTable[] m_AreaBehaviours = [];
    ScaleTween m_ScaleTween;
    UIRect m_ContainerPlayerHead, m_EffectMask, m_ContainerNewUnLock, m_BackGround;
    Picture m_PlayerHead;

    static MapModel Maps => MapModel.Instance;

    protected override void AddListeners()
    {
        m_LocalMap.AddListener(OpenLocalMap);
        ListenWhileOpen(Maps, nameof(MapModel.unlockedMapsUpdateEvent), DrawAreas);
    }

    protected override void OnPreOpen()
    {
        // It is still false if the player has closed the map before it had its full size.
        m_BoudedDrag.actionable = true;
        m_EffectMask.SetActive(false);
        m_ContainerNewUnLock.SetActive(false);
    }

    protected override void OnAfterOpen()
    {
        WindowCenter.Instance.Close<MainInterfaceWin>();
        WindowCenter.Instance.Close("KnapSackWin");
    }

    protected override void OnPreClose() => Maps.wannaLookLocalMap = 0;
    protected override void OnAfterClose() => MainInterfaceWin.Reopen();

    void OpenLocalMap()
    {
        CloseClick();
        WindowCenter.Instance.Open<LocalMapWin>();
    }

    protected override void OnActived()
    {
        float overhang = MathF.Max(0, (m_BackGround.Size.X - m_BoudedDrag.rectTransform.Size.X) / 2);
        m_BoudedDrag.moveArea = m_BoudedDrag.moveArea with { Left = -overhang, Right = overhang };
        m_PlayerHead.SetSprite(GeneralDefine.GetJobHeadPortrait(PlayerDatas.Instance.baseData.Job, 0));
        m_ContainerPlayerHead.SetActive(false);
        var heroArea = ShowAreas();
        if (Maps.newUnlockedMap is not 0 and var opened)
        {
            Maps.newUnlockedMap = 0;
            StopRoutines();
            StartRoutine(ShowUnlock(opened));
            return;
        }
        EffectMgr.Instance.PlayUIEffect(BackgroundEffect, EffectOrder, m_BackGround.At, false);
        m_BoudedDrag.destScale = m_BoudedDrag.defaultScale;
        CentreOn(heroArea?.At.LocalPosition ?? Vector3.Zero);
        m_BoudedDrag.actionable = false;
        m_ScaleTween.SetStartState();
        m_ScaleTween.Play(() =>
        {
            m_BoudedDrag.currentScale = m_BoudedDrag.defaultScale;
            m_BoudedDrag.actionable = true;
        });
    }

    /// <returns>The area where the hero is.</returns>
    WorldMapAreaBehaviour? ShowAreas()
    {
        WorldMapAreaBehaviour? heroArea = null;
        foreach (var entry in m_AreaBehaviours)
        {
            bool isKnown = Maps.TryGetWorldMapArea(Numbers.ReadOr<int>(entry.id), out var area);
            entry.areaBehaviour.SetActive(isKnown);
            if (!isKnown) continue;
            entry.areaBehaviour.Init(area);
            if (area.id != PlayerDatas.Instance.baseData.MapID) continue;
            heroArea = entry.areaBehaviour;
            m_ContainerPlayerHead.SetActive(true);
            m_ContainerPlayerHead.At.SetParentEx(heroArea.playerHead.At, Vector3.Zero, Quaternion.Identity, Vector3.One);
        }
        return heroArea;
    }

    void DrawAreas() { foreach (var entry in m_AreaBehaviours) entry.areaBehaviour.DrawArea(); }

    void CentreOn(Vector3 place)
    {
        m_BoudedDrag.destPosition = new Vector2(-place.X, -place.Y) * m_BoudedDrag.destScale;
        m_BoudedDrag.currentPosition = m_BoudedDrag.destPosition;
    }

    public void TestMapUnLockShow(int mapId)
    {
        StopRoutines();
        StartRoutine(ShowUnlock(mapId));
    }

    /// <summary>Shows effects at the new map, and then fades it from grey to its colours.</summary>
    IEnumerator ShowUnlock(int mapId)
    {
        if (Array.Find(m_AreaBehaviours, one => one.id == $"{mapId}")?.areaBehaviour is not { } area) yield break;
        windowInfo.raycastTarget = false;
        m_EffectMask.SetActive(true);
        EffectMgr.Instance.PlayUIEffect(BackgroundEffect, EffectOrder, m_BackGround.At, false);
        area.SetMaterial("Lerp");
        CentreOn(area.At.LocalPosition);
        yield return Waits.Seconds(2);
        if (MapResourcesConfig.GetConfig(mapId, 0) is { Effect: [var mapEffect, ..] }
            && EffectMgr.Instance.PlayUIEffect(mapEffect, EffectOrder, At, false) is { } played)
        {
            yield return Waits.Seconds(MapEffectSeconds);
            EffectMgr.Instance.RecyleUIEffect(mapEffect, played.Owner);
        }
        EffectMgr.Instance.PlayUIEffect(UnlockEffect, EffectOrder, area.At, false);
        yield return Waits.Seconds(1);
        m_EffectMask.SetActive(false);
        area.BeginUnLockShow();
        m_ContainerNewUnLock.SetActive(true);
        m_ContainerNewUnLock.At.SetParentEx((area.newUnLockArrowPoint.IfAlive() ?? area.Owner.GetOrAdd<UIRect>()).At, Vector3.Zero,
            Quaternion.Identity,
            Vector3.One);
        windowInfo.raycastTarget = true;
    }
}
