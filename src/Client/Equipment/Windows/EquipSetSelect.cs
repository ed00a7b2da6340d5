using Vexal.UI;

/// <summary>Tab for an equipment set. The windows for equipment, strengthening and gems share it.</summary>
public class EquipSetSelect : Component
{
    const string SelectedColor = "ffffff", NormalColor = "c6b595";

    Label m_EquipHeadName;
    UIRect m_ContainerSelect;
    PressButton m_Select;
    RedpointBehaviour m_Redpoint;
    int equipLevel;

    public void Display(int level, bool isSelect, int repointID)
    {
        equipLevel = level;
        var model = EquipModel.Instance;
        if (model.GetEquipSet(level) is { } set && RealmConfig.Get(set.realm) is { } realm)
            m_EquipHeadName.Write($"<color=#{(isSelect ? SelectedColor : NormalColor)}>{realm.Name}</color>");
        m_ContainerSelect.SetActive(isSelect);
        m_Select.SetListener(OnSelect);
        if (m_Redpoint.IfAlive() is { } point) point.redpointId = repointID;
    }

    public void OnSelect() => EquipModel.Instance.SelectFuncSet(equipLevel);
}

/// <summary>A row of set tabs. Tabs are created when they are needed and reused.</summary>
public class EquipSetTabs : Component
{
    readonly List<EquipSetSelect> tabs = [];
    int selectedLevel = -1;
    float? pendingScroll;

    public void Display(List<int> levels, int selected, Func<int, int> redPoint)
    {
        while (tabs.Count < levels.Count && UIUtility.CreateWidget(nameof(EquipSetSelect), nameof(EquipSetSelect)) is { } widget)
        {
            widget.At.SetParentEx(At, Vector3.Zero, Quaternion.Identity, Vector3.One);
            tabs.Add(widget.GetOrAdd<EquipSetSelect>());
        }
        for (int i = 0; i < tabs.Count; i++)
        {
            tabs[i].SetActive(i < levels.Count);
            if (i < levels.Count) tabs[i].Display(levels[i], levels[i] == selected, redPoint(levels[i]));
        }
        if (selectedLevel == selected) return;
        selectedLevel = selected;
        pendingScroll = Math.Max(0, levels.IndexOf(selected)) / Math.Max(1f, levels.Count - 1);
    }

    /// <summary>Scrolls to the selected tab. This must wait for a frame, because the layout has no size while the window opens.</summary>
    protected override void OnLateStep()
    {
        if (pendingScroll is { } scrollPosition && Owner.FindAbove<ScrollArea>() is { } scroll) scroll.HorizontalPosition = scrollPosition;
        pendingScroll = null;
    }
}
