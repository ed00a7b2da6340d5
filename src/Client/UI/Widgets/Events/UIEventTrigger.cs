using Jw.Wait;

/// <summary>
/// Raises events for clicks, double clicks, presses and drags on any object: <c>UIEventTrigger.Get(cell).OnNoParamsClick = Buy</c>.
/// </summary>
public class UIEventTrigger : Component, ITakesDown, ITakesUp, ITakesClick, ITakesDrag
{
    public delegate void ObjectDelegate(TreeObject go, PointerEvent data);
    public delegate void OneParamDelegate(TreeObject go);
    public delegate void NoParamDelegate();
    public delegate void PointerEvtDataDelegate(PointerEvent data);

    const float DoubleClickTime = 0.3f, DragDistance = 10;

    public ObjectDelegate? OnClick;
    public OneParamDelegate? OneParaClick, OnDown, OnUp;
    public NoParamDelegate? OnNoParamsClick, OnDoubleClick;
    public PointerEvtDataDelegate? OnScrollBeginDrag, OnScrollDrag, OnScrollEndDrag;
    bool m_DoubleClick, m_OnScroll, continueClick = true;
    Vector2 m_BeginSrPos;

    public static UIEventTrigger Get(TreeObject gameObject)
    {
        var trigger = gameObject.GetOrAdd<UIEventTrigger>();
        trigger.Enabled = true;
        return trigger;
    }

    [PublicApi] public static UIEventTrigger? Contains(TreeObject gameObject) => gameObject.Get<UIEventTrigger>();

    protected override void OnDisabled() => (m_DoubleClick, continueClick, m_OnScroll) = (false, true, false);

    void ITakesDown.OnDown(PointerEvent at) => OnDown?.Invoke(Owner);
    void ITakesUp.OnUp(PointerEvent at) => OnUp?.Invoke(Owner);

    void ITakesClick.OnClick(PointerEvent at)
    {
        if (CheckDouble() || CheckScroll()) return;
        OnClick?.Invoke(Owner, at);
        OneParaClick?.Invoke(Owner);
        OnNoParamsClick?.Invoke();
    }

    public bool CheckScroll() => m_OnScroll;

    /// <summary>True if the click is part of a double click, or if a second click may still follow.</summary>
    public bool CheckDouble()
    {
        if (OnDoubleClick is null) return false;
        if (!continueClick) return true;
        if (m_DoubleClick)
        {
            (continueClick, m_DoubleClick) = (false, false);
            OnDoubleClick();
            return true;
        }
        Helper.OnWaitCompelete(this, OnDoubleWait);
        Helper.SetWait(this, DoubleClickTime);
        Helper.DoWaitRestart(this);
        return m_DoubleClick = true;
    }

    void OnDoubleWait(Component? _)
    {
        bool single = m_DoubleClick;
        (m_DoubleClick, continueClick) = (false, true);
        if (!single || !Enabled) return;
        OneParaClick?.Invoke(Owner);
        OnNoParamsClick?.Invoke();
    }

    /// <summary>If there are no listeners for drags, they are left to the list around this object.</summary>
    bool ITakesDrag.TakesDrag => OnScrollBeginDrag is not null || OnScrollDrag is not null || OnScrollEndDrag is not null;

    void ITakesDrag.OnDragBegin(PointerEvent at)
    {
        m_BeginSrPos = at.Position;
        OnScrollBeginDrag?.Invoke(at);
    }

    void ITakesDrag.OnDrag(PointerEvent at)
    {
        if (OnScrollDrag is null || Vector2.Distance(m_BeginSrPos, at.Position) < DragDistance) return;
        m_OnScroll = true;
        OnScrollDrag(at);
    }

    // Reset even without a listener, because otherwise all later clicks would be taken for drags.
    void ITakesDrag.OnDragEnd(PointerEvent at)
    {
        m_OnScroll = false;
        OnScrollEndDrag?.Invoke(at);
    }
}
