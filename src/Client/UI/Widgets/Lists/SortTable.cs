namespace Vexal.UI;

public enum SortType { EquipQuality, EquipStar, EquipLv }

/// <summary>An option for sorting: the key of its text, and the number by which the window identifies it.</summary>
[Serializable]
public struct SortElement
{
    public string textKey;
    public int type;
}

/// <summary>A list of sorting options that opens below a label. It closes when the player selects one or clicks elsewhere.</summary>
public class SortTable : Component
{
    SortType m_SortType;
    List<SortElement> m_SortElements = [];
    ScrollerController? m_Controller;
    ClickScreenOtherSpace? m_ClickOtherSpace;
    /// <summary>Shows the selected option.</summary>
    Label? m_TargetDisplay;

    public event Action<SortType, int>? onSelectSortEvent;
    public event Action? onSortCloseEvent;

    public SortType sortType { get => m_SortType; set => m_SortType = value; }

    protected override void OnCreated() { if (m_Controller.IfAlive() is { } list) list.OnRefreshCell += OnRefreshCell; }

    protected override void OnEnabled()
    {
        if (m_Controller.IfAlive() is not { } list) return;
        list.Refresh();
        for (int i = 0; i < m_SortElements.Count; i++) list.AddCell(ScrollerDataType.Header, i, OnSortSelect);
        list.Restart();
        if ((m_ClickOtherSpace.IfAlive() ?? Get<ClickScreenOtherSpace>()) is not { } elsewhere) return;
        elsewhere.RemoveAllListeners();
        elsewhere.AddListener(() => onSortCloseEvent?.Invoke());
    }

    public void OnRefreshCell(ScrollerDataType type, CellView cell)
    {
        if ((cell as SortCell)?.sortTypeTxt.IfAlive() is { } text) text.Text = Language.Get(m_SortElements[cell.index].textKey);
    }

    public void OnSortSelect(CellView cell)
    {
        onSelectSortEvent?.Invoke(sortType, m_SortElements[cell.index].type);
        onSortCloseEvent?.Invoke();
        Show(cell.index);
        Owner.Active = false;
    }

    /// <summary>Shows an option that was not selected by the player; 0 for the first one.</summary>
    public void SetDefault(int value) => Show(value == 0 ? 0 : m_SortElements.FindIndex(one => one.type == value));

    void Show(int index)
    {
        if (index >= 0 && index < m_SortElements.Count && m_TargetDisplay.IfAlive() is { } text)
            text.Text = Language.Get(m_SortElements[index].textKey);
    }
}
