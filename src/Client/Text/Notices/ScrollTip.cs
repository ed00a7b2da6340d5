using Vexal.UI;

/// <summary>Short notices that stack upwards, at most three at a time, such as items gained.</summary>
public static class ScrollTip
{
    public enum ScrollTipState { None, Idle, Move, Hide }

    /// <summary>Seconds that a line takes to move up by one place.</summary>
    public static float tipMoveTime = 0.2f;
    /// <summary>Raised when a notice is added or a line becomes free.</summary>
    public static event Action? OnTipReceiveEvent;

    static readonly HintQueue m_Hints = new();
    static GameObjectPoolManager.GameObjectPool? pool;
    /// <summary>The visible lines, oldest first.</summary>
    internal static readonly List<ScrollTipDetail> m_ActiveTips = [];

    internal static int QueuedCount => m_Hints.Count;
    internal static SystemHintData? TakeNext() => m_Hints.TakeNext();

    public static void ShowTip(string text, IReadOnlyList<object?>? arguments = null, int order = 0)
    {
        m_Hints.Add(new(text, arguments, order));
        OnTipReceiveEvent?.Invoke();
        if (!WindowCenter.Instance.IsOpen<ScrollTipWin>()) WindowCenter.Instance.Open<ScrollTipWin>();
    }

    /// <summary>Returns an unused line, or creates one.</summary>
    public static ScrollTipDetail? Request() =>
        (pool ??= GameObjectPoolManager.Instance.RequestPool(UILoader.LoadPrefab("ScrollTipLine")))?.Request()?.GetOrAdd<ScrollTipDetail>();

    /// <param name="next">True if the next oldest line should start to fade.</param>
    public static void Release(ScrollTipDetail tip, bool next)
    {
        if (m_ActiveTips.Remove(tip)) tip.presentState = ScrollTipState.None;
        pool?.Release(tip.IfAlive()?.Owner);
        // A line that the player may still be reading fades after its own time.
        if (next && m_ActiveTips is [{ presentState: ScrollTipState.None } oldest, ..]) oldest.Play(ScrollTipState.Hide);
    }

    public static void ReleaseAll()
    {
        while (m_ActiveTips.Count > 0) Release(m_ActiveTips[0], next: true);
    }

    public static void OnTipComplete() => OnTipReceiveEvent?.Invoke();

    /// <summary>Clears the queue. Visible lines stay.</summary>
    public static void Close() => m_Hints.Clear();
}

/// <summary>One line. It moves up when a newer one appears, and fades out once it is the oldest.</summary>
public class ScrollTipDetail : Component
{
    RichText text;
    GroupFade canvasGroup;
    internal ScrollTip.ScrollTipState presentState = ScrollTip.ScrollTipState.Idle;
    float m_Time, m_TipShowTime, m_TipHideTime, m_TipDistance;
    Vector3 pos;

    public void SetTipConfig(float showTime, float hideTime, float distance) =>
        (m_TipShowTime, m_TipHideTime, m_TipDistance) = (showTime, hideTime, distance);

    public void ShowTip(SystemHintData hint)
    {
        hint.ShowIn(text);
        // A reason why something didn't work stays until it can be read.
        m_TipShowTime = MathF.Max(m_TipShowTime, hint.ReadingSeconds);
    }

    public void Play(ScrollTip.ScrollTipState state)
    {
        (m_Time, pos, presentState) = (0, At.LocalPosition, state);
        canvasGroup.Alpha = 1;
    }

    protected override void OnStep()
    {
        m_Time += Clocks.Step;
        switch (presentState)
        {
            case ScrollTip.ScrollTipState.Move: MoveUp(); break;
            case ScrollTip.ScrollTipState.Idle when m_Time >= m_TipShowTime:
                // Only the oldest line fades. The others wait until the one above them has gone.
                (m_Time, presentState) =
                    (0, ScrollTip.m_ActiveTips is [var oldest, ..] && oldest == this ? ScrollTip.ScrollTipState.Hide : ScrollTip.ScrollTipState.None);
                break;
            case ScrollTip.ScrollTipState.Hide: FadeOut(); break;
        }
    }

    void MoveUp()
    {
        float share = ScrollTip.tipMoveTime <= 0 ? 1 : Math.Min(1, m_Time / ScrollTip.tipMoveTime);
        At.LocalPosition = pos + new Vector3(0, m_TipDistance * share, 0);
        if (share < 1) return;
        (m_Time, presentState) = (0, ScrollTip.ScrollTipState.Idle);
        ScrollTip.OnTipComplete();
    }

    void FadeOut()
    {
        canvasGroup.Alpha = m_TipHideTime <= 0 ? 0 : Math.Max(0, 1 - m_Time / m_TipHideTime);
        if (canvasGroup.Alpha > 0) return;
        ScrollTip.Release(this, next: true);
        ScrollTip.OnTipComplete();
    }
}
