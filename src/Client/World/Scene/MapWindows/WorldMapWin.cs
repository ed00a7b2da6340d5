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

    const int Light = 1143, UnlockEffect = 3053, EffectOrder = 3500;
    const float MapEffectSeconds = 5;

    PressButton m_LocalMap, m_Close;
    BoundedDrag m_BoudedDrag;
    AreaBehaviourTable[] m_AreaBehaviours = [];
    ScaleTween m_ScaleTween;
    UIRect m_ContainerPlayerHead, m_EffectMask, m_ContainerNewUnLock, m_BackGround;
    Picture m_PlayerHead;

    static MapModel Maps => MapModel.Instance;

    protected override void AddListeners() => m_LocalMap.AddListener(OpenLocalMap);

    protected override void OnPreOpen()
    {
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
        float aside = MathF.Max(0, (m_BackGround.Size.X - m_BoudedDrag.rectTransform.Size.X) / 2);
        m_BoudedDrag.moveArea = m_BoudedDrag.moveArea with { Left = -aside, Right = aside };
        m_PlayerHead.SetSprite(GeneralDefine.GetJobHeadPortrait(PlayerDatas.Instance.baseData.Job, 0));
        m_ContainerPlayerHead.SetActive(false);
        var here = ShowAreas();
        if (Maps.newUnlockedMap is not 0 and var opened)
        {
            Maps.newUnlockedMap = 0;
            StopRoutines();
            StartRoutine(ShowUnlock(opened));
            return;
        }
        EffectMgr.Instance.PlayUIEffect(Light, EffectOrder, m_BoudedDrag.At, false);
        CentreOn(here?.At.LocalPosition ?? Vector3.Zero);
        m_BoudedDrag.actionable = false;
        m_ScaleTween.SetStartState();
        m_ScaleTween.Play(() =>
        {
            m_BoudedDrag.destScale = m_BoudedDrag.currentScale = m_BoudedDrag.defaultScale;
            m_BoudedDrag.actionable = true;
        });
    }

    /// <returns>The area where the hero is.</returns>
    WorldMapAreaBehaviour? ShowAreas()
    {
        WorldMapAreaBehaviour? here = null;
        foreach (var place in m_AreaBehaviours)
        {
            bool known = Maps.TryGetWorldMapArea(Numbers.ReadOr<int>(place.id), out var area);
            place.areaBehaviour.SetActive(known);
            if (!known) continue;
            place.areaBehaviour.Init(area);
            if (area.id != PlayerDatas.Instance.baseData.MapID) continue;
            here = place.areaBehaviour;
            m_ContainerPlayerHead.SetActive(true);
            m_ContainerPlayerHead.At.SetParentEx(here.playerHead.At, Vector3.Zero, Quaternion.Identity, Vector3.One);
        }
        return here;
    }

    void CentreOn(Vector3 place)
    {
        m_BoudedDrag.destPosition = new(-place.X, -place.Y);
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
        EffectMgr.Instance.PlayUIEffect(Light, EffectOrder, m_BoudedDrag.At, false);
        area.SetMaterial("Lerp");
        CentreOn(area.At.LocalPosition);
        yield return Waits.Seconds(2);
        if (MapResourcesConfig.GetConfig(mapId, 0) is { Effect: [var own, ..] }
            && EffectMgr.Instance.PlayUIEffect(own, EffectOrder, At, false) is { } shown)
        {
            yield return Waits.Seconds(MapEffectSeconds);
            EffectMgr.Instance.RecyleUIEffect(own, shown.Owner);
        }
        EffectMgr.Instance.PlayUIEffect(UnlockEffect, EffectOrder, area.At, false);
        yield return Waits.Seconds(1);
        m_EffectMask.SetActive(false);
        area.BeginUnLockShow();
        m_ContainerNewUnLock.SetActive(true);
        m_ContainerNewUnLock.At.SetParentEx((area.newUnLockArrowPoint.OrNullIfDestroyed() ?? area.Owner.GetOrAdd<UIRect>()).At, Vector3.Zero, Quaternion.Identity,
            Vector3.One);
        windowInfo.raycastTarget = true;
    }
}
