namespace Vexal.UI;

/// <summary>
/// Daily sign-in. Shows the days of the current round in rows of five, and beside them the additional rewards for a number of days.
/// </summary>
public class SignInWin : Window
{
    const int GuidedAchievement = AchievementGoto.SignInAchievement;

    ScrollerController m_SignInController, m_KeepSignInController;
    Label m_SignInRemind, m_SignText;
    PressButton m_Sign;

    static SignInModel Model => SignInModel.Instance;
    static int NextDayRow => Model.alreadySignInCount / SignInCell.DaysPerRow;

    protected override void AddListeners()
    {
        m_SignInController.OnRefreshCell += static (_, cell) => ((SignInCell)cell).Show();
        m_KeepSignInController.OnRefreshCell += static (_, cell) => ((SignInGiftCell)cell).Show();
        m_Sign.AddListener(Model.Sign);
        ListenWhileOpen(Model, nameof(SignInModel.OnSignRefresh), RefreshRows);
    }

    protected override void OnPreOpen()
    {
        Fill(m_SignInController, (SignInConfig.GetKeys().Count + SignInCell.DaysPerRow - 1) / SignInCell.DaysPerRow);
        Fill(m_KeepSignInController, ContinueSignInConfig.GetKeys().Count);
        ShowSummary();
    }

    static void Fill(ScrollerController list, int rows)
    {
        list.Refresh();
        for (int i = 0; i < rows; i++) list.AddCell(ScrollerDataType.Header, i);
        list.Restart();
    }

    protected override void OnActived()
    {
        base.OnActived();
        m_SignInController.JumpIndex(NextDayRow);
    }

    protected override void OnAfterOpen()
    {
        if (AchievementGoto.achievementType != GuidedAchievement || Model.CanSign) return;
        SysNotifyMgr.Instance.ShowTip("Achievement_16");
        AchievementGoto.achievementType = 0;
    }

    protected override void OnPreClose() => AchievementGoto.achievementType = 0;

    void RefreshRows()
    {
        m_SignInController.m_Scorller.RefreshVisible();
        m_KeepSignInController.m_Scorller.RefreshVisible();
        ShowSummary();
    }

    void ShowSummary()
    {
        m_SignInRemind.Text = Language.Get(Model.keepSignInCount < 1 ? "SignIn_Days" : Model.todaySignIn ? "SignIn_Missed" : "SignIn_3",
            Model.alreadySignInCount, Model.keepSignInCount);
        m_Sign.SetActive(Model.CanSign);
        m_SignText.Text = Language.Get(Model.todaySignIn ? "SignIn_MakeUp" : "SignIn_Today");
    }
}

/// <summary>One row with five days.</summary>
public class SignInCell : CellView
{
    internal const int DaysPerRow = 5;

    SignInItemBehaviour[] m_SignIns = [];

    internal void Show() { for (int i = 0; i < m_SignIns.Length; i++) m_SignIns[i].Display(index * DaysPerRow + i); }
}

/// <summary>One day with its reward.</summary>
public class SignInItemBehaviour : Component
{
    const int TodayEffect = 1081, MissedDayEffect = 1170;

    CommonItemBaisc m_Item;
    TreeObject m_ContainerVip, m_AlreadySignIn, m_ContainerKeepSignIn, m_Next;
    Label m_VipLevel, m_Day;
    UIEffect m_Effect;
    AchievementGuideEffect? guide;

    static SignInModel Model => SignInModel.Instance;

    /// <param name="day">Counted from 0. Days beyond the end of the round are hidden.</param>
    public void Display(int day)
    {
        Owner.Active = SignInConfig.Has(day + 1);
        if (SignInConfig.Get(day + 1) is not { } row) return;
        var reward = row.GetReward(Model.IsFirstMonth);
        bool next = day == Model.alreadySignInCount && Model.CanSign;
        new[] { m_Item }.ShowItems([reward]);
        m_Day.Text = Language.Get("SignIn_4", day + 1);
        m_ContainerVip.Active = row.HasVipBonus;
        m_VipLevel.Text = Language.Get("SignIn_Guests", row.VipLv, row.VipMultiple);
        m_AlreadySignIn.Active = day < Model.alreadySignInCount;
        m_ContainerKeepSignIn.Active = next && Model.todaySignIn;
        m_Next.Active = next;
        UpdateEffect(next);
        Action onClick = next ? Press : () => ItemTipUtility.Show(reward.id);
        Get<PressButton>().SetListener(onClick);
        m_Item.button.SetListener(onClick);
    }

    static void Press()
    {
        AchievementGoto.achievementType = 0;
        Model.Sign();
    }

    void UpdateEffect(bool next)
    {
        m_Effect.StopImediatly();
        m_Effect.effect = Model.todaySignIn ? MissedDayEffect : TodayEffect;
        if (next) m_Effect.Play();
        bool showsGuide = next && AchievementGoto.achievementType == AchievementGoto.SignInAchievement;
        if (showsGuide && guide.IfAlive() is null) guide = AchievementGuideEffectPool.Require(1, this);
        else if (!showsGuide && guide.IfAlive() is { } sign)
        {
            AchievementGuideEffectPool.Recycle(sign);
            guide = null;
        }
    }
}

/// <summary>An additional reward for signing in on a number of days.</summary>
public class SignInGiftCell : CellView
{
    CommonItemBaisc m_Item;
    Label m_DayTxt, m_ItemNameTxt;
    TreeObject m_GetItemImg;

    internal void Show()
    {
        var model = SignInModel.Instance;
        if (ContinueSignInConfig.GetValues().OrderBy(static row => row.ContineDay).ElementAtOrDefault(index) is not { } row) return;
        var reward = row.GetReward(model.IsFirstMonth, PlayerDatas.Instance.baseData.Job);
        new[] { m_Item }.ShowItems([reward]);
        m_DayTxt.Text = Language.Get("SignIn_5", row.ContineDay);
        m_ItemNameTxt.Text = ItemConfig.Get(reward.id)?.ItemName ?? "";
        m_GetItemImg.Active = row.ContineDay <= model.alreadySignInCount;
    }
}
