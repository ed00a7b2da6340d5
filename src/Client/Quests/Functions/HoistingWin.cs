namespace Vexal.UI;

/// <summary>Shown if the main quest needs a higher level. Lists ways to gain experience now.</summary>
public class HoistingWin : Window
{
    const int Prayers = 60, Daily = 78, HangUp = 40;
    const float Row = 64, Between = 6;
    const int Seen = 4;

    Box m_Ground;
    ScrollArea m_Scroller;
    PressButton PrayerButton, m_DailyQuest, HangUpButton;
    /// <summary>Minimum and maximum height of the list.</summary>
    [Kept] Vector2 m_Size = new(Row, Seen * Row + (Seen - 1) * Between);
    int number;

    protected override void AddListeners()
    {
        PrayerButton.AddListener(() => Go(static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.WelfareFunc2)));
        m_DailyQuest.AddListener(() => Go(static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.DailyQuestFunc1)));
        HangUpButton.AddListener(() => Go(static () =>
        {
            if (MapEventPointConfig.Get(MapModel.Instance.GetRecommendHangPoint()) is { } ground)
                MapTransferUtility.Instance.MoveToNPC(ground.NPCID, 0, false);
        }));
    }

    void Go(Action there)
    {
        CloseClick();
        there();
    }

    protected override void OnPreOpen()
    {
        number = 0;
        Offer(PrayerButton, FuncOpen.Instance.IsFuncOpen(Prayers) && PrayerModel.Instance.expPrayerCnt < PrayerModel.Instance.GetAllExpPrayCnt());
        Offer(m_DailyQuest, FuncOpen.Instance.IsFuncOpen(Daily));
        Offer(HangUpButton, FuncOpen.Instance.IsFuncOpen(HangUp));
        m_Scroller.VerticalPosition = 1;
        m_Scroller.Vertical = number > Seen;
        var list = m_Scroller.Get<Box>()!;
        float around = m_Ground.Height - list.Height;
        list.Height = Math.Clamp(number * Row + Math.Max(number - 1, 0) * Between, m_Size.X, m_Size.Y);
        m_Ground.Height = list.Height + around;
    }

    void Offer(PressButton way, bool helps)
    {
        way.SetActive(helps);
        if (helps) number++;
    }

    protected override void OnAfterOpen() { if (number < 1) Close(); }
}
