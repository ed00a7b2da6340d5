using Vexal.UI;

/// <summary>Drop-down filter with check boxes, either for elixir qualities or for the two stoves.</summary>
public class AlchemySortBehaviour : Component
{
    public enum AlchemySortType { AlchemyType, Quality }

    const int All = 0;

    AlchemySortType m_AlchemySortType = AlchemySortType.Quality;
    PressButton m_Func;
    Picture m_Arrow;
    UIRect m_ContainerSort;
    ScrollerController m_Controller;
    readonly List<int> m_Sorts = [];
    readonly Dictionary<int, bool> m_SortEnables = [];
    bool m_OpenSort;

    /// <summary>Raised when a filter list was closed.</summary>
    public static event Action? onSortRefresh;

    bool IsListOpen => m_ContainerSort.IfAlive()?.Owner.Active ?? false;

    protected override void OnCreated()
    {
        if (m_Controller.IfAlive() is { } list)
            list.OnRefreshCell += (_, cell) => (cell as AlchemySortCell)?.Display(this, m_AlchemySortType, cell.index);
        m_Func.SetListener(() => { if (IsListOpen) m_ContainerSort.SetActive(false); else DisplaySorts(); });
    }

    /// <summary>Selects all entries. Called when the window opens.</summary>
    public void Display()
    {
        m_ContainerSort.SetActive(false);
        m_OpenSort = false;
        if (m_Sorts.Count == 0)
            m_Sorts.AddRange(m_AlchemySortType == AlchemySortType.Quality ? AlchemyModel.Instance.GetDrugQualitys()
                : [(int)AlchemyType.Normal, (int)AlchemyType.Fairy]);
        m_Sorts.RemoveAll(static sort => sort == All);
        SetSortEnable(All, true, true);
        DisplaySortState();
    }

    void DisplaySorts()
    {
        m_ContainerSort.SetActive(true);
        if (m_Controller.IfAlive() is not { } list) return;
        list.Refresh();
        foreach (int sort in m_Sorts.Prepend(All)) list.AddCell(ScrollerDataType.Header, sort);
        list.Restart();
    }

    public void SetSortEnable(int sort, bool enabled, bool single)
    {
        if (sort != All) m_SortEnables[sort] = enabled;
        else foreach (int one in m_Sorts) SetSortEnable(one, enabled, false);
        if (single && IsListOpen) m_Controller.IfAlive()?.m_Scorller.RefreshVisible();
    }

    public bool IsSortEnabled(int sort) => sort == All ? m_Sorts.TrueForAll(IsSortEnabled) : m_SortEnables.GetValueOrDefault(sort);

    void DisplaySortState() { if (m_Arrow.IfAlive() is { } arrow) arrow.At.LocalAngles = new(0, 0, m_OpenSort ? 0 : 180); }

    protected override void OnLateStep()
    {
        if (m_OpenSort == IsListOpen) return;
        m_OpenSort = IsListOpen;
        DisplaySortState();
        if (!m_OpenSort) Signals.RaiseEach(onSortRefresh);
    }
}

/// <summary>One entry of the filter, with its check box.</summary>
public class AlchemySortCell : CellView
{
    Label m_ClassifyName;
    PressButton m_Select;
    Picture m_Sign;

    public void Display(AlchemySortBehaviour list, AlchemySortBehaviour.AlchemySortType kind, int sort)
    {
        m_ClassifyName.Write(kind == AlchemySortBehaviour.AlchemySortType.Quality
            ? sort == 0 ? Language.Get("AlchemyQualitySortAll") : Language.Get("AlchemyQualitySort", sort)
            : Language.Get(sort == 0 ? "AlchemyTypeSortAll" : $"AlchemyTypeSort{sort}"));
        m_Select.SetListener(() => list.SetSortEnable(sort, !list.IsSortEnabled(sort), true));
        m_Sign.SetActive(list.IsSortEnabled(sort));
    }
}
