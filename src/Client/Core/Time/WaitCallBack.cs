namespace Jw.Wait;

/// <summary>Calls back once after some seconds of game time. Pauses and stops with its object.</summary>
public class WaitCallBack : Component
{
    [Kept] internal float waitTime = 2;
    public bool doOnAwake;
    public Action<Component?>? OnCompelete, OnWait;
    float m_Time;
    bool start;
    /// <summary>The component that first requested this timer. It is passed to every callback.</summary>
    Component? m_Comp;

    /// <summary>Returns the timer of the component's object, and adds one if there is none.</summary>
    internal static WaitCallBack? GetOrAdd(Component? go)
    {
        if (go.IfAlive() is not { } component) return null;
        var found = component.Owner.GetOrAdd<WaitCallBack>();
        found.m_Comp ??= component;
        return found;
    }

    internal void Play() => start = true;
    internal void Restart() => (m_Time, start) = (0, true);
    internal void Stop() => (m_Time, start) = (0, false);
    internal void Pause() => start = false;

    protected override void OnCreated() { if (doOnAwake) Play(); }
    protected override void OnDisabled() => Stop();

    protected override void OnStep()
    {
        if (!start) return;
        m_Time += Clocks.Step;
        if (m_Time >= waitTime)
        {
            Stop();
            OnCompelete?.Invoke(m_Comp);
        }
        if (start) OnWait?.Invoke(m_Comp);
    }
}

/// <summary>Controls the timer on a component's object. If the component is null, nothing happens.</summary>
public static class Helper
{
    public static WaitCallBack? GetWait(Component? go) => WaitCallBack.GetOrAdd(go);
    public static void SetWait(Component? comp, float time) { if (GetWait(comp) is { } wait) wait.waitTime = time; }
    public static void OnWaitCompelete(Component? go, Action<Component?>? func) { if (GetWait(go) is { } wait) wait.OnCompelete = func; }
    public static void OnWait(Component? go, Action<Component?>? func) { if (GetWait(go) is { } wait) wait.OnWait = func; }
    /// <summary>Starts the timer, or resumes it if it was paused.</summary>
    public static void DoWaitStart(Component? go) => GetWait(go)?.Play();
    public static void DoWaitRestart(Component? go) => GetWait(go)?.Restart();
    public static void DoWaitStop(Component? go) => GetWait(go)?.Stop();
    public static void DoWaitPause(Component? go) => GetWait(go)?.Pause();
}
