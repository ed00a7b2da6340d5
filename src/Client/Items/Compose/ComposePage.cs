namespace Vexal.UI;

/// <summary>
/// Base of the crafting pages: one tab with its recipes. Categories on the left open to show their groups, and a group with several
/// recipes shows their results. The right side shows the material, the success rate and the price.
/// </summary>
public abstract class ComposePage : Window
{
    const int RatePerPercent = 100;

    ScrollerController cellCtrl;
    ComposeMatCell[] fixedAndUnfixeds = [];
    PropertyBehaviour[] m_Attributes = [];
    TreeObject[] m_Ways = [], m_Tied = [];
    ItemCell m_Made;
    Label m_Name, m_Kind, m_About, successRateText, m_More, m_Fails, increaseText, _moneyCountText;
    TickBox switchBtn;
    TreeObject noneComposeObj, composeUIShowObj, m_Well, m_HelpLine, m_CoinLine;
    PressButton composeBtn, composeAllBtn, onekeyPutBtn;
    UIEffect successEffect, failEffect;

    const int ComposeAchievementType = 69, NoDismantleQuality = 6;
    /// <summary>Hint for results that can't be dismantled.</summary>
    Label? dismantleText;
    /// <summary>The button that the player should press next, and the effect that highlights it.</summary>
    (PressButton Button, AchievementGuideEffect? Effect)? guide;

    int curSecondType, curThirdType;
    /// <summary>True if an achievement or a link has opened this page.</summary>
    bool openedByLink;
    List<ItemCompoundConfig> recipes = [];

    protected abstract int RecipeTab { get; }
    /// <summary>The recipe that a link has requested; null for none.</summary>
    protected virtual ItemCompoundConfig? FindLinkedRecipe(List<ItemCompoundConfig> recipes) => null;

    static ComposeWinModel Model => ComposeWinModel.Instance;
    static SelectEquipModel Selection => SelectEquipModel.Instance;
    static ItemCompoundConfig? compoundModel => Model.CurComposeModel;

    protected override void AddListeners()
    {
        cellCtrl.OnRefreshCell += (_, cell) =>
        {
            if (cell is ComposeFirstTypeCell category) category.SetDisplay(RecipeTab, cell.index, cell.index == curSecondType, UpdateSecondType);
            else if (cell is EquipTypeCell result) result.SetDisplay(recipes[cell.index], recipes[cell.index] == compoundModel, RefreshUI);
            else (cell as ComposeSecondTypeCell)?.SetDisplay(RecipeTab, curSecondType, cell.index, cell.index == curThirdType, UpdateThirdType);
        };
        composeBtn.AddListener(() => Craft(1));
        composeAllBtn.AddListener(() => { if (compoundModel is { } recipe) Craft(ComposeWinModel.GetCraftableCount(recipe)); });
        onekeyPutBtn.AddListener(static () => Selection.SelectAutomatically());
        switchBtn.SetListener(_ => OnBoostToggled());
        ListenWhileOpen(Model, nameof(ComposeWinModel.RecipesChanged), OnRecipesChanged);
        ListenWhileOpen(Selection, nameof(SelectEquipModel.UpdateSelectItemsEvent), ShowRecipe);
        ListenWhileOpen(PackModel.Instance, nameof(PackModel.refreshItemCountEvent), OnItemCountChanged);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent), (Action<PlayerDataType>)OnPlayerDataRefresh);
        ListenWhileOpen(typeof(DTCA814_tagMCMakeItemAnswer), nameof(DTCA814_tagMCMakeItemAnswer.MakeItemAnswerEvent), OnComposeAnswer);
    }

    protected override void OnPreOpen()
    {
        openedByLink = Model.secondType != 0 || SuccessConfig.Get(AchievementGoto.guideAchievementId) is { Type: ComposeAchievementType };
        (curSecondType, curThirdType) = Model.secondType != 0 ? (Model.secondType, Model.thirdType) : DefaultSelect();
        Model.ResetJumpToModel();
        Selection.ClearSelectModel();
        UpdateThirdType(curThirdType);
        cellCtrl.JumpIndex(Math.Max(0, Model.GetCategories(RecipeTab).IndexOf(curSecondType)));
    }

    protected override void OnAfterOpen() { if (openedByLink && compoundModel is { } recipe) ShowNextStep(recipe); }

    /// <summary>Shows which button to press, or a notice about what is missing.</summary>
    void ShowNextStep(ItemCompoundConfig recipe)
    {
        if (!ComposeWinModel.IsEnoughFixedMat(recipe)) ServerTipDetails.DisplayNormalTip(Language.Get("Compose101"));
        else if (!ComposeWinModel.IsEnoughMoney(recipe)) ServerTipDetails.DisplayNormalTip(Language.Get("Z1011"));
        else
        {
            var button = recipe.unfixedItemCount > 0 ? onekeyPutBtn : composeBtn;
            guide = (button, AchievementGuideEffectPool.Require(1, button));
        }
    }

    /// <summary>
    /// Selects a group from which something can be made now. Otherwise, the first group with a single recipe; for equipment, the first group for
    /// the hero's job.
    /// </summary>
    (int, int) DefaultSelect()
    {
        var groups = Model.GetCategories(RecipeTab).SelectMany(second => Model.GetGroups(RecipeTab, second).Select(third => (second, third)))
            .ToList();
        int index = groups.FindIndex(category =>
            Model.GetRecipes(RecipeTab, category.second, category.third)
            .Exists(static row => row.unfixedItemCount == 0 && ComposeWinModel.GetCraftableCount(row) > 0));
        if (index < 0 && RecipeTab != ComposeWinModel.Gear)
            index = groups.FindIndex(category => Model.GetRecipes(RecipeTab, category.second, category.third).Count == 1);
        return index >= 0 ? groups[index] : groups is [var (first, _), ..] ? (first, FirstGroup(first)) : default;
    }

    /// <summary>Equipment recipes have a group for each job.</summary>
    int FirstGroup(int second)
    {
        var groups = Model.GetGroups(RecipeTab, second);
        int job = PlayerDatas.Instance.baseData.Job;
        return RecipeTab == ComposeWinModel.Gear && groups.Contains(job) ? job : groups.FirstOrDefault();
    }

    void CreateTypeCell()
    {
        cellCtrl.Refresh();
        foreach (int second in Model.GetCategories(RecipeTab))
        {
            cellCtrl.AddCell(ScrollerDataType.Header, second);
            if (second != curSecondType) continue;
            foreach (int third in Model.GetGroups(RecipeTab, second))
            {
                if (third != 0) cellCtrl.AddCell(ScrollerDataType.Normal, third);
                if (third == curThirdType && recipes.Count > 1) AddResultCells();
            }
        }
        cellCtrl.Restart();
    }

    void AddResultCells() { for (int i = 0; i < recipes.Count; i++) cellCtrl.AddCell(ScrollerDataType.Tail, i); }

    /// <summary>A press on the open category closes it.</summary>
    void UpdateSecondType(int second)
    {
        curSecondType = second == curSecondType && Model.GetGroups(RecipeTab, second).Exists(static third => third != 0) ? 0 : second;
        UpdateThirdType(curSecondType == 0 ? 0 : FirstGroup(curSecondType));
    }

    void UpdateThirdType(int third)
    {
        curThirdType = third;
        recipes = Model.GetRecipes(RecipeTab, curSecondType, curThirdType);
        CreateTypeCell();
        RefreshUI(FindLinkedRecipe(recipes) ?? recipes.FirstOrDefault());
    }

    /// <summary>Updates the list and the recipe. What the player has selected stays selected.</summary>
    void OnRecipesChanged()
    {
        recipes = Model.GetRecipes(RecipeTab, curSecondType, curThirdType);
        CreateTypeCell();
        ShowRecipe();
    }

    void RefreshUI(ItemCompoundConfig? recipe)
    {
        // The effect belongs to the recipe for which the window was opened.
        if (guide is var (button, effect)) AchievementGuideEffectPool.RecycleFrom(button, effect);
        guide = null;
        bool isOtherRecipe = recipe != compoundModel;
        Model.CurComposeModel = recipe;
        Selection.ClearSelectModel();
        if (isOtherRecipe) switchBtn.IsOn = false;
        cellCtrl.m_Scorller.RefreshVisible();
        ShowRecipe();
    }

    void ShowRecipe()
    {
        composeUIShowObj.Active = m_Well.Active = compoundModel is not null;
        noneComposeObj.Active = compoundModel is null;
        if (compoundModel is not { makeID: [var made, ..] } recipe || ItemConfig.Get(made) is not { } row) return;
        m_Made.Init(new ItemCellModel(made, true));
        m_Made.button.SetListener(() => ItemTipUtility.Show(made));
        m_Name.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor, true));
        m_Kind.Text = ComposeWinModel.IsTrailerByLevel(recipe) ? Language.Get("Compose_FromLevel", recipe.levelNeed)
            : recipe.secondTypeName == row.ItemName ? "" : recipe.secondTypeName;
        m_About.Text = recipe.helpDesc;
        ShowAttributes(row);
        dismantleText.SetActive(row.ItemColor == NoDismantleQuality);
        UpdateComposeMat(recipe);
        RefreshComposeSuccessRate(recipe);
    }

    void ShowAttributes(ItemConfig item)
    {
        var attributes = item.EquipPlace > 0 ? ItemTipUtility.GetBaseProperty(item.ID).baseProperties ?? [] : [];
        for (int i = 0; i < m_Attributes.Length; i++)
        {
            m_Attributes[i].SetActive(i < attributes.Count);
            if (i < attributes.Count) m_Attributes[i].Display(attributes[i].x, attributes[i].y);
        }
    }

    /// <summary>Fixed and selectable materials have their own cells in the recipe. Optional additions fill the cells that are left.</summary>
    void UpdateComposeMat(ItemCompoundConfig recipe)
    {
        int extras = 0;
        for (int i = 0; i < fixedAndUnfixeds.Length; i++)
        {
            int fixedIndex = Array.IndexOf(recipe.itemDisplay, i + 1), selectableIndex = Array.IndexOf(recipe.unfixedItemDisplay, i + 1);
            bool isExtra = fixedIndex < 0 && selectableIndex < 0 && extras < recipe.addonsCountMax, isUsed = fixedIndex >= 0 || selectableIndex >= 0
                || isExtra;
            var cell = fixedAndUnfixeds[i];
            bool isFilled = isUsed && (fixedIndex >= 0 ? cell.ShowFixed(recipe.itemID[fixedIndex], recipe.itemCount[fixedIndex])
                : isExtra ? cell.ShowSelectable(SelectItemType.addons, Selection.GetHaveAddSelectItem().ElementAtOrDefault(extras++))
                : cell.ShowSelectable(SelectItemType.unfixed, Selection.GetHaveUnfixedSelectItem().ElementAtOrDefault(selectableIndex)));
            cell.SetActive(isUsed);
            m_Ways[i].Active = isUsed && !isFilled;
            m_Tied[i].Active = isFilled;
        }
        onekeyPutBtn.SetActive(!ComposeWinModel.IsEnoughUnfixedMat(recipe));
    }

    void RefreshComposeSuccessRate(ItemCompoundConfig recipe)
    {
        static string Percent(int rate) => $"{rate / RatePerPercent}%";
        var boost = ComposeWinModel.GetRateBoost(recipe);
        m_HelpLine.Active = boost is not null;
        if (boost is not var (neededItem, neededCount, _) || ComposeWinModel.GetOwnedCount(neededItem) < neededCount) switchBtn.IsOn = false;
        int additionalRate = switchBtn.IsOn && boost is var (_, _, boostRate) ? boostRate : 0;
        if (boost is var (item, count, more))
            increaseText.Text = Language.Get("Compose109", ItemConfig.Get(item)?.ItemName, ComposeWinModel.GetOwnedCount(item), count, Percent(more));
        successRateText.Text = Percent(recipe.successRate);
        m_More.Text = additionalRate > 0 ? "+" + Percent(additionalRate) : "";
        m_Fails.SetActive(recipe.successRate + additionalRate < ComposeWinModel.FullRate);
        m_CoinLine.Active = recipe.money > 0;
        _moneyCountText.Write(ItemLogicUtility.Instance.OnChangeCoinsUnit((ulong)recipe.money),
            UIHelper.GetUIColor(ComposeWinModel.IsEnoughMoney(recipe) ? TextColType.Green : TextColType.Red, true));
        int times = ComposeWinModel.GetCraftableCount(recipe);
        composeAllBtn.SetActive(times > 1);
        composeBtn.LooksDisabled = !ComposeWinModel.IsEnoughFixedMat(recipe) || !ComposeWinModel.IsEnoughUnfixedMat(recipe)
            || !ComposeWinModel.IsEnoughMoney(recipe);
        if (composeAllBtn.Owner.FindBelow<Label>(true) is { } words) words.Text = Language.Get("Compose_All", times);
    }

    void OnBoostToggled()
    {
        if (switchBtn.IsOn && compoundModel is { } recipe && ComposeWinModel.GetRateBoost(recipe) is var (item, count, _)
            && ComposeWinModel.GetOwnedCount(item) < count)
        {
            switchBtn.IsOn = false;
            ServerTipDetails.DisplayNormalTip(Language.Get("Compose110", count, ItemConfig.Get(item)?.ItemName));
        }
        ShowRecipe();
    }

    void Craft(int times) { if (compoundModel is { } recipe) Model.SendComposeRequest(recipe, times, switchBtn.IsOn); }

    void OnPlayerDataRefresh(PlayerDataType type)
    {
        if (type == PlayerDataType.Silver && compoundModel is { } recipe) RefreshComposeSuccessRate(recipe);
    }

    void OnItemCountChanged(PackType pack, int grid, int item)
    {
        Selection.RemoveMissing();
        ShowRecipe();
    }

    void OnComposeAnswer(HA814_tagMCMakeItemAnswer answer)
    {
        if (answer.MakeType != (byte)MakeType.ItemCompound) return;
        (answer.Result == 1 ? successEffect : failEffect).Play();
        if (RecipeTab is ComposeWinModel.Tickets or ComposeWinModel.Tools)
            ServerTipDetails.DisplayNormalTip(Language.Get(answer.Result == 1 ? "Compose102" : "Compose103"));
        RefreshUI(compoundModel);
    }
}

public class ComposeToolsWin : ComposePage { protected override int RecipeTab => ComposeWinModel.Tools; }

public class ComposeWingsWin : ComposePage { protected override int RecipeTab => ComposeWinModel.Wings; }

public class ComposeTicketWin : ComposePage { protected override int RecipeTab => ComposeWinModel.Tickets; }

public class ComposeDogzEquipWin : ComposePage { protected override int RecipeTab => ComposeWinModel.BeastGear; }
