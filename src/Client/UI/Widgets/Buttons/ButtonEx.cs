/// <summary>The game's button: clicks come no faster than its interval allows, and each sounds accepted or refused.</summary>
public class ButtonEx : PressButton
{
    protected float interval;
    protected bool customPositiveSound, customNegativeSound;
    protected int positiveSound, negativeSound;
    float m_AbleTime;

    public event Action? ableTimeChangeEvent;

    /// <summary>Real time from which the next click counts.</summary>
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

    /// <summary>Whether the click counted. A button that can't be pressed neither sounds nor starts its interval.</summary>
    protected bool TryClick(PointerEvent at)
    {
        if (!CanAct || at.Button != 0) return false;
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

/// <summary>Tells one click from two, as the cells of bags need it.</summary>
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
        TimeMgr.Instance.Register(this, OnDoubleClickCallback, doubleClickInterval, 1);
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
