using System.Collections;
using Vexal.UI;

/// <summary>
/// Everything that is to be said to the player and waits for its window: one-line hints, server tips, the marquee, the
/// loudspeaker, and the answers to a game master's commands.
/// </summary>
public static partial class ServerTipDetails
{
    const int GmMessagesKept = 300;

    /// <summary>A marquee text is moving.</summary>
    public static bool OnTweening;
    public static event Action? serverHintRefresh, normalHintRefresh, gmOpenEvent;
    public static event Action<string>? gmMessageRefresh;
    /// <summary>The answers to commands shall slide in as soon as their window is ready.</summary>
    public static bool requireOpenGM;
    public static readonly List<string> gmMessages = [];

    static readonly HintQueue m_Marquees = new(), serverHints = new();
    static readonly Queue<ChatTrumpetData> queueTrumpetTips = [];
    static SystemHintData? normalHint;

    static WindowCenter Center => WindowCenter.Instance;
    static bool InWorld => StageLoad.Instance.currentStage is DungeonStage && !StageLoad.Instance.isLoading;

    /// <summary>One line in the middle of the screen; a newer one takes its place at once.</summary>
    public static void DisplayNormalTip(string message, params IReadOnlyList<object?>? arguments)
    {
        normalHint = new(message, arguments, 0);
        normalHintRefresh?.Invoke();
        OpenMessages();
    }

    public static SystemHintData? RequireNormalHint()
    {
        var hint = normalHint;
        normalHint = null;
        return hint;
    }

    public static void ShowServerTip(string message, IReadOnlyList<object?>? arguments, int order)
    {
        serverHints.Add(new(message, arguments, order));
        serverHintRefresh?.Invoke();
        OpenMessages();
    }

    public static SystemHintData? RequireServerTip() => serverHints.Next();

    public static void ShowMarquee(string message, IReadOnlyList<object?>? arguments, int order)
    {
        m_Marquees.Add(new(message, arguments, order));
        if (CheckOpenMarquee() && !Center.IsOpen<MarqueeWin>()) Center.Open<MarqueeWin>();
    }

    /// <summary>The marquee runs in the world only.</summary>
    public static bool CheckOpenMarquee() => InWorld;
    public static SystemHintData? RequireMarquee() => m_Marquees.Next();

    public static void ShowTrumpetTip(ChatTrumpetData trumpetData)
    {
        queueTrumpetTips.Enqueue(trumpetData);
        if (!Center.IsOpen("TrumpetWin")) Center.Open("TrumpetWin");
    }

    public static ChatTrumpetData? RequireTrumpetTip() => queueTrumpetTips.TryDequeue(out var next) ? next : null;
    public static int GetTrumpetSurplusCnt() => queueTrumpetTips.Count;

    /// <summary>The answer to a game master's command.</summary>
    public static void ReceivePackage(string message)
    {
        message = message.Replace("###", "");
        if (gmMessages.Count >= GmMessagesKept) gmMessages.RemoveAt(0);
        gmMessages.Add(message);
        gmMessageRefresh?.Invoke(message);
    }

    public static void OpenGMPanel()
    {
        requireOpenGM = true;
        if (Center.IsOpen<MessageWin>()) gmOpenEvent?.Invoke(); else OpenMessages();
    }

    /// <summary>What waited for the world goes on there; back at the login nobody wants to read it any more.</summary>
    public static void OnStageLoadFinish()
    {
        if (StageLoad.Instance.currentStage is LoginStage or SelectRoleStage) m_Marquees.Clear();
        else VexalGame.Instance.StartRoutine(OpenMarquee());

        static IEnumerator OpenMarquee()
        {
            yield return null;
            if (CheckOpenMarquee() && m_Marquees.Count > 0 && !Center.IsOpen<MarqueeWin>()) Center.Open<MarqueeWin>();
        }
    }

    /// <summary>Another hero logs in: what was to be said to the last one is dropped.</summary>
    public static void ClearHint()
    {
        serverHints.Clear();
        m_Marquees.Clear();
        queueTrumpetTips.Clear();
        normalHint = null;
    }

    static void OpenMessages()
    {
        if (!Center.IsOpen<MessageWin>()) Center.Open<MessageWin>(forceSync: true);
    }
}
