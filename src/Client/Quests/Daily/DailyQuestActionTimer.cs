namespace Vexal.UI;

/// <summary>Activities begin and end at minutes that five divides: then it looks at all of them again and tells whoever waits for an hour.</summary>
public class DailyQuestActionTimer : SingletonMonobehaviour<DailyQuestActionTimer>
{
    const int Minutes = 5;

    public event Action? RefreshDailyQuestState;

    int lastCheckMinute = -Minutes;
    float timer;
    bool checkValid;

    public void Begin()
    {
        (lastCheckMinute, timer) = (-Minutes, 0);
        checkValid = FuncOpen.Instance.IsFuncOpen(DailyQuestModel.DailyFunction);
    }

    protected override void OnLateStep()
    {
        if (!checkValid || (timer += Clocks.Step) <= 1) return;
        timer = 0;
        int minute = TimeUtility.Minute;
        if (minute % Minutes != 0 || minute == lastCheckMinute) return;
        lastCheckMinute = minute;
        DailyQuestModel.Instance.UpdateRedpoints();
        Signals.RaiseEach(RefreshDailyQuestState);
    }
}
