using System.Collections;

/// <summary>
/// The root of the game: it outlives every window and scene. Plain objects let their routines run here and listen to the frame,
/// and it hears first when the program loses the focus or ends.
/// </summary>
public partial class VexalGame : SingletonMonobehaviour<VexalGame>
{
    // Displays that follow the hero from the start; each takes its place here when it is built.
    internal static readonly string[] listeners =
        ["TargetBriefInfo.Init", "ExperienceGetBehaviour.Init", "SpGetBehaviour.Init", "BossAreaMark.Init", "HeroNearDeathBehaviour.Init"];

    event Action? m_UpdateActions, m_LateUpdateActions, onApplicationOutEvent;
    Routine? timePause;

    public void AddUpdateAction(Action action) => m_UpdateActions += action;
    public void RemoveUpdateAction(Action action) => m_UpdateActions -= action;
    [Spare] public void AddLateUpdateAction(Action action) => m_LateUpdateActions += action;
    [Spare] public void RemoveLateUpdateAction(Action action) => m_LateUpdateActions -= action;
    public void AddApplicationOutAction(Action action) => onApplicationOutEvent += action;
    public void RemoveApplicationOutAction(Action action) => onApplicationOutEvent -= action;

    protected override void OnCreated()
    {
        foreach (var one in listeners) NamedCalls.Try(one);
        NamedCalls.Try("HeroRoundGird.Init", 40, 40);
    }

    protected override void OnStep()
    {
        float time = Clocks.Real;
        DrawSettings.Set("_RealTime", new Vector4(time / 20, time, time * 2, time * 3));
        Signals.RaiseEach(m_UpdateActions);
    }

    protected override void OnLateStep() => Signals.RaiseEach(m_LateUpdateActions);

    /// <summary>Game time stands still for so many true seconds; a new pause takes the place of the old one.</summary>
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

    /// <summary>Who listens may still say goodbye to the servers, so the connections close last.</summary>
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
