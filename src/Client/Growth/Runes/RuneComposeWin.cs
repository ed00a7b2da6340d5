namespace Vexal.UI;

/// <summary>Combines two runes into one that has the attributes of both.</summary>
public class RuneComposeWin : Window
{
    const int MagicEssence = (int)Money.MagicEssence, MaxPackIndex = byte.MaxValue;

    ScrollerController m_Recipes;
    TreeObject m_Chosen, m_Nothing;
    RuneMaterial[] m_Materials;
    ImageEx m_Icon;
    Label m_Name, m_MagicEssence, m_Habit;
    Label[] m_PropertyNames, m_PropertyValues;
    PressButton m_MagicInfo, m_Compose;
    RedpointBehaviour m_ComposeRedpoint;
    UIEffect m_ComposeEffect;

    static RuneComposeModel Model => RuneComposeModel.Instance;
    static RuneModel Runes => RuneModel.Instance;
    static RuneComposeConfig? SelectedRecipe => Model.GetRuneCompose(Model.presentSelectRuneQuality, Model.presentSelectComposeRune);

    protected override void AddListeners()
    {
        m_Recipes.OnRefreshCell += static (_, cell) => { if (cell is RuneQualityCell quality) quality.Display(); else (cell as RuneBothAttrCell)?.Display(); };
        m_MagicInfo.SetListener(static () => { if (GeneralDefine.moneyDisplayIds.GetValueOrDefault(MagicEssence) is > 0 and var item) ItemTipUtility.Show(item); });
        m_Compose.SetListener(OnComposeBtn);
        ListenWhileOpen(Runes, nameof(RuneModel.onRuneTowerRefresh), m_Recipes.m_Scorller.RefreshVisible);
        ListenWhileOpen(Runes, nameof(RuneModel.onRuneHoleRefresh), RefreshRuneCompose);
        ListenWhileOpen(VirtualPackModel.Instance, nameof(VirtualPackModel.virtualPackRefresh),
            (PackType pack) => { if (pack == PackType.RunePack) RefreshRuneCompose(); });
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent),
            (PlayerDataType type) => { if (type == PlayerDataType.MagicEssence && SelectedRecipe is { } recipe) RefreshMagicEssence(recipe); });
        ListenWhileOpen(typeof(DTC0721_tagMakeItemAnswer), nameof(DTC0721_tagMakeItemAnswer.MakeItemAnswerEvent),
            (H0721_tagMakeItemAnswer answer) => { if (answer is { MakeType: (byte)MakeType.RuneCompound, Result: 1 }) m_ComposeEffect.Play(); });
    }

    protected override void OnPreOpen()
    {
        RefreshRuneType();
        m_Recipes.JumpIndex(Model.Qualities.ToList().IndexOf(Model.presentSelectRuneQuality));
        RefreshRuneCompose();
    }

    /// <summary>Fills the list with all qualities and the recipes of the selected one.</summary>
    void RefreshRuneType()
    {
        m_Recipes.Refresh();
        foreach (int quality in Model.Qualities)
        {
            m_Recipes.AddCell(ScrollerDataType.Header, quality, OnQualityClick);
            if (quality != Model.presentSelectRuneQuality) continue;
            for (int i = 0; i < Model.GetRecipes(quality).Count; i++) m_Recipes.AddCell(ScrollerDataType.Normal, i, OnRecipeClick);
        }
        m_Recipes.Restart();
    }

    void OnQualityClick(CellView cell)
    {
        (Model.presentSelectRuneQuality, Model.presentSelectComposeRune) = (Model.presentSelectRuneQuality == cell.index ? 0 : cell.index, -1);
        RefreshRuneType();
        RefreshRuneCompose();
    }

    void OnRecipeClick(CellView cell)
    {
        if (cell.index == Model.presentSelectComposeRune || Model.GetRuneCompose(Model.presentSelectRuneQuality, cell.index) is not { } recipe
            || RuneComposeModel.IsLocked(recipe)) return;
        Model.presentSelectComposeRune = cell.index;
        m_Recipes.m_Scorller.RefreshVisible();
        RefreshRuneCompose();
    }

    void RefreshRuneCompose()
    {
        var recipe = SelectedRecipe;
        (m_Chosen.Active, m_Nothing.Active) = (recipe is not null, recipe is null);
        if (recipe is null) return;
        m_ComposeRedpoint.redpointId = RuneComposeModel.GetRedpointId(Model.presentSelectRuneQuality, Model.presentSelectComposeRune);
        RefreshMagicEssence(recipe);
        float essence = 0;
        bool hasAllMaterials = true;
        for (int i = 0; i < m_Materials.Length; i++)
        {
            int count = Runes.TryGetComposeRuneCount(recipe.NeedItem[i], out var best);
            m_Materials[i].Display(recipe.NeedItem[i], count, best?.level ?? 1);
            hasAllMaterials &= best is not null;
            if (best is not null) essence += Runes.Rules.GetEssence(best.id, best.level, true);
        }
        ShowResult(recipe.TagItemID, hasAllMaterials ? Runes.GetRuneLevelBySplinters(recipe.TagItemID, essence) : 1);
    }

    static void RefreshMagicEssence(Label line, int need)
    {
        int held = PlayerDatas.Instance.extersion.magicEssence;
        line.Text = $"{UIHelper.AppendColor(held < need ? TextColType.Red : TextColType.Green, $"{held}", true)} / {need}";
    }

    void RefreshMagicEssence(RuneComposeConfig recipe) => RefreshMagicEssence(m_MagicEssence, recipe.NeedMJ);

    /// <summary>Shows the resulting rune. Its level comes from the essence in both materials.</summary>
    void ShowResult(int id, int level)
    {
        if (ItemConfig.Get(id) is not { } row) return;
        m_Icon.SetSprite(row.IconKey);
        m_Name.Text = $"{row.ItemName} {Language.Get("Z1024", level)}";
        m_Name.Colour = UIHelper.GetUIColor(row.ItemColor, true);
        m_Habit.Text = Language.Get($"RuneTypeDesc_{row.Effect1}");
        int[] types = Runes.Rules.GetAttributes(id);
        for (int i = 0; i < m_PropertyNames.Length; i++)
        {
            var property = PlayerPropertyConfig.Get(types.ElementAtOrDefault(i));
            m_PropertyNames[i].Text = property?.Name ?? "";
            m_PropertyValues[i].Text = property is null ? ""
                : "+" + UIHelper.ReplacePercentage(Runes.GetPropertyValue(id, level, property.ID), property.ISPercentage, 1)
                + (property.ISPercentage == 1 ? "%" : "");
        }
    }

    static void OnComposeBtn()
    {
        if (SelectedRecipe is not { } recipe || !RuneComposeModel.CanCompose(recipe, out var first, out var second)) return;
        // The request stores pack indexes in a byte. A larger index would consume the wrong rune.
        if (Math.Max(first!.index, second!.index) > MaxPackIndex) { SysNotifyMgr.Instance.ShowTip("RuneTooFar"); return; }
        GameNetSystem.Instance.SendInfo(new CA578_tagCMRuneCompound
        {
            PackList = [(byte)first.placeType, (byte)second.placeType], IndexList = [(byte)first.index, (byte)second.index],
            TagItemID = (uint)recipe.TagItemID,
        });
    }
}

/// <summary>A rune needed for the recipe.</summary>
public class RuneMaterial : Component
{
    ImageEx m_Icon;
    Label m_Name, m_Count;
    PressButton m_Info;

    public void Display(int id, int count, int level)
    {
        if (ItemConfig.Get(id) is not { } row) return;
        m_Icon.SetSprite(row.IconKey);
        m_Name.Text = $"{row.ItemName} {Language.Get("Z1024", level)}";
        m_Name.Colour = UIHelper.GetUIColor(row.ItemColor, true);
        m_Count.Text = UIHelper.AppendColor(count < 1 ? TextColType.Red : TextColType.White, $"{count}", true) + " / 1";
        m_Info.SetListener(() => ItemTipUtility.Show(id));
    }
}

/// <summary>One quality in the recipe list.</summary>
public class RuneQualityCell : CellView
{
    Label m_Name;
    Picture m_BackGround;
    TreeObject m_Arrow;
    RedpointBehaviour m_Redpoint;

    static RuneComposeModel Model => RuneComposeModel.Instance;

    public void Display()
    {
        bool open = index == Model.presentSelectRuneQuality;
        m_Name.Text = Language.Get($"RuneBothAttrName_{index}");
        m_Arrow.At.LocalAngles = new(0, 0, open ? -90 : 0);
        m_BackGround.SetSprite(open ? "ListBtn_Select" : "ListBtn_UnSelect");
        m_Redpoint.redpointId = Model.GetRedpoint(index)?.id ?? 0;
    }
}

/// <summary>One recipe in the list. While it is locked, the tower floor that unlocks it is shown.</summary>
public class RuneBothAttrCell : CellView
{
    Label m_Name, m_Attributes, m_Tower;
    Picture m_BackGround;
    TreeObject m_Lock;
    RedpointBehaviour m_Redpoint;

    static RuneComposeModel Model => RuneComposeModel.Instance;

    public void Display()
    {
        if (Model.GetRuneCompose(Model.presentSelectRuneQuality, index) is not { } recipe) return;
        bool locked = RuneComposeModel.IsLocked(recipe);
        m_Name.Text = ItemConfig.Get(recipe.TagItemID)?.ItemName ?? "";
        m_Lock.Active = locked;
        m_Attributes.Text = string.Join(", ", RuneModel.Instance.Rules.GetAttributes(recipe.TagItemID).Select(static type => PlayerPropertyConfig.Get(type)?.Name));
        m_Tower.Text = locked ? RuneTowerConfig.GetRequirement(RuneConfig.Get(recipe.TagItemID)!.TowerID) : "";
        m_Redpoint.redpointId = RuneComposeModel.GetRedpointId(Model.presentSelectRuneQuality, index);
        m_BackGround.SetSprite(index == Model.presentSelectComposeRune ? "ChildListBtn_Select" : "ChildListBtn_UnSelect");
    }
}
