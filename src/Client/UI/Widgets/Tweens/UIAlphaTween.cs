using System.Collections;

namespace Vexal.UI;

/// <summary>Fades its object and all descendants.</summary>
public class UIAlphaTween : Component
{
    public enum Trigger { Manual, Start, Enable }
    public enum WrapMode { Once, Loop, PingPong }

    public TweenCurve? curve;
    public float from, to;
    public float delay;
    public float duration = 1;
    public Trigger trigger = Trigger.Manual;
    public WrapMode wrapMode = WrapMode.Once;
    public bool reversal;

    double accumulatedTime;
    float curveLength;
    bool doTween;
    Action? onPlayEndCallBack;

    public GroupFade canvasGroup => Owner.GetOrAdd<GroupFade>();

    public void Play() => Play(false, null);
    public void Play(bool reversal) => Play(reversal, null);
    public void Play(Action? callBack) => Play(false, callBack);

    void Play(bool reversal, Action? callBack)
    {
        (this.reversal, onPlayEndCallBack) = (reversal, callBack);
        StopRoutines();
        if (Owner.IsActiveInTree) Begin(reversal ? to : from);
    }

    public void SetStartState() => canvasGroup.Alpha = from;
    public void SetEndState() => canvasGroup.Alpha = to;

    protected override void OnFirstFrame() { if (trigger == Trigger.Start) Begin(from); }
    protected override void OnEnabled() { if (trigger == Trigger.Enable) Begin(from); }

    protected override void OnDisabled() => Stop();

    public void Stop()
    {
        (doTween, accumulatedTime) = (false, 0);
        StopRoutines();
    }

    void Begin(float alpha)
    {
        canvasGroup.Alpha = alpha;
        StartRoutine(Run());
    }

    IEnumerator Run()
    {
        if (TweenCurve.GetError(delay, duration, curve) is { } problem) { DebugEx.LogError(problem); yield break; }
        doTween = false;
        yield return Waits.Seconds(delay);
        curveLength = curve!.totalTime;
        (doTween, accumulatedTime) = (true, 0);
    }

    protected override void OnLateStep()
    {
        if (!doTween || duration <= 0.001f) return;
        accumulatedTime += Clocks.Step;
        UpdateAlpha();
    }

    public void UpdateAlpha()
    {
        float phase = TweenCurve.GetCurveTime(accumulatedTime / duration * curveLength, (int)wrapMode);
        canvasGroup.Alpha = from + (to - from) * curve!.Evaluate(reversal ? curveLength - phase : phase);
        if (wrapMode != WrapMode.Once || phase <= curveLength || !doTween) return;
        var callback = onPlayEndCallBack;
        (onPlayEndCallBack, doTween) = (null, false);
        callback?.Invoke();
    }
}
