namespace Vexal.UI;

/// <summary>Page of an event with daily tasks: shows the days, their tasks, and the rewards for the points of the selected day.</summary>
public abstract class PartyPage : TaskDaysPage
{
    Label m_TextIntegral;
    DayPointsReward[] m_Gifts;

    protected PartyModel Party => (PartyModel)Model;

    protected override void ShowDay()
    {
        base.ShowDay();
        m_TextIntegral.Text = $"{Party.GetPoint(Party.SelectedNow)}";
        var gifts = Party.GetDayAwards(Party.SelectedNow);
        for (int i = 0; i < m_Gifts.Length; i++)
        {
            m_Gifts[i].SetActive(i < gifts.Count);
            if (i < gifts.Count) m_Gifts[i].SetReward(Party, i, gifts[i]);
        }
    }
}

/// <summary>One reward for the points of a day.</summary>
public class DayPointsReward : Component
{
    CommonItemBaisc m_Item;
    Label m_Text_A, m_TextPoint;
    PressButton m_ReceiveBtn;
    TreeObject m_IsDrawImage, m_IsReachImage;

    public void SetReward(PartyModel party, int index, WeekPartyItemClass gift)
    {
        int day = party.SelectedNow;
        new[] { m_Item }.ShowItems([new(gift.ItemID, gift.ItemCnt)]);
        m_Text_A.Text = party.GetAwardName(gift.ItemID) ?? ItemConfig.Get(gift.ItemID)?.ItemName ?? "";
        m_TextPoint.Text = Language.Get("OSA_3", gift.NeedPoint);
        bool hasBegun = !party.IsPreview && day <= party.DayNow, hasEnoughPoints = party.GetPoint(day) >= gift.NeedPoint,
            isClaimed = party.IsDayReward(day, index);
        m_ReceiveBtn.SetActive(hasBegun && hasEnoughPoints && !isClaimed);
        m_IsDrawImage.Active = hasBegun && isClaimed;
        m_IsReachImage.Active = hasBegun && !hasEnoughPoints;
        m_ReceiveBtn.SetListener(() =>
        {
            if (party.CanClaim) party.SendGetWeekPartyPoint(day, gift.NeedPoint); else SysNotifyMgr.Instance.ShowTip("SevenDayOver2");
        });
    }
}

/// <summary>The first-week event.</summary>
public class OpenServiceAchievementWin : PartyPage
{
    protected override TaskDaysModel Model => OpenServiceAchievementModel.Instance;
}

/// <summary>The festival event. Its title and text depend on the dish that belongs to the festival.</summary>
public class SpringFestivalWin : PartyPage
{
    static SpringFestivalModel FestivalModel => SpringFestivalModel.Instance;

    Picture m_ImgeBgm1, m_ImgeBgm2;
    Label? title, line;

    protected override TaskDaysModel Model => FestivalModel;
    /// <summary>The three days are named "the day before", "the festival" and "the day after".</summary>
    protected override string DayName(int day) => Language.Get("FestivalTraditionalDate_" + day);

    protected override void BindController()
    {
        base.BindController();
        (title, line) = (Owner.FindDeep("Title")?.Get<Label>(), Owner.FindDeep("Line")?.Get<Label>());
    }

    protected override void OnPreOpen()
    {
        var pictures = FuncConfigConfig.Get("HolidayTourBackground");
        m_ImgeBgm1.SetSprite(pictures?.Numerical1 ?? "");
        m_ImgeBgm2.SetSprite(pictures?.Numerical2 ?? "");
        title.Write(Language.Get("Feast_" + FestivalModel.FestivalDish));
        line.Write(Language.Get($"Feast_{FestivalModel.FestivalDish}_Line"));
        base.OnPreOpen();
    }
}

/// <summary>Window with a tab for the first-week event and one for the festival. Each is visible while its event is running or announced.</summary>
public class AchievementActivityWin : OneLevelWin
{
    const int FirstWeekTab = 0, FestivalTab = 1;

    static bool IsFirstWeekOpen => OpenServiceAchievementModel.Instance.IsOpenFeatures();
    static bool IsFestivalOpen => SpringFestivalModel.Instance.IsOpenFeatures();

    protected override void AddListeners()
    {
        base.AddListeners();
        BindTabsToWindows();
        ListenWhileOpen(OperationTimeHepler.Instance, nameof(OperationTimeHepler.operationStartEvent), OnStart);
        ListenWhileOpen(OperationTimeHepler.Instance, nameof(OperationTimeHepler.operationAdvanceEvent), (Operation kind) => OnStart(kind, 0));
    }

    protected override void OnActived()
    {
        VerifyFunctionState();
        if (!WindowJumpMgr.Instance.IsJumpState) functionOrder = IsFestivalOpen && (!IsFirstWeekOpen || functionOrder == FestivalTab) ? FestivalTab
            : FirstWeekTab;
        base.OnActived();
    }

    void OnStart(Operation kind, int state) { if (kind is Operation.SpringFestival or Operation.OpenServiceAchievement) VerifyFunctionState(); }

    void VerifyFunctionState()
    {
        m_Group.IfAlive()?.Show(FirstWeekTab, IsFirstWeekOpen);
        m_Group.IfAlive()?.Show(FestivalTab, IsFestivalOpen);
        SetTitle(IsFirstWeekOpen ? "OneLevelTitle_28" : "OneLevelTitle_27");
    }
}
