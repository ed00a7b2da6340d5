namespace Vexal.UI;

/// <summary>Shows eight skills in two groups of four. A swipe over them, or the button beside them, switches between the groups.</summary>
public partial class SkillTurnplate : SkillButtonInterface
{
    /// <summary>Minimum length of a swipe.</summary>
    const float Swipe = 60;
    /// <summary>Number of skills in each group.</summary>
    internal const int Seen = 4;

    TreeObject m_Group1, m_Group2;
    TreeObject[] m_Marks = [];
    PressButton m_Switch;
    Vector2? begun;

    /// <summary>The visible group: 0 or 1.</summary>
    public int Side { get; private set; }

    protected override void OnCreated()
    {
        m_Switch.AddListener(Turn);
        FunctionUnlockFlyObject.functionUnLockShowBeginEvent += OnFlight;
        Show(0);
    }

    public override void OnDown(PointerEvent at) => begun = at.Position;

    public override void OnUp(PointerEvent at)
    {
        if (begun is { } from && Vector2.Distance(from, at.Position) / ScreenSpace.ScaleFactor > Swipe) Turn();
        begun = null;
    }

    /// <summary>On some servers the second group is only available after the hero has collected a certain treasure.</summary>
    static bool HasSecond => GeneralDefine.skillPanelUnLock == 0
        || TreasureModel.Instance.TryGetTreasure(GeneralDefine.skillPanelUnLock, out var treasure) && treasure.state == TreasureState.Collected;

    public void Turn() { if (HasSecond) Show(1 - Side); }
    protected override void OnDestroyed() => FunctionUnlockFlyObject.functionUnLockShowBeginEvent -= OnFlight;
    void OnFlight(bool toFunctions, int side) { if (!toFunctions && (side == 0 || HasSecond)) Show(side); }
    protected override void OnEnabled() => m_Switch.SetActive(HasSecond);

    void Show(int side)
    {
        Side = side;
        (m_Group1.Active, m_Group2.Active) = (side == 0, side == 1);
        for (int i = 0; i < m_Marks.Length; i++) m_Marks[i].Active = i == side;
    }
}
