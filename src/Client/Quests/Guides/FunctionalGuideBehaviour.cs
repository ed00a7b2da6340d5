using Arrow = NewBieGuideScriptableObject.ArrowPosition;

namespace Vexal.UI;

/// <summary>
/// A hint with frame, arrow and text beside a control. It is shown while the control is visible, and a click on the control ends it.
/// </summary>
public class FunctionalGuideBehaviour : Component
{
    const float SearchSeconds = 3, FrameMargin = 20;

    UIRect m_Pivot, m_ClickHintRoot, m_ClickHint, m_ContainerLeft, m_ContainerRight, m_ContainerArrow;
    /// <summary>Parent of arrow and text. Unlike the frame, they are not clipped by the list that holds the control.</summary>
    UIRect m_Beside;
    Label m_DialogueLeft, m_DialogueRight;
    UIEffect m_Effect;
    Picture m_Arrow;
    PositionTween m_ArrowTween;

    readonly GuideArrowAndFrame arrowAndFrame = new();
    int m_Guide;
    float protectTimer;
    string clickTargetName = "";
    TreeObject? m_ClickTarget;
    NewBieGuideScriptableObject? step;
    UIRect? mask;

    public int guide { get => m_Guide; set => m_Guide = value; }
    public UIRect clickHintRoot => m_ClickHintRoot;
    static FunctionalGuideCenter Center => FunctionalGuideCenter.Instance;

    public void BeginGuide(int guide)
    {
        ReleaseTarget();
        m_Guide = guide;
        step = GuideConfig.Get(guide)?.Steps is [var first, ..] ? ScriptableObjectLoader.LoadSoFunctionalGuideStep(first) : null;
        if (step is not null) ApplyStep(step);
        Hide();
        FindClickTarget();
        protectTimer = 0;
    }

    void ApplyStep(NewBieGuideScriptableObject step)
    {
        var text = step.GetTipContent((int)GuideType.Functional);
        bool left = step.clickPosition.X > 0;
        m_ContainerLeft.SetActive(text != "" && left);
        m_ContainerRight.SetActive(text != "" && !left);
        m_DialogueLeft.Text = m_DialogueRight.Text = text;
        arrowAndFrame.ShowFrame(step.selectBox, m_ClickHint);
        Resize(step.clickSize);
    }

    /// <summary>The text is placed beyond the arrow.</summary>
    void Resize(Vector2 size)
    {
        const float gap = 12;
        m_ClickHintRoot.SizeDelta = m_Beside.SizeDelta = size;
        GuideArrowAndFrame.ShowArrow(step!.arrowPosition, size, m_ContainerArrow, m_Arrow, m_ArrowTween);
        float GetArrowSpace(Arrow side) => gap + (step.arrowPosition == side ? m_Arrow.Rect.Width : 0);
        m_ContainerLeft.Anchored = step.tipPosition - new Vector2(GetArrowSpace(Arrow.Left), 0);
        m_ContainerRight.Anchored = step.tipPosition + new Vector2(GetArrowSpace(Arrow.Right), 0);
    }

    protected override void OnLateStep()
    {
        if (m_ClickTarget is not null && (m_ClickTarget.IsDestroyed || m_ClickTarget.Name != clickTargetName)) ReleaseTarget();
        if (m_Guide != 0) FindClickTarget();
        if (m_Guide == 0 || NewBieCenter.Instance.IsGuideCompleted(m_Guide)) ReturnToPool();
    }

    void FindClickTarget()
    {
        if (m_ClickTarget is null)
        {
            protectTimer += Clocks.Step;
            if (step is null) { ReportGuideComplete(); return; }
            if (GuideTarget.Find(step.UIElementPath) is { } found) SetTarget(found);
            else if (protectTimer > SearchSeconds)
            {
                LogBook.Warning("Hint {0} ends: it has not found {1}. Does its path still lead there?", m_Guide, step.UIElementPath);
                ReportGuideComplete();
                return;
            }
        }
        if (m_ClickTarget is { } target && GuideTarget.IsShown(target) && IsVisible(GuideTarget.GetCenter(target))) MoveToTarget(target); else Hide();
    }

    void SetTarget(TreeObject found)
    {
        (m_ClickTarget, clickTargetName) = (found, found.Name);
        if (NewBieEventTrigger.SetPointClick(found) is { } press)
        {
            press.onClick.RemoveAll();
            press.onClick.Add(ClickToCompleteGuide);
        }
        Resize(GuideTarget.GetSize(found, step!.clickSize));
        mask = found.FindAbove<ClipBox>(true)?.Get<UIRect>();
        var clip = m_Pivot.Owner.GetOrAdd<ClipBox>();
        clip.Enabled = mask is not null;
        if (mask is null) m_Pivot.Stretch();
    }

    bool IsVisible(Vector3 position)
    {
        if (mask.IfAlive() is { } list && !list.ContainWorldPosition(position)) return false;
        if (CameraManager.uiCamera.IfAlive() is not { } camera) return true;
        var viewPosition = camera.ToView(position);
        return viewPosition.X is > 0 and < 1 && viewPosition.Y is > 0 and < 1;
    }

    void MoveToTarget(TreeObject target)
    {
        var middle = GuideTarget.GetCenter(target);
        if (mask.IfAlive() is { } list) ClipTo(list);
        if (m_ClickHintRoot.Owner.Active && m_ClickHintRoot.At.Position == middle) return;
        m_ClickHintRoot.Owner.Active = m_Beside.Owner.Active = true;
        m_ClickHintRoot.At.Position = m_Beside.At.Position = middle;
        if (step?.effect2 is not (null or 0) && !m_Effect.IsPlaying) m_Effect.Play();
    }

    /// <summary>Clips the frame like the rows of the list, with a margin (<see cref="FrameMargin"/>) above and below for its glow.</summary>
    void ClipTo(UIRect list)
    {
        m_Pivot.AnchorMin = m_Pivot.AnchorMax = m_Pivot.Pivot = new(0.5f);
        m_Pivot.SizeDelta = list.Size + new Vector2(0, FrameMargin);
        m_Pivot.At.Position = list.At.ToWorld(new(list.Inner.Center, 0));
    }

    void Hide()
    {
        if (!m_ClickHintRoot.Owner.Active && !m_Beside.Owner.Active) return;
        m_Effect.Stop();
        m_ClickHintRoot.Owner.Active = m_Beside.Owner.Active = false;
    }

    void ReleaseTarget()
    {
        NewBieEventTrigger.Release(m_ClickTarget);
        m_ClickTarget = null;
        mask = null;
        (clickTargetName, protectTimer) = ("", 0);
    }

    /// <summary>Returns the hint to the pool. The guide itself may continue.</summary>
    internal void ReturnToPool()
    {
        ReleaseTarget();
        m_Guide = 0;
        FunctionalGuideBehaviourPool.Recycle(Owner);
    }

    public void ClickToCompleteGuide()
    {
        int endedGuide = m_Guide;
        ReturnToPool();
        if (GuideConfig.Get(endedGuide) is { CannotCompleteByClick: not 1 }) Center.FinishGuide(endedGuide);
    }

    /// <summary>Ends the guide because its control wasn't found.</summary>
    public void ReportGuideComplete()
    {
        int endedGuide = m_Guide;
        ReturnToPool();
        Center.FinishGuide(endedGuide);
    }
}

/// <summary>Pool of the hints.</summary>
public static class FunctionalGuideBehaviourPool
{
    static GameObjectPoolManager.GameObjectPool? pool;

    public static FunctionalGuideBehaviour? Require()
    {
        if (pool?.Prefab.IfAlive() is null) pool = GameObjectPoolManager.Instance.RequestPool(UILoader.LoadPrefab(nameof(FunctionalGuideBehaviour)));
        return pool?.Request().Get<FunctionalGuideBehaviour>();
    }

    public static void Recycle(TreeObject? hint)
    {
        pool?.Release(hint);
        if (pool is not null) hint.IfAlive()?.Active = false;
    }

    public static void Clear()
    {
        if (pool is not null) GameObjectPoolManager.Instance.Release(pool.Prefab);
        pool = null;
    }
}
