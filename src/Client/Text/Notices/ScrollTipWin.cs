namespace Vexal.UI;

/// <summary>The window in which <see cref="ScrollTip"/> shows its notices.</summary>
public class ScrollTipWin : Window
{
    int tipDisplayCnt = 3;
    /// <summary>Distance between lines, height of a line, and the seconds for which it stays, moves and fades.</summary>
    float m_TipDistance = 50, m_TipHeight = 40, m_TipShowTime = 1, m_TipMoveTime = 0.2f, m_TipHideTime = 0.5f;
    /// <summary>Hides lines that have moved too high.</summary>
    UIRect m_Mask;
    /// <summary>Position of new lines.</summary>
    UIRect content;

    bool IsCanAdd => ScrollTip.QueuedCount > 0 && !ScrollTip.m_ActiveTips.Exists(static tip => tip.presentState == ScrollTip.ScrollTipState.Move);

    protected override void OnPreOpen()
    {
        ScrollTip.tipMoveTime = m_TipMoveTime;
        ScrollTip.OnTipReceiveEvent += OnTipReceiveEvent;
        m_Mask.Height = m_TipHeight * tipDisplayCnt + (m_TipDistance - m_TipHeight) * (tipDisplayCnt - 1) + 10;
    }

    protected override void OnActived()
    {
        for (int i = 0; i < ScrollTip.QueuedCount; i++) OnTipReceiveEvent();
    }

    protected override void OnPreClose() => ScrollTip.OnTipReceiveEvent -= OnTipReceiveEvent;
    protected override void OnAfterClose() => ScrollTip.ReleaseAll();

    /// <summary>Moves the visible lines up and shows the next notice below them.</summary>
    void OnTipReceiveEvent()
    {
        if (!IsCanAdd || !Owner.IsActiveInTree) return;
        var lines = ScrollTip.m_ActiveTips;
        if (lines.Count >= tipDisplayCnt) ScrollTip.Release(lines[0], next: false);
        foreach (var line in lines) line.Play(ScrollTip.ScrollTipState.Move);
        if (ScrollTip.Request() is not { } tip) return;
        tip.SetTipConfig(m_TipShowTime, m_TipHideTime, m_TipDistance);
        lines.Add(tip);
        tip.At.SetParentEx(content.At.Parent, content.At.LocalPosition, Quaternion.Identity, Vector3.One);
        tip.Owner.Active = true;
        tip.ShowTip(ScrollTip.TakeNext()!);
        tip.Play(ScrollTip.ScrollTipState.Idle);
    }
}
