namespace Vexal.UI;

/// <summary>The rewards for each number of sixes.</summary>
public class WytjRulesWin : Window
{
    DiceTier[] rewardlist;

    /// <summary>Shows the rewards from no six upwards, until the first number without a reward.</summary>
    protected override void OnPreOpen()
    {
        var hasReward = true;
        for (int tier = 0; tier < rewardlist.Length; tier++)
        {
            var reward = TaiChiModel.Instance.GetDiceReward(tier);
            rewardlist[tier].SetActive(hasReward &= reward is not null);
            if (hasReward) rewardlist[tier].Display(reward!);
        }
    }
}

public class DiceTier : Component
{
    Label m_Sixes;
    TaiChiRewardCell[] m_Rewards;

    public void Display(DiceReward reward)
    {
        m_Sixes.Text = Language.Get("Wytj_Sixes", reward.taiChiNum);
        foreach (var cell in m_Rewards) cell.Display(reward);
    }
}
