namespace Vexal.UI;

/// <summary>Shows eight skills in two groups of four. A swipe over them, or the button beside them, switches between the groups.</summary>
public partial class SkillTurnplate : SkillButtonInterface
{
    /// <summary>Minimum length of a swipe.</summary>
    const float MinSwipeDistance = 60;
    /// <summary>Number of skills in each group.</summary>
    internal const int SkillsPerGroup = 4;

    TreeObject m_Group1, m_Group2;
    TreeObject[] m_Marks = [];
    PressButton m_Switch;
    Vector2? swipeStart;
    /// <summary>The group that the player has chosen. While the skills are being replaced, the second one is empty for a moment.</summary>
    int chosenGroup;

    /// <summary>The visible group: 0 or 1.</summary>
    public int VisibleGroup { get; private set; }

    protected override void OnCreated()
    {
        m_Switch.AddListener(SwitchGroup);
        FunctionUnlockFlyObject.functionUnLockShowBeginEvent += OnUnlockAnimation;
        Show(0);
    }

    public override void OnDown(PointerEvent at) => swipeStart = at.Position;

    public override void OnUp(PointerEvent at)
    {
        if (swipeStart is { } from && Vector2.Distance(from, at.Position) / ScreenSpace.ScaleFactor > MinSwipeDistance) SwitchGroup();
        swipeStart = null;
    }

    /// <summary>True if the hero has a skill in the second group. On some servers he must have collected a certain treasure, too.</summary>
    static bool HasSecondGroup =>
        Enumerable.Range(SkillsPerGroup + 1, SkillsPerGroup).Any(static slot => MainWinSkillController.Instance.GetSkill(slot) != 0)
        && (GeneralDefine.skillPanelUnLock == 0
            || TreasureModel.Instance.TryGetTreasure(GeneralDefine.skillPanelUnLock, out var treasure) && treasure.state == TreasureState.Collected);

    public void SwitchGroup() { if (HasSecondGroup) Show(chosenGroup = 1 - VisibleGroup); }
    protected override void OnDestroyed() => FunctionUnlockFlyObject.functionUnLockShowBeginEvent -= OnUnlockAnimation;
    void OnUnlockAnimation(bool toFunctions, int group) { if (!toFunctions && (group == 0 || HasSecondGroup)) Show(chosenGroup = group); }
    protected override void OnEnabled() => OnSkillsChanged();

    internal void OnSkillsChanged()
    {
        m_Switch.SetActive(HasSecondGroup);
        int group = HasSecondGroup ? chosenGroup : 0;
        if (group != VisibleGroup) Show(group);
    }

    void Show(int group)
    {
        VisibleGroup = group;
        (m_Group1.Active, m_Group2.Active) = (group == 0, group == 1);
        for (int i = 0; i < m_Marks.Length; i++) m_Marks[i].Active = i == group;
    }
}
