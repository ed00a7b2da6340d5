namespace Vexal.UI;

/// <summary>Switches the lower right corner between the hero's skills and the grid of functions.</summary>
public partial class MainPositionTween : Component, IMainInterfacePart
{
    public enum RightTopState { Function, Boss }

    const float Duration = 0.3f, SlideDistance = 420;
    /// <summary>Seconds for which the grid stays after the player has used it, and after a new function was shown in it.</summary>
    const float UnusedSeconds = 60, NewFunctionSeconds = 4;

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

    protected override void OnCreated() => m_Switch.AddListener(static () => OnSwitchClicked());

    void IMainInterfacePart.Init()
    {
        switchFunctionStateEvent += OnSwitch;
        FunctionUnlockFlyObject.functionUnLockShowBeginEvent += OnUnlock;
        HeroBehaviour.OnUserClickSkill += OnSkillPressed;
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

    static void OnSwitchClicked()
    {
        Switch(!isDefaultState);
        if (!isDefaultState) resetToDefaultTimer = UnusedSeconds;
    }

    public static void Switch(bool toDefault, bool immediately = false)
    {
        if (toDefault) resetToDefaultTimer = 0;
        if (isDefaultState == toDefault) return;
        isDefaultState = toDefault;
        Signals.RaiseEach(switchFunctionStateEvent, immediately);
    }

    /// <summary>The icon of a new function flies to its place, so the right side must be visible.</summary>
    static void OnUnlock(bool unfold, int skillGroup)
    {
        Switch(!unfold);
        if (unfold) resetToDefaultTimer = MathF.Max(resetToDefaultTimer, NewFunctionSeconds);
    }

    /// <summary>Shows a dot on the switch button if a hidden function has a notification dot.</summary>
    internal void UpdateDot() => m_HiddenDot.Active = isDefaultState
        && m_Functions.Owner.FindAllBelow<RedpointBehaviour>(inactiveToo: true).Exists(static point =>
        point.At.Parent?.Owner.Active == true && RedpointCenter.Instance.GetRedpointState(point.redpointId) != RedPointState.None);

    /// <summary>Called once per frame.</summary>
    /// <param name="held">True to keep the functions visible, because a guide points at them.</param>
    public void UpdatePosition(bool held)
    {
        if (Input.ButtonDown() && !isDefaultState && !held)
        {
            if (m_Functions.ContainsPoint(Input.Position)) resetToDefaultTimer = UnusedSeconds;
            // The player does something else and needs his skills.
            else if (!m_Switch.Get<UIRect>()!.ContainsPoint(Input.Position)) Switch(true);
        }
        if (held)
        {
            Switch(false);
            resetToDefaultTimer = MathF.Max(resetToDefaultTimer, NewFunctionSeconds);
        }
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
