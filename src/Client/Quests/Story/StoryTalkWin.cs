namespace Vexal.UI;

/// <summary>A talk of several lines between the hero and somebody else. A press anywhere goes on, and after a while it goes on by itself.</summary>
public abstract partial class StoryTalkWin : TalkWin
{
    protected TalkOfTwo m_Talk = null!;

    /// <summary>Seconds since the line was shown.</summary>
    protected float timer;

    /// <summary>How long a line stays.</summary>
    protected abstract int Patience { get; }

    protected override void AddListeners() => m_Talk.Listen(() => { if (IsShown) GoOn(); }, () => { if (IsShown) OnSkip(); });

    protected override void OnPreClose() => UI3DModelExhibition.Instance.StopShow();

    protected override void OnAfterClose() { if (!Windows.IsOpen<MainInterfaceWin>()) Windows.Open<MainInterfaceWin>(); }

    protected void DisplayTimer() => m_Talk.ShowTime(Math.Max(0, (int)(Patience - timer)));

    /// <summary>The next line, or the end.</summary>
    protected abstract void GoOn();
    protected abstract void OnSkip();

    /// <summary>Escape closes the talk without an answer: the speaker waits and begins again when the hero turns to him.</summary>
    protected internal override bool OnEscape()
    {
        CloseImmediately();
        return true;
    }
}
