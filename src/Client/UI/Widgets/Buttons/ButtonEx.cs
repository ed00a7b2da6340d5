/// <summary>The game's standard button. It has a minimum time between clicks, and plays a sound for accepted and for refused clicks.</summary>
public class ButtonEx : PressButton
{
    protected float interval;
    protected bool customPositiveSound, customNegativeSound;
    protected int positiveSound, negativeSound;
    float m_AbleTime;

    public event Action? ableTimeChangeEvent;

    /// <summary>Real time at which the next click is accepted.</summary>
    public float ableTime
    {
        get => m_AbleTime;
        set
        {
            m_AbleTime = value;
            ableTimeChangeEvent?.Invoke();
        }
    }

    public override void OnClick(PointerEvent at) => TryClick(at);

    /// <summary>Returns true if the click was accepted. A disabled button plays no sound and doesn't start the interval.</summary>
    protected bool TryClick(PointerEvent at)
    {
        if (!CanAct) return false;
        if (Clocks.Real < ableTime)
        {
            PlayNegativeSound();
            return false;
        }
        PlayPositiveSound();
        ableTime = Clocks.Real + Math.Max(0, interval);
        base.OnClick(at);
        return true;
    }

    public void PlayPositiveSound() => SoundPlayer.Instance.PlayUIAudio(customPositiveSound ? positiveSound : SoundPlayer.defaultClickPositiveAudio);
    public void PlayNegativeSound() => SoundPlayer.Instance.PlayUIAudio(customNegativeSound ? negativeSound : SoundPlayer.defaultClickNegativeAudio);
}

/// <summary>Distinguishes single and double clicks, for example in the bag.</summary>
public class ButtonExtend : ButtonEx
{
    public int intInfo;
    public Action<int>? onceClick;
    public Action? doubleClick;
    float doubleClickInterval = 0.3f;
    bool m_IsOnDoubleClick, m_FreezeDbClick;

    public override void OnClick(PointerEvent at)
    {
        if (TryClick(at) && !IsDoubleClick()) onceClick?.Invoke(intInfo);
    }

    public bool IsDoubleClick()
    {
        if (doubleClick is null) return false;
        if (m_FreezeDbClick) return true;
        if (m_IsOnDoubleClick)
        {
            (m_IsOnDoubleClick, m_FreezeDbClick) = (false, true);
            doubleClick();
            return true;
        }
        m_IsOnDoubleClick = true;
        // The timer also counts this frame. Without its length, a slow computer would leave no time for the second click.
        TimeMgr.Instance.Register(this, OnDoubleClickCallback, doubleClickInterval + Clocks.Step, 1);
        return true;
    }

    void OnDoubleClickCallback(Component _)
    {
        bool single = m_IsOnDoubleClick;
        m_IsOnDoubleClick = m_FreezeDbClick = false;
        if (single) onceClick?.Invoke(intInfo);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        TimeMgr.Instance.UnRegister(this);
        m_IsOnDoubleClick = m_FreezeDbClick = false;
    }
}
