using Vexal.UI;

/// <summary>Raises an event two minutes before a boss respawns.</summary>
public class FindPreciousTimer : SingletonMonobehaviour<FindPreciousTimer>
{
    readonly OrderedDictionary<int, DateTime> clocks = [];
    float timer = 1;

    public static event Action<int>? bossRebornNotifyEvent;

    public static bool IsValidClockSetting(DateTime rebornTime) =>
        (rebornTime - TimeUtility.ServerNow).TotalSeconds >= FindPreciousModel.PREPOSE_SECONDS;
    public void AddClock(int npcId, DateTime rebornTime) { if (IsValidClockSetting(rebornTime)) clocks[npcId] = rebornTime; }
    public void Clear() => clocks.Clear();

    protected override void OnStep()
    {
        if ((timer -= Clocks.Step) >= 0) return;
        timer = 1;
        for (int i = clocks.Count - 1; i >= 0; i--)
        {
            var (boss, time) = clocks.GetAt(i);
            if (IsValidClockSetting(time)) continue;
            clocks.RemoveAt(i);
            Signals.RaiseEach(bossRebornNotifyEvent, boss);
        }
    }
}
