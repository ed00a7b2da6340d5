using System.Collections;
using Vexal.UI;

/// <summary>
/// The place in a window where an effect plays. It borrows the effect from the pool, keeps it within the masks around, and gives
/// it back when it is over, when the place is hidden, or when the window begins to close.
/// </summary>
public class UIEffect : Component
{
    /// <summary>Its place among the canvases: above the one of the same number. 0 for that of its window, below whatever opens above.</summary>
    public int renderQueue;
    /// <summary>The effect's number in the table.</summary>
    public int effect;
    /// <summary>What plays, or what is kept after it has played.</summary>
    public UIEffectBehaviour? target;
    /// <summary>From the middle of the place.</summary>
    public Vector3 effectPos, effectRot, effectScl = Vector3.One;
    /// <summary>Plays whenever the place is shown.</summary>
    public bool playOnAwake;
    /// <summary>Goes on until somebody stops it.</summary>
    public bool loop;
    /// <summary>Stays in sight when it is over.</summary>
    public bool keep;
    public event Action? OnComplete;

    Box? m_MaskArea;
    Window? retrospectWindow;
    Routine? pendingStop;
    float timeLeft;

    public float duration { get; private set; }
    public bool IsPlaying { get; private set; }
    /// <summary>Cuts the effect, whatever masks there are above it.</summary>
    public Box? maskArea { get => m_MaskArea.Live(); set => m_MaskArea = value; }

    public void Play()
    {
        StopImediatly();
        target = EffectMgr.Instance.GetUIEffect(effect, true);
        if (target is not null) Active();
    }

    /// <summary>As if nobody had used it before.</summary>
    internal void Reset() => (effectScl, keep, OnComplete) = (Vector3.One, false, null);

    void CancelPendingStop()
    {
        if (pendingStop is not null) VexalGame.Instance.StopRoutine(pendingStop);
        pendingStop = null;
    }

    /// <summary>Ends the effect as if its time were over.</summary>
    public void Stop() => OnEffectComplete(this);

    /// <summary>Takes the effect away without a word to those who wait for its end.</summary>
    public void StopImediatly()
    {
        GiveBack();
        (timeLeft, IsPlaying) = (0, false);
    }

    /// <summary>The effect may carry its own place, which is switched off with it and must not hold it any more.</summary>
    void GiveBack()
    {
        var instance = target.Live();
        target = null;
        if (instance is not null) EffectMgr.Instance.RecyleUIEffect(effect, instance.Owner);
    }

    /// <summary>Shows the present target from its beginning.</summary>
    public void Active()
    {
        if (target.Live() is not { } instance) return;
        CancelPendingStop();
        if (instance.Owner != Owner) instance.At.SetParent(At, false);
        instance.Owner.Active = true;
        retrospectWindow = RetrospectWindow(Owner);
        duration = instance.duration;
        instance.SetOrder(Order);
        var middle = instance.At.Parent?.Owner.Get<Box>()?.Inner.Center ?? default;
        (instance.At.LocalPosition, instance.At.LocalAngles, instance.At.Scale) = (new Vector3(middle, 0) + effectPos, effectRot, effectScl);
        RockonEffect();
        IsPlaying = true;
        if (EffectConfig.Get(effect) is { } row) SoundPlayer.Instance.PlayUIAudio(row.audio);
        SetMask();
    }

    int Order => renderQueue != 0 ? renderQueue : Owner.Above<Sheet>(true)?.OrderInEffect ?? 0;

    public void RockonEffect() { if (!loop) timeLeft = MathF.Max(duration, float.Epsilon); }

    protected override void OnStep() { if (timeLeft > 0 && (timeLeft -= Clocks.Step) <= 0) OnEffectComplete(this); }

    /// <summary>Everything is settled before anybody hears of it: a listener may play the next effect here.</summary>
    public void OnEffectComplete(Component? _)
    {
        bool shown = target != null;
        if (!keep) GiveBack();
        (timeLeft, IsPlaying) = (0, false);
        if (shown) OnComplete?.Invoke();
    }

    /// <summary>Cuts the effect where the nearest mask cuts the widgets.</summary>
    public void SetMask() => target.Live()?.PerformMask(maskArea ?? (Above<ClipBox>() ?? Above<SmoothMask>() ?? Above<StencilBox>())?.Get<Box>());
    Component? Above<T>() where T : Component => Owner.Above<T>(true);

    public void ResetOrder(int order)
    {
        renderQueue = order;
        target.Live()?.SetOrder(Order);
    }

    public void SetLayer(int layer) => target.Live()?.Owner.SetLayer(layer, true);
    public Window? RetrospectWindow(TreeObject from) => from.Above<Window>(true);

    protected override void OnEnabled()
    {
        WindowCenter.Instance.windowBeforeCloseEvent += OnWinPreClose;
        if (playOnAwake) Play();
        // A window may begin it before it has its own place among the others.
        else if (IsPlaying) ResetOrder(renderQueue);
    }

    protected override void OnDisabled()
    {
        timeLeft = 0;
        if (WindowCenter.IsValid()) WindowCenter.Instance.windowBeforeCloseEvent -= OnWinPreClose;
        if (target != null && !playOnAwake && VexalGame.IsValid()) pendingStop = VexalGame.Instance.StartRoutine(StopSoon());
    }

    /// <summary>A place that is hidden and shown again within a frame may have begun another effect by then.</summary>
    IEnumerator StopSoon()
    {
        yield return null;
        pendingStop = null;
        StopImediatly();
    }

    public void OnWinPreClose(Window window) { if (retrospectWindow == window && window != null) StopImediatly(); }
}
