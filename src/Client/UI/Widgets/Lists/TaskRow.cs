/// <summary>A row for a task: text, progress and rewards, with a button to go there or to claim the reward, or a mark if it was claimed.</summary>
public class TaskRow : CellView
{
    PressButton m_Take, m_Goto;
    ItemCell[] m_More;

    Label FindLabel(string name) => Owner.Find(name)!.Get<Label>()!;

    /// <param name="take">Claims the reward. Its button is shown when the task is complete.</param> <param name="go">Takes the player to the task. If it is null, there is no button until the task is complete.</param>
    public void Show(string text, int done, int need, IReadOnlyList<Item> things, bool taken, Action take, Action? go = null)
    {
        bool ready = done >= need;
        var (words, progress) = (FindLabel("Text"), FindLabel("Progress"));
        (words.Text, progress.Text) = (text, $"{UIHelper.ReplaceLargeNum(Math.Min(done, need))} / {UIHelper.ReplaceLargeNum(need)}");
        words.Colour = UIHelper.GetUIColor(taken ? TextColType.Gray : TextColType.White, true);
        FindLabel("State").SetActive(taken);
        m_Take.SetActive(ready && !taken);
        m_Goto.SetActive(!ready && !taken && go is not null);
        m_Take.SetListener(take);
        if (go is not null) m_Goto.SetListener(go);
        ItemCell[] cells = [Owner.Find("Thing")!.GetOrAdd<ItemCell>(), .. m_More];
        for (int i = 0; i < cells.Length; i++) Show(cells[i], i < things.Count ? things[i] : default);
    }

    static void Show(ItemCell cell, Item thing)
    {
        cell.SetActive(thing.id > 0);
        if (thing.id == 0) return;
        cell.Init(new ItemCellModel(thing.id, true, (ulong)thing.count));
        cell.button?.SetListener(() => ItemTipUtility.Show(thing.id));
    }
}
