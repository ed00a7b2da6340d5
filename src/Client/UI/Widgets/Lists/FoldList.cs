namespace Vexal.UI;

/// <summary>
/// A list of entries, some of which have sub-entries. The window sets the entries and the selection and is notified of clicks. The selected entry
/// is unfolded; another click folds it.
/// </summary>
public class FoldList : Component
{
    /// <param name="below">The sub-entries; null if there are none.</param>
    public sealed record Entry(int id, string text, IReadOnlyList<Entry>? below = null);

    readonly List<(Entry Entry, bool IsBelow)> rows = [];
    IReadOnlyList<Entry> entries = [];
    int selectedId, selectedSubId;
    bool open = true;

    /// <summary>Called when the player clicks an entry that isn't selected.</summary>
    public Action<int>? OnChoose { get; set; }
    /// <summary>Called when the player folds or unfolds the selected entry.</summary>
    public Action<int>? OnFold { get; set; }
    /// <summary>Called when the player clicks a sub-entry.</summary>
    public Action<int>? OnChooseBelow { get; set; }

    /// <summary>Created on first use, because a window may fill the list before it is active.</summary>
    ScrollerController List
    {
        get
        {
            if (field is null) (field = Get<ScrollerController>()!).OnRefreshCell += ShowCell;
            return field;
        }
    }

    void ShowCell(ScrollerDataType type, CellView cell)
    {
        var (entry, isBelow) = rows[cell.index];
        if (isBelow) ((FoldEntryCell)cell).Show(entry, entry.id == selectedSubId);
        else ((FoldHeadCell)cell).Show(entry, entry.id == selectedId, entry.id == selectedId && open);
    }

    /// <summary>Sets the entries and the selection. A newly selected entry is unfolded.</summary>
    public void Show(IReadOnlyList<Entry> entries, int chosen, int chosenBelow = 0)
    {
        open |= this.selectedId != chosen;
        (this.entries, this.selectedId, this.selectedSubId) = (entries, chosen, chosenBelow);
        Fill();
    }

    void Fill()
    {
        rows.Clear();
        foreach (var entry in entries)
        {
            rows.Add((entry, false));
            if (entry.id == selectedId && open) foreach (var one in entry.below ?? []) rows.Add((one, true));
        }
        List.Refresh();
        for (int i = 0; i < rows.Count; i++) List.AddCell(rows[i].IsBelow ? ScrollerDataType.Normal : ScrollerDataType.Header, i, OnCellClicked);
        List.Restart();
    }

    void OnCellClicked(CellView cell)
    {
        var (entry, isBelow) = rows[cell.index];
        if (isBelow) OnChooseBelow?.Invoke(entry.id);
        else if (entry.id != selectedId) OnChoose?.Invoke(entry.id);
        else if (entry.below is not null)
        {
            open = !open;
            Fill();
            OnFold?.Invoke(entry.id);
        }
    }

    /// <summary>Scrolls to the selected entry.</summary>
    public void ScrollToSelected() => List.JumpIndex(rows.FindIndex(row => !row.IsBelow && row.Entry.id == selectedId));
}

/// <summary>An entry of a <see cref="FoldList"/>.</summary>
public class FoldHeadCell : CellView
{
    Label m_Text, m_LitText;
    TreeObject m_Lit;
    Picture m_Arrow;

    public void Show(FoldList.Entry entry, bool chosen, bool open)
    {
        m_Text.Text = m_LitText.Text = entry.text;
        m_Lit.Active = chosen;
        m_Arrow.SetActive(entry.below is not null);
        m_Arrow.SetSprite(open ? "FoldOpen" : "FoldClosed");
    }
}

/// <summary>A sub-entry of a <see cref="FoldList"/>.</summary>
public class FoldEntryCell : CellView
{
    Label m_Text;
    TreeObject m_Lit;

    public void Show(FoldList.Entry entry, bool chosen)
    {
        (m_Text.Text, m_Text.Colour) = (entry.text, Theme.Colour(chosen ? "goldHi" : "dim"));
        m_Lit.Active = chosen;
    }
}
