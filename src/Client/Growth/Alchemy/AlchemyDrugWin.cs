namespace Vexal.UI;

/// <summary>Brewing page of a stove. The player learns recipes here, starts brewing and collects the finished elixirs.</summary>
public abstract class AlchemyDrugWin : Window
{
    ScrollerController m_AlchemyScroll;
    AlchemyMaterial[] m_AlchemyMaterials = [];
    /// <summary>Material icons that fly into the stove when brewing starts.</summary>
    Picture[] m_FlyIcons = [];
    UIRect m_Mouth;
    ItemCell m_Elixir;
    Label m_Name, m_About, m_Eaten, m_Room, m_AlchemyTime, m_AlchemyCount, m_StoveLevel, m_StoveExp, m_Number, m_Of, m_Left;
    SlideBar m_EatenBar, m_StoveExpSlider, m_TimeSlider;
    TreeObject m_NumberLine, m_AlchemingEffect, m_ContainerAlcheming, m_ContainerGrasp, m_ContainerUnGrasp;
    Label m_NeedScroll, m_StoveCondition, m_ReikiPointCondition, m_ReikiPoint;
    UIEffect m_StudySuccEffect;
    PressButton m_Less, m_More, m_Func;
    /// <summary>Number of batches that the player has chosen; null until he has pressed plus or minus.</summary>
    int? chosenBatches;

    /// <summary>Number of recipes that remain visible above the selected one when the window opens.</summary>
    const int RecipesAboveSelected = 4;

    protected abstract AlchemyType m_AlchemyType { get; }
    protected static AlchemyModel Model => AlchemyModel.Instance;
    static int SelectedRecipe => Model.selectAlchemy;

    protected override void AddListeners()
    {
        m_AlchemyScroll.OnRefreshCell += static (_, cell) => (cell as AlchemyRecipeCell)?.Display(cell.index);
        m_Less.AddListener(() => ChangeBatchCount(-1));
        m_More.AddListener(() => ChangeBatchCount(1));
        m_Func.AddListener(OnFunc);
        ListenWhileOpen(Model, nameof(AlchemyModel.selectAlchemyRefresh), SelectAlchemyRefresh);
        ListenWhileOpen(Model, nameof(AlchemyModel.alchemyStateRefresh), AlchemyStateRefresh);
        ListenWhileOpen(Model, nameof(AlchemyModel.alchemyDrugUseRefresh), DisplayAlchmey);
        ListenWhileOpen(ReikiRootModel.Instance, nameof(ReikiRootModel.onReikiRootPointRefresh), DisplayAlchmey);
        ListenWhileOpen(PackModel.Instance, nameof(PackModel.refreshItemCountEvent),
            (Action<PackType, int, int>)((_, _, _) => DisplayAlchmey()));
        ListenWhileOpen(GlobalTimeEvent.Instance, nameof(GlobalTimeEvent.secondEvent), OnSecond);
    }

    protected override void OnPreOpen()
    {
        var recipes = AlchemyConfig.GetAlchemies((int)m_AlchemyType) ?? [];
        Model.selectAlchemy = recipes.Contains(Model.jumpAlchemy) ? Model.jumpAlchemy
            : Model.IsStoveAlcheming((int)m_AlchemyType, out int busy) ? busy
            : recipes.Find(static one =>
                RedpointCenter.Instance.GetRedpointState(Model.GetAlchemyRedpointId(one)) == RedPointState.Simple) is not 0 and var recipeWithRedpoint
                ? recipeWithRedpoint
            : recipes.FirstOrDefault();
        Model.jumpAlchemy = 0;
        m_AlchemyScroll.Refresh();
        foreach (int recipe in recipes) m_AlchemyScroll.AddCell(ScrollerDataType.Header, recipe);
        m_AlchemyScroll.Restart();
        m_AlchemyScroll.JumpIndex(Math.Max(0, recipes.IndexOf(SelectedRecipe) - RecipesAboveSelected));
        SelectAlchemyRefresh();
    }

    void SelectAlchemyRefresh()
    {
        chosenBatches = null;
        DisplayAlchmey();
    }

    void AlchemyStateRefresh()
    {
        if (m_ContainerUnGrasp.Active && Model.isServerPrepare && Model.IsGraspRecipe(SelectedRecipe)) m_StudySuccEffect.Play();
        DisplayAlchmey();
    }

    /// <summary>A recipe that isn't learned yet shows the material for one batch.</summary>
    int MaxBatches => !Model.IsGraspRecipe(SelectedRecipe) ? 1
        : Math.Max(1, Math.Min(Model.GetMaxBatches(m_AlchemyType), Model.GetCanAlchemyCount(SelectedRecipe)));

    /// <summary>Begins with as many batches as possible, but not with more elixirs than the hero can still use.</summary>
    int Batches => Math.Clamp(chosenBatches ?? Model.GetRemainingUses(AlchemyConfig.Get(SelectedRecipe)?.AlchemItemID ?? 0), 1, MaxBatches);

    void ChangeBatchCount(int change)
    {
        if (change > 0 && !Model.CanBrewSeveral(m_AlchemyType, out var refusal) && refusal.From >= 0)
            SysNotifyMgr.Instance.ShowTip(refusal.Key, refusal.From);
        chosenBatches = Math.Clamp(Batches + change, 1, MaxBatches);
        DisplayAlchmey();
    }

    /// <summary>The list also shows when a brew is finished, so another recipe than the selected one counts as well.</summary>
    void OnSecond() { if (Model.IsStoveAlcheming((int)m_AlchemyType, out _)) DisplayAlchmey(); }

    void DisplayAlchmey()
    {
        if (AlchemyConfig.Get(SelectedRecipe) is not { } row || ItemConfig.Get(row.AlchemItemID) is not { } elixir) return;
        m_AlchemyScroll.m_Scorller.RefreshVisible();
        bool isLearned = Model.IsGraspRecipe(row.ID);
        int state = Model.GetStoveState(row.ID);
        int batches = Batches;
        // Missing materials come first, because the beginner's hint points at the first one.
        Item[] materials = [.. Model.GetMaterials(row.ID).OrderBy(static one => AlchemyModel.GetHeldCount(one.id) >= one.count)];
        for (int i = 0; i < m_AlchemyMaterials.Length; i++)
        {
            m_AlchemyMaterials[i].SetActive(i < materials.Length && state == AlchemyModel.Idle);
            if (i < materials.Length) m_AlchemyMaterials[i].Display(materials[i].id, materials[i].count * batches);
        }
        DrawElixir(row, elixir);
        DisplayStove(row, state);
        (m_ContainerGrasp.Active, m_ContainerUnGrasp.Active, m_NumberLine.Active) = (isLearned, !isLearned, isLearned && state == AlchemyModel.Idle);
        (m_Number.Text, m_Of.Text) = ($"{batches}", Language.Get("Alchemy_Of", MaxBatches));
        if (!isLearned) DrawLearnConditions(row);
        m_Func.SetActive(state != AlchemyModel.Brewing);
        if (m_Func.Owner.FindBelow<Label>(true) is { } label) label.Text =
            Language.Get(!isLearned ? "Alchemy_Learn" : state == AlchemyModel.Done ? "Alchemy_Take" : "Alchemy_Brew");
        // Without what it needs, a press says what is missing.
        m_Func.LooksDisabled = isLearned ? state != AlchemyModel.Done && !Model.IsAlchemyEnoughMaterial(row.ID, out _)
            : !Model.TryLearn(row.ID, out _);
        OnRefreshed();
    }

    /// <summary>Called after the page was refreshed.</summary>
    protected virtual void OnRefreshed() { }

    void DrawElixir(AlchemyConfig row, ItemConfig elixir)
    {
        m_Elixir.Init(new ItemCellModel(elixir.ID, true));
        m_Elixir.button.SetListener(() => ItemTipUtility.Show(elixir.ID));
        m_Name.Write(elixir.ItemName, UIHelper.GetUIColor(elixir.ItemColor, true));
        m_About.Text = row.description is { Length: > 0 } text ? text : elixir.Description;
        bool hasLimit = Model.TryGetAlchemyUseLimit(elixir.ID, out var limit);
        m_EatenBar.SetActive(hasLimit);
        m_Eaten.Text = hasLimit ? Language.Get("Alchemy_Eaten", limit!.eatTimes, limit.GetUseLimit()) : "";
        if (hasLimit) m_EatenBar.Value = limit!.GetUseLimit() is > 0 and var useLimit ? Math.Min(1, (float)limit.eatTimes / useLimit) : 1;
        int held = AlchemyModel.GetHeldCount(elixir.ID);
        m_Room.Text = hasLimit && limit!.GetUseLimit() == 0 ? Language.Get("Alchemy_TooEarly", AlchemyUseDrugCell.GetNextRealm(limit))
            : hasLimit && limit!.IsReachLimit() ? Language.Get("Alchemy_HadAll")
            : Language.Get(hasLimit && Model.GetRemainingUses(elixir.ID) == 0 ? "Alchemy_NoRoom" : "Alchemy_Room", held);
        int shownBatches = Model.GetBrewingBatches(row.ID) is > 0 and var brewing ? brewing : Batches;
        m_AlchemyTime.Text = TimeUtility.SecondsToHMS(row.NeedTime * shownBatches);
        m_AlchemyCount.Text = AlchemyModel.GetYieldRange(row) is var (minYield, maxYield) && minYield < maxYield
            ? Language.Get("Alchemy_Range", minYield * shownBatches, maxYield * shownBatches) : $"{minYield * shownBatches}";
    }

    void DisplayStove(AlchemyConfig row, int state)
    {
        m_StoveLevel.Text = Language.Get("Alchemy_StoveLevel", Model.stoveLevel);
        // While the stove is idle, the experience that this brew will give is shown as a preview.
        bool showsGain = state == AlchemyModel.Idle && Model.IsGraspRecipe(row.ID) && RefineStoveConfig.Has(Model.stoveLevel + 1);
        m_StoveExp.Text = Model.ProgressText + (showsGain ? UIHelper.AppendColor(TextColType.Green, $"  +{row.AlchemyExp * Batches}", true) : "");
        m_StoveExpSlider.Value = Model.Progress;
        m_ReikiPoint.Text = Language.Get("Alchemy_Roots", ReikiRootModel.Instance.GetReikiRootTotalPointWithFree());
        (m_AlchemingEffect.Active, m_ContainerAlcheming.Active) = (state == AlchemyModel.Brewing, state != AlchemyModel.Idle);
        var (left, total) = Model.GetBrewTime(row.ID);
        m_Left.Text = state == AlchemyModel.Done ? Language.Get("Alchemy_Done")
            : Language.Get("Alchemy_DoneIn", TimeUtility.SecondsToHMS((int)Math.Max(0, left)));
        m_TimeSlider.Value = total > 0 ? (float)Math.Clamp(1 - left / total, 0, 1) : 0;
    }

    void DrawLearnConditions(AlchemyConfig row)
    {
        static void ShowCondition(Label line, string text, bool met) =>
            line.Write(text, UIHelper.GetUIColor(met ? TextColType.Green : TextColType.Red, true));
        int roots = ReikiRootModel.Instance.GetReikiRootTotalPointWithFree();
        ShowCondition(m_NeedScroll, ItemConfig.Get(row.LearnNeedItemID)?.ItemName ?? "", AlchemyModel.GetHeldCount(row.LearnNeedItemID) > 0);
        ShowCondition(m_StoveCondition, Language.Get("Alchemy_StoveLevel", row.LearnNeedAlchemLV), Model.stoveLevel >= row.LearnNeedAlchemLV);
        ShowCondition(m_ReikiPointCondition, Language.Get("Alchemy_NeedsRoots", row.LearnNeedLuck), roots >= row.LearnNeedLuck);
        m_ReikiPointCondition.SetActive(row.LearnNeedLuck > 0);
    }

    void OnFunc()
    {
        if (AlchemyConfig.Get(SelectedRecipe) is not { } row) return;
        if (!Model.IsGraspRecipe(row.ID))
        {
            if (Model.TryLearn(row.ID, out int error)) AlchemyModel.SendRequest(row.ID, AlchemyModel.StoveRequest.Learn);
            else if (error == AlchemyModel.MissingScroll) ItemTipUtility.Show(row.LearnNeedItemID);
            else SysNotifyMgr.Instance.ShowTip(error == AlchemyModel.StoveLevelTooLow ? "AlchemyStudyError_Stove" : "AlchemyStudyError_Roots");
        }
        else if (Model.GetStoveState(row.ID) == AlchemyModel.Done) AlchemyModel.SendRequest(row.ID, AlchemyModel.StoveRequest.Take);
        else if (Model.IsStoveAlcheming((int)m_AlchemyType, out _)) SysNotifyMgr.Instance.ShowTip("AlchemingError");
        else if (!Model.IsAlchemyEnoughMaterial(row.ID, out var missing)) ItemTipUtility.Show(missing.id);
        else
        {
            DisplayAnimation(Model.GetMaterials(row.ID));
            AlchemyModel.SendRequest(row.ID, AlchemyModel.StoveRequest.Start, Batches);
            chosenBatches = null;
        }
    }

    /// <summary>Moves each material icon from its cell into the stove and shrinks it on the way.</summary>
    void DisplayAnimation(List<Item> materials)
    {
        const float flightSeconds = 0.7f, endScale = 0.4f;
        for (int i = 0; i < m_FlyIcons.Length; i++)
        {
            var icon = m_FlyIcons[i];
            icon.SetActive(i < materials.Count && i < m_AlchemyMaterials.Length);
            if (i >= materials.Count || i >= m_AlchemyMaterials.Length || ItemConfig.Get(materials[i].id) is not { } item) continue;
            icon.SetSprite(item.IconKey);
            (icon.At.Position, icon.At.Scale) = (m_AlchemyMaterials[i].At.Position, Vector3.One);
            PropertyAnimation.Move(icon.At, m_Mouth.At.LocalPosition, flightSeconds).OnCompleted(() => icon.SetActive(false));
            PropertyAnimation.Scale(icon.At, new(endScale), flightSeconds);
        }
    }
}

public class AlchemyBasicDrugWin : AlchemyDrugWin
{
    protected override AlchemyType m_AlchemyType => AlchemyType.Normal;

    protected override void OnAfterOpen() => ShowHint();
    protected override void OnPreClose() => AlchemyHints.RemoveHints();
    protected override void OnRefreshed() { if (windowState == WindowState.Opened) ShowHint(); }

    static void ShowHint() => AlchemyHints.ShowForRecipe(Model.selectAlchemy);
}

public class AlchemyFairyDrugWin : AlchemyDrugWin { protected override AlchemyType m_AlchemyType => AlchemyType.Fairy; }

/// <summary>One recipe in the list, with its current state.</summary>
public class AlchemyRecipeCell : CellView
{
    ItemCell m_Item;
    Label m_AlchemyName, m_Below;
    TreeObject m_ContainerSelect;
    RedpointBehaviour m_Redpoint;

    static AlchemyModel Model => AlchemyModel.Instance;

    public void Display(int recipe)
    {
        if (AlchemyConfig.Get(recipe) is not { } row) return;
        m_Item.Init(new ItemCellModel(row.AlchemItemID, true));
        m_Item.button.SetListener(() => Model.selectAlchemy = recipe);
        bool isLearned = Model.IsGraspRecipe(recipe);
        m_AlchemyName.Write(row.AlchemName, UIHelper.GetUIColor(isLearned ? TextColType.White : TextColType.Gray, true));
        m_Below.Text = GetStateText(row, isLearned);
        m_ContainerSelect.Active = Model.selectAlchemy == recipe;
        m_Redpoint.redpointId = Model.GetAlchemyRedpointId(recipe);
        Get<PressButton>().SetListener(() => Model.selectAlchemy = recipe);
    }

    static string GetStateText(AlchemyConfig row, bool isLearned)
    {
        if (!isLearned) return Model.TryLearn(row.ID, out int error) ? Language.Get("Alchemy_CanLearn")
            : error == AlchemyModel.StoveLevelTooLow ? Language.Get("Alchemy_FromStove", row.LearnNeedAlchemLV) : Language.Get("Alchemy_Unknown");
        return Model.GetStoveState(row.ID) switch
        {
            AlchemyModel.Brewing => Language.Get("Alchemy_Busy"),
            AlchemyModel.Done => Language.Get("Alchemy_Done"),
            _ => Model.GetCanAlchemyCount(row.ID) is > 0 and var times ? Language.Get("Alchemy_Enough", times) : Language.Get("Alchemy_Lacks"),
        };
    }
}

/// <summary>One material of the selected recipe, with the count held and needed.</summary>
public class AlchemyMaterial : Component
{
    ItemCell m_Item;
    Label m_Count;

    public void Display(int item, int need)
    {
        int held = AlchemyModel.GetHeldCount(item);
        m_Item.Init(new ItemCellModel(item, true));
        m_Item.button.SetListener(() => ItemTipUtility.Show(item));
        m_Count.Write($"{held} / {need}", UIHelper.GetUIColor(held >= need ? TextColType.Green : TextColType.Red, true));
    }
}
