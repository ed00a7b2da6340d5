namespace Vexal.UI;

/// <summary>The two alliance bosses, which all guilds fight: who they are, which one is open now, and the way there.</summary>
public class AllianceBossEntranceWin : Window
{
    const float LineRequestSeconds = 5;

    AllianceBossBehaviour[] m_AllianceBosses = [];
    Label m_OpenTime;
    float timer;

    protected override void AddListeners() => ListenWhileOpen(GlobalTimeEvent.Instance, nameof(GlobalTimeEvent.secondEvent), DisplayTime);

    protected override void OnPreOpen()
    {
        for (int i = 0; i < m_AllianceBosses.Length; i++) m_AllianceBosses[i].Display(i);
        DisplayTime();
        RequestLineStates();
    }

    protected override void OnPreClose() { foreach (var boss in m_AllianceBosses) boss.Dispose(); }

    void RequestLineStates()
    {
        timer = 0;
        MapModel.Instance.RequestQueryMapLineState(AllianceBossModel.DATAMAPID, null, true);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if ((timer += Clocks.Step) >= LineRequestSeconds) RequestLineStates();
    }

    void DisplayTime()
    {
        if (DailyQuestModel.Instance.TryGetOpenTime(DailyQuestType.AllianceBoss, out var hours))
            BossEventCountdown.Show(m_OpenTime, hours, hours.InOpenTime());
    }
}
