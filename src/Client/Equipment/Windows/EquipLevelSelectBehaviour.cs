using Vexal.UI;

/// <summary>Tab for a set. For the next locked set, it shows the realm that unlocks it.</summary>
public class EquipLevelSelectBehaviour : Component
{
    RedpointBehaviour m_Redpoint;
    PressButton m_Select;
    Picture m_Icon;
    Label m_LevelName;
    UIRect m_LockContainer;
    FontColorSizeConfig? m_FontConfig;
    int level;
    EquipSet? equipSet;

    public void Display(int level)
    {
        (this.level, equipSet) = (level, EquipModel.Instance.GetEquipSet(level));
        m_Select.SetListener(Select);
        DisplayBaseInfo();
        UpdateDynamicInfo(true);
    }

    public void DisplayBaseInfo()
    {
        m_LevelName.Write(UIHelper.GetGearSetTab(equipSet?.realm ?? 0));
        m_LockContainer.SetActive(equipSet is { unLocked: false });
        if (m_Redpoint.IfAlive() is { } point) point.redpointId = equipSet?.redpoint.id ?? 0;
    }

    public void UpdateDynamicInfo(bool force)
    {
        if (equipSet is null || !force && !equipSet.selected.dirty) return;
        bool selected = equipSet.selected.Fetch();
        m_Icon.SetSprite(!equipSet.unLocked ? "Title_Locked" : selected ? "Title_Clicked" : "Title_Normal");
        if (m_FontConfig is { } colours && m_LevelName.IfAlive() is { } name)
            name.Colour = colours.GetColorSize(selected ? "Selected" : "Normal").color;
    }

    protected override void OnLateStep() => UpdateDynamicInfo(false);

    public void Select()
    {
        if (equipSet is not { unLocked: false }) EquipModel.Instance.SelectSet(level);
        else SysNotifyMgr.Instance.ShowTip("RealmEquipNoEnough", RealmModel.GetGearName(level));
    }

    public void Dispose() { }
}
