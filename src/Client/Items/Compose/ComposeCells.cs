namespace Vexal.UI;

/// <summary>A kind of recipes; a press unfolds its groups.</summary>
public class ComposeFirstTypeCell : CellView
{
    Label m_Name;
    TreeObject m_Select, m_Folded, m_Unfolded;
    RedpointBehaviour m_Redpoint;

    public void Display(int heading, int kind, bool chosen, Action<int> unfold)
    {
        var model = ModelCenter.Instance.GetModel<ComposeWinModel>();
        var groups = model.GroupsOf(heading, kind);
        if (groups.Count == 0 || !model.TryGetThirdTypeData(heading, kind, groups[0], out var recipe)) return;
        m_Name.Text = recipe.secondTypeName;
        bool folds = groups.Exists(static group => group != 0);
        (m_Select.Active, m_Folded.Active, m_Unfolded.Active) = (chosen, folds && !chosen, folds && chosen);
        m_Redpoint.redpointId = model.PointOf(heading, kind);
        Get<PressButton>().SetListener(() => unfold(kind));
    }
}

/// <summary>A group of recipes, most often one.</summary>
public class ComposeSecondTypeCell : CellView
{
    const float Alone = 256, BesideLevel = 190;

    Label m_Name, m_Level;
    TreeObject m_Select;
    RedpointBehaviour m_Redpoint;

    public void Display(int heading, int kind, int group, bool chosen, Action<int> choose)
    {
        var model = ModelCenter.Instance.GetModel<ComposeWinModel>();
        if (!model.TryGetThirdTypeData(heading, kind, group, out var recipe)) return;
        bool waits = ComposeWinModel.IsTrailerByLevel(recipe);
        m_Name.Write(recipe.thirdTypeName, UIHelper.GetUIColor(waits ? TextColType.Gray : TextColType.White, true));
        m_Level.Text = waits ? Language.Get("Z1024", recipe.levelNeed) : "";
        m_Name.Owner.Get<Box>()!.Width = waits ? BesideLevel : Alone;
        m_Select.Active = chosen;
        m_Redpoint.redpointId = model.PointOf(heading, kind, group);
        Get<PressButton>().SetListener(() => choose(group));
    }
}

/// <summary>What several recipes of a group make, beside each other.</summary>
public class EquipTypeLineCell : CellView
{
    EquipTypeCell[] typeCells = [];

    public void Refresh(IReadOnlyList<ItemCompoundConfig> recipes, Action<ItemCompoundConfig> choose) =>
        FillPlaces(typeCells, recipes, (cell, recipe) => cell.SetDisplay(recipe, choose));
}

public class EquipTypeCell : Component
{
    ItemCell m_Item;
    Label m_Name;

    public void SetDisplay(ItemCompoundConfig recipe, Action<ItemCompoundConfig> choose)
    {
        if (ItemConfig.Get(recipe.makeID.FirstOrDefault()) is not { } made) return;
        m_Item.Init(new ItemCellModel(made.ID, true));
        m_Item.button.SetListener(() => choose(recipe));
        m_Name.Text = made.ItemName;
    }
}

/// <summary>A place for something that the recipe takes.</summary>
public class ComposeMatCell : Component
{
    ItemCell m_Item;
    PressButton m_Empty;
    Label m_Count;

    /// <summary>A press on it tells where it comes from. True when there is enough.</summary>
    public bool ShowFixed(int item, int need)
    {
        int held = ComposeWinModel.Held(item);
        m_Empty.SetActive(false);
        m_Item.SetActive(true);
        m_Item.Init(new ItemCellModel(item, true));
        m_Item.button.SetListener(() => ItemTipUtility.Show(item));
        m_Item.reducebtn.SetActive(false);
        m_Count.Write($"{held} / {need}", UIHelper.GetUIColor(held >= need ? TextColType.Green : TextColType.Red, true));
        return held >= need;
    }

    /// <summary>The player fills it from the bag. True when something lies in it.</summary>
    public bool ShowFree(ItemModel? placed)
    {
        m_Item.SetActive(placed is not null);
        m_Empty.SetActive(placed is null);
        m_Empty.SetListener(static () => WindowCenter.Instance.Open<SelectItemWin>());
        m_Count.Write(placed is null ? Language.Get("Compose_Choose") : "", UIHelper.GetUIColor(TextColType.Gray, true));
        if (placed is null) return false;
        m_Item.Init(placed);
        m_Item.button.SetListener(() => ItemTipUtility.Show(placed.guid));
        m_Item.reducebtn.SetActive(true);
        m_Item.reducebtn.SetListener(() => ModelCenter.Instance.GetModel<SelectEquipModel>().Remove(placed));
        return true;
    }
}
