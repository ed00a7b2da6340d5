namespace Vexal.UI;

public class RidingPetBossHintWin : GreatHuntHintWin;

/// <summary>What each place brings here today.</summary>
public class RidingPetBossRewardWin : Window
{
    ScrollerController m_ScrollerControl;
    PressButton m_Close;
    List<RidingPetBossReward> displayRewards = [];

    protected override void AddListeners()
    {
        m_Close.AddListener(CloseClick);
        m_ScrollerControl.OnRefreshCell += (_, cell) =>
        {
            if (cell.index < displayRewards.Count) cell.Get<RidingPetBossRewardCell>()?.Display(displayRewards[cell.index]);
        };
    }

    protected override void OnActived()
    {
        base.OnActived();
        displayRewards = ModelCenter.Instance.GetModel<RidingPetBossModel>()
            .TryGetPreviewItems(PlayerDatas.Instance.baseData.dungeonLineId, out var rewards) ? rewards : [];
        m_ScrollerControl.Refresh();
        for (int i = 0; i < displayRewards.Count; i++) m_ScrollerControl.AddCell(ScrollerDataType.Header, i);
        m_ScrollerControl.Restart();
    }
}

/// <summary>What one place brings, or a few of them.</summary>
public class RidingPetBossRewardCell : CellView
{
    /// <summary>Tables write it for the last place of all.</summary>
    const int Everybody = 999;

    Label m_Rank;
    ScrollArea m_Scroller;
    CommonItemBaisc[] m_Items = [], m_MustItem = [];
    TreeObject m_MustDrop;

    public void Display(RidingPetBossReward reward)
    {
        var (from, to) = (reward.rankArea.x, reward.rankArea.y);
        m_Rank.Text = Language.Get("AllianceBossRank", from == to ? from : to >= Everybody ? $"{from}+" : $"{from}-{to}");
        m_Items.ShowThings(reward.items.FindAll(static one => one.quality == RidingPetBossReward.Common));
        m_Scroller.HorizontalPosition = 0;
        var certain = reward.items.FindAll(static one => one.quality == RidingPetBossReward.Certain);
        m_MustDrop.Active = certain.Count > 0;
        m_MustItem.ShowThings(certain);
    }
}

/// <summary>One of the beasts of noon lies down.</summary>
public class RidingPetBossVictoryWin : GreatHuntVictoryWin;
