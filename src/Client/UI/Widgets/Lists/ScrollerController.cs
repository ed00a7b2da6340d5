/// <summary>Scroll position after the list was filled again: the start, one of the ends, or the previous position.</summary>
public enum EnhanceLockType { None, LockHorizonRight, LockHorizonLeft, LockVerticalTop, LockVerticalBottom, KeepHorizon, KeepVertical, KeepVertical2 }

/// <summary>
/// Fills the list on the same object. A window calls <see cref="Refresh"/>, then <see cref="AddCell"/> for each row, then <see cref="Restart"/>,
/// and fills each cell in <see cref="OnRefreshCell"/>.
/// </summary>
public partial class ScrollerController : Component, IListSource
{
    public delegate bool DynamicSize(ScrollerDataType type, int index, out float height);

    public event Action<ScrollerDataType, CellView>? OnRefreshCell;
    /// <summary>Sets the size of single rows. If it returns false, the row has the size of its template.</summary>
    public event DynamicSize? OnGetDynamicSize;
    /// <summary>Raised after all visible cells were created or filled again.</summary>
    public event Action? OnRefreshCompleteEvent;
    public event Action<Vector2>? onValueChange;

    ScrollArea? m_ScrollRect;
    CellView? m_CellHeaderPrefab, m_CellNomalPrefab, m_CellTailPrefab, m_CellExtraPrefab1, m_CellExtraPrefab2, m_CellExtraPrefab3;
    /// <summary>The list only scrolls if it has more rows than this; 0 for always.</summary>
    int maxCellCnt;
    EnhanceLockType m_lockType;

    readonly List<ScrollerData> _data = [];
    CellView?[] templates = [];
    bool isCreated, inited;
    /// <summary>True if the player saw the list when its last filling started.</summary>
    bool wasVisible;
    /// <summary>True while a visible list is filled again. Each cell stays in its place then.</summary>
    bool isRefilling;
    bool? scrollsHorizontally, scrollsVertically;
    int? cacheJump;
    /// <summary>Length of the list before and after the visible area when the last filling started.</summary>
    float lastHiddenBefore, lastHiddenAfter;

    /// <summary>The list. After changing rows without adding any, call its RefreshVisible.</summary>
    public RecyclingList m_Scorller
    {
        get => field.IfAlive() ?? (field = Get<RecyclingList>() ?? Owner.FindBelow<RecyclingList>(true) ?? Add<RecyclingList>());
        set;
    }
    /// <summary>Directions in which the player can scroll, if the rows don't fit. Unless a window sets them, the direction of the list.</summary>
    public bool horizontal { get => scrollsHorizontally ?? !m_Scorller.Upright; set => scrollsHorizontally = value; }
    public bool vertical { get => scrollsVertically ?? m_Scorller.Upright; set => scrollsVertically = value; }
    public ScrollArea mScrollRect => m_ScrollRect.IfAlive() ?? (m_ScrollRect = m_Scorller.Area.IfAlive() ?? m_Scorller.Owner.GetOrAdd<ScrollArea>());
    public EnhanceLockType lockType { get => m_lockType; set => m_lockType = value; }
    public int GetNumberOfCells() => _data.Count;

    protected override void OnCreated()
    {
        FindTemplates();
        mScrollRect.Changed.Add(OnValueChangle);
        isCreated = true;
        ConnectList();
        // The window has already added rows, because the list was ready before this component.
        if (inited && _data.Count > 0) Restart();
    }

    /// <summary>Each cell directly below the list is the template for its type. Types without a template use the first one.</summary>
    void FindTemplates()
    {
        templates = [m_CellHeaderPrefab, m_CellNomalPrefab, m_CellTailPrefab, m_CellExtraPrefab1, m_CellExtraPrefab2, m_CellExtraPrefab3];
        foreach (var child in m_Scorller.At.ChildList)
            if (child.Owner.Get<CellView>() is { } cell && !templates.Contains(cell)) templates[(int)cell.type] ??= cell;
        foreach (var cell in templates) cell.SetActive(false);
        var first = Array.Find(templates, cell => cell != null);
        for (int i = 0; i < templates.Length; i++) templates[i] = templates[i].IfAlive() ?? first;
        if (first is null) LogBook.Error("The list {0} has no cell to show its rows with", Name);
    }

    /// <summary>Connects to the list. Rows that are added before both are ready are shown later.</summary>
    void ConnectList()
    {
        m_Scorller.Source = this;
        inited = isCreated && m_Scorller.IsReady;
        if (!m_Scorller.IsReady) m_Scorller.Ready ??= OnCompLoad;
    }

    void OnCompLoad()
    {
        inited = isCreated;
        if (_data.Count > 0) Restart();
    }

    void OnValueChangle(Vector2 position) => onValueChange?.Invoke(position);

    /// <summary>Removes all rows, before new ones are added.</summary>
    public void Refresh()
    {
        ConnectList();
        _data.Clear();
        if (!inited) return;
        // If the player doesn't see the list, its window or tab is opened anew, and the list begins at its start.
        wasVisible = Owner.IsActiveInTree;
        float position = wasVisible ? Math.Clamp(m_Scorller.Position, 0, HiddenLength) : 0;
        (lastHiddenBefore, lastHiddenAfter) = (position, HiddenLength - position);
    }

    float HiddenLength => MathF.Max(0, m_Scorller.ScrollLength);

    public void AddCell(ScrollerDataType type, int index, Action<CellView>? action = null, CellInfo? info = null)
    {
        if (Enum.IsDefined(type)) _data.Add(new(type, index, action, info));
    }

    public void AddCell(ScrollerDataType type, int index, CellInfo info) => AddCell(type, index, null, info);

    /// <summary>Shows the rows that were added.</summary>
    public void Restart()
    {
        if (!inited) return;
        bool scrolls = maxCellCnt == 0 || _data.Count > maxCellCnt;
        (mScrollRect.Horizontal, mScrollRect.Vertical) = (scrolls && horizontal, scrolls && vertical);
        isRefilling = wasVisible;
        m_Scorller.Reload(GetStartPosition);
        isRefilling = false;
        // If all rows fit, scrolling is disabled.
        if (HiddenLength <= 0) (mScrollRect.Horizontal, mScrollRect.Vertical) = (false, false);
        if (cacheJump is not { } jump) return;
        cacheJump = null;
        JumpIndex(jump);
    }

    /// <summary>Shows this many rows of one type, with the indexes 0 to count - 1.</summary>
    public void Fill(int count, Action<CellView>? action = null, ScrollerDataType type = ScrollerDataType.Normal)
    {
        // The next row moves to the place of one that the player has answered. The second click of a double click isn't meant for it.
        if (count < _data.Count) Pointer.IgnoreSecondClick(evenOnSameButton: true);
        Refresh();
        for (int i = 0; i < count; i++) AddCell(type, i, action);
        Restart();
    }

    [PublicApi] public void OnRefreshAdd() => Restart();
    public void ResetScrollPos() { if (inited && _data.Count > 0 && m_lockType != EnhanceLockType.None) m_Scorller.Position = GetStartPosition(HiddenLength); }

    /// <param name="hidden">Length of the list that is currently not visible.</param>
    float GetStartPosition(float hidden) => m_lockType switch
    {
        EnhanceLockType.LockHorizonRight or EnhanceLockType.LockVerticalBottom => hidden,
        EnhanceLockType.KeepHorizon or EnhanceLockType.KeepVertical => MathF.Min(lastHiddenBefore, hidden),
        EnhanceLockType.KeepVertical2 => MathF.Max(0, hidden - lastHiddenAfter),
        _ => 0,
    };

    int IListSource.Count => _data.Count;

    float IListSource.GetRowSize(int row) => GetCellViewSize(row);

    float GetCellViewSize(int row) =>
        OnGetDynamicSize is { } sizes && sizes(_data[row].type, _data[row].index, out float height) ? height
            : templates[(int)_data[row].type]?.height ?? 0;

    ListCell? IListSource.GetCell(RecyclingList list, int row, int cell)
    {
        // Between Refresh and Restart the list may still ask for rows that no longer exist.
        if (row >= _data.Count || templates[(int)_data[row].type].IfAlive() is not { } template) return null;
        var view = (CellView)list.GetCell(template);
        view.Owner.Active = true;
        view.SetData(_data[row], _data[row].type, this);
        if (!isRefilling) view.ForgetReward();
        Fill(view);
        view.RefreshUI();
        return view;
    }

    internal void Fill(CellView cell) => OnRefreshCell?.Invoke(cell.type, cell);
    void IListSource.OnCellsReady(bool firstEver) => OnRefreshCompleteEvent?.Invoke();
}
