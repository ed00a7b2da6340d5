namespace Vexal.UI;

/// <summary>Weekly calendar of the activities that have fixed times.</summary>
public class DailyQuestCalendarWin : Window
{
    DailyQuestCalendarColumn[] calendarColumns;

    protected override void OnPreOpen() => ShowCalendar();

    void ShowCalendar() { foreach (var column in calendarColumns) column.Display(); }
}

/// <summary>One day of the calendar.</summary>
public class DailyQuestCalendarColumn : Component
{
    /// <summary>Sunday is 0 or 7.</summary>
    int m_DayOfWeek;
    Label m_Day;
    TreeObject m_Sign;
    Label[] m_Quests;

    public void Display()
    {
        var model = DailyQuestModel.Instance;
        m_Day.Text = Language.Get($"Weekday{(m_DayOfWeek == 0 ? 7 : m_DayOfWeek)}");
        m_Sign.Active = (int)TimeUtility.ServerNow.DayOfWeek == m_DayOfWeek % 7;
        for (int i = 0; i < m_Quests.Length && i < GeneralDefine.dailyQuestOpenTime.Count; i++)
            m_Quests[i].Text = string.Join("\n", model.GetQuestByWeekTimeNode(m_DayOfWeek % 7, GeneralDefine.dailyQuestOpenTime[i])
                .Select(static id => DailyQuestConfig.Get(id)!.Title));
    }
}

/// <summary>The column with the times of day.</summary>
public class DailyQuestCalendarTimeNode : Component
{
    Label[] m_TimeNodes;

    protected override void OnCreated()
    {
        var startMinutes = GeneralDefine.dailyQuestOpenTime;
        for (int i = 0; i < m_TimeNodes.Length; i++)
        {
            m_TimeNodes[i].SetActive(i < startMinutes.Count);
            if (i < startMinutes.Count) m_TimeNodes[i].Text = $"{startMinutes[i] / 60:00}:{startMinutes[i] % 60:00}";
        }
    }
}
