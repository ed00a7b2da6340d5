using System.Collections;
using Vexal.UI;

/// <summary>Shared wait objects for coroutines, to avoid allocations.</summary>
public static class WaitingForSecondConst
{
    public static readonly Wait
        WaitMS100 = Waits.Seconds(0.1f), WaitMS200 = Waits.Seconds(0.2f), WaitMS300 = Waits.Seconds(0.3f), WaitMS400 = Waits.Seconds(0.4f),
        WaitMS500 = Waits.Seconds(0.5f), WaitMS600 = Waits.Seconds(0.6f), WaitMS700 = Waits.Seconds(0.7f), WaitMS800 = Waits.Seconds(0.8f),
        WaitMS900 = Waits.Seconds(0.9f), WaitMS1000 = Waits.Seconds(1), WaitMS1100 = Waits.Seconds(1.1f), WaitMS1200 = Waits.Seconds(1.2f),
        WaitMS1300 = Waits.Seconds(1.3f), WaitMS1400 = Waits.Seconds(1.4f), WaitMS1500 = Waits.Seconds(1.5f), WaitMS1600 = Waits.Seconds(1.6f),
        WaitMS1700 = Waits.Seconds(1.7f), WaitMS1800 = Waits.Seconds(1.8f), WaitMS1900 = Waits.Seconds(1.9f), WaitMS2000 = Waits.Seconds(2),
        WaitMS3000 = Waits.Seconds(3), WaitMS10000 = Waits.Seconds(10), WaitMS60000 = Waits.Seconds(60);
    static readonly Dictionary<float, Wait> m_WaitDict = [];

    public static Wait GetWaitForSeconds(float t) => m_WaitDict.TryGetValue(t, out var wait) ? wait : m_WaitDict[t] = Waits.Seconds(t);
}

/// <summary>Runs coroutines that go on after their window has closed, and limits how often a ranking is requested.</summary>
public class CoroutineMgr : SingletonMonobehaviour<CoroutineMgr>
{
    const double MinRankRequestInterval = 1;

    public event Action? MainHighTipCdTimeEvent;
    bool _ControlBoolA;
    readonly Dictionary<int, double> rankBegDict = [];

    public void OnMainStartCorUp(float waitingTime) => StartRoutine(nameof(HideUpperPanelLater), waitingTime);

    public void OnMainStopCorUP()
    {
        _ControlBoolA = false;
        StopRoutine(nameof(HideUpperPanelLater));
    }

    /// <summary>Hides the upper panel after the given time, unless a beginners' guide is running.</summary>
    IEnumerator HideUpperPanelLater(float waitingTime)
    {
        _ControlBoolA = true;
        for (float time = 0; _ControlBoolA; )
        {
            time += Clocks.Step;
            if (time < waitingTime) { yield return null; continue; }
            if (!NewBieCenter.Instance.inGuiding) Signals.RaiseEach(MainHighTipCdTimeEvent);
            yield break;
        }
    }

    public void StartBegRank(int type) => rankBegDict[type] = Clocks.ExactReal;
    public bool CanBegRank(int type) => !rankBegDict.TryGetValue(type, out var last) || Clocks.ExactReal - last > MinRankRequestInterval;

    [PublicApi] public void OnMysteriousTask() => StartRoutine(nameof(OpenMysteriousMissionLater));

    IEnumerator OpenMysteriousMissionLater()
    {
        yield return WaitingForSecondConst.WaitMS500;
        if (!WindowCenter.Instance.IsOpen("MysteriousMissionWin")) WindowCenter.Instance.Open("MysteriousMissionWin");
    }
}
