namespace Vexal.UI;

/// <summary>
/// Base of windows in which the player selects items from the bag as material. Derived classes define which items are offered, what each is worth
/// and the total. The layout uses one <c>BagChoice</c>.
/// </summary>
public abstract class BagChoiceWin : Window
{
    const int ItemsPerRow = 2;

    BagChoice view = null!;
    readonly List<string> chosen = [];
    string[] candidates = [];

    protected static PackModel Packs => PackModel.Instance;

    /// <summary>Guids of the selected items, in the order of their selection.</summary>
    protected IReadOnlyList<string> Chosen => chosen;
    /// <summary>Guids of the items that can be selected.</summary>
    protected abstract IEnumerable<string> Candidates { get; }
    /// <summary>Guids of the items that are already selected when the window opens.</summary>
    protected virtual IEnumerable<string> Preselected => [];
    protected abstract string GetWorthText(string guid);
    protected abstract (string Text, TextColType Colour) Total { get; }
    /// <summary>True if no further items are needed.</summary>
    protected abstract bool IsEnough { get; }
    protected abstract void ConfirmSelection(IReadOnlyList<string> guids);
    /// <summary>Called when the player selects another item although no more are needed.</summary>
    protected virtual void OnSelectionFull() { }

    protected override void BindController() => view = Owner.FindBelow<BagChoice>(true)!;

    protected override void AddListeners()
    {
        view.m_Things.OnRefreshCell += (_, cell) =>
            (cell as BagChoiceRow)?.Display(this,
                candidates.AsSpan(cell.index * ItemsPerRow, Math.Min(ItemsPerRow, candidates.Length - cell.index * ItemsPerRow)));
        view.m_All.AddListener(SelectUntilEnough);
        view.m_Confirm.AddListener(() =>
        {
            ConfirmSelection(chosen);
            CloseClick();
        });
        view.m_Close.AddListener(CloseClick);
    }

    protected override void OnPreOpen()
    {
        chosen.Clear();
        chosen.AddRange(Preselected);
        ShowList(Candidates.Select(Packs.GetItemByGuid).OfType<ItemModel>().OrderBy(GetSortKey).Select(static item => item.guid));
        Packs.refreshItemCountEvent += OnPackChanged;
    }

    void ShowList(IEnumerable<string> guids)
    {
        candidates = [.. guids];
        if (view.m_Nothing.IfAlive() is { } note) note.Active = candidates.Length == 0;
        view.m_Things.Refresh();
        for (int row = 0; row * ItemsPerRow < candidates.Length; row++) view.m_Things.AddCell(ScrollerDataType.Header, row);
        view.m_Things.Restart();
        ShowTotal();
    }

    protected override void OnPreClose() => Packs.refreshItemCountEvent -= OnPackChanged;

    /// <summary>Items that are better than the hero's own are never selected automatically.</summary>
    static bool IsBetter(ItemModel item) => ItemLogicUtility.Instance.IsFightUp((int)item.itemId, item.score) == 1;

    /// <summary>Sorts items that the hero doesn't need to the top, and those that he could auction or wear to the bottom.</summary>
    static (bool, bool, bool, int, int) GetSortKey(ItemModel item) =>
        (item.isAuction, IsBetter(item), item.config?.SuiteiD < 1, item.score, (int)item.itemId);

    void OnPackChanged(PackType pack, int grid, int item) => UpdateList();

    /// <summary>Removes items that are no longer in the bag or have expired. New ones are added below the others, which keep their places.</summary>
    protected void UpdateList()
    {
        // Right after a reconnect the bag isn't there yet. The selection stays until it is.
        if (Packs.GetSinglePack(PackType.Item) is null) return;
        string[] available = [.. Candidates];
        chosen.RemoveAll(guid => !available.Contains(guid));
        string[] listed = [.. candidates.Intersect(available), .. available.Except(candidates)];
        if (!listed.SequenceEqual(candidates)) ShowList(listed);
        else view.m_Things.m_Scorller.RefreshVisible();
    }

    internal bool IsChosen(string guid) => chosen.Contains(guid);
    internal string FormatWorth(string guid) => GetWorthText(guid);

    internal void ToggleItem(string guid)
    {
        if (!chosen.Remove(guid))
        {
            if (IsEnough) { OnSelectionFull(); return; }
            chosen.Add(guid);
        }
        OnSelectionChanged();
    }

    void SelectUntilEnough()
    {
        foreach (var guid in candidates)
        {
            if (IsEnough) break;
            if (!chosen.Contains(guid) && Packs.GetItemByGuid(guid) is { isAuction: false } item && !IsBetter(item)) chosen.Add(guid);
        }
        if (!IsEnough && candidates.Length > chosen.Count) SysNotifyMgr.Instance.ShowTip("BagChoice_TooGood");
        OnSelectionChanged();
    }

    void OnSelectionChanged()
    {
        ShowTotal();
        view.m_Things.m_Scorller.RefreshVisible();
    }

    void ShowTotal() => view.m_Sum.Write(Total.Text, UIHelper.GetUIColor(Total.Colour, true));
}

/// <summary>Widgets of the selection window.</summary>
public class BagChoice : Component
{
    internal ScrollerController m_Things;
    internal Label? m_Sum;
    internal PressButton? m_All, m_Confirm, m_Close;
    internal TreeObject? m_Nothing;
}

/// <summary>A row of two items.</summary>
public class BagChoiceRow : CellView
{
    BagChoiceCell[] m_Cells = [];

    public void Display(BagChoiceWin window, ReadOnlySpan<string> guids)
    {
        for (int i = 0; i < m_Cells.Length; i++)
        {
            m_Cells[i].SetActive(i < guids.Length);
            if (i < guids.Length) m_Cells[i].Display(window, guids[i]);
        }
    }
}

/// <summary>One item, with what it is worth as material.</summary>
public class BagChoiceCell : Component
{
    TreeObject? m_Chosen, m_Auction;
    PressButton? m_Select;
    ItemBehaviour? m_Item;
    Label? m_Name, m_Worth;

    public void Display(BagChoiceWin window, string guid)
    {
        if (PackModel.Instance.GetItemByGuid(guid) is not { config: { } row } item) { this.SetActive(false); return; }
        m_Item.IfAlive()?.SetItem(row.ID, 1);
        m_Name.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor, true));
        m_Worth.Write(window.FormatWorth(guid));
        if (m_Auction.IfAlive() is { } auction) auction.Active = item.isAuction;
        if (m_Chosen.IfAlive() is { } mark) mark.Active = window.IsChosen(guid);
        m_Select.SetListener(() => window.ToggleItem(guid));
    }
}
