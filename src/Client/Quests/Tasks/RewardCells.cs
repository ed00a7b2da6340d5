namespace Vexal.UI;

/// <summary>Row of reward cells for a quest. A click on a cell shows the item's tip.</summary>
public partial class RewardCells : Component
{
    CommonItemBaisc[] m_Cells = [];
    /// <summary>Width in which all cells must fit. If there are too many, they are smaller.</summary>
    public float maxWidth = float.PositiveInfinity;
    readonly List<RewardAnalysis.RewardInfo> rewards = [];

    /// <param name="text">Text of the quest with its reward tags. All placeholders must be filled in.</param>
    public void Show(string text)
    {
        RewardAnalysis.GetReward(text, rewards);
        Show([.. rewards.Select(static one => (one.id, (ulong)Math.Max(0, one.expPoint * 100_000_000L + one.num)))]);
    }

    public void Show((int Id, ulong Count)[] items)
    {
        for (int i = 0; i < m_Cells.Length; i++)
        {
            var cell = m_Cells[i];
            cell.Owner.Active = i < items.Length;
            if (i >= items.Length) continue;
            var (id, count) = items[i];
            cell.Init(new ItemCellModel(id, isPreview: true, count: count));
            cell.button.SetListener(() => ItemTipUtility.Show(id));
        }
        const float spacing = 10;
        float width = Math.Min(items.Length, m_Cells.Length) * ((m_Cells.FirstOrDefault()?.Owner.Get<UIRect>()?.Width ?? 0) + spacing) - spacing;
        At.Scale = new(Math.Min(1, maxWidth / Math.Max(1, width)));
    }
}
