public enum ScrollDir { Horizontal, Vertical }

/// <summary>Aligns a scrolling row, column or grid, so that it always stops with one element in the middle.</summary>
public class ScrollRectCenter : Component, ITakesDrag, ITakesWheel
{
    const float MinDistance = 0.01f;

    public ScrollDir Dir;
    /// <summary>Raised with the index of the element that a swipe has moved to the middle. Only for vertical lists.</summary>
    public event Action<int>? OnFinalSelect;
    public float MoveToCenterSpeed = 10;

    ScrollArea? _scrollView;
    UIRect? _content;
    /// <summary>For each element the content's position at which it is in the middle.</summary>
    readonly List<float> _childrenPos = [];
    float _targetPos;
    int _curCenterChildIndex = -1;
    bool _isCentering, inited;

    public TreeObject? CurCenterChildItem =>
        _content.IfAlive() is { } content && _curCenterChildIndex >= 0 && _curCenterChildIndex < content.At.Count
            ? content.At[_curCenterChildIndex].Owner : null;

    bool IsVertical => Dir == ScrollDir.Vertical;
    float GetCoordinate(Vector2 vector) => IsVertical ? vector.Y : vector.X;

    /// <summary>Position of the content's upper or left edge relative to that of the visible area; positive means up or to the right.</summary>
    float ContentPosition
    {
        get => _content.IfAlive() is not { } content ? 0 : GetCoordinate(GetUpperLeft(content) - View.Inner.Min with { Y = View.Inner.Top });
        set
        {
            if (_content.IfAlive() is not { } content) return;
            content.Anchored += (IsVertical ? Vector2.UnitY : Vector2.UnitX) * (value - ContentPosition);
        }
    }

    UIRect View => _scrollView.IfAlive()?.View.IfAlive() ?? Owner.GetOrAdd<UIRect>();
    static Vector2 GetUpperLeft(UIRect box) => new(box.At.LocalPosition.X + box.Inner.X, box.At.LocalPosition.Y + box.Inner.Top);

    protected override void OnCreated() => Initialize();

    void Initialize()
    {
        if (inited) return;
        inited = true;
        if ((_scrollView = Get<ScrollArea>()) is null) { LogBook.Error("ScrollRect is null"); return; }
        _content = _scrollView.Content;
        Recalculate();
    }

    /// <summary>Call this after elements were added, removed or resized.</summary>
    public void Recalculate()
    {
        _childrenPos.Clear();
        if (_scrollView.IfAlive() is { } view) view.Limit = ScrollLimit.Free;
        var group = _content.IfAlive()?.Get<LayoutGroup>();
        if (group is null) LogBook.Error("LayoutGroup component is null");
        bool fits = group is GridGroup || group is StackGroup stack && stack.Upright == IsVertical;
        if (!fits) { LogBook.Error(IsVertical ? "Vertical ScrollView is using HorizontalLayoutGroup" : "Horizontal ScrollView is using VerticalLayoutGroup"); return; }
        float gap = group is StackGroup row ? row.Spacing : GetCoordinate(((GridGroup)group!).Spacing), start = -GetCoordinate(View.Size) / 2;
        for (int i = 0; i < _content!.At.Count; i++)
        {
            float size = group is GridGroup grid ? GetCoordinate(grid.CellSize) : IsVertical ? GetChildItemHeight(i) : GetChildItemWidth(i);
            _childrenPos.Add(IsVertical ? start + size / 2 : -start - size / 2);
            start += size + gap;
        }
    }

    public float GetChildItemWidth(int index) => _content?.At[index].Owner.Get<UIRect>()?.SizeDelta.X ?? 0;
    public float GetChildItemHeight(int index) => _content?.At[index].Owner.Get<UIRect>()?.SizeDelta.Y ?? 0;

    protected override void OnStep()
    {
        if (!_isCentering) return;
        ContentPosition += (_targetPos - ContentPosition) * Math.Clamp(MoveToCenterSpeed * Clocks.Step, 0, 1);
        _isCentering = MathF.Abs(ContentPosition - _targetPos) >= MinDistance;
    }

    public float FindClosestChildPos(float currentPos, out int curCenterChildIndex)
    {
        curCenterChildIndex = -1;
        for (int i = 0; i < _childrenPos.Count; i++)
            if (curCenterChildIndex < 0 || MathF.Abs(_childrenPos[i] - currentPos) < MathF.Abs(_childrenPos[curCenterChildIndex] - currentPos))
                curCenterChildIndex = i;
        return curCenterChildIndex < 0 ? 0 : _childrenPos[curCenterChildIndex];
    }

    [PublicApi] public void SetCurrentIndex(int index)
    {
        Initialize();
        ScrollTo(_childrenPos[index]);
    }

    void ScrollTo(float target)
    {
        (_targetPos, _isCentering) = (target, true);
        if (_scrollView.IfAlive() is { } view) view.Speed = default;
    }

    public void OnDragBegin(PointerEvent at) => (_isCentering, _curCenterChildIndex) = (false, -1);
    public void OnDrag(PointerEvent at) { }

    /// <summary>Each step of the wheel moves by one element.</summary>
    public void OnWheel(PointerEvent at)
    {
        if (_childrenPos.Count == 0 || at.Wheel.Y == 0) return;
        FindClosestChildPos(_isCentering ? _targetPos : ContentPosition, out int nearest);
        ScrollTo(_childrenPos[Math.Clamp(nearest - MathF.Sign(at.Wheel.Y), 0, _childrenPos.Count - 1)]);
    }

    public void OnDragEnd(PointerEvent at)
    {
        float target = FindClosestChildPos(ContentPosition, out _curCenterChildIndex);
        if (IsVertical) OnFinalSelect?.Invoke(_curCenterChildIndex);
        ScrollTo(target);
    }
}
