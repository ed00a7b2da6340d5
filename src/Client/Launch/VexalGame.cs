using System.Collections;

/// <summary>
/// Root component of the game, which exists in all scenes. Classes that are no components can run routines and register for frame updates here.
/// It also handles focus changes and the end of the program.
/// </summary>
public partial class VexalGame : SingletonMonobehaviour<VexalGame>
{
    // Displays that follow the hero from the start. Each registers here when it is built.
    internal static readonly string[] startupCalls =
        ["TargetBriefInfo.Init", "ExperienceGetBehaviour.Init", "SpGetBehaviour.Init", "BossAreaMark.Init", "HeroNearDeathBehaviour.Init"];

    event Action? m_UpdateActions, m_LateUpdateActions, onApplicationOutEvent;
    Routine? timePause;

    public void AddUpdateAction(Action action) => m_UpdateActions += action;
    public void RemoveUpdateAction(Action action) => m_UpdateActions -= action;
    [PublicApi] public void AddLateUpdateAction(Action action) => m_LateUpdateActions += action;
    [PublicApi] public void RemoveLateUpdateAction(Action action) => m_LateUpdateActions -= action;
    public void AddApplicationOutAction(Action action) => onApplicationOutEvent += action;
    public void RemoveApplicationOutAction(Action action) => onApplicationOutEvent -= action;

    protected override void OnCreated()
    {
        foreach (var text in startupCalls) NamedCalls.TryCall(text);
        NamedCalls.TryCall("HeroRoundGird.Init", 40, 40);
    }

    protected override void OnStep()
    {
        float time = Clocks.Real;
        DrawSettings.Set("_RealTime", new Vector4(time / 20, time, time * 2, time * 3));
        Signals.RaiseEach(m_UpdateActions);
    }

    protected override void OnLateStep() => Signals.RaiseEach(m_LateUpdateActions);

    /// <summary>Stops the game's time for some real seconds. A new pause replaces the old one.</summary>
    public void StartTimePause(float lastTime)
    {
        StopTimePause();
        timePause = StartRoutine(Pause());

        IEnumerator Pause()
        {
            Clocks.Scale = 0;
            yield return Waits.RealSeconds(lastTime);
            Clocks.Scale = 1;
        }
    }

    public void StopTimePause()
    {
        StopRoutine(timePause);
        timePause = null;
        Clocks.Scale = 1;
    }

    protected override void OnAppPause(bool paused) { if (!paused) ResolutionUtility.AdjustResolution(); }

    protected override void OnAppFocus(bool focused)
    {
        if (!focused) { SDKUtility.Instance.SendHideFloatWin(); return; }
        PlayerDatas.Instance.RequestWorldTick();
        SDKUtility.Instance.SendShowFloatWin();
    }

    /// <summary>The connections are closed last, because the listeners may still send something.</summary>
    protected override void OnAppQuit()
    {
        Signals.RaiseEach(onApplicationOutEvent);
        GameNetSystem.Instance.Disconnect();
        if (MaterialUtility.hudMaterial is not { } names) return;
        names.Set("_Tex1", null);
        names.Set("_Tex2", null);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        m_UpdateActions = m_LateUpdateActions = null;
    }
}
