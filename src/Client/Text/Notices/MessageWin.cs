using Jw.Wait;

namespace Vexal.UI;

/// <summary>Shows messages above all other windows: a hint in the middle and a server message above it, one of each at a time.</summary>
public partial class MessageWin : Window
{
    /// <summary>
    /// Heights of server messages while only the game world is visible, measured from the upper edge of the screen.
    /// </summary>
    const float TipAboveHeroY = -170, TipAboveLevelUpY = -102;
    /// <summary>
    /// Lower edge of a hint in the game world: above the small buttons of the chat strip, measured from the lower edge of the screen, or above the
    /// progress of a skill or of gathering and the sign that the hero walks by himself, measured from the centre. Higher up, a hint would cover the
    /// hero's feet and the marks of attacks on the ground.
    /// </summary>
    const float HintAboveButtonsY = 146, HintAboveProgressY = -180;
    /// <summary>Heights of a server message while a window is open: above the window's title, or below it while a hint is shown there.</summary>
    const float TipAboveTitleY = 0, TipBelowTitleY = -88;
    /// <summary>Messages are smaller while a window is open, because there is little space between its title and the edge of the screen.</summary>
    internal const float ScaleOverWindow = 0.72f;
    /// <summary>Width of a hint before it is scaled. Over a window it is wider, so that its text fits into one line above the title.</summary>
    const float HintWidth = 760, HintWidthOverWindow = 1000;

    UIRect m_HintContainer, m_ServerTipContainer;
    RichText m_HintText, m_ServerTipText;
    ScaleTween m_ServerTipScale;
    PositionTween m_ServerTipPosition;
    /// <summary>
    /// Seconds that a short server message stays before it slides away, and that a short hint stays. Long texts stay until they can be read. Some
    /// steps of the story have nothing else to show.
    /// </summary>
    float m_ServerTipKeepTime = 1.5f, hintSeconds;
    bool m_ServerTipPrepared = true;

    /// <summary>The end of the time that the player needs to read the last hint, in real time.</summary>
    static float s_HintReadUntil = float.NegativeInfinity;
    /// <summary>True while the player reads a hint. Windows that open by themselves would cover it.</summary>
    internal static bool IsHintBeingRead => Clocks.Real < s_HintReadUntil;

    protected override void AddListeners()
    {
        hintSeconds = Helper.GetWait(m_HintContainer)?.waitTime ?? 0;
        Helper.OnWaitCompelete(m_HintContainer, OnHintDisplayComplete);
        BindCommands();
    }

    protected override void OnPreOpen()
    {
        m_ServerTipPrepared = true;
        m_HintContainer.SetActive(false);
        DisableServerTip();
        ServerTipDetails.normalHintRefresh += CheckNormalHint;
        ServerTipDetails.serverHintRefresh += CheckServerHint;
        BeginCommands();
    }

    protected override void OnActived()
    {
        CheckNormalHint();
        CheckServerHint();
        ShowCommands();
    }

    protected override void OnPreClose()
    {
        ServerTipDetails.normalHintRefresh -= CheckNormalHint;
        ServerTipDetails.serverHintRefresh -= CheckServerHint;
        EndCommands();
    }

    protected override void OnDisabled()
    {
        m_HintContainer.SetActive(false);
        DisableServerTip();
        StopRoutines();
    }

    /// <summary>Updates the positions in every frame, because a window may open while a message is visible.</summary>
    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (m_HintContainer.IfAlive() is { Owner.Active: true } || m_ServerTipContainer.IfAlive() is { Owner.Active: true }) UpdatePositions();
    }

    void CheckNormalHint()
    {
        if (!Owner.IsActiveInTree || ServerTipDetails.RequireNormalHint() is not { } hint) return;
        ShowText(m_HintText, hint);
        UpdatePositions();
        m_HintContainer.SetActive(true);
        Helper.SetWait(m_HintContainer, MathF.Max(hintSeconds, hint.ReadingSeconds));
        s_HintReadUntil = Clocks.Real + hint.ReadingSeconds;
        Helper.DoWaitRestart(m_HintContainer);
    }

    void OnHintDisplayComplete(Component? hint)
    {
        Helper.DoWaitStop(hint);
        hint.SetActive(false);
        CheckServerHint();
    }

    void CheckServerHint()
    {
        // While a window is open there is space for one line only, so the server message waits until the hint has gone.
        if (!m_ServerTipPrepared || !Owner.IsActiveInTree || IsCovered && IsHinting) return;
        if (ServerTipDetails.RequireServerTip() is { } hint) DisplayServerTip(hint); else DisableServerTip();
    }

    /// <summary>The message grows, stays for a while, and slides away. Then the next one can appear.</summary>
    void DisplayServerTip(SystemHintData hint)
    {
        m_ServerTipPrepared = false;
        UpdatePositions();
        ResetServerTip();
        m_ServerTipContainer.SetActive(true);
        ShowText(m_ServerTipText, hint);
        m_ServerTipScale.Play();
        float seconds = MathF.Max(m_ServerTipKeepTime, hint.ReadingSeconds);
        TimeMgr.Instance.Register(m_ServerTipText, _ => SlideOutServerTip(), seconds + m_ServerTipScale.duration, 1);
    }

    void SlideOutServerTip()
    {
        m_ServerTipPosition.Play();
        TimeMgr.Instance.Register(m_ServerTipPosition, _ =>
        {
            m_ServerTipPrepared = true;
            DisableServerTip();
            CheckServerHint();
        }, m_ServerTipPosition.duration, 1);
    }

    void DisableServerTip()
    {
        TimeMgr.Instance.UnRegister(m_ServerTipText);
        TimeMgr.Instance.UnRegister(m_ServerTipPosition);
        m_ServerTipContainer.SetActive(false);
        m_ServerTipScale.Stop();
        m_ServerTipPosition.Stop();
        ResetServerTip();
    }

    void ResetServerTip()
    {
        m_ServerTipScale.SetStartState();
        m_ServerTipPosition.SetStartState();
    }

    bool IsHinting => m_HintContainer.IfAlive() is { Owner.Active: true };
    /// <summary>True while a window or a dialogue covers the game world. Messages must not hide their text.</summary>
    internal static bool IsCovered => WindowCenter.Instance is var windows
        && (windows.ExistAnyFullScreenOrMaskWin() || !windows.CanUseKeys() || !TaskModel.IsOPenAutoResolve() || DungeonEndWin.IsResultVisible);

    /// <summary>
    /// Places the messages: below and above the hero if the game world is visible, otherwise at the upper edge of the screen, above the window's
    /// title.
    /// </summary>
    void UpdatePositions()
    {
        bool covered = IsCovered;
        float size = covered ? ScaleOverWindow : 1;
        m_HintContainer.At.Scale = m_ServerTipContainer.At.Scale = new(size);
        m_HintContainer.SizeDelta = m_HintContainer.SizeDelta with { X = covered ? HintWidthOverWindow : HintWidth };
        m_HintContainer.Anchored =
            new(0, covered ? (rectTransform.Height - m_HintContainer.Height * size) / 2 : GetHintBottom() + m_HintContainer.Height / 2);
        m_ServerTipContainer.Anchored = new(0, covered ? IsHinting ? TipBelowTitleY : TipAboveTitleY
            : WindowCenter.Instance.IsOpen<UpgradeWin>() ? TipAboveLevelUpY : TipAboveHeroY);
        if (covered && WindowCenter.Instance.TryGetWindow<ChatFloatWin>(out var chat)) chat.HideLine();
    }

    float GetHintBottom()
    {
        var windows = WindowCenter.Instance;
        float aboveButtons = HintAboveButtonsY - rectTransform.Height / 2;
        bool isPlaceTaken = windows.IsOpen<NormalCollectWin>() || windows.IsOpen<PrepareWin>() || windows.IsOpen<PathfindingIconWin>()
            || windows.IsOpen<PowerAddWin>();
        return isPlaceTaken ? MathF.Max(HintAboveProgressY, aboveButtons) : aboveButtons;
    }

    void ShowText(RichText text, SystemHintData hint)
    {
        At.MoveLast();
        hint.ShowIn(text);
    }
}
