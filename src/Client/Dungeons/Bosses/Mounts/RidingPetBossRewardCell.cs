namespace Vexal.UI;

/// <summary>The rewards for one rank or a range of ranks.</summary>
public class RidingPetBossRewardCell : CellView
{
    /// <summary>The table uses this number for "all lower ranks".</summary>
    const int LastRank = 999;

    Label m_Rank;
    ScrollArea m_Scroller;
    CommonItemBaisc[] m_Items = [], m_MustItem = [];
    TreeObject m_MustDrop;

    public void Display(RidingPetBossReward reward)
    {
        var (from, to) = (reward.rankArea.x, reward.rankArea.y);
        m_Rank.Text = Language.Get("AllianceBossRank", from == to ? from : to >= LastRank ? $"{from}+" : $"{from}-{to}");
        m_Items.ShowItems(reward.items.FindAll(static one => one.quality == RidingPetBossReward.Possible));
        m_Scroller.HorizontalPosition = 0;
        var guaranteed = reward.items.FindAll(static one => one.quality == RidingPetBossReward.Guaranteed);
        m_MustDrop.Active = guaranteed.Count > 0;
        m_MustItem.ShowItems(guaranteed);
    }
}
