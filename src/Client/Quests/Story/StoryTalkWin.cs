namespace Vexal.UI;

/// <summary>
/// Base of the dialogues with several lines. A click anywhere shows the next line. It also appears by itself after some time.
/// </summary>
public abstract partial class StoryTalkWin : TalkWin
{
    protected TwoSpeakerDialogue m_Talk = null!;

    /// <summary>Seconds for which the line has been shown while Auto is on.</summary>
    protected float timer;

    /// <summary>Seconds for which a line is shown.</summary>
    protected abstract int LineSeconds { get; }

    protected override void AddListeners() => m_Talk.Listen(
        onContinue: () => { if (IsShown) ShowNextLine(); },
        onSkip: () => { if (IsShown) OnSkip(); });

    /// <summary>Called once a frame. Returns true when the time of the line is over.</summary>
    protected bool IsTimeUp()
    {
        if (!HeroControl.Instance.IsAutoOn) timer = 0; else if (HasFocus) timer += Clocks.Step;
        if (timer < LineSeconds) return false;
        // The next line appears by itself. A press that was meant for this one must not skip it.
        Pointer.IgnoreLatePress(Owner);
        return true;
    }

    protected override void OnPreClose()
    {
        base.OnPreClose();
        UI3DModelExhibition.Instance.StopShow();
    }

    protected override void OnAfterClose() { if (!Windows.IsOpen<MainInterfaceWin>()) Windows.Open<MainInterfaceWin>(); }

    protected void DisplayTimer()
    {
        if (HeroControl.Instance.IsAutoOn) m_Talk.ShowTime(Math.Max(0, (int)(LineSeconds - timer))); else m_Talk.HideTime();
    }

    /// <summary>Shows the next line, or ends the dialogue.</summary>
    protected abstract void ShowNextLine();
    protected abstract void OnSkip();

    /// <summary>Escape closes the dialogue without an answer. It starts again when the hero talks to the NPC again.</summary>
    protected internal override bool OnEscape()
    {
        CloseImmediately();
        return true;
    }
}
