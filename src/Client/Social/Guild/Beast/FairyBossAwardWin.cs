namespace Vexal.UI;

/// <summary>Preview of the guild boss's drops at the current world level.</summary>
public class FairyBossAwardWin : Window, IGuildMemberWindow
{
    const int m_AwardLineCnt = 5;

    ScrollerController m_AwardCtrl;
    int[] m_AwardItems = [];

    protected override void AddListeners()
    {
        m_AwardCtrl.OnRefreshCell += (_, cell) => ((FairyBossAwardCell)cell).Display(m_AwardItems.AsSpan()
            .Slice(cell.index * m_AwardLineCnt, Math.Min(m_AwardLineCnt, m_AwardItems.Length - cell.index * m_AwardLineCnt)));
    }

    protected override void OnPreOpen()
    {
        m_AwardItems = FairyBossModel.Instance.fairyBossAwardDict.GetValueOrDefault(
            UIHelper.GetIntervalAward(FairyBossModel.Instance.fairyBossAwardDict.Keys,
            (int)PlayerDatas.Instance.worldLv)) ?? [];
        m_AwardCtrl.Refresh();
        for (int i = 0; i < (m_AwardItems.Length + m_AwardLineCnt - 1) / m_AwardLineCnt; i++) m_AwardCtrl.AddCell(ScrollerDataType.Normal, i);
        m_AwardCtrl.Restart();
    }
}

public class FairyBossAwardCell : CellView
{
    CommonItemBaisc[] m_Items;

    internal void Display(ReadOnlySpan<int> items)
    {
        for (int i = 0; i < m_Items.Length; i++)
        {
            int item = i < items.Length ? items[i] : 0;
            m_Items[i].SetActive(item != 0);
            if (item == 0) continue;
            m_Items[i].Init(new ItemCellModel(item, isPreview: true, count: 1));
            m_Items[i].button.SetListener(() => ItemTipUtility.Show(item));
        }
    }
}
