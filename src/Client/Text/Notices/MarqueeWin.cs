using System.Collections;

namespace Vexal.UI;

/// <summary>A band at the top of the screen with announcements that scroll from right to left.</summary>
public class MarqueeWin : Window
{
    UIRect m_MarqueeContainer, m_BackGround;
    RichText m_MarqueeText;
    UIEffect m_Effect;
    TweenCurve? m_Curve;
    /// <summary>In units per second.</summary>
    float speed = 5;
    /// <summary>How many times each text is shown.</summary>
    int loopCnt = 1;

    float m_Time, duration;
    int presentCnt;
    Vector3 fromPos, toPos;
    Routine? start;

    protected override void BindController() => fromPos = m_MarqueeText.At.LocalPosition;

    protected override void OnPreOpen()
    {
        StopScrolling();
        m_MarqueeContainer.SetActive(false);
    }

    protected override void OnActived()
    {
        m_Effect.IfAlive()?.Play();
        start = StartRoutine(Begin());

        IEnumerator Begin()
        {
            yield return Waits.Seconds(0.5f);
            m_MarqueeContainer.SetActive(true);
            StartScroll();
        }
    }

    protected override void OnPreClose() => StopScrolling();

    void StopScrolling()
    {
        (m_Time, presentCnt, ServerTipDetails.OnTweening) = (0, 0, false);
        StopRoutine(start);
    }

    void StartScroll()
    {
        if (presentCnt == 0)
        {
            if (ServerTipDetails.RequireMarquee() is not { } next) { CloseImmediately(); return; }
            m_MarqueeText.SetExtenalData(next.extentionData);
            m_MarqueeText.Text = next.message;
        }
        presentCnt++;
        m_MarqueeText.At.LocalPosition = fromPos;
        float distance = m_BackGround.Width + m_MarqueeText.PreferredWidth;
        toPos = fromPos - new Vector3(distance, 0, 0);
        duration = distance / speed;
        ServerTipDetails.OnTweening = true;
    }

    protected override void LateUpdate()
    {
        if (!ServerTipDetails.OnTweening) return;
        m_Time += Clocks.Step;
        if (m_Time <= duration)
        {
            float share = m_Time / duration;
            m_MarqueeText.At.LocalPosition = Vector3.Lerp(fromPos, toPos, m_Curve.IfAlive() is { } curve ? curve.Evaluate(share) : share);
            return;
        }
        (m_Time, ServerTipDetails.OnTweening) = (0, false);
        if (presentCnt >= loopCnt) presentCnt = 0;
        StartScroll();
    }
}
