using System.Collections;

namespace Vexal.UI;

/// <summary>
/// Shows any number of pages with two objects: the visible page, and the next one, which slides in. Pages are turned by a swipe, the mouse wheel,
/// or a button.
/// </summary>
public class FlipScroll : Drawable, ITakesDrag, ITakesWheel
{
    public enum FlipDirEnum { Horizon, Vertical }
    public enum TweenType { Immediate, Linear, Smooth }

    /// <summary>Number of pages; 0 if there is nothing to show.</summary>
    public int pageCnt;
    /// <summary>True to ignore swipes. Buttons still turn the page.</summary>
    public bool locked;
    /// <summary>Raised when a page must be filled.</summary>
    public event Action<int, UIRect>? OnRefreshData;
    public event Action? OnTweenCompt;

    int page;
    FlipDirEnum flipType;
    bool m_Loop, resetOnEnable = true, tweening;
    TweenType _tweenType = TweenType.Linear;
    float sensitive = 5, _tweenTime = 1;
    UIRect? presentRT, lastRT, presentFlipRT, lastFlipRT;
    Vector2 lastPos;

    public int Page => page;
    public FlipDirEnum FlipType { get => flipType; set => flipType = value; }
    public bool loop { get => m_Loop; set => m_Loop = value; }
    public TweenType tweenType { get => _tweenType; set => _tweenType = value; }
    /// <summary>Minimum length of a swipe, in pixels.</summary>
    public float Sensitive { get => sensitive; set => sensitive = value; }
    public bool IsTweening => tweening;
    public float TweenTime { get => _tweenTime; set => _tweenTime = value; }

    /// <summary>Invisible by default, but catches swipes in its whole area.</summary>
    public FlipScroll() => Colour = Tint.Clear;

    /// <summary>Position of the hidden page, one page away from the visible one.</summary>
    Vector3 HiddenPagePosition => flipType == FlipDirEnum.Horizon ? new(Rect.Width, 0, 0) : new(0, -Rect.Height, 0);

    protected override void OnCreated()
    {
        base.OnCreated();
        if (presentRT == null || lastRT == null) return;
        presentRT.SetActive(false);
        lastRT.SetActive(false);
        (presentFlipRT, lastFlipRT) = (presentRT, lastRT);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (presentRT.IfAlive() is not { } first || lastRT.IfAlive() is not { } second || pageCnt == 0) return;
        first.SetActive(true);
        second.SetActive(true);
        first.At.LocalPosition = Vector3.Zero;
        // The hidden page must not cover the visible one.
        second.At.LocalPosition = HiddenPagePosition;
        if (resetOnEnable) page = 0;
        (presentFlipRT, lastFlipRT) = (first, second);
        RefreshActive();
    }

    protected override void OnDisabled()
    {
        tweening = false;
        StopRoutines();
        base.OnDisabled();
    }

    public void RefreshActive() { if (pageCnt > 0) Fill(presentFlipRT); }

    void Fill(UIRect? target)
    {
        if (target.IfAlive() is not { } box || OnRefreshData is null) return;
        box.SetActive(true);
        OnRefreshData(page, box);
    }

    public void FlipRight() => TurnPage(1);
    public void FlipLeft() => TurnPage(-1);

    void TurnPage(int direction)
    {
        if (tweening || pageCnt == 0 || presentFlipRT == null || lastFlipRT == null || !IsActiveAndEnabled) return;
        int next = page + direction;
        if (next < 0 || next >= pageCnt)
        {
            if (!loop) { page = Math.Clamp(next, 0, pageCnt - 1); return; }
            next = (next + pageCnt) % pageCnt;
        }
        page = next;
        lastFlipRT!.At.LocalPosition = HiddenPagePosition * direction;
        StartRoutine(SlidePages(presentFlipRT!.At.LocalPosition, HiddenPagePosition * -direction, HiddenPagePosition * direction));
    }

    IEnumerator SlidePages(Vector3 from, Vector3 to, Vector3 newFrom)
    {
        tweening = true;
        Fill(lastFlipRT);
        for (float time = 0; time < _tweenTime && _tweenType != TweenType.Immediate; time += Clocks.RawStep)
        {
            float share = Ease(time / _tweenTime);
            presentFlipRT!.At.LocalPosition = Vector3.Lerp(from, to, share);
            lastFlipRT!.At.LocalPosition = Vector3.Lerp(newFrom, Vector3.Zero, share);
            yield return null;
        }
        presentFlipRT!.At.LocalPosition = to;
        lastFlipRT!.At.LocalPosition = Vector3.Zero;
        (presentFlipRT, lastFlipRT, tweening) = (lastFlipRT, presentFlipRT, false);
        OnTweenCompt?.Invoke();
    }

    float Ease(float t) => _tweenType switch { TweenType.Linear => Linear(t), TweenType.Smooth => Smooth(t), _ => 1 };
    public float Linear(float t) => Math.Clamp(t, 0, 1);
    public float Smooth(float t) => Smoothing.SmoothStep(t);

    public void OnDragBegin(PointerEvent at) => lastPos = at.Position;
    public void OnDrag(PointerEvent at) { }

    public void OnDragEnd(PointerEvent at)
    {
        if (tweening || locked) return;
        var direction = lastPos - at.Position;
        float along = flipType == FlipDirEnum.Horizon ? direction.X : direction.Y;
        if (MathF.Abs(along) < sensitive) return;
        if (along > 0) FlipRight(); else FlipLeft();
    }

    public void OnWheel(PointerEvent at)
    {
        if (locked || at.Wheel.Y == 0) return;
        if (at.Wheel.Y < 0) FlipRight(); else FlipLeft();
    }
}
