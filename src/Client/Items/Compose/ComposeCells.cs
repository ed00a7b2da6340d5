namespace Vexal.UI;

/// <summary>A category of recipes. A press shows its groups.</summary>
public class ComposeFirstTypeCell : CellView
{
    Label unlockTypeName;
    TreeObject btnImg, m_Folded, m_Unfolded;
    RedpointBehaviour m_Redpoint;

    public void SetDisplay(int tab, int category, bool chosen, Action<int> onClick)
    {
        var model = ComposeWinModel.Instance;
        var groups = model.GetGroups(tab, category);
        if (groups.Count == 0 || !model.TryGetThirdTypeData(tab, category, groups[0], out var recipe)) return;
        unlockTypeName.Text = recipe.secondTypeName;
        bool hasGroups = groups.Exists(static group => group != 0);
        (btnImg.Active, m_Folded.Active, m_Unfolded.Active) = (chosen, hasGroups && !chosen, hasGroups && chosen);
        m_Redpoint.redpointId = model.GetRedpointId(tab, category);
        Get<PressButton>().SetListener(() => onClick(category));
    }
}

/// <summary>A group of recipes; most groups contain a single one.</summary>
public class ComposeSecondTypeCell : CellView
{
    const float FullWidth = 256, WidthWithLevel = 190;

    Label unlockTypeName, lockLevel;
    TreeObject btnImg;
    RedpointBehaviour m_Redpoint;

    public void SetDisplay(int tab, int category, int group, bool chosen, Action<int> onClick)
    {
        var model = ComposeWinModel.Instance;
        if (!model.TryGetThirdTypeData(tab, category, group, out var recipe)) return;
        bool isLocked = ComposeWinModel.IsTrailerByLevel(recipe);
        unlockTypeName.Write(recipe.thirdTypeName, UIHelper.GetUIColor(isLocked ? TextColType.Gray : TextColType.White, true));
        lockLevel.Text = isLocked ? Language.Get("Z1024", recipe.levelNeed) : "";
        unlockTypeName.Owner.Get<UIRect>()!.Width = isLocked ? WidthWithLevel : FullWidth;
        btnImg.Active = chosen;
        m_Redpoint.redpointId = model.GetRedpointId(tab, category, group);
        Get<PressButton>().SetListener(() => onClick(group));
    }
}

/// <summary>One recipe of the open group, shown by its result.</summary>
public class EquipTypeCell : CellView
{
    Picture m_Icon;
    Label m_Name;
    TreeObject btnImg;

    public void SetDisplay(ItemCompoundConfig recipe, bool chosen, Action<ItemCompoundConfig> onClick)
    {
        if (ItemConfig.Get(recipe.makeID.FirstOrDefault()) is not { } result) return;
        m_Icon.SetSprite(result.IconKey);
        m_Name.Write(result.ItemName, UIHelper.GetUIColor(result.ItemColor, true));
        btnImg.Active = chosen;
        Get<PressButton>().SetListener(() => onClick(recipe));
    }
}

/// <summary>One material of the recipe.</summary>
public class ComposeMatCell : Component
{
    ItemCell itemCell;
    PressButton selectBtn;
    Label m_Count, m_ItemName;

    /// <summary>Shows a fixed material; a press opens its details. Returns true if the hero has enough.</summary>
    public bool ShowFixed(int item, int need)
    {
        int owned = ComposeWinModel.GetOwnedCount(item);
        selectBtn.SetActive(false);
        itemCell.SetActive(true);
        itemCell.Init(new ItemCellModel(item, true));
        itemCell.button.SetListener(() => ItemTipUtility.Show(item));
        itemCell.reducebtn.SetActive(false);
        m_ItemName.Write(ItemConfig.Get(item)?.ItemName);
        m_Count.Write($"{owned} / {need}", UIHelper.GetUIColor(owned >= need ? TextColType.Green : TextColType.Red, true));
        return owned >= need;
    }

    /// <summary>Shows a material or an extra that the player selects from the bag. Returns true if one is selected.</summary>
    public bool ShowSelectable(SelectItemType kind, ItemModel? selected)
    {
        itemCell.SetActive(selected is not null);
        selectBtn.SetActive(selected is null);
        m_ItemName.Write(selected?.config?.ItemName ?? "");
        selectBtn.SetListener(() =>
        {
            SelectEquipModel.Instance.selectItem = kind;
            WindowCenter.Instance.Open<SelectItemWin>();
        });
        m_Count.Write(selected is null ? Language.Get(kind == SelectItemType.addons ? "Compose_Extra" : "Compose_Choose") : "",
            UIHelper.GetUIColor(TextColType.Gray, true));
        if (selected is null) return false;
        itemCell.Init(selected);
        itemCell.button.SetListener(() => ItemTipUtility.Show(selected.guid));
        itemCell.reducebtn.SetActive(true);
        itemCell.reducebtn.SetListener(() => SelectEquipModel.Instance.Deselect(selected));
        return true;
    }
}
