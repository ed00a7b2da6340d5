namespace Vexal.UI;

/// <summary>Switches the lower right corner between the hero's skills and the grid of functions.</summary>
public partial class MainPositionTween : Component, IMainInterfacePart
{
    public enum RightTopState { Function, Boss }

    const float Duration = 0.3f, SlideDistance = 420;
    /// <summary>Seconds for which the grid stays after the player has closed a window that he had opened from it.</summary>
    const float OpenedSeconds = 10;
    /// <summary>Seconds for which a grid that has opened by itself to show a new function stays, and after the pointer has moved over it.</summary>
    const float NewFunctionSeconds = 4, PointedSeconds = 2;
    /// <summary>If the player uses the grid, it stays until he closes it or fights, or until he has done nothing for these seconds.</summary>
    const float UnusedSeconds = 60;

    /// <summary>Seconds until the skills are shown again; 0 for no automatic change.</summary>
    public static float resetToDefaultTimer;
    /// <summary>True while the skills are shown, not the functions.</summary>
    public static bool isDefaultState { get; private set; } = true;
    public static RightTopState rightTopState { get; set; }
    /// <summary>Raised after a switch. The value is true if it happened without animation.</summary>
    public static event Action<bool>? switchFunctionStateEvent;

    UIRect m_Skills, m_Functions;
    PressButton m_Switch;
    TreeObject m_ToFunctions, m_ToSkills, m_HiddenDot;
    /// <summary>0: the skills are shown. 1: the functions are shown.</summary>
    float slideProgress;
    /// <summary>The last position of the pointer.</summary>
    Vector2 pointer;
    /// <summary>True if the player has opened the grid, or has moved the pointer over it since it opened.</summary>
    static bool isUsed;
    /// <summary>
    /// True if the grid has opened by itself, and the player has pressed nothing in it yet. The pointer may just be where his skills were, so its
    /// movements don't count as use.
    /// </summary>
    static bool hasOpenedByItself;
    /// <summary>True while the player looks for something in the grid.</summary>
    internal static bool IsUsedByPlayer => isUsed && !isDefaultState;
    /// <summary>
    /// True if the grid has opened by itself, and the player has pressed something else since. He then gets his skills back, after a guide that points
    /// at the grid.
    /// </summary>
    bool mustClose;
    /// <summary>True if the player's last press in the main interface was in the grid.</summary>
    bool wasFunctionPressed;
    /// <summary>Seconds after a return to the main interface in which the player may not have noticed that the grid is open.</summary>
    const double SecondsToLook = 1.5;
    static double returnTime = double.NegativeInfinity;

    protected override void OnCreated() => m_Switch.AddListener(static () => OnSwitchClicked());

    void IMainInterfacePart.Init()
    {
        switchFunctionStateEvent += OnSwitch;
        FunctionUnlockFlyObject.functionUnLockShowBeginEvent += OnUnlock;
        HeroBehaviour.OnUserClickSkill += OnSkillPressed;
        OnReturn();
        OnSwitch(true);
    }

    void IMainInterfacePart.UnInit()
    {
        switchFunctionStateEvent -= OnSwitch;
        FunctionUnlockFlyObject.functionUnLockShowBeginEvent -= OnUnlock;
        HeroBehaviour.OnUserClickSkill -= OnSkillPressed;
    }

    /// <summary>The player fights with the keyboard. He needs to see which skills are ready.</summary>
    static void OnSkillPressed(int skill) => Switch(true);

    /// <summary>
    /// The player has closed a window that he had opened from the grid. He finds the grid as he has left it, so that he can choose the next window. If
    /// he does something else, he gets his skills back.
    /// </summary>
    void OnReturn()
    {
        if (!wasFunctionPressed || isDefaultState) return;
        wasFunctionPressed = false;
        // The window has sent the hero somewhere.
        if (PlayerActivity.IsHeroOnTheWay) Switch(true, true);
        else (isUsed, resetToDefaultTimer, returnTime) = (false, OpenedSeconds, Clocks.ExactReal);
    }

    static void OnSwitchClicked()
    {
        // The player presses the switch without looking, because he wants to see the grid.
        if (isDefaultState || Input.PressTime > returnTime + SecondsToLook) Switch(!isDefaultState);
        (isUsed, resetToDefaultTimer) = (!isDefaultState, isDefaultState ? 0 : UnusedSeconds);
    }

    public static void Switch(bool toDefault, bool immediately = false)
    {
        if (toDefault) (isUsed, hasOpenedByItself, resetToDefaultTimer) = (false, false, 0);
        if (isDefaultState == toDefault) return;
        isDefaultState = toDefault;
        Signals.RaiseEach(switchFunctionStateEvent, immediately);
    }

    /// <summary>The icon of a new function flies to its place, so the right side must be visible.</summary>
    static void OnUnlock(bool unfold, int skillGroup)
    {
        hasOpenedByItself |= unfold && isDefaultState;
        Switch(!unfold);
        if (unfold && !isUsed) resetToDefaultTimer = NewFunctionSeconds;
    }

    /// <summary>Shows a dot on the switch button if a hidden function has a notification dot.</summary>
    internal void UpdateDot() => m_HiddenDot.Active = isDefaultState
        && m_Functions.Owner.FindAllBelow<RedpointBehaviour>(inactiveToo: true).Exists(static point =>
        point.At.Parent?.Owner.Active == true && RedpointCenter.Instance.GetRedpointState(point.redpointId) != RedPointState.None);

    /// <summary>Called once per frame.</summary>
    /// <param name="held">True to keep the functions visible, because a guide points at them.</param>
    public void UpdatePosition(bool held)
    {
        bool isPlayerActive = Input.IsActive || pointer != Input.Position;
        pointer = Input.Position;
        if (Input.ButtonDown()) wasFunctionPressed = !isDefaultState && m_Functions.ContainsPoint(pointer);
        bool isPointedAt = isPlayerActive && !isDefaultState && m_Functions.ContainsPoint(pointer);
        if (isPointedAt && Input.ButtonDown()) hasOpenedByItself = false;
        isUsed |= isPointedAt && !hasOpenedByItself;
        mustClose |= Input.ButtonDown() && !isDefaultState && !isUsed && !m_Functions.ContainsPoint(pointer)
            && !m_Switch.Get<UIRect>()!.ContainsPoint(pointer);
        if (mustClose && !held)
        {
            mustClose = false;
            Switch(true);
        }
        if (held)
        {
            hasOpenedByItself |= isDefaultState;
            Switch(false);
            resetToDefaultTimer = MathF.Max(resetToDefaultTimer, NewFunctionSeconds);
        }
        else if (isUsed && isPlayerActive) resetToDefaultTimer = UnusedSeconds;
        // The player may be about to press the new function.
        else if (isPointedAt) resetToDefaultTimer = MathF.Max(resetToDefaultTimer, PointedSeconds);
        else if (resetToDefaultTimer > 0 && (resetToDefaultTimer -= Clocks.Step) <= 0)
        {
            Pointer.IgnoreLatePress(m_Functions.Owner);
            Switch(true);
        }
        float target = isDefaultState ? 0 : 1;
        if (slideProgress != target)
            Move(slideProgress < target ? MathF.Min(target, slideProgress + Clocks.Step / Duration)
                : MathF.Max(target, slideProgress - Clocks.Step / Duration));
    }

    void OnSwitch(bool immediately)
    {
        (m_ToFunctions.Active, m_ToSkills.Active) = (isDefaultState, !isDefaultState);
        if (immediately) Move(isDefaultState ? 0 : 1);
    }

    void Move(float to)
    {
        slideProgress = to;
        float eased = to * to * (3 - 2 * to);
        m_Skills.Anchored = m_Skills.Anchored with { X = eased * SlideDistance };
        m_Functions.Anchored = m_Functions.Anchored with { X = (1 - eased) * SlideDistance };
    }
}
