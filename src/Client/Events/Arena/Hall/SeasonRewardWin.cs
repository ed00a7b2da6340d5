namespace Vexal.UI;

/// <summary>Rewards at the end of a season: for the best players by their place, for all others by their rank.</summary>
public class SeasonRewardWin : Window
{
    ScrollerController m_ScrollerController;
    Label m_When;
    /// <summary>Ranks that bring a reward, highest first.</summary>
    List<int> SortList = [];

    static CrossServerOneVsOneRewardModel Model => CrossServerOneVsOneRewardModel.Instance;
    static CrossServerOneVsOnePKSeason Season => CrossServerOneVsOnePKSeason.Instance;
    static bool HasEnded => Season.SeasonState == CrossServerOneVsOnePKSeason.Ended;

    protected override void AddListeners()
    {
        m_ScrollerController.OnRefreshCell += static (type, cell) => ((SeasonRewardCell)cell).ScrollerDataTypAndId(type, cell.index);
        ListenWhileOpen(Model, nameof(CrossServerOneVsOneRewardModel.CrossRealmPKAwardStateUpdate), RefreshRows);
        ListenWhileOpen(Model, nameof(CrossServerOneVsOneRewardModel.RankInformationUpdate), RefreshRows);
        ListenWhileOpen(CrossServerOneVsOnePlayerInfo.Instance, nameof(CrossServerOneVsOnePlayerInfo.UpdatePlayerInfoEvent), RefreshRows);
    }

    protected override void OnPreOpen()
    {
        ShowWhen();
        Model.GetSegmentReward();
        if (HasEnded && !Model.IsAwardState(CrossRealmPKAwardStateEnum.SeasonAwardState, -1))
            Model.ViewCrossPKBillboard(Season.ZoneID, Season.SeasonID);
        SortList = [.. Model.SeasonRewardConfigDic.Keys.Reverse()];
        m_ScrollerController.Refresh();
        foreach (int last in Model.SeasonRewardDic.Keys) m_ScrollerController.AddCell(ScrollerDataType.Header, last);
        foreach (int rank in SortList) m_ScrollerController.AddCell(ScrollerDataType.Normal, rank);
        m_ScrollerController.Restart();
        m_ScrollerController.JumpIndex(JumpIndex());
    }

    void RefreshRows() => m_ScrollerController.m_Scorller.RefreshVisible();

    /// <summary>Says when the player can claim his reward.</summary>
    void ShowWhen() => m_When.Text = HasEnded ? Language.Get("Duel_SeasonOver")
        : Season.TryGetSeasonInfo(out var season) ? Language.Get("Duel_SeasonEnds", season.SeasonID, season.EndDate.ToDisplay(true)) : "";

    /// <summary>Row of the hero's own reward, to which the list scrolls after the season has ended; 0 before.</summary>
    int JumpIndex()
    {
        if (!HasEnded) return 0;
        int groupIndex = Model.SeasonRewardDic.Keys.ToList().IndexOf(Model.OwnRewardGroup),
            rankIndex = SortList.IndexOf(CrossServerOneVsOnePlayerInfo.Instance.DanLV);
        return groupIndex >= 0 ? groupIndex : rankIndex >= 0 ? Model.SeasonRewardDic.Count + rankIndex : 0;
    }
}

/// <summary>Reward for a group of places or for a rank.</summary>
public class SeasonRewardCell : CellView
{
    static readonly string[] groupSprites = ["CrossServer_1", "CrossServer_2", "CrossServer_3"],
        groupTextSprites = ["CrossServer_6", "CrossServer_7", "CrossServer_8"];
    const string DefaultRankSprite = "CrossServer_4";

    Label m_Text_Ranking, m_Segmenttext;
    Picture m_ImageColor, m_ImageWorld;
    KingRewardItem[] m_Itemlist = [];
    PressButton m_ReceiveBtn;
    TreeObject m_IsDrawImage, m_IsReachImage;

    static CrossServerOneVsOneRewardModel Model => CrossServerOneVsOneRewardModel.Instance;

    public void ScrollerDataTypAndId(ScrollerDataType type, int id)
    {
        if (type == ScrollerDataType.Header) SetReceiveH(id); else SetReceiveN(id);
    }

    void SetReceiveH(int last)
    {
        if (!Model.SeasonRewardDic.TryGetValue(last, out var items)) return;
        int[] lastPlaces = [.. Model.SeasonRewardDic.Keys];
        int groupIndex = Array.IndexOf(lastPlaces, last);
        m_Segmenttext.SetActive(false);
        int first = groupIndex == 0 ? 1 : lastPlaces[groupIndex - 1] + 1;
        m_Text_Ranking.Text = first == last ? Language.Get("Duel_OnePlace", last) : Language.Get("CrossServer_Z5", first, last);
        m_ImageColor.SetSprite(groupSprites[Math.Min(groupIndex, groupSprites.Length - 1)]);
        m_ImageWorld.SetActive(true);
        m_ImageWorld.SetSprite(groupTextSprites[Math.Min(groupIndex, groupTextSprites.Length - 1)]);
        m_ImageWorld.SetNativeSize();
        Show(items, Model.OwnRewardGroup == last);
    }

    void SetReceiveN(int rank)
    {
        if (!Model.SeasonRewardConfigDic.TryGetValue(rank, out var items)) return;
        m_Text_Ranking.Text = CrossServerArenaConfig.Describe(rank);
        m_Segmenttext.SetActive(true);
        (m_Segmenttext.Text, m_Segmenttext.Colour) = (CrossServerArenaConfig.Get(rank)?.Name ?? "", UIHelper.GetDanLVColor(rank, true));
        m_ImageColor.SetSprite(CrossServerArenaConfig.Get(rank)?.IconKey ?? DefaultRankSprite);
        m_ImageWorld.SetActive(false);
        Show(items, Model.OwnRewardGroup == 0 && rank == CrossServerOneVsOnePlayerInfo.Instance.DanLV);
    }

    void Show(List<Item> items, bool isOwnReward)
    {
        bool ended = CrossServerOneVsOnePKSeason.Instance.SeasonState == CrossServerOneVsOnePKSeason.Ended,
            isClaimed = Model.IsAwardState(CrossRealmPKAwardStateEnum.SeasonAwardState, -1);
        m_ReceiveBtn.SetActive(ended && isOwnReward && !isClaimed);
        m_ReceiveBtn.SetListener(static () => Model.CrossRealmPKGetAward(CrossRealmPKAwardStateEnum.SeasonAwardState, 0));
        (m_IsDrawImage.Active, m_IsReachImage.Active) = (ended && isOwnReward && isClaimed, ended && !isOwnReward);
        for (int i = 0; i < m_Itemlist.Length; i++)
        {
            m_Itemlist[i].SetActive(i < items.Count);
            if (i < items.Count) m_Itemlist[i].Show(items[i]);
        }
    }
}

/// <summary>Rewards for reaching a rank. Each can be claimed once.</summary>
public class SegmentRewardWin : Window
{
    ScrollerController m_ScrollerController;

    static CrossServerOneVsOneRewardModel Model => CrossServerOneVsOneRewardModel.Instance;
    static int OwnRank => CrossServerOneVsOnePlayerInfo.Instance.DanLV;

    protected override void AddListeners()
    {
        m_ScrollerController.OnRefreshCell += static (_, cell) => ((SegmentRewardCell)cell).SetReceive(cell.index);
        ListenWhileOpen(Model, nameof(CrossServerOneVsOneRewardModel.CrossRealmPKAwardStateUpdate), RefreshRows);
        ListenWhileOpen(CrossServerOneVsOnePlayerInfo.Instance, nameof(CrossServerOneVsOnePlayerInfo.UpdatePlayerInfoEvent), RefreshRows);
    }

    void RefreshRows() => m_ScrollerController.m_Scorller.RefreshVisible();

    protected override void OnPreOpen()
    {
        Model.GetSeasonAward();
        m_ScrollerController.Refresh();
        foreach (int rank in Model.SegmentRewardDic.Keys.OrderBy(GetSortOrder).ThenBy(static rank => rank))
            m_ScrollerController.AddCell(ScrollerDataType.Header, rank);
        m_ScrollerController.Restart();
    }

    /// <summary>Rewards that can be claimed come first, then those of higher ranks, then claimed ones.</summary>
    static int GetSortOrder(int rank) => Model.CanClaimRank(rank) ? 0 : OwnRank < rank ? 1 : 2;
}

public class SegmentRewardCell : CellView
{
    Picture m_Image_Segment;
    Label m_Text_Segment, m_Points;
    ItemCell[] m_Itemlist = [];
    PressButton m_ReceiveBtn;
    TreeObject m_IsDrawImage, m_IsReachImage;

    static CrossServerOneVsOneRewardModel Model => CrossServerOneVsOneRewardModel.Instance;

    public void SetReceive(int rank)
    {
        m_Image_Segment.SetSprite(CrossServerArenaConfig.Get(rank)?.IconKey ?? "");
        if (Model.SegmentRewardDic.TryGetValue(rank, out var award))
        {
            (m_Text_Segment.Text, m_Text_Segment.Colour) = (award.Name, UIHelper.GetDanLVColor(rank, true));
            m_Points.Text = CrossServerArenaConfig.Describe(rank);
            m_Itemlist.ShowItems(award.ItemList);
        }
        bool reached = rank <= CrossServerOneVsOnePlayerInfo.Instance.DanLV, canClaim = Model.CanClaimRank(rank);
        m_ReceiveBtn.SetActive(canClaim);
        m_ReceiveBtn.SetListener(() => Model.CrossRealmPKGetAward(CrossRealmPKAwardStateEnum.DanLVAwardState, rank));
        (m_IsDrawImage.Active, m_IsReachImage.Active) = (reached && !canClaim, !reached);
    }
}
