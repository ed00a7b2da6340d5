namespace Vexal.UI;

/// <summary>
/// Base of the result windows for large boss fights: the rank of the hero or his guild, the items that go to auction, and the hero's own rewards.
/// </summary>
public abstract class GreatHuntVictoryWin : DungeonEndWin
{
    const int LastTopRank = 3;

    TreeObject m_ContainerTopThree, m_ContainerOutThree;
    protected TreeObject m_ContainerAuctionReward;
    Picture m_Rank;
    Label m_RankText;
    RewardStrip m_AuctionItems, m_MyItems;
    PressButton m_GotoAuction;

    /// <summary>The auction where the items are sold. The guild can bid first.</summary>
    protected virtual JumpUIType AuctionWindow => JumpUIType.FairyAuction;
    protected override int EndedMap => Result.dataMapID;
    /// <summary>If the player returns from another window, the delay after the boss's death is over.</summary>
    protected override float Delay => WindowJumpMgr.Instance.IsJumpState ? 0 : base.Delay;

    protected override void AddListeners()
    {
        base.AddListeners();
        m_GotoAuction.AddListener(() => WindowJumpMgr.Instance.WindowJumpTo(AuctionWindow));
    }

    protected override void Display()
    {
        m_ContainerPoivt.Active = true;
        shownSeconds = -1;
        int rank = Result.rank;
        (m_ContainerTopThree.Active, m_ContainerOutThree.Active) = (rank is >= 1 and <= LastTopRank, rank is < 1 or > LastTopRank);
        if (m_ContainerTopThree.Active) m_Rank.SetSprite("AllianceBossRank_" + rank);
        m_RankText.Text = Language.Get("AllianceBossRank", rank);
        m_ContainerAuctionReward.Active = Result.AuctionItem is { Length: > 0 };
        m_AuctionItems.Show(Result.AuctionItem);
        m_MyItems.Show(Result.itemInfo);
        m_GotoAuction.SetActive(FuncOpen.Instance.IsFuncOpen(FuncIds.Auction));
    }
}
