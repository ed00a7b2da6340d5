using System.Collections;
using Vexal.UI;

/// <summary>
/// Plays an effect in a window. The effect comes from a pool and is clipped by the masks around it. It is returned when it ends, when this object
/// is hidden, or when the window starts to close.
/// </summary>
public class UIEffect : Component
{
    /// <summary>
    /// Draw order: the effect is above the canvas with the same order. With 0 it uses the order of its window, so that it is below windows that
    /// open later.
    /// </summary>
    public int renderQueue;
    /// <summary>The effect's id in the table.</summary>
    public int effect;
    /// <summary>The effect that is playing, or that has ended and is kept.</summary>
    public UIEffectBehaviour? target;
    /// <summary>Position relative to the centre of this object; rotation and scale.</summary>
    public Vector3 effectPos, effectRot, effectScl = Vector3.One;
    /// <summary>True to play whenever the object becomes active.</summary>
    public bool playOnAwake;
    /// <summary>True to repeat until it is stopped.</summary>
    public bool loop;
    /// <summary>True to keep the effect visible after it has ended.</summary>
    public bool keep;
    public event Action? OnComplete;

    UIRect? m_MaskArea;
    Window? retrospectWindow;
    Routine? pendingStop;
    float timeLeft;

    public float duration { get; private set; }
    public bool IsPlaying { get; private set; }
    /// <summary>Clips the effect. If it is set, masks above are ignored.</summary>
    public UIRect? maskArea { get => m_MaskArea.IfAlive(); set => m_MaskArea = value; }

    public void Play()
    {
        StopImediatly();
        target = EffectMgr.Instance.GetUIEffect(effect, true);
        if (target is not null) Active();
    }

    /// <summary>Restores the default settings, for the next user of a pooled object.</summary>
    internal void Reset() => (effectScl, keep, OnComplete) = (Vector3.One, false, null);

    void CancelPendingStop()
    {
        if (pendingStop is not null) VexalGame.Instance.StopRoutine(pendingStop);
        pendingStop = null;
    }

    /// <summary>Ends the effect and raises <see cref="OnComplete"/>.</summary>
    public void Stop() => OnEffectComplete(this);

    /// <summary>Removes the effect without raising <see cref="OnComplete"/>.</summary>
    public void StopImediatly()
    {
        ReturnToPool();
        (timeLeft, IsPlaying) = (0, false);
    }

    /// <summary>
    /// Returns the effect to the pool. The reference is cleared first, because this component may be part of the effect and be disabled with it.
    /// </summary>
    void ReturnToPool()
    {
        var instance = target.IfAlive();
        target = null;
        if (instance is not null) EffectMgr.Instance.RecyleUIEffect(effect, instance.Owner);
    }

    /// <summary>Plays the current <see cref="target"/> from the start.</summary>
    public void Active()
    {
        if (target.IfAlive() is not { } instance) return;
        CancelPendingStop();
        if (instance.Owner != Owner) instance.At.SetParent(At, false);
        instance.Owner.Active = true;
        retrospectWindow = RetrospectWindow(Owner);
        duration = instance.duration;
        instance.SetOrder(Order);
        var middle = instance.At.Parent?.Owner.Get<UIRect>()?.Inner.Center ?? default;
        (instance.At.LocalPosition, instance.At.LocalAngles, instance.At.Scale) = (new Vector3(middle, 0) + effectPos, effectRot, effectScl);
        RockonEffect();
        IsPlaying = true;
        if (EffectConfig.Get(effect) is { } row) SoundPlayer.Instance.PlayUIAudio(row.audio);
        SetMask();
    }

    int Order => renderQueue != 0 ? renderQueue : Owner.FindAbove<Canvas>(true)?.EffectiveOrder ?? 0;

    public void RockonEffect() { if (!loop) timeLeft = MathF.Max(duration, float.Epsilon); }

    protected override void OnStep() { if (timeLeft > 0 && (timeLeft -= Clocks.Step) <= 0) OnEffectComplete(this); }

    /// <summary>Raises the event last, because a listener may play the next effect on this component.</summary>
    public void OnEffectComplete(Component? _)
    {
        bool shown = target != null;
        if (!keep) ReturnToPool();
        (timeLeft, IsPlaying) = (0, false);
        if (shown) OnComplete?.Invoke();
    }

    /// <summary>Clips the effect with the nearest mask above it.</summary>
    public void SetMask() =>
        target.IfAlive()?.PerformMask(maskArea ?? (FindAbove<ClipBox>() ?? FindAbove<SmoothMask>() ?? FindAbove<StencilBox>())?.Get<UIRect>());
    Component? FindAbove<T>() where T : Component => Owner.FindAbove<T>(true);

    public void ResetOrder(int order)
    {
        renderQueue = order;
        target.IfAlive()?.SetOrder(Order);
    }

    public void SetLayer(int layer) => target.IfAlive()?.Owner.SetLayer(layer, true);
    public Window? RetrospectWindow(TreeObject from) => from.FindAbove<Window>(true);

    protected override void OnEnabled()
    {
        WindowCenter.Instance.windowBeforeCloseEvent += OnWinPreClose;
        if (playOnAwake) Play();
        // The effect may have started before its window had its final draw order.
        else if (IsPlaying) ResetOrder(renderQueue);
    }

    protected override void OnDisabled()
    {
        timeLeft = 0;
        if (WindowCenter.IsValid()) WindowCenter.Instance.windowBeforeCloseEvent -= OnWinPreClose;
        if (target != null && !playOnAwake && VexalGame.IsValid()) pendingStop = VexalGame.Instance.StartRoutine(StopNextFrame());
    }

    /// <summary>Stops one frame later, because another effect may start here if the object is hidden and shown again in the same frame.</summary>
    IEnumerator StopNextFrame()
    {
        yield return null;
        pendingStop = null;
        StopImediatly();
    }

    public void OnWinPreClose(Window window) { if (retrospectWindow == window && window != null) StopImediatly(); }
}
