using System.Collections;
using Vexal.UI;

/// <summary>
/// Queues of messages until their window can show them: hints, server messages, the marquee, the loudspeaker, and replies to game master
/// commands.
/// </summary>
public static partial class ServerTipDetails
{
    const int MaxGmMessages = 300;

    /// <summary>True while a marquee text is scrolling.</summary>
    public static bool OnTweening;
    public static event Action? serverHintRefresh, normalHintRefresh, gmOpenEvent;
    public static event Action<string>? gmMessageRefresh;
    /// <summary>True if the panel with the replies should open as soon as its window is ready.</summary>
    public static bool requireOpenGM;
    public static readonly List<string> gmMessages = [];

    static readonly HintQueue m_Marquees = new(), serverHints = new();
    static readonly Queue<ChatTrumpetData> queueTrumpetTips = [];
    static SystemHintData? normalHint;

    static WindowCenter Center => WindowCenter.Instance;
    static bool IsInWorld => StageLoad.Instance.currentStage is DungeonStage && !StageLoad.Instance.isLoading;

    /// <summary>Shows a hint in the middle of the screen. It replaces the current one at once.</summary>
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

    public static SystemHintData? RequireServerTip() => serverHints.TakeNext();

    public static void ShowMarquee(string message, IReadOnlyList<object?>? arguments, int order)
    {
        m_Marquees.Add(new(message, arguments, order));
        if (CheckOpenMarquee() && !Center.IsOpen<MarqueeWin>()) Center.Open<MarqueeWin>();
    }

    /// <summary>The marquee is only shown in the game world, not while logging in or loading.</summary>
    public static bool CheckOpenMarquee() => IsInWorld;
    public static SystemHintData? RequireMarquee() => m_Marquees.TakeNext();

    public static void ShowTrumpetTip(ChatTrumpetData trumpetData)
    {
        queueTrumpetTips.Enqueue(trumpetData);
        if (!Center.IsOpen("TrumpetWin")) Center.Open("TrumpetWin");
    }

    public static ChatTrumpetData? RequireTrumpetTip() => queueTrumpetTips.TryDequeue(out var next) ? next : null;
    public static int GetTrumpetSurplusCnt() => queueTrumpetTips.Count;

    /// <summary>Adds the reply to a game master command.</summary>
    public static void ReceivePackage(string message)
    {
        message = message.Replace("###", "");
        if (gmMessages.Count >= MaxGmMessages) gmMessages.RemoveAt(0);
        gmMessages.Add(message);
        gmMessageRefresh?.Invoke(message);
    }

    public static void OpenGMPanel()
    {
        requireOpenGM = true;
        if (Center.IsOpen<MessageWin>()) gmOpenEvent?.Invoke(); else OpenMessages();
    }

    /// <summary>Opens the windows for queued messages after a scene has loaded. In the login scene the queues are cleared instead.</summary>
    public static void OnStageLoadFinish()
    {
        if (StageLoad.Instance.currentStage is LoginStage or SelectRoleStage) m_Marquees.Clear();
        else VexalGame.Instance.StartRoutine(OpenMarqueeWhenReady());

        static IEnumerator OpenMarqueeWhenReady()
        {
            yield return null;
            if (CheckOpenMarquee() && m_Marquees.Count > 0 && !Center.IsOpen<MarqueeWin>()) Center.Open<MarqueeWin>();
        }
    }

    /// <summary>Clears the queues, because their messages were for the hero who was logged in before.</summary>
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
