namespace Vexal.UI;

/// <summary>The rewards for each rank in the current fight.</summary>
public class RidingPetBossRewardWin : Window
{
    ScrollerController m_ScrollerControl;
    List<RidingPetBossReward> displayRewards = [];

    protected override void AddListeners()
    {
        m_ScrollerControl.OnRefreshCell += (_, cell) =>
        {
            if (cell.index < displayRewards.Count) cell.Get<RidingPetBossRewardCell>()?.Display(displayRewards[cell.index]);
        };
    }

    protected override void OnActived()
    {
        base.OnActived();
        displayRewards = RidingPetBossModel.Instance
            .TryGetPreviewItems(PlayerDatas.Instance.baseData.dungeonLineId, out var rewards) ? rewards : [];
        m_ScrollerControl.Refresh();
        for (int i = 0; i < displayRewards.Count; i++) m_ScrollerControl.AddCell(ScrollerDataType.Header, i);
        m_ScrollerControl.Restart();
    }
}
