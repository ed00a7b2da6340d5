namespace Vexal.UI;

/// <summary>One slot of the selected set in the list.</summary>
public class EquipStarUpgradeCandidateSlot : CellView
{
    Picture m_BackGround, m_EmptyItem;
    ItemCell m_ItemCell;
    Label m_EquipStar, m_Description1, m_Description2;
    PressButton m_Select;
    RedpointBehaviour m_Redpoint;
    EquipStarUpgradeCandidate? candidate;

    public void Display(EquipStarUpgradeCandidate candidate)
    {
        this.candidate = candidate;
        var position = candidate.equipPosition;
        if (m_Redpoint.IfAlive() is { } point)
            point.redpointId = EquipSetStar.RootRedpointId + position.x * EquipSetStar.RedpointsPerSet + position.y;
        var item = PackModel.Instance.GetItemByGuid(EquipModel.Instance.GetEquip(position));
        m_ItemCell.SetActive(item is not null);
        m_EmptyItem.SetActive(item is null);
        if (item is null) m_Description1.Write(Language.Get("L1076", UIHelper.GetEquipPlaceName(position.y)),
            UIHelper.GetUIColor(TextColType.NavyBrown, true));
        else DisplayItem(item);
        m_Description2.Write(item is null ? Language.Get("EquipSuitPanel_IsPutOnText_1") : "");
        m_Select.SetListener(() => EquipStarModel.Instance.SelectPlace(position));
        DisplayDynamicInfo(true);
    }

    void DisplayItem(ItemModel item)
    {
        m_ItemCell.IfAlive()?.Init(item);
        if (m_ItemCell.IfAlive()?.button is { } button) button.Enabled = false;
        m_Description1.Write(item.config!.ItemName, UIHelper.GetUIColor(item.config.ItemColor, true));
    }

    protected override void OnLateStep() => DisplayDynamicInfo(false);

    void DisplayDynamicInfo(bool force)
    {
        if (candidate is not { } shown) return;
        if (force || shown.selected.dirty) m_BackGround.SetSprite(shown.selected.Fetch() ? "Title_RightWindow" : "Title_PopupWindow");
        if (!force && !shown.starLevel.dirty) return;
        int star = shown.starLevel.Fetch();
        m_EquipStar.Write(star < 1 ? "" : Language.Get("EquipStarLevel", star));
    }
}

/// <summary>The additional material for a star upgrade.</summary>
public class EquipStarUpgradeSpecialMaterialBehaviour : Component
{
    ItemBehaviour m_Item;
    Label m_Count;
    UIRect m_Locked;

    public void Display(bool isUnLocked, int itemId, int itemNeed)
    {
        m_Locked.SetActive(!isUnLocked);
        m_Item.SetActive(isUnLocked);
        m_Count.SetActive(isUnLocked);
        if (!isUnLocked) return;
        int owned = PackModel.Instance.GetItemCountByID(PackType.Item, itemId, true);
        m_Item.IfAlive()?.SetItem(itemId, 1);
        m_Count.Write($"{owned} / {itemNeed}", UIHelper.GetUIColor(owned < itemNeed ? TextColType.Red : TextColType.Green, true));
    }
}

/// <summary>Opens the selection of pieces that are used as material.</summary>
public class EquipStarMaterialSelectButton : Component
{
    Picture m_Add;
    ItemBehaviour m_ItemBehaviour;
    PressButton m_SelectMaterial;

    /// <param name="isNeeded">False if the next star consumes no pieces. The button is hidden then.</param>
    public void Display(bool isNeeded, int itemId)
    {
        Owner.Active = isNeeded;
        m_Add.SetActive(itemId == 0);
        m_ItemBehaviour.SetActive(itemId != 0);
        if (itemId != 0) m_ItemBehaviour.IfAlive()?.SetItem(itemId, 0);
        m_SelectMaterial.SetListener(OpenMaterialSelectWin);
    }

    /// <summary>Clears the last selection. If the bag has no suitable pieces, a window shows where to find some.</summary>
    static void OpenMaterialSelectWin()
    {
        var model = EquipStarModel.Instance;
        var position = new Int2(model.selectedLevel.value, model.selectedPlace.value);
        int next = model.GetStarLevel(position) + 1;
        model.normalMaterials.Clear();
        model.CalculateStarUpgradeProbability(position);
        if (model.GetMaterials(position, next) is { Count: > 0 }) { WindowCenter.Instance.Open<EquipStarMaterialSelectWin>(); return; }
        GetWayModel.Instance.SetWays([.. model.GetMaterialGetWays(position, next) ?? []], position);
        WindowCenter.Instance.Open<GetWayWin>();
    }
}
