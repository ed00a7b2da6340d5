/// <summary>A row for a task: text, progress and rewards, with a button to go there or to claim the reward, or a mark if it was claimed.</summary>
public class TaskRow : CellView
{
    PressButton m_Take, m_Goto;
    ItemCell[] m_More;

    Label FindLabel(string name) => Owner.Find(name)!.Get<Label>()!;

    /// <param name="take">Claims the reward. Its button is shown when the task is complete.</param> <param name="go">Takes the player to the task. If it is null, there is no button until the task is complete.</param>
    public void Show(string text, int done, int need, IReadOnlyList<Item> rewards, bool isClaimed, Action take, Action? go = null)
    {
        bool ready = done >= need;
        var (label, progress) = (FindLabel("Text"), FindLabel("Progress"));
        (label.Text, progress.Text) = (text, $"{UIHelper.ReplaceLargeNum(Math.Min(done, need))} / {UIHelper.ReplaceLargeNum(need)}");
        label.Colour = UIHelper.GetUIColor(isClaimed ? TextColType.Gray : TextColType.White, true);
        FindLabel("State").SetActive(isClaimed);
        m_Take.SetActive(ready && !isClaimed);
        m_Goto.SetActive(!ready && !isClaimed && go is not null);
        ProtectClaim(m_Take.Owner.Active, m_Goto.Owner.Active);
        m_Take.SetListener(take);
        if (go is not null) m_Goto.SetListener(go);
        ItemCell[] cells = [Owner.Find("Thing")!.GetOrAdd<ItemCell>(), .. m_More];
        for (int i = 0; i < cells.Length; i++) Show(cells[i], i < rewards.Count ? rewards[i] : default);
    }

    static void Show(ItemCell cell, Item reward)
    {
        cell.SetActive(reward.id > 0);
        if (reward.id == 0) return;
        cell.Init(new ItemCellModel(reward.id, true, (ulong)reward.count));
        cell.button?.SetListener(() => ItemTipUtility.Show(reward.id));
    }
}
