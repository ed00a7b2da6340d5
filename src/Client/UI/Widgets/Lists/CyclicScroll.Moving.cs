/// <summary>Scrolling by dragging and mouse wheel, with momentum, bouncing at the ends, and smooth moves to a target.</summary>
public partial class CyclicScroll : ITakesDrag, ITakesWheel
{
    const float WheelStep = 60, MinMomentum = 50, MinBounceSpeed = 1, MinDistance = .1f;

    float velocity, lerpSpeed, targetScroll, startScroll, lastScroll;
    Vector2 startMousePosition;
    bool dragging;

    /// <summary>True while the list moves to a target. It can't be dragged during that time.</summary>
    public bool autoLerp { get; private set; }

    float ScrollPosition => content is { } holder ? -Vector2.Dot(holder.Anchored, ScrollDirection) : 0;
    float OverscrollDistance => ScrollPosition is var at && at < 0 ? at : MathF.Max(0, at - MaxScrollPosition);

    /// <summary>0 = start, 1 = end.</summary>
    public float normalizedPosition
    {
        get => MaxScrollPosition > 0 ? Math.Clamp(ScrollPosition / MaxScrollPosition, 0, 1) : 0;
        set { if (content is not null && MathF.Abs(Math.Clamp(value, 0, 1) - normalizedPosition) > .0001f) ScrollSmoothlyTo(Math.Clamp(value, 0, 1) * MaxScrollPosition); }
    }

    /// <summary>Scrolls smoothly until the element is in the middle of the visible area, or as near as possible.</summary>
    public void MoveToCenter(int _dataIndex)
    {
        if (_dataIndex >= 0 && _dataIndex < dataCount)
            ScrollSmoothlyTo(Math.Clamp(GetElementStart(_dataIndex) + CellLength / 2 - ViewLength / 2, 0, MaxScrollPosition));
    }

    /// <summary>Moves smoothly to a scroll position. Ends the current drag.</summary>
    void ScrollSmoothlyTo(float target)
    {
        (targetScroll, autoLerp, dragging) = (target, true, false);
        velocity = lerpSpeed = 0;
    }

    public virtual void OnDragBegin(PointerEvent at)
    {
        if (autoLerp) return;
        rectTransform.ToLocal(at.Position, at.Camera, out startMousePosition);
        startScroll = lastScroll = ScrollPosition;
        (velocity, dragging) = (0, true);
    }

    public virtual void OnDrag(PointerEvent at)
    {
        if (!dragging || autoLerp || NewBieCenter.Instance.inGuiding) return;
        if (rectTransform.ToLocal(at.Position, at.Camera, out var pointer))
            ScrollTo(startScroll - Vector2.Dot(pointer - startMousePosition, ScrollDirection));
    }

    public virtual void OnDragEnd(PointerEvent at) => dragging = false;

    public void OnWheel(PointerEvent at)
    {
        if (MaxScrollPosition == 0) { At.Parent?.Owner.FindAbove<ITakesWheel>()?.OnWheel(at); return; }
        if (autoLerp || dragging || NewBieCenter.Instance.inGuiding) return;
        velocity = 0;
        ScrollTo(Math.Clamp(ScrollPosition - at.Wheel.Y * WheelStep, 0, MaxScrollPosition));
    }

    void ScrollTo(float scroll)
    {
        if (content is not { } holder) return;
        if (!m_ElasticityOn) scroll = Math.Clamp(scroll, 0, MaxScrollPosition);
        float distance = scroll - ScrollPosition;
        if (distance == 0) return;
        holder.Anchored = -ScrollDirection * scroll;
        if (distance > 0) ProcessMoveNext(); else ProcessMoveLast();
    }

    /// <summary>Items that have left the visible area at the start are reused at the end.</summary>
    protected virtual void ProcessMoveNext()
    {
        while (infiniteItems.Count > 0 && moveNextable && GetElementStart(preIndex) + CellLength < ScrollPosition)
        {
            preIndex++;
            Recycle(0, infiniteItems.Count - 1, ++hostIndex);
        }
    }

    protected virtual void ProcessMoveLast()
    {
        while (moveLastable && GetElementStart(hostIndex) > ScrollPosition + ViewLength)
        {
            hostIndex--;
            Recycle(infiniteItems.Count - 1, 0, --preIndex);
        }
    }

    void Recycle(int from, int to, int index)
    {
        var item = infiniteItems[from];
        infiniteItems.RemoveAt(from);
        infiniteItems.Insert(to, item);
        PositionItem(item, index);
        Clear(item);
        Show(item, index);
    }

    protected override void OnStep()
    {
        if (!autoLerp) return;
        if (MathF.Abs(targetScroll - ScrollPosition) <= MinDistance) { autoLerp = false; return; }
        ScrollTo(Smoothing.Damp(ScrollPosition, targetScroll, ref lerpSpeed, m_Elasticity, Clocks.RawStep));
    }

    protected override void OnLateStep()
    {
        float step = Clocks.RawStep;
        if (content is null || step <= 0) return;
        if (dragging)
        {
            velocity += ((ScrollPosition - lastScroll) / step - velocity) * Math.Clamp(step * 10, 0, 1);
            lastScroll = ScrollPosition;
        }
        else if (!autoLerp && OverscrollDistance is var overscroll && overscroll * overscroll > MinDistance) BounceBack(overscroll, step);
        else if (!autoLerp && velocity != 0) ApplyMomentum(step);
    }

    void BounceBack(float overscroll, float step)
    {
        float next = Smoothing.Damp(ScrollPosition, ScrollPosition - overscroll, ref velocity, m_Elasticity, step);
        if (MathF.Abs(velocity) < MinBounceSpeed) velocity = 0;
        ScrollTo(next);
    }

    void ApplyMomentum(float step)
    {
        velocity *= MathF.Pow(m_DecelerationRate, step);
        if (MathF.Abs(velocity) < MinMomentum) velocity = 0;
        ScrollTo(ScrollPosition + velocity * step);
    }

    protected override void OnDisabled() => dragging = false;
}
