namespace Vexal.UI;

/// <summary>A category of recipes. A press shows its groups.</summary>
public class ComposeFirstTypeCell : CellView
{
    Label unlockTypeName;
    TreeObject btnImg, m_Folded, m_Unfolded;
    RedpointBehaviour m_Redpoint;

    public void SetDisplay(int heading, int kind, bool chosen, Action<int> unfold)
    {
        var model = ComposeWinModel.Instance;
        var groups = model.GetGroups(heading, kind);
        if (groups.Count == 0 || !model.TryGetThirdTypeData(heading, kind, groups[0], out var recipe)) return;
        unlockTypeName.Text = recipe.secondTypeName;
        bool folds = groups.Exists(static group => group != 0);
        (btnImg.Active, m_Folded.Active, m_Unfolded.Active) = (chosen, folds && !chosen, folds && chosen);
        m_Redpoint.redpointId = model.GetRedpointId(heading, kind);
        Get<PressButton>().SetListener(() => unfold(kind));
    }
}

/// <summary>A group of recipes; most groups contain a single one.</summary>
public class ComposeSecondTypeCell : CellView
{
    const float FullWidth = 256, WidthWithLevel = 190;

    Label unlockTypeName, lockLevel;
    TreeObject btnImg;
    RedpointBehaviour m_Redpoint;

    public void SetDisplay(int heading, int kind, int group, bool chosen, Action<int> choose)
    {
        var model = ComposeWinModel.Instance;
        if (!model.TryGetThirdTypeData(heading, kind, group, out var recipe)) return;
        bool waits = ComposeWinModel.IsTrailerByLevel(recipe);
        unlockTypeName.Write(recipe.thirdTypeName, UIHelper.GetUIColor(waits ? TextColType.Gray : TextColType.White, true));
        lockLevel.Text = waits ? Language.Get("Z1024", recipe.levelNeed) : "";
        unlockTypeName.Owner.Get<UIRect>()!.Width = waits ? WidthWithLevel : FullWidth;
        btnImg.Active = chosen;
        m_Redpoint.redpointId = model.GetRedpointId(heading, kind, group);
        Get<PressButton>().SetListener(() => choose(group));
    }
}

/// <summary>One recipe of the open group, shown by its result.</summary>
public class EquipTypeCell : CellView
{
    Picture m_Icon;
    Label m_Name;
    TreeObject btnImg;

    public void SetDisplay(ItemCompoundConfig recipe, bool chosen, Action<ItemCompoundConfig> choose)
    {
        if (ItemConfig.Get(recipe.makeID.FirstOrDefault()) is not { } made) return;
        m_Icon.SetSprite(made.IconKey);
        m_Name.Write(made.ItemName, UIHelper.GetUIColor(made.ItemColor, true));
        btnImg.Active = chosen;
        Get<PressButton>().SetListener(() => choose(recipe));
    }
}

/// <summary>One material of the recipe.</summary>
public class ComposeMatCell : Component
{
    ItemCell itemCell;
    PressButton selectBtn;
    Label m_Count;

    /// <summary>Shows a fixed material; a press opens its details. Returns true if the hero has enough.</summary>
    public bool ShowFixed(int item, int need)
    {
        int held = ComposeWinModel.GetOwnedCount(item);
        selectBtn.SetActive(false);
        itemCell.SetActive(true);
        itemCell.Init(new ItemCellModel(item, true));
        itemCell.button.SetListener(() => ItemTipUtility.Show(item));
        itemCell.reducebtn.SetActive(false);
        m_Count.Write($"{held} / {need}", UIHelper.GetUIColor(held >= need ? TextColType.Green : TextColType.Red, true));
        return held >= need;
    }

    /// <summary>Shows a material or an extra that the player selects from the bag. Returns true if one is selected.</summary>
    public bool ShowFree(SelectItemType kind, ItemModel? placed)
    {
        itemCell.SetActive(placed is not null);
        selectBtn.SetActive(placed is null);
        selectBtn.SetListener(() =>
        {
            SelectEquipModel.Instance.selectItem = kind;
            WindowCenter.Instance.Open<SelectItemWin>();
        });
        m_Count.Write(placed is null ? Language.Get(kind == SelectItemType.addons ? "Compose_Extra" : "Compose_Choose") : "",
            UIHelper.GetUIColor(TextColType.Gray, true));
        if (placed is null) return false;
        itemCell.Init(placed);
        itemCell.button.SetListener(() => ItemTipUtility.Show(placed.guid));
        itemCell.reducebtn.SetActive(true);
        itemCell.reducebtn.SetListener(() => SelectEquipModel.Instance.Deselect(placed));
        return true;
    }
}
