namespace Vexal.UI;

/// <summary>
/// Everything under one heading. Kinds stand left and unfold to their groups; where a group has several recipes, the player chooses among
/// what they make. What goes in stands around what comes out, and beside it how likely it is, what it costs and what happens when it fails.
/// </summary>
public abstract class ComposePage : Window
{
    const int Hundredths = 100, Sure = 10000, InRow = 3;

    ScrollerController m_Kinds, m_Choice;
    ComposeMatCell[] m_Materials = [];
    TreeObject[] m_Ways = [], m_Tied = [];
    ItemCell m_Made;
    Label m_Name, m_Kind, m_About, m_Rate, m_More, m_Fails, m_HelpName, m_Coins;
    TickBox m_Help;
    TreeObject m_Nothing, m_Pieces, m_Pattern, m_Well, m_HelpLine, m_CoinLine;
    PressButton m_Compose, m_All, m_PutIn;
    UIEffect m_Done, m_Failed;

    const int Composes = 69, NeverApart = 6;
    /// <summary>What cannot be taken apart again says so.</summary>
    Label? m_Dismantle;

    int kind, group;
    /// <summary>A deed or a link has led the player here.</summary>
    bool isSent;
    List<ItemCompoundConfig> recipes = [];

    protected abstract int Heading { get; }
    /// <summary>Which of several recipes the player was sent to.</summary>
    protected virtual ItemCompoundConfig? Wanted(List<ItemCompoundConfig> among) => null;

    static ComposeWinModel Model => ModelCenter.Instance.GetModel<ComposeWinModel>();
    static SelectEquipModel Picks => ModelCenter.Instance.GetModel<SelectEquipModel>();
    static ItemCompoundConfig? Recipe => Model.CurComposeModel;

    protected override void AddListeners()
    {
        m_Kinds.OnRefreshCell += (_, cell) =>
        {
            if (cell is ComposeFirstTypeCell one) one.Display(Heading, cell.index, cell.index == kind, Unfold);
            else (cell as ComposeSecondTypeCell)?.Display(Heading, kind, cell.index, cell.index == group, ChooseGroup);
        };
        m_Choice.OnRefreshCell += (_, cell) => (cell as EquipTypeLineCell)?.Refresh(recipes, Show);
        m_Compose.AddListener(() => Make(1));
        m_All.AddListener(() => { if (Recipe is { } recipe) Make(ComposeWinModel.Times(recipe)); });
        m_PutIn.AddListener(static () => Picks.PutInWhatFits());
        m_Help.SetListener(_ => TurnHelp());
        WhileOpen(Picks, nameof(SelectEquipModel.UpdateSelectItemsEvent), Draw);
        WhileOpen(ModelCenter.Instance.GetModel<PackModel>(), nameof(PackModel.refreshItemCountEvent), OnCount);
        WhileOpen(typeof(DTCA814_tagMCMakeItemAnswer), nameof(DTCA814_tagMCMakeItemAnswer.MakeItemAnswerEvent), OnComposeAnswer);
    }

    protected override void OnPreOpen()
    {
        isSent = Model.secondType != 0 || SuccessConfig.Get(AchievementGoto.guideAchievementId) is { Type: Composes };
        (kind, group) = Model.secondType != 0 ? (Model.secondType, Model.thirdType) : Default();
        Model.ResetJumpToModel();
        Picks.ClearSelectModel();
        DrawKinds();
        m_Kinds.JumpIndex(Math.Max(0, Model.KindsOf(Heading).IndexOf(kind)));
        ChooseGroup(group);
    }

    protected override void OnAfterOpen() { if (isSent && Recipe is { } recipe) ShowWhatIsNext(recipe); }

    /// <summary>He sees where to press, or hears what he lacks.</summary>
    void ShowWhatIsNext(ItemCompoundConfig recipe)
    {
        if (!ComposeWinModel.IsEnoughFixedMat(recipe)) ServerTipDetails.DisplayNormalTip(Language.Get("Compose101"));
        else if (!ComposeWinModel.IsEnoughMoney(recipe)) ServerTipDetails.DisplayNormalTip(Language.Get("Z1011"));
        else AchievementGuideEffectPool.Require(1, recipe.unfixedItemCount > 0 ? m_PutIn : m_Compose);
    }

    /// <summary>What he could make now, else the first of all.</summary>
    (int, int) Default()
    {
        var all = Model.KindsOf(Heading).SelectMany(second => Model.GroupsOf(Heading, second).Select(third => (second, third))).ToList();
        int ready = all.FindIndex(one =>
            Model.RecipesOf(Heading, one.second, one.third).Exists(static row => row.unfixedItemCount == 0 && ComposeWinModel.Times(row) > 0));
        return ready >= 0 ? all[ready] : all is [var (first, _), ..] ? (first, FirstGroup(first)) : default;
    }

    /// <summary>Gear has a group for each job.</summary>
    int FirstGroup(int second)
    {
        var groups = Model.GroupsOf(Heading, second);
        int job = PlayerDatas.Instance.baseData.Job;
        return Heading == ComposeWinModel.Gear && groups.Contains(job) ? job : groups.FirstOrDefault();
    }

    void DrawKinds()
    {
        m_Kinds.Refresh();
        foreach (int second in Model.KindsOf(Heading))
        {
            m_Kinds.AddCell(ScrollerDataType.Header, second);
            if (second != kind) continue;
            foreach (int third in Model.GroupsOf(Heading, second)) if (third != 0) m_Kinds.AddCell(ScrollerDataType.Normal, third);
        }
        m_Kinds.Restart();
    }

    /// <summary>A second press folds it again.</summary>
    void Unfold(int second)
    {
        kind = second == kind && Model.GroupsOf(Heading, second).Exists(static third => third != 0) ? 0 : second;
        DrawKinds();
        ChooseGroup(kind == 0 ? 0 : FirstGroup(kind));
    }

    void ChooseGroup(int third)
    {
        group = third;
        m_Kinds.m_Scorller.RefreshVisible();
        recipes = Model.RecipesOf(Heading, kind, group);
        if (recipes.Count == 1 || Wanted(recipes) is not null) { Show(Wanted(recipes) ?? recipes[0]); return; }
        Show(null);
        m_Choice.Refresh();
        for (int row = 0; row * InRow < recipes.Count; row++) m_Choice.AddCell(ScrollerDataType.Header, row);
        m_Choice.Restart();
    }

    void Show(ItemCompoundConfig? recipe)
    {
        Model.CurComposeModel = recipe;
        Picks.ClearSelectModel();
        m_Help.On = false;
        Draw();
    }

    void Draw()
    {
        m_Pattern.Active = m_Well.Active = Recipe is not null;
        m_Pieces.Active = Recipe is null && recipes.Count > 0;
        m_Nothing.Active = Recipe is null && recipes.Count == 0;
        if (Recipe is not { makeID: [var made, ..] } recipe || ItemConfig.Get(made) is not { } row) return;
        m_Made.Init(new ItemCellModel(made, true));
        m_Made.button.SetListener(() => ItemTipUtility.Show(made));
        m_Name.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor, true));
        m_Kind.Text = ComposeWinModel.IsTrailerByLevel(recipe) ? Language.Get("Compose_FromLevel", recipe.levelNeed)
            : recipe.secondTypeName == row.ItemName ? "" : recipe.secondTypeName;
        m_About.Text = recipe.helpDesc;
        m_Dismantle.SetActive(row.ItemColor == NeverApart);
        DrawMaterials(recipe);
        DrawTerms(recipe);
    }

    void DrawMaterials(ItemCompoundConfig recipe)
    {
        for (int i = 0; i < m_Materials.Length; i++)
        {
            int always = Array.IndexOf(recipe.itemDisplay, i + 1), free = Array.IndexOf(recipe.unfixedItemDisplay, i + 1);
            bool isThere = always >= 0 || free >= 0, lies = always >= 0 ? m_Materials[i].ShowFixed(recipe.itemID[always], recipe.itemCount[always])
                : free >= 0 && m_Materials[i].ShowFree(Picks.Picked.ElementAtOrDefault(free));
            m_Materials[i].SetActive(isThere);
            (m_Ways[i].Active, m_Tied[i].Active) = (isThere && !lies, lies);
        }
        m_PutIn.SetActive(Picks.Picked.Count < recipe.unfixedItemCount);
    }

    void DrawTerms(ItemCompoundConfig recipe)
    {
        static string Percent(int rate) => $"{rate / Hundredths}%";
        var help = ComposeWinModel.HelpOf(recipe);
        m_HelpLine.Active = help is not null;
        int more = m_Help.On && help is var (_, _, helps) ? helps : 0;
        if (help is var (item, count, _))
            m_HelpName.Text = Language.Get("Compose109", ItemConfig.Get(item)?.ItemName, ComposeWinModel.Held(item), count);
        m_Rate.Text = Percent(recipe.successRate);
        m_More.Text = more > 0 ? "+" + Percent(more) : "";
        m_Fails.SetActive(recipe.successRate + more < Sure);
        m_CoinLine.Active = recipe.money > 0;
        m_Coins.Write(ItemLogicUtility.Instance.OnChangeCoinsUnit((ulong)recipe.money),
            UIHelper.GetUIColor(ComposeWinModel.IsEnoughMoney(recipe) ? TextColType.Green : TextColType.Red, true));
        int times = ComposeWinModel.Times(recipe);
        m_All.SetActive(times > 1);
        if (m_All.Owner.Below<Label>(true) is { } words) words.Text = Language.Get("Compose_All", times);
    }

    void TurnHelp()
    {
        if (Recipe is { } recipe && ComposeWinModel.HelpOf(recipe) is var (item, count, _) && m_Help.On && ComposeWinModel.Held(item) < count)
        {
            m_Help.On = false;
            ServerTipDetails.DisplayNormalTip(Language.Get("Compose110", count, ItemConfig.Get(item)?.ItemName));
        }
        Draw();
    }

    void Make(int times) { if (Recipe is { } recipe) Model.SendComposeRequest(recipe, times, m_Help.On); }

    void OnCount(PackType pack, int grid, int item)
    {
        Picks.ForgetLost();
        Draw();
    }

    void OnComposeAnswer(HA814_tagMCMakeItemAnswer answer)
    {
        if (answer.MakeType != (byte)MakeType.ItemCompound) return;
        (answer.Result == 1 ? m_Done : m_Failed).Play();
        if (Heading is ComposeWinModel.Tickets or ComposeWinModel.Tools)
            ServerTipDetails.DisplayNormalTip(Language.Get(answer.Result == 1 ? "Compose102" : "Compose103"));
        Show(Recipe);
    }
}

public class ComposeToolsWin : ComposePage { protected override int Heading => ComposeWinModel.Tools; }

public class ComposeWingsWin : ComposePage { protected override int Heading => ComposeWinModel.Wings; }

public class ComposeTicketWin : ComposePage { protected override int Heading => ComposeWinModel.Tickets; }

public class ComposeDogzEquipWin : ComposePage { protected override int Heading => ComposeWinModel.BeastGear; }
