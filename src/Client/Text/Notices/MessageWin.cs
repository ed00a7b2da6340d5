using Jw.Wait;

namespace Vexal.UI;

/// <summary>Says one thing at a time over everything else: a hint in the middle, a server tip above it.</summary>
public partial class MessageWin : Window
{
    const float BelowHero = -164, OverTitle = 312, OverHero = -170, AtTitle = -30, BelowTitle = -88, OverLevel = -102;

    Box m_HintContainer, m_ServerTipContainer;
    RichText m_HintText, m_ServerTipText;
    ScaleTween m_ServerTipScale;
    PositionTween m_ServerTipPosition;
    /// <summary>How long a server tip stands still.</summary>
    float m_ServerTipKeepTime = 1.5f;
    bool m_ServerTipPrepared = true;

    protected override void AddListeners()
    {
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

    /// <summary>A window may come while something is said.</summary>
    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (m_HintContainer.Live() is { Owner.Active: true } || m_ServerTipContainer.Live() is { Owner.Active: true }) MakeRoom();
    }

    void CheckNormalHint()
    {
        if (!Owner.ActiveInTree || ServerTipDetails.RequireNormalHint() is not { } hint) return;
        Say(m_HintText, hint);
        MakeRoom();
        m_HintContainer.SetActive(true);
        Helper.DoWaitRestart(m_HintContainer);
    }

    void OnHintDisplayComplete(Component? hint)
    {
        Helper.DoWaitStop(hint);
        hint.SetActive(false);
    }

    void CheckServerHint()
    {
        if (!m_ServerTipPrepared || !Owner.ActiveInTree) return;
        if (ServerTipDetails.RequireServerTip() is { } hint) DisplayServerTip(hint); else DisableServerTip();
    }

    /// <summary>It grows, stands still for a while, and slides away; then the next one may come.</summary>
    void DisplayServerTip(SystemHintData hint)
    {
        m_ServerTipPrepared = false;
        MakeRoom();
        ResetServerTip();
        m_ServerTipContainer.SetActive(true);
        Say(m_ServerTipText, hint);
        m_ServerTipScale.Play();
        TimeMgr.Instance.Register(m_ServerTipText, _ => LeaveServerTip(), m_ServerTipKeepTime + m_ServerTipScale.duration, 1);
    }

    void LeaveServerTip()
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

    /// <summary>Over the world hints stand below the hero's feet; over a window in the line of its title, where no button is.</summary>
    void MakeRoom()
    {
        var windows = WindowCenter.Instance;
        // Nor does anything lie on what somebody says.
        bool covered = windows.ExistAnyFullScreenOrMaskWin() || !windows.HearsKeys() || !TaskModel.IsOPenAutoResolve();
        m_HintContainer.Anchored = new(0, covered ? OverTitle : BelowHero);
        bool taken = m_HintContainer.Live() is { Owner.Active: true };
        m_ServerTipContainer.Anchored = new(0, covered ? taken ? BelowTitle : AtTitle : windows.IsOpen<UpgradeWin>() ? OverLevel : OverHero);
    }

    void Say(RichText text, SystemHintData hint)
    {
        At.MoveLast();
        hint.WriteTo(text);
    }
}
