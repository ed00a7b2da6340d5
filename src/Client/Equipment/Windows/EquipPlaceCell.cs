namespace Vexal.UI;

/// <summary>A slot that doesn't belong to a set, e.g. wings. A press on the empty slot shows the best item in the bag, or where to get one.</summary>
public class EquipPlaceCell : Component
{
    PressButton m_AddEquip;
    ItemCell m_ItemCell;
    Label m_Name;

    public RoleEquipType equipType;

    static PackModel Packs => PackModel.Instance;
    ItemModel? WornItem => EquipSet.ClientPlaceToServerPlace(new(0, (int)equipType)) is >= 0 and var place
        ? Packs.GetItemByIndex(PackType.Equip, place) : null;

    public void Display(RoleEquipType type)
    {
        equipType = type;
        m_Name.Write(UIHelper.GetEquipPlaceName((int)type));
        var worn = WornItem;
        m_AddEquip.SetActive(worn is null);
        m_ItemCell.SetActive(worn is not null);
        if (worn is null) m_AddEquip.SetListener(AddEqup);
        else
        {
            m_ItemCell.IfAlive()?.Init(worn);
            m_ItemCell.IfAlive()?.button.SetListener(ShowEquipTip);
        }
    }

    public void AddEqup()
    {
        if (WornItem is not null) return;
        if (ItemLogicUtility.Instance.GetHighestScoreEquipByPlace((int)equipType) is { Length: > 0 } best) ItemTipUtility.Show(best, true);
        else if (Packs.GetRoleEquipPathId((int)equipType) is not 0 and var sourceItem) ItemTipUtility.Show(sourceItem);
    }

    public void ShowEquipTip() { if (WornItem is { } worn) ItemTipUtility.Show(worn.guid, true); }
}
