using Vexal.UI;

/// <summary>Rewards for time spent online. Only scripts use this table.</summary>
public class OnlineAwardConfig : TableRow<OnlineAwardConfig>
{
    public int RewardID;
    /// <summary>Online time in seconds.</summary>
    public int[] Time;
    public string Reward;
}

/// <summary>One reward for online time in a list.</summary>
public class OnliineRewardItemCell : Component
{
    ItemCell m_ItemCell;
    Label m_CumulativeTime;
    TreeObject m_Image, m_UIeffect;

    public ItemCell ItemCell { get => m_ItemCell; set => m_ItemCell = value; }
    public Label CumulativeTime { get => m_CumulativeTime; set => m_CumulativeTime = value; }
    public TreeObject Image { get => m_Image; set => m_Image = value; }
    public TreeObject UIeffect { get => m_UIeffect; set => m_UIeffect = value; }
}
