namespace Vexal.UI;

/// <summary>Progress bar of the day's activity points, with a reward at each threshold.</summary>
public class DailyQuestActiveSlider : Component
{
    SlideBar m_Slider;
    Label m_ActiveValue;
    PressButton m_Preview;
    UIRect m_Left, m_Right;
    DailyQuestActiveRewardTooltip[] m_Rewards;

    public void Initialize()
    {
        m_Preview.SetListener(PreviewAward);
        var gifts = DailyLivenessRewardConfig.GetValues().OrderBy(static row => row.Liveness).ToArray();
        float unit = (m_Right.Anchored.X - m_Left.Anchored.X) / Math.Max(1, gifts.LastOrDefault()?.Liveness ?? 1);
        for (int i = 0; i < m_Rewards.Length; i++)
        {
            m_Rewards[i].SetActive(i < gifts.Length);
            if (i >= gifts.Length) continue;
            var rect = m_Rewards[i].Owner.GetOrAdd<UIRect>();
            rect.Anchored = rect.Anchored with { X = m_Left.Anchored.X + unit * gifts[i].Liveness };
            m_Rewards[i].Init(gifts[i].id, DailyQuestModel.Instance.currentRewardStageIndex);
        }
    }

    public void Dispose() { foreach (var reward in m_Rewards) reward.Dispose(); }

    public void UpdateCurrentActiveValue(int current, int total)
    {
        m_Slider.Value = total > 0 ? Math.Min(1, (float)current / total) : 0;
        m_ActiveValue.Text = Language.Get("DayPoints_Today", current);
    }

    static void PreviewAward() => WindowCenter.Instance.Open<DailyQuestRewardPreviewWin>();
}

/// <summary>A reward on the progress bar. A click claims it if possible, and holding it shows what it is.</summary>
public class DailyQuestActiveRewardTooltip : Component
{
    const int TooFewPoints = 1, AlreadyClaimed = 2;

    int rewardId;
    Label m_Title, m_Preview;
    PointerDownUp m_Press;
    ItemBehaviour m_Item, m_PreviewItem;
    TreeObject m_Awardable, m_Got, m_PreviewContainer;

    static DailyQuestModel Model => DailyQuestModel.Instance;

    protected override void OnCreated()
    {
        m_Press.AddPointerDownListener(() => m_PreviewContainer.Active = true);
        m_Press.AddPointerUpListener(HidePreview);
        m_Press.AddPointerClickListener(OnClick);
    }

    protected override void OnEnabled() => HidePreview();
    protected override void OnDisabled() => HidePreview();
    void HidePreview() { if (m_PreviewContainer.IfAlive() is { } preview) preview.Active = false; }

    public void Init(int rewardId, int stage)
    {
        this.rewardId = rewardId;
        if (DailyLivenessRewardConfig.Get(rewardId) is not { } row) return;
        m_Title.Text = $"{row.Liveness}";
        // The server sends the hero's reward stage. If the table lacks that stage, no item is shown.
        bool hasItem = stage >= 0 && stage < row.ItemID.Length && stage < row.ItemCount.Length;
        m_Item.SetActive(hasItem);
        if (hasItem)
        {
            var item = new Item(row.ItemID[stage], row.ItemCount[stage]);
            m_Item.SetItem(item);
            m_PreviewItem.SetItem(item);
            m_Preview.Text = Language.Get("DailyQuestActiveTitle2", row.Liveness, row.Description, ItemConfig.Get(item.id)?.ItemName, item.count);
        }
        Dispose();
        Model.currentActiveValueUpdateEvent += UpdateAwardableEffect;
        Model.activeValueRewardGotEvent += OnGotActiveValueReward;
        OnGotActiveValueReward(rewardId);
    }

    public void Dispose()
    {
        Model.currentActiveValueUpdateEvent -= UpdateAwardableEffect;
        Model.activeValueRewardGotEvent -= OnGotActiveValueReward;
    }

    public bool TestActiveValueGotable(out int error)
    {
        error = Model.currentActiveValue < (DailyLivenessRewardConfig.Get(rewardId)?.Liveness ?? int.MaxValue) ? TooFewPoints
            : Model.TryGetActiveValueRewardData(rewardId, out var reward) && reward.got ? AlreadyClaimed : 0;
        return error == 0;
    }

    void UpdateAwardableEffect() => m_Awardable.Active = TestActiveValueGotable(out _);
    void OnClick() { if (TestActiveValueGotable(out _)) Model.RequestGetActiveValueReward(rewardId); }

    void OnGotActiveValueReward(int id)
    {
        if (id != rewardId || !Model.TryGetActiveValueRewardData(id, out var reward)) return;
        m_Got.Active = reward.got;
        UpdateAwardableEffect();
    }
}
