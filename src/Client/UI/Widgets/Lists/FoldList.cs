namespace Vexal.UI;

/// <summary>
/// A column of choices of which some have others below them. The window says what there is and which is chosen, and hears what the player
/// presses; the chosen one lies open, and a second press folds it.
/// </summary>
public class FoldList : Component
{
    /// <param name="below">None for a choice without others.</param>
    public sealed record Entry(int id, string text, IReadOnlyList<Entry>? below = null);

    readonly List<(Entry Entry, bool IsBelow)> rows = [];
    IReadOnlyList<Entry> entries = [];
    int chosen, chosenBelow;
    bool open = true;

    /// <summary>A choice that was not chosen yet.</summary>
    public Action<int>? OnChoose { get; set; }
    /// <summary>One of those below the chosen one.</summary>
    public Action<int>? OnChooseBelow { get; set; }

    /// <summary>A window may fill it before it is seen for the first time.</summary>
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
        if (isBelow) ((FoldEntryCell)cell).Show(entry, entry.id == chosenBelow);
        else ((FoldHeadCell)cell).Show(entry, entry.id == chosen, entry.id == chosen && open);
    }

    /// <summary>Another choice lies open at once.</summary>
    public void Show(IReadOnlyList<Entry> entries, int chosen, int chosenBelow = 0)
    {
        open |= this.chosen != chosen;
        (this.entries, this.chosen, this.chosenBelow) = (entries, chosen, chosenBelow);
        Fill();
    }

    void Fill()
    {
        rows.Clear();
        foreach (var entry in entries)
        {
            rows.Add((entry, false));
            if (entry.id == chosen && open) foreach (var one in entry.below ?? []) rows.Add((one, true));
        }
        List.Refresh();
        for (int i = 0; i < rows.Count; i++) List.AddCell(rows[i].IsBelow ? ScrollerDataType.Normal : ScrollerDataType.Header, i, Press);
        List.Restart();
    }

    void Press(CellView cell)
    {
        var (entry, isBelow) = rows[cell.index];
        if (isBelow) OnChooseBelow?.Invoke(entry.id);
        else if (entry.id != chosen) OnChoose?.Invoke(entry.id);
        else if (entry.below is not null)
        {
            open = !open;
            Fill();
        }
    }

    /// <summary>Brings the chosen one into sight.</summary>
    public void JumpToChosen() => List.JumpIndex(rows.FindIndex(row => !row.IsBelow && row.Entry.id == chosen));
}

/// <summary>A choice of a <see cref="FoldList"/>.</summary>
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

/// <summary>One of those below it.</summary>
public class FoldEntryCell : CellView
{
    Label m_Text;
    TreeObject m_Lit;

    public void Show(FoldList.Entry entry, bool chosen)
    {
        (m_Text.Text, m_Text.Colour) = (entry.text, Look.Colour(chosen ? "goldHi" : "dim"));
        m_Lit.Active = chosen;
    }
}
