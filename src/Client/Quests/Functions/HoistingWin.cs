namespace Vexal.UI;

/// <summary>Shown if the main quest needs a higher level. Lists ways to gain experience now.</summary>
public class HoistingWin : Window
{
    const int PrayerFunction = FuncIds.ExpPrayer, DailyFunction = FuncIds.Daily, HangUpFunction = FuncIds.Hunting;
    const float RowHeight = 64, RowSpacing = 6;
    const int MaxVisibleRows = 4;

    UIRect m_Ground;
    ScrollArea m_Scroller;
    PressButton PrayerButton, m_DailyQuest, HangUpButton;
    /// <summary>Minimum and maximum height of the list.</summary>
    [Kept] Vector2 m_Size = new(RowHeight, MaxVisibleRows * RowHeight + (MaxVisibleRows - 1) * RowSpacing);
    int number;

    protected override void AddListeners()
    {
        PrayerButton.AddListener(() => CloseAndRun(static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.WelfareFunc2)));
        m_DailyQuest.AddListener(() => CloseAndRun(static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.DailyQuestFunc1)));
        HangUpButton.AddListener(() => CloseAndRun(TaskModel.Instance.HuntForLevel));
    }

    void CloseAndRun(Action open)
    {
        CloseClick();
        open();
    }

    protected override void OnPreOpen()
    {
        number = 0;
        SetVisible(PrayerButton, FuncOpen.Instance.IsFuncOpen(PrayerFunction)
            && PrayerModel.Instance.expPrayerCnt < PrayerModel.Instance.GetAllExpPrayCnt());
        SetVisible(m_DailyQuest, FuncOpen.Instance.IsFuncOpen(DailyFunction));
        SetVisible(HangUpButton, FuncOpen.Instance.IsFuncOpen(HangUpFunction));
        m_Scroller.VerticalPosition = 1;
        m_Scroller.Vertical = number > MaxVisibleRows;
        var list = m_Scroller.Get<UIRect>()!;
        float borderHeight = m_Ground.Height - list.Height;
        list.Height = Math.Clamp(number * RowHeight + Math.Max(number - 1, 0) * RowSpacing, m_Size.X, m_Size.Y);
        m_Ground.Height = list.Height + borderHeight;
    }

    void SetVisible(PressButton button, bool isVisible)
    {
        button.SetActive(isVisible);
        if (isVisible) number++;
    }

    protected override void OnAfterOpen() { if (number < 1) Close(); }
}
