namespace Vexal.UI;

/// <summary>What a quest gives: a row of cells, made as they are needed. A press on one tells what it is.</summary>
public partial class RewardCells : Component
{
    CommonItemBaisc[] m_Cells = [];
    readonly List<RewardAnalysis.RewardInfo> rewards = [];

    /// <param name="text">The quest's text with its reward tags, its gaps filled.</param>
    public void Show(string text)
    {
        RewardAnalysis.GetReward(text, rewards);
        Show([.. rewards.Select(static one => (one.id, (ulong)Math.Max(0, one.expPoint * 100_000_000L + one.num)))]);
    }

    public void Show((int Id, ulong Count)[] things)
    {
        for (int i = 0; i < m_Cells.Length; i++)
        {
            var cell = m_Cells[i];
            cell.Owner.Active = i < things.Length;
            if (i >= things.Length) continue;
            var (id, count) = things[i];
            cell.Init(new ItemCellModel(id, isPreview: true, count: count));
            cell.button.SetListener(() => ItemTipUtility.Show(id));
        }
    }
}
