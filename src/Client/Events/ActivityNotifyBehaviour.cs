using Vexal.UI;

/// <summary>Card that announces an activity that has just opened. Several activities are shown one after the other.</summary>
public class ActivityNotifyBehaviour : PushPanel
{
    Label title, m_Until;
    Picture icon;
    PressButton confirmBtn, CloseBtn;
    int m_NotifyType;

    static ActivityModel Model => ActivityModel.Instance;

    public override void Init()
    {
        Model.activityNotifiesChange += UpdateDisplay;
        confirmBtn.SetListener(() => { if (ActivityModel.TryGoToActivity(m_NotifyType)) Model.Release(m_NotifyType); });
        CloseBtn.SetListener(() => Model.Release(m_NotifyType));
        UpdateDisplay();
    }

    public override void UnInit() => Model.activityNotifiesChange -= UpdateDisplay;

    void UpdateDisplay()
    {
        Owner.Active = Model.activityNotifies.Count > 0;
        if (!Owner.Active) return;
        m_NotifyType = Model.activityNotifies[0];
        StartTimeFor(m_NotifyType);
        if (DailyQuestConfig.Get(m_NotifyType) is { } row)
        {
            title.Text = row.Title;
            icon.SetSprite(row.Icon);
        }
        else if (ActivityModel.TryGetSpecialActivityData(m_NotifyType, out var special))
        {
            title.Text = Language.Get(special.Title);
            icon.SetSprite(special.Icon);
        }
        m_Until.Text = DailyQuestModel.Instance.TryGetOpenTime(m_NotifyType, out var hours) && hours.TryGetTodayNearestOpenTime(out var period)
            ? Language.Get("ActivityNotify_Until", $"{period.hourEnd:00}:{period.minuteEnd:00}") : Language.Get("ActivityNotify_Open");
    }
}
