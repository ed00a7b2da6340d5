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
        if (model.GetEquipSet(level) is { } set)
            m_EquipHeadName.Write($"<color=#{(isSelect ? SelectedColor : NormalColor)}>{UIHelper.GetGearSetTab(set.realm)}</color>");
        m_ContainerSelect.SetActive(isSelect);
        m_Select.SetListener(OnSelect);
        if (m_Redpoint.IfAlive() is { } point) point.redpointId = repointID;
    }

    public void OnSelect() => EquipModel.Instance.SelectFuncSet(equipLevel);
}

/// <summary>A row of set tabs. Tabs are created when they are needed and reused. A new realm can unlock another set while the row is shown.</summary>
public class EquipSetTabs : Component
{
    readonly List<EquipSetSelect> tabs = [];
    Func<List<int>> getLevels = static () => [];
    Func<int, int> getRedpointId = static _ => 0;
    int selectedLevel = -1;
    /// <summary>Index of the selected tab, to which the row still has to scroll.</summary>
    int? pendingTab;

    protected override void OnEnabled() => PlayerDatas.Instance.playerDataRefreshEvent += OnHeroChanged;
    protected override void OnDisabled() => PlayerDatas.Instance.playerDataRefreshEvent -= OnHeroChanged;
    void OnHeroChanged(PlayerDataType type) { if (type == PlayerDataType.RealmLevel) ShowTabs(getLevels(), selectedLevel); }

    public void Display(Func<List<int>> getLevels, int selected, Func<int, int> getRedpointId)
    {
        (this.getLevels, this.getRedpointId) = (getLevels, getRedpointId);
        var levels = getLevels();
        ShowTabs(levels, selected);
        if (selectedLevel == selected) return;
        selectedLevel = selected;
        pendingTab = Math.Max(0, levels.IndexOf(selected));
    }

    void ShowTabs(List<int> levels, int selected)
    {
        while (tabs.Count < levels.Count && UIUtility.CreateWidget(nameof(EquipSetSelect), nameof(EquipSetSelect)) is { } widget)
        {
            widget.At.SetParentEx(At, Vector3.Zero, Quaternion.Identity, Vector3.One);
            tabs.Add(widget.GetOrAdd<EquipSetSelect>());
        }
        for (int i = 0; i < tabs.Count; i++)
        {
            tabs[i].SetActive(i < levels.Count);
            if (i < levels.Count) tabs[i].Display(levels[i], levels[i] == selected, getRedpointId(levels[i]));
        }
    }

    /// <summary>
    /// Scrolls to the selected tab, but only if it isn't wholly visible: the player may be about to press the one beside it. The row then begins with
    /// a whole name. This must wait for a frame, because the layout has no size while the window opens.
    /// </summary>
    protected override void OnLateStep()
    {
        const float spacing = 6;
        if (pendingTab is { } tab && Owner.FindAbove<ScrollArea>() is { } scroll && tabs is [var first, ..])
        {
            float step = first.Owner.Get<UIRect>()!.Width + spacing, visible = scroll.Owner.Get<UIRect>()!.Width;
            float hidden = Math.Max(1, Owner.Get<UIRect>()!.Width - visible), position = scroll.HorizontalPosition * hidden;
            int wholeTabs = Math.Max(1, (int)((visible + spacing) / step));
            if (tab * step < position - 1) position = tab * step;
            else if (tab * step + step - spacing > position + visible + 1) position = (tab - wholeTabs + 1) * step;
            scroll.HorizontalPosition = Math.Clamp(position / hidden, 0, 1);
        }
        pendingTab = null;
    }
}
