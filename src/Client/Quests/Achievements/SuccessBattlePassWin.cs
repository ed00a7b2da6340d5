namespace Vexal.UI;

/// <summary>The achievement pass: some types of achievements have a second reward for its owner.</summary>
public class SuccessBattlePassWin : Window
{
    ScrollerController m_Types, m_Achievements;
    PressButton m_Buy;
    Label m_Price;

    static AchievementModel Model => AchievementModel.Instance;
    static VipModel Vip => VipModel.Instance;

    protected override void AddListeners()
    {
        m_Types.OnRefreshCell += static (_, cell) => ((SuccessBPTypeCell)cell).Display(cell.index);
        m_Achievements.OnRefreshCell += static (_, cell) => ((SuccessBPCell)cell).Display(cell.index);
        m_Buy.AddListener(static () => Vip.CTG(AchievementModel.BPCTGID));
    }

    protected override void OnPreOpen()
    {
        Vip.rechargeCountEvent += RechargeCountEvent;
        Model.OnUpdateBPDataEvent += UpdateBPDataEvent;
        Model.achievementCompletedEvent += OnClaimed;
        Model.selectSuccessTypeRefresh += OnSelectSuccessTypeRefresh;
        int type = GetDefaultSuccesType();
        if (Model.selectSuccessType == type) OnSelectSuccessTypeRefresh();
        Model.selectSuccessType = type;
        m_Types.Refresh();
        foreach (var text in Model.SuccessBPArray) m_Types.AddCell(ScrollerDataType.Header, Numbers.ReadOr<int>(text));
        m_Types.Restart();
        m_Types.JumpIndex(Math.Max(0, Array.IndexOf(Model.SuccessBPArray, $"{type}")));
        ShowBuyButton();
    }

    protected override void OnPreClose()
    {
        Vip.rechargeCountEvent -= RechargeCountEvent;
        Model.OnUpdateBPDataEvent -= UpdateBPDataEvent;
        Model.achievementCompletedEvent -= OnClaimed;
        Model.selectSuccessTypeRefresh -= OnSelectSuccessTypeRefresh;
    }

    /// <summary>The first type with a claimable reward.</summary>
    static int GetDefaultSuccesType()
    {
        int typeWithReward = Model.redpoint.state == RedPointState.None ? 0
            : Model.SuccessBPRedPoint.FirstOrDefault(static one => one.Value.state != RedPointState.None).Key;
        return typeWithReward != 0 ? typeWithReward : Numbers.ReadOr<int>(Model.SuccessBPArray.FirstOrDefault());
    }

    void ShowBuyButton()
    {
        m_Buy.SetActive(!Model.isBuyBP());
        m_Price.Text = Language.Get("Pass_Buy", Vip.GetPayRmb(AchievementModel.BPCTGID));
    }

    void UpdateBPDataEvent() => m_Achievements.m_Scorller.RefreshVisible();
    void OnClaimed(int id) => UpdateBPDataEvent();

    void RechargeCountEvent(int id)
    {
        if (id != AchievementModel.BPCTGID) return;
        foreach (var type in Model.SuccessBPArray) Model.UpdateSuccessBPRedpoint(0, Numbers.ReadOr<int>(type));
        ShowBuyButton();
    }

    void OnSelectSuccessTypeRefresh()
    {
        m_Types.m_Scorller.RefreshVisible();
        var ids = Model.GetPassAchievements(Model.selectSuccessType)
            .OrderBy(static id => Model.TryGetAchievement(id, out var achievement) && achievement.completedBP).ThenBy(static id => id).ToList();
        m_Achievements.Refresh();
        foreach (int id in ids) m_Achievements.AddCell(ScrollerDataType.Header, id);
        m_Achievements.Restart();
        m_Achievements.JumpIndex(
            Math.Max(0, ids.FindIndex(static id => Model.TryGetAchievement(id, out var achievement) && Model.HasReward(achievement)) - 1));
    }
}

/// <summary>One type of achievement.</summary>
public class SuccessBPTypeCell : CellView
{
    TreeObject m_Selected, m_Unselected;
    PressButton m_Select;
    Label m_TypeName;
    RedpointBehaviour m_Redpoint;

    public void Display(int successType)
    {
        var model = AchievementModel.Instance;
        bool isSelected = successType == model.selectSuccessType;
        (m_Selected.Active, m_Unselected.Active) = (isSelected, !isSelected);
        m_TypeName.Text = Language.Get($"Success_{successType}");
        m_TypeName.Colour = isSelected ? Tint.Parse("#12202b") : Tint.Parse("#f3ead7");
        m_Redpoint.redpointId = AchievementModel.PassTypeRedpointBase + successType;
        m_Select.SetListener(() => model.selectSuccessType = successType);
    }
}

/// <summary>An achievement with its free reward and the one of the pass.</summary>
public class SuccessBPCell : CellView
{
    ItemCell[] m_Free, m_Pass;
    /// <summary>Marks over claimed items, those of the free reward first, then those of the pass.</summary>
    TreeObject[] m_Got;
    Label m_Condition, m_Progress, m_GetText;
    PressButton m_Get;
    TreeObject m_AllGot, m_Effect;

    static AchievementModel Model => AchievementModel.Instance;

    public void Display(int successID)
    {
        if (!Model.TryGetAchievement(successID, out var achievement) || SuccessConfig.Get(successID) is not { } row) return;
        m_Condition.Text = AchievementModel.ParseAchievementDescription(successID);
        int shownProgress = achievement.completed ? row.NeedCnt : Math.Min(achievement.progress, row.NeedCnt);
        m_Progress.Text = $"{UIHelper.AppendColor(shownProgress < row.NeedCnt ? TextColType.Red : TextColType.DarkGreen, $"{shownProgress}", true)} / {row.NeedCnt}";
        Show(m_Free, achievement.GetCellItems(), 0, achievement.completed);
        Show(m_Pass, [.. achievement.rewardItemBP.Select(static one => new Item(one.id, one.count))], m_Free.Length, achievement.completedBP);
        bool isAllClaimed = achievement.completed && (achievement.completedBP || achievement.rewardItemBP.Length == 0),
            isReached = achievement.completed || achievement.IsReached;
        m_AllGot.Active = isAllClaimed;
        m_Get.SetActive(isReached && !isAllClaimed);
        m_Effect.Active = isReached && Model.HasReward(achievement);
        m_GetText.Text = Language.Get(achievement.completed && !achievement.completedBP ? "Z1049" : Model.isBuyBP() ? "Z1043" : "Pass_ClaimFree");
        m_Get.SetListener(() => GetGift(achievement));
        // After the free reward the same button offers the pass.
        ProtectClaim(m_Effect.Active, !m_Effect.Active && m_Get.Owner.Active);
    }

    void Show(ItemCell[] cells, Item[] items, int firstMark, bool isClaimed)
    {
        for (int i = 0; i < cells.Length; i++)
        {
            cells[i].SetActive(i < items.Length);
            m_Got[firstMark + i].Active = isClaimed;
            if (i >= items.Length) continue;
            int id = items[i].id;
            cells[i].Init(new ItemCellModel(id, true, (ulong)items[i].count));
            cells[i].button?.SetListener(() => ItemTipUtility.Show(id));
        }
    }

    static void GetGift(Achievement achievement)
    {
        if (!achievement.completed && !achievement.IsReached) return;
        bool hasPassReward = achievement.rewardItemBP.Length > 0 && !achievement.completedBP;
        if (!achievement.completed) Model.GetAchievementReward(achievement.id);
        if (hasPassReward && Model.isBuyBP())
            GameNetSystem.Instance.SendInfo(new CA542_tagMCGetSuccessAward { SuccID = (uint)achievement.id, IsPassport = 1 });
        else if (hasPassReward && achievement.completed) ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"),
            Language.Get("SuccessBuyTip", VipModel.Instance.GetPayRmb(AchievementModel.BPCTGID)),
            static ok => { if (ok) VipModel.Instance.CTG(AchievementModel.BPCTGID); });
    }
}
