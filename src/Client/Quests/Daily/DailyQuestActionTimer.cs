namespace Vexal.UI;

/// <summary>Activities start and end at minutes divisible by five. At each of them the red points are updated and listeners notified.</summary>
public class DailyQuestActionTimer : SingletonMonobehaviour<DailyQuestActionTimer>
{
    const int CheckMinutes = 5;

    public event Action? RefreshDailyQuestState;

    int lastCheckMinute = -CheckMinutes;
    float timer;
    bool checkValid;

    public void Begin()
    {
        (lastCheckMinute, timer) = (-CheckMinutes, 0);
        checkValid = FuncOpen.Instance.IsFuncOpen(DailyQuestModel.DailyFunction);
    }

    protected override void OnLateStep()
    {
        if (!checkValid || (timer += Clocks.Step) <= 1) return;
        timer = 0;
        int minute = TimeUtility.Minute;
        if (minute % CheckMinutes != 0 || minute == lastCheckMinute) return;
        lastCheckMinute = minute;
        DailyQuestModel.Instance.UpdateRedpoints();
        Signals.RaiseEach(RefreshDailyQuestState);
    }
}
