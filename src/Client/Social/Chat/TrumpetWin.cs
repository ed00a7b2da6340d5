namespace Vexal.UI;

/// <summary>Shows trumpet messages in a band at the top. Long texts scroll.</summary>
public class TrumpetWin : Window
{
    /// <summary>Seconds that a message is shown: the last one, and one that is followed by others.</summary>
    float m_ShowTime = 3, m_ShowTimeMin = 5;
    /// <summary>Scroll speed in units per second, and the pause before each pass.</summary>
    float m_TweenSpeed = 100, m_Delay = 1;

    UIRect m_TipShadeRect;
    RichText m_TipTxt;
    float m_Time, m_TweenTime;

    protected override void OnActived()
    {
        base.OnActived();
        ShowTrumpet();
    }

    void ShowTrumpet()
    {
        if (ServerTipDetails.RequireTrumpetTip() is not { } next) { CloseImmediately(); return; }
        (m_Time, m_TweenTime) = (0, 0);
        m_TipTxt.SetExtenalData(next.infoList);
        m_TipTxt.Text = ChatTip.SetChatExtraInfo(next) + next.content;
        SetScrollOffset(0);
    }

    void SetScrollOffset(float scrollOffset) => m_TipTxt.Rect.Anchored = m_TipTxt.Rect.Anchored with { X = -scrollOffset };

    protected override void LateUpdate()
    {
        m_Time += Clocks.Step;
        if (m_Time > (ServerTipDetails.GetTrumpetSurplusCnt() > 0 ? m_ShowTimeMin : m_ShowTime)) { ShowTrumpet(); return; }
        float textWidth = m_TipTxt.PreferredWidth;
        if (textWidth <= m_TipShadeRect.Width) return;
        m_TweenTime += Clocks.Step;
        float scrollOffset = MathF.Max(0, m_TweenTime - m_Delay) * m_TweenSpeed;
        if (scrollOffset > textWidth + m_TipTxt.Size) scrollOffset = m_TweenTime = 0;
        SetScrollOffset(scrollOffset);
    }
}
