/*
 * Shows titles in tabs and lets the player wear one, take it off or go where it is earned. The
 * window and its cells share state through TitleModel: roleTitleList holds the ids in display
 * order and presentSelectTitle the highlighted one. Show fills the list before it adds cells,
 * because each cell finds its title by its index in that list. Wearing a title only sends a
 * request; the window redraws when the model raises OnRefreshGainTitle. The skill text is
 * formatted here for the details window too.
 */
namespace Vexal.UI;

/// <summary>Lists the hero's titles and those that he can still earn.</summary>
public class RoleTitle : Window
{
    PressButton? m_GetTitleBtn, m_ActivityTitleBtn, m_VipTitleBtn, m_AchieveTitleBtn, m_TitlePropertyBtn;
    ScrollerController m_Controller;
    Label m_TitleTip, m_Count;
    /// <summary>
    /// None matches no tab, so the first Show after opening counts as a change of tab and scrolls
    /// to the top.
    /// </summary>
    TitleType presentType = TitleType.None;

    static TitleModel Model => TitleModel.Instance;
    (PressButton? Tab, TitleType Type)[] Tabs =>
        [(m_GetTitleBtn, TitleType.Get), (m_ActivityTitleBtn, TitleType.Activity), (m_VipTitleBtn, TitleType.Vip),
            (m_AchieveTitleBtn, TitleType.Achivement)];

    protected override void AddListeners()
    {
        m_GetTitleBtn.AddListener(OnIsGetTitle);
        // Skips the first tab, which has its own handler because its list comes from the hero's
        // titles and not from a type in the table. The order in Tabs therefore matters.
        foreach (var (tab, type) in Tabs.Skip(1)) tab.AddListener(() => OnTitle(type));
        m_TitlePropertyBtn.AddListener(static () => WindowCenter.Instance.Open<TitleTotalGetWin>());
        if (m_Controller.IfAlive() is { } list) list.OnRefreshCell += static (_, cell) => (cell as RoleTitleCell)?.Display();
    }

    protected override void OnPreOpen()
    {
        // Subscribed before the request is sent, so that the answer finds the window listening.
        // OnAfterClose removes the handler again.
        Model.OnRefreshGainTitle += OnTitlesChanged;
        GameNetSystem.Instance.SendInfo(new C0335_tagCPlayerDienstgradRefresh());
        OnIsGetTitle();
    }

    protected override void OnAfterClose()
    {
        presentType = TitleType.None;
        Model.OnRefreshGainTitle -= OnTitlesChanged;
        // The marks for new titles are cleared only on closing, so these titles stay at the top
        // while the window is open.
        Model.SetTitlesGet();
    }

    void OnTitlesChanged()
    {
        // A gained or expired title changes which rows belong in the first tab, so that one is
        // rebuilt. The other tabs list every title of their type, so redrawing the cells is enough
        // and the order stays.
        if (presentType == TitleType.Get) OnIsGetTitle(); else RefreshCells();
    }

    void RefreshCells()
    {
        // Expired titles stay in the model's dictionary, so they are filtered out here: 5 entries
        // with 1 expired count as 4.
        m_Count.Write(Language.Get("Title_Count", Model.GetAllGainTitle().Keys.Count(Model.IsTitleGain), DienstgradConfig.GetKeys().Count));
        m_Controller.IfAlive()?.m_Scorller.RefreshVisible();
    }

    void OnIsGetTitle()
    {
        Show(TitleType.Get, Model.GetAllGainTitle().Keys.Where(Model.IsTitleGain));
        // Must follow Show, which fills the list that is tested here.
        m_TitleTip.SetActive(Model.roleTitleList.Count == 0);
    }

    void OnTitle(TitleType type)
    {
        if (type == presentType) return;
        m_TitleTip.SetActive(false);
        Show(type, DienstgradConfig.GetTitlesByType((int)type)?.Select(static row => row.ID) ?? []);
    }

    /// <summary>New titles first, then owned ones, then the rest in the order of the table.</summary>
    void Show(TitleType type, IEnumerable<int> titles)
    {
        // Compared before presentType is overwritten; a rebuild of the same tab then skips the
        // jump to the first row.
        bool isOtherTab = type != presentType;
        presentType = type;
        // True sorts before false in descending order. An owned title with order 1, a new one with
        // order 9 and an unearned one with order 0 come out as new, owned, unearned.
        int[] sorted = [.. titles.OrderByDescending(Model.IsNewGet).ThenByDescending(Model.IsTitleGain)
            .ThenBy(static id => DienstgradConfig.Get(id)?.order)];
        Model.roleTitleList.Clear();
        Model.roleTitleList.AddRange(sorted);
        if (sorted.Length > 0) Model.presentSelectTitle = sorted[0];
        foreach (var (tab, tabType) in Tabs)
            (tab.IfAlive() as ButtonEx)?.Owner.Get<Picture>().SetSprite(tabType == type ? "Title_TabRight" : "Title_TabDark");
        RefreshCells();
        if (m_Controller.IfAlive() is not { } list) return;
        list.Refresh();
        for (int i = 0; i < sorted.Length; i++) list.AddCell(ScrollerDataType.Normal, i, OnTitleItemClick);
        list.Restart();
        if (isOtherTab) list.JumpIndex(0);
    }

    void OnTitleItemClick(CellView cell)
    {
        // The index may come from a cell drawn for a longer list, so it is checked first.
        if (cell.index >= Model.roleTitleList.Count) return;
        // Set before the details window opens, because that window reads the selection in
        // OnPreOpen. The refresh afterwards moves the highlight.
        Model.presentSelectTitle = Model.roleTitleList[cell.index];
        WindowCenter.Instance.Open<TitleDetailsWin>();
        RefreshCells();
    }
}

/// <summary>A title in a list: its picture, its attributes, and a button to wear it or to go where it is earned.</summary>
public class RoleTitleCell : CellView
{
    const byte Wear = 1, TakeOff = 0;
    const int UnknownQuest = -1;

    Picture m_TitleIcon, m_BottomImg, m_TitleEquipImg;
    PressButton m_UseTitleBtn, m_TitleGetBtn;
    Label m_UseText, m_Gift, m_Below;
    UIRect m_ContainerNewGet;

    static TitleModel Model => TitleModel.Instance;

    public void Display()
    {
        if (index >= Model.roleTitleList.Count) return;
        int id = Model.roleTitleList[index];
        if (DienstgradConfig.Get(id) is not { } row) return;
        if (m_TitleIcon.IfAlive() is { } icon) UIFrame.Show(icon, row.Image);
        m_BottomImg.SetSprite(id == Model.presentSelectTitle ? "Title_RightWindow" : "Title_PopupWindow");
        // An expired title is still in the dictionary, so owned can be set while isValid is false.
        // When isValid is true, owned is not null, which the test of isEquiped below relies on.
        var (owned, isValid) = (Model.GetGainTitle(id), Model.IsTitleGain(id));
        m_Gift.Write(string.Join(", ",
            row.Attributes.Select(static gain => PlayerPropertyConfig.GetFullDescription(new Int2(gain.Property, gain.Value)))));
        m_Below.Write(UIHelper.ReplaceNewLine(row.Content).Split('\n')[0]);
        m_TitleEquipImg.SetActive(isValid && owned!.isEquiped);
        m_UseTitleBtn.SetActive(isValid);
        m_UseText.Write(Language.Get(owned is { isEquiped: true } ? "Title_TakeOff" : "Title_Wear"));
        m_UseTitleBtn.SetListener(() => OnTitleUseClick(index));
        m_TitleGetBtn.SetActive(!isValid && row.gotoId > 0);
        m_TitleGetBtn.SetListener(() => Goto(row));
        m_ContainerNewGet.SetActive(Model.IsNewGet(id));
    }

    public static void OnTitleUseClick(int index)
    {
        if (index >= Model.roleTitleList.Count) return;
        int id = Model.roleTitleList[index];
        // Checked again at the click, since the title may have expired after the cell was drawn.
        // The request then asks for the opposite of the current state, and isEquiped changes only
        // when the server answers.
        if (!Model.IsTitleGain(id)) return;
        GameNetSystem.Instance.SendInfo(new C0337_tagCPlayerChangeDienstgrad { GradID = (uint)id, State = Model.GetGainTitle(id)!.isEquiped ? TakeOff
            : Wear });
    }

    /// <summary>Leads to the place where the title is earned. Some titles need a certain main quest first.</summary>
    static void Goto(DienstgradConfig row)
    {
        // A missionId of 0 means that no quest is needed. Otherwise a quest in the unknown state
        // gives a tip in place of the jump.
        if (row.missionId > 0 && TaskModel.Instance.GetQuestState(row.missionId) == UnknownQuest)
        {
            // Two lookups: the quest's row gives a name, and that name finds the text to show. If
            // either row is missing, the tip gets an empty text.
            var quest = PyTaskConfig.Get(row.missionId) is { name: var name } ? TASKINFOConfig.Get(name)?.show_writing : null;
            SysNotifyMgr.Instance.ShowTip("RoleTitle_1", quest ?? "");
        }
        else WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)row.gotoId);
    }
}

/// <summary>A skill that a title gives.</summary>
public class TitleSkillCell : CellView
{
    Label m_SkillDescription;
    [Kept] string m_SkillNameColorHex = "f3a65c";

    /// <summary>
    /// The colour is given without "#", which is added here. An empty colour leaves out the tag,
    /// since the name would otherwise carry an empty colour value.
    /// </summary>
    internal static string FormatSkill(SkillConfig skill, string colour) =>
        (colour.Length > 0 ? $"<color=#{colour}>{skill.SkillName}：</color>" : skill.SkillName + "：") + skill.Description;

    public void Display(int skillId) { if (SkillConfig.Get(skillId) is { } skill) m_SkillDescription.Write(FormatSkill(skill, m_SkillNameColorHex)); }
}
