namespace Vexal.UI;

/// <summary>In the lower right corner the hero's skills and the grid of functions take turns; this swaps them.</summary>
public partial class MainPositionTween : Component, IMainInterfacePart
{
    public enum RightTopState { Function, Boss }

    const float Duration = 0.3f, WayOut = 420, GridStays = 10, Lingers = 2, Reads = 4;

    /// <summary>Seconds until the skills come back; 0 leaves things as they are.</summary>
    public static float resetToDefaultTimer;
    /// <summary>The skills are shown, not the functions.</summary>
    public static bool isDefaultState { get; private set; } = true;
    public static RightTopState rightTopState { get; set; }
    /// <summary>After a swap; true without motion.</summary>
    public static event Action<bool>? switchFunctionStateEvent;

    Box m_Skills, m_Functions;
    PressButton m_Switch;
    TreeObject m_ToFunctions, m_ToSkills, m_Waits;
    /// <summary>0 = the skills are there, 1 = the functions.</summary>
    float place;
    /// <summary>Where the pointer was, and the real time since when.</summary>
    Vector2 pointer;
    float rests;

    protected override void OnCreated() => m_Switch.AddListener(static () => SwitchByHand());

    void IMainInterfacePart.Init()
    {
        switchFunctionStateEvent += OnSwitch;
        FunctionUnlockFlyObject.functionUnLockShowBeginEvent += OnUnlock;
        OnSwitch(true);
    }

    void IMainInterfacePart.UnInit()
    {
        switchFunctionStateEvent -= OnSwitch;
        FunctionUnlockFlyObject.functionUnLockShowBeginEvent -= OnUnlock;
    }

    static void SwitchByHand()
    {
        Switch(!isDefaultState);
        resetToDefaultTimer = isDefaultState ? 0 : GridStays;
    }

    public static void Switch(bool toDefault, bool immediately = false)
    {
        if (toDefault) resetToDefaultTimer = 0;
        if (isDefaultState == toDefault) return;
        isDefaultState = toDefault;
        Signals.RaiseEach(switchFunctionStateEvent, immediately);
    }

    /// <summary>A new function flies to its place, which must be seen then.</summary>
    static void OnUnlock(bool unfold, int skillGroup)
    {
        Switch(!unfold);
        if (unfold) resetToDefaultTimer = GridStays;
    }

    /// <summary>Something waits in the grid while nobody sees it.</summary>
    internal void LookForPoints() => m_Waits.Active = isDefaultState
        && m_Functions.Owner.AllBelow<RedpointBehaviour>(inactiveToo: true).Exists(static point =>
        point.At.Parent?.Owner.Active == true && RedpointCenter.Instance.GetRedpointState(point.redpointId) != RedPointState.None);

    /// <summary>Once a frame.</summary>
    /// <param name="held">A guide points at the functions.</param>
    public void Follow(bool held)
    {
        if (pointer != Input.Position) (pointer, rests) = (Input.Position, Clocks.Real);
        if (held)
        {
            Switch(false);
            resetToDefaultTimer = GridStays;
        }
        // It does not go from under the pointer, unless that was only forgotten there.
        else if (!isDefaultState && resetToDefaultTimer > 0 && m_Functions.Holds(Input.Position) && Clocks.Real - rests < Reads)
            resetToDefaultTimer = MathF.Max(resetToDefaultTimer, Lingers);
        else if (resetToDefaultTimer > 0 && (resetToDefaultTimer -= Clocks.Step) <= 0)
        {
            resetToDefaultTimer = 0;
            Switch(true);
        }
        float aim = isDefaultState ? 0 : 1;
        if (place != aim) Move(place < aim ? MathF.Min(aim, place + Clocks.Step / Duration) : MathF.Max(aim, place - Clocks.Step / Duration));
    }

    void OnSwitch(bool immediately)
    {
        (m_ToFunctions.Active, m_ToSkills.Active) = (isDefaultState, !isDefaultState);
        if (immediately) Move(isDefaultState ? 0 : 1);
    }

    void Move(float to)
    {
        place = to;
        float eased = to * to * (3 - 2 * to);
        m_Skills.Anchored = m_Skills.Anchored with { X = eased * WayOut };
        m_Functions.Anchored = m_Functions.Anchored with { X = (1 - eased) * WayOut };
    }
}
