namespace Vexal.UI;

/// <summary>Composes souls. Shows the recipes by category, and the selected recipe with its materials and result.</summary>
public class GatherSoulComposeWin : Window
{
    const int NoRecipe = 1, LevelTooLow = 2, MissingSplinters = 3, MissingCores = 4, MissingSouls = 5;

    FoldList m_Categories;
    TreeObject m_ContainerCompose, m_ContainerNothing, m_ContainerWell;
    GatherSoulItemBehaviour m_Result;
    /// <summary>Cells for the souls used as material.</summary>
    GatherSoulItemBehaviour[] m_RequireItems;
    /// <summary>Lines from the materials to the result: those for missing souls, and those for available ones.</summary>
    TreeObject[] m_Ways, m_Tied;
    GatherSoulMatItem m_Splinters, m_Cores;
    PropertyBehaviour[] m_Propertys;
    Label m_Name, m_Kind, m_RequireLevel;
    PressButton m_Compose;
    UIEffect m_OneMatEffect, m_TwoMatEffect;

    static GatheringSoulModel Souls => GatheringSoulModel.Instance;
    static GatherSoulComposeModel Model => GatherSoulComposeModel.Instance;
    static GatherSoulComposeConfig? Recipe => Model.TryGetCompose(Model.selectItemId, out var recipe) ? recipe : null;

    protected override void AddListeners()
    {
        m_Categories.OnChoose = static category => Model.selectCategory = Model.composeCategories[category - 1];
        m_Categories.OnChooseBelow = static soul => Model.selectItemId = soul;
        m_Compose.SetListener(Compose);
        ListenWhileOpen(Model, nameof(GatherSoulComposeModel.onSelectCategoryChange), OnCategoryChanged);
        ListenWhileOpen(Model, nameof(GatherSoulComposeModel.onSelectComposeItemChange), OnRecipeChanged);
        ListenWhileOpen(Souls, nameof(GatheringSoulModel.gatherSoulPackRefresh), OnSoulsChanged);
        ListenWhileOpen(Souls, nameof(GatheringSoulModel.gatherSoulHolesRefresh), OnSoulsChanged);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent), OnHeroDataChanged);
        ListenWhileOpen(typeof(DTC0721_tagMakeItemAnswer), nameof(DTC0721_tagMakeItemAnswer.MakeItemAnswerEvent), OnMakeItemAnswer);
    }

    /// <summary>If a soul's tip has opened the window, selects the first recipe that uses this soul.</summary>
    protected override void OnPreOpen()
    {
        int resultId = Model.ExistInComposeMat(Model.jumpGatherSoulItem.id, out var recipe) ? recipe.TagItemID : 0;
        (Model.selectCategory, Model.selectItemId) = (Model.GetCategory(resultId), resultId);
        DisplaySelect();
        DisplayCompose();
    }

    protected override void OnPreClose() => Model.jumpGatherSoulItem = default;

    void DisplaySelect()
    {
        var all = Model.composeCategories;
        m_Categories.Show([.. all.Select(static (one, at) =>
            new FoldList.Entry(at + 1, GetCategoryName(one), [.. Model.GetSouls(one).Select(static soul =>
            new FoldList.Entry(soul, ItemConfig.Get(soul) is { } row ? UIHelper.AppendColor(row.ItemColor, row.ItemName, true) : ""))]))],
            all.ToList().IndexOf(Model.selectCategory) + 1, Model.selectItemId);
    }

    /// <summary>Heading of a category, composed of quality, number of attributes and kind.</summary>
    static string GetCategoryName(GatherSoulComposeModel.ComposeCategory category)
    {
        string quality = $"QualityName_{category.quality}", propertyCount = $"SoulPropertyCountName_{category.propertyCount}";
        string[] textKeys = category.category switch
        {
            1 => [quality, propertyCount, "SoulCategoryProperty"],
            2 => [quality, propertyCount, "ComposeSoulCore"],
            3 => [quality, "ComposeSoulPromotion"],
            4 => [propertyCount, "SoulCategoryProperty", "ComposeHolySoul"],
            _ => [],
        };
        return string.Join(' ', textKeys.Select(static word => Language.Get(word)));
    }

    void OnCategoryChanged()
    {
        Model.jumpGatherSoulItem = default;
        if (!Model.GetSouls(Model.selectCategory).Contains(Model.selectItemId)) Model.selectItemId = 0;
        DisplaySelect();
        DisplayCompose();
    }

    void OnRecipeChanged()
    {
        Model.jumpGatherSoulItem = default;
        DisplaySelect();
        DisplayCompose();
    }

    void OnSoulsChanged()
    {
        if (Model.jumpGatherSoulItem.id != 0 && !Souls.CheckExist(Model.jumpGatherSoulItem)) Model.jumpGatherSoulItem = default;
        DisplayCompose();
    }

    void OnHeroDataChanged(PlayerDataType type)
    {
        if (type is PlayerDataType.LV or PlayerDataType.CDBPlayerRefresh_SoulSplinters or PlayerDataType.CDBPlayerRefresh_SoulCore) DisplayCompose();
    }

    void DisplayCompose()
    {
        var recipe = Recipe;
        m_ContainerCompose.Active = m_ContainerWell.Active = recipe is not null;
        m_ContainerNothing.Active = recipe is null;
        if (recipe is null || ItemConfig.Get(recipe.TagItemID) is not { } row) return;
        var materials = Souls.SelectMaterials(recipe, Model.jumpGatherSoulItem);
        for (int i = 0; i < m_RequireItems.Length; i++)
        {
            bool isNeeded = i < recipe.NeedItem.Length, isAvailable = isNeeded && materials[i] is not null;
            m_RequireItems[i].SetActive(isNeeded);
            (m_Ways[i].Active, m_Tied[i].Active) = (isNeeded && !isAvailable, isAvailable);
            if (!isNeeded) continue;
            m_RequireItems[i].Display(recipe.NeedItem[i], materials[i]?.level ?? 1);
            m_RequireItems[i].DisplayCount(isAvailable ? 1 : 0, 1);
        }
        m_Splinters.Display(Money.SoulSplinters, recipe.NeedSoulSplinters);
        m_Cores.Display(Money.SoulCores, recipe.NeedSoulCore);
        int level = Souls.Rules.GetComposedLevel(recipe, materials.Select(static soul => (soul?.id ?? 0, soul?.level ?? 0)));
        m_Result.Display(recipe.TagItemID, level);
        m_Name.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor, true));
        m_Kind.Text = $"{GatheringSoulModel.GetEquipHoleName(row.ID)}, {Language.Get("Z1024", level)}";
        m_Propertys.ShowSoul(recipe.TagItemID, level);
        m_RequireLevel.Write(Language.Get("GatherSoulComposeRequireLevel", recipe.NeedLV),
            UIHelper.GetUIColor(PlayerDatas.Instance.baseData.LV < recipe.NeedLV ? TextColType.Red : TextColType.Gray, true));
    }

    /// <summary>First condition that isn't met, or 0 if the soul can be composed.</summary>
    static int GetError() => Recipe is not { } recipe ? NoRecipe
        : PlayerDatas.Instance.baseData.LV < recipe.NeedLV ? LevelTooLow
        : UIHelper.GetMoneyCnt(Money.SoulSplinters) < (ulong)recipe.NeedSoulSplinters ? MissingSplinters
        : UIHelper.GetMoneyCnt(Money.SoulCores) < (ulong)recipe.NeedSoulCore ? MissingCores
        : Souls.SelectMaterials(recipe, Model.jumpGatherSoulItem).Contains(null) ? MissingSouls : 0;

    static void Compose()
    {
        int error = GetError();
        if (error > NoRecipe) SysNotifyMgr.Instance.ShowTip($"GatherSoulComposeError_{error}");
        if (error != 0 || Recipe is not { } recipe) return;
        var materials = Souls.SelectMaterials(recipe, Model.jumpGatherSoulItem);
        GameNetSystem.Instance.SendInfo(new CA51C_tagCMGatherSoulCompound
        {
            PackList = [.. materials.Select(static soul => (byte)soul!.placeType)],
            IndexList = [.. materials.Select(static soul => (ushort)soul!.index)],
            TagItemID = (uint)recipe.TagItemID,
        });
    }

    void OnMakeItemAnswer(H0721_tagMakeItemAnswer answer)
    {
        if (answer.MakeType != (byte)MakeType.GatherSoulCompound || Recipe is not { } recipe) return;
        (recipe.NeedSoulSplinters > 0 && recipe.NeedSoulCore > 0 ? m_TwoMatEffect : m_OneMatEffect).Play();
    }
}

/// <summary>Splinters or cores needed for composing.</summary>
public class GatherSoulMatItem : Component
{
    ItemCell m_Item;
    Label m_Count, m_Name;

    public void Display(Money money, int require)
    {
        this.SetActive(require > 0);
        if (require == 0 || !GeneralDefine.moneyDisplayIds.TryGetValue((int)money, out int itemId)) return;
        m_Item.Init(new ItemCellModel(itemId, true));
        m_Item.button.SetListener(() => ItemTipUtility.Show(itemId));
        m_Name.Text = ItemConfig.Get(itemId)?.ItemName ?? "";
        ulong held = UIHelper.GetMoneyCnt(money);
        m_Count.Text = UIHelper.AppendColor(held < (ulong)require ? TextColType.Red : TextColType.Green, $"{held}", true) + $" / {require}";
    }
}
