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
        int waiting = Model.redpoint.state == RedPointState.None ? 0
            : Model.SuccessBPRedPoint.FirstOrDefault(static one => one.Value.state != RedPointState.None).Key;
        return waiting != 0 ? waiting : Numbers.ReadOr<int>(Model.SuccessBPArray.FirstOrDefault());
    }

    void ShowBuyButton()
    {
        m_Buy.SetActive(!Model.isBuyBP());
        m_Price.Text = Language.Get("SuperValueGiftCost", Vip.GetPayRmb(AchievementModel.BPCTGID));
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
        var ids = (Model.GetAchievementsByCategory(Model.selectSuccessType) ?? [])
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
        bool chosen = successType == model.selectSuccessType;
        (m_Selected.Active, m_Unselected.Active) = (chosen, !chosen);
        m_TypeName.Text = Language.Get($"Success_{successType}");
        m_TypeName.Colour = chosen ? Tint.Parse("#12202b") : Tint.Parse("#f3ead7");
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
        if (!Model.TryGetAchievement(successID, out var deed) || SuccessConfig.Get(successID) is not { } row) return;
        m_Condition.Text = AchievementModel.ParseAchievementDescription(successID);
        int shown = deed.completed ? row.NeedCnt : Math.Min(deed.progress, row.NeedCnt);
        m_Progress.Text = $"{UIHelper.AppendColor(shown < row.NeedCnt ? TextColType.Red : TextColType.DarkGreen, $"{shown}", true)} / {row.NeedCnt}";
        Show(m_Free, deed.rewardItem, 0, deed.completed);
        Show(m_Pass, deed.rewardItemBP, m_Free.Length, deed.completedBP);
        bool all = deed.completed && (deed.completedBP || deed.rewardItemBP.Length == 0), reached = deed.completed || deed.IsReached;
        m_AllGot.Active = all;
        m_Get.SetActive(reached && !all);
        m_Effect.Active = reached && Model.HasReward(deed);
        m_GetText.Text = Language.Get(deed.completed && !deed.completedBP ? "Z1049" : "Z1043");
        m_Get.SetListener(() => GetGift(deed));
    }

    void Show(ItemCell[] cells, AchievementRewardItem[] things, int firstMark, bool taken)
    {
        for (int i = 0; i < cells.Length; i++)
        {
            cells[i].SetActive(i < things.Length);
            m_Got[firstMark + i].Active = taken;
            if (i >= things.Length) continue;
            int id = things[i].id;
            cells[i].Init(new ItemCellModel(id, true, (ulong)things[i].count));
            cells[i].button?.SetListener(() => ItemTipUtility.Show(id));
        }
    }

    static void GetGift(Achievement deed)
    {
        if (!deed.completed && !deed.IsReached) return;
        bool pass = deed.rewardItemBP.Length > 0 && !deed.completedBP;
        if (!deed.completed) Model.GetAchievementReward(deed.id);
        if (pass && Model.isBuyBP()) GameNetSystem.Instance.SendInfo(new CA542_tagMCGetSuccessAward { SuccID = (uint)deed.id, IsPassport = 1 });
        else if (pass && deed.completed) ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("SuccessBuyTip"),
            static ok => { if (ok) VipModel.Instance.CTG(AchievementModel.BPCTGID); });
    }
}
