using System.Collections;

namespace Vexal.UI;

/// <summary>Animates one property of an interface object. Windows use this when they open and close.</summary>
public abstract class Tween : Component
{
    public enum DelayMode { OneFrame, TwiceFrame, Time }
    public enum Trigger { Manual, Start, Enable }
    public enum WrapMode { Once, Loop, PingPong }

    public TweenCurve? curve;
    public Vector3 from, to;
    public DelayMode delayMode = DelayMode.Time;
    public float delay;
    public float duration = 1;
    public Trigger trigger = Trigger.Manual;
    public WrapMode wrapMode = WrapMode.Once;
    public bool reversal;

    double accumulatedTime;
    protected float curveLength;
    bool doTween;
    Action? onPlayEndCallBack;

    public UIRect? rectTransform => Owner.Get<UIRect>();

    public void Play() => Play(false, null);
    public void Play(bool reversal) => Play(reversal, null);
    public void Play(Action? callBack) => Play(false, callBack);

    public void Play(bool reversal, Action? callBack)
    {
        StopRoutines();
        (this.reversal, onPlayEndCallBack) = (reversal, callBack);
        if (Owner.IsActiveInTree) StartRoutine(Begin());
    }

    public void Stop() => doTween = false;

    /// <summary>Ends the animation at its start.</summary>
    public void Reset()
    {
        StopRoutines();
        Stop();
        SetStartState();
    }

    public virtual void SetStartState() { }
    public virtual void SetEndState() { }
    protected virtual void OnPrepare() { }
    protected virtual void UpdateVector3() { }

    /// <summary>Marks the tween as finished before calling back, because the callback may start it again.</summary>
    protected virtual void OnOnceEnd()
    {
        var callback = onPlayEndCallBack;
        (onPlayEndCallBack, doTween) = (null, false);
        callback?.Invoke();
    }

    protected override void OnFirstFrame() { if (trigger == Trigger.Start) StartRoutine(Begin()); }
    protected override void OnEnabled() { if (trigger == Trigger.Enable) StartRoutine(Begin()); }

    protected override void OnDisabled()
    {
        onPlayEndCallBack = null;
        StopRoutines();
    }

    IEnumerator Begin()
    {
        if (TweenCurve.GetError(delay, duration, curve) is { } problem) { DebugEx.LogError(problem); yield break; }
        (accumulatedTime, doTween) = (0, false);
        OnPrepare();
        if (delayMode == DelayMode.Time && delay > 0.001f) yield return Waits.Seconds(delay);
        else if (delayMode != DelayMode.Time)
            for (int frames = delayMode == DelayMode.OneFrame ? 1 : 2; frames > 0; frames--) yield return null;
        curveLength = curve!.totalTime;
        doTween = true;
    }

    protected override void OnLateStep()
    {
        if (!doTween || duration <= 0.001f) return;
        accumulatedTime += Clocks.Step;
        UpdateVector3();
        if (wrapMode == WrapMode.Once && accumulatedTime > duration) OnOnceEnd();
    }

    public Vector3 CalculateVector3()
    {
        float phase = TweenCurve.GetCurveTime(accumulatedTime / duration * curveLength, (int)wrapMode);
        return from + (to - from) * curve!.Evaluate(reversal ? curveLength - phase : phase);
    }
}

/// <summary>Base of tweens that differ only in the property that they set.</summary>
public abstract class PropertyTween : Tween
{
    protected abstract void SetValue(Vector3 value);
    public override void SetStartState() => SetValue(from);
    public override void SetEndState() => SetValue(to);
    protected override void OnPrepare() => SetValue(reversal ? to : from);
    protected override void UpdateVector3() => SetValue(CalculateVector3());
    protected override void OnOnceEnd()
    {
        SetValue(reversal ? from : to);
        base.OnOnceEnd();
    }
}

public class PositionTween : PropertyTween
{
    protected override void SetValue(Vector3 value) { if (rectTransform is { } box) box.Anchored = new(value.X, value.Y); }
}

public class ScaleTween : PropertyTween
{
    protected override void SetValue(Vector3 value) => At.Scale = value;
}

public class RotationTween : PropertyTween
{
    protected override void SetValue(Vector3 value) => At.LocalAngles = value;
}
