namespace Vexal.UI;

/// <summary>The hero's titles, and those that he could earn.</summary>
public class RoleTitle : Window
{
    PressButton? m_GetTitleBtn, m_ActivityTitleBtn, m_VipTitleBtn, m_AchieveTitleBtn, m_TitlePropertyBtn, close;
    ScrollerController? m_Controller;
    Label? m_TitleTip, m_Count;
    TitleType presentType = TitleType.None;

    static TitleModel Model => ModelCenter.Instance.GetModel<TitleModel>();
    (PressButton? Tab, TitleType Type)[] Tabs =>
        [(m_GetTitleBtn, TitleType.Get), (m_ActivityTitleBtn, TitleType.Activity), (m_VipTitleBtn, TitleType.Vip),
            (m_AchieveTitleBtn, TitleType.Achivement)];

    protected override void AddListeners()
    {
        m_GetTitleBtn.AddListener(OnIsGetTitle);
        foreach (var (tab, type) in Tabs.Skip(1)) tab.AddListener(() => OnTitle(type));
        m_TitlePropertyBtn.AddListener(static () => WindowCenter.Instance.Open<TitleTotalGetWin>());
        close.AddListener(CloseClick);
        if (m_Controller.Live() is { } list) list.OnRefreshCell += static (_, cell) => (cell as RoleTitleCell)?.Display();
    }

    protected override void OnPreOpen()
    {
        Model.OnRefreshGainTitle += OnTitles;
        GameNetSystem.Instance.SendInfo(new C0335_tagCPlayerDienstgradRefresh());
        OnIsGetTitle();
        if (m_Controller.Live() is { } list) list.m_Scorller.Position = 0;
    }

    protected override void OnAfterClose()
    {
        presentType = TitleType.None;
        Model.OnRefreshGainTitle -= OnTitles;
        Model.SetTitlesGet();
    }

    void OnTitles()
    {
        if (presentType == TitleType.Get) OnIsGetTitle(); else RefreshCells();
    }

    void RefreshCells()
    {
        m_Count.Write(Language.Get("Title_Count", Model.GetAllGainTitle().Keys.Count(Model.IsTitleGain), DienstgradConfig.GetKeys().Count));
        m_Controller.Live()?.m_Scorller.RefreshVisible();
    }

    void OnIsGetTitle()
    {
        Show(TitleType.Get, Model.GetAllGainTitle().Keys.Where(Model.IsTitleGain));
        m_TitleTip.SetActive(Model.roleTitleList.Count == 0);
    }

    void OnTitle(TitleType type)
    {
        if (type == presentType) return;
        m_TitleTip.SetActive(false);
        Show(type, DienstgradConfig.GetTitlesByType((int)type)?.Select(static row => row.ID) ?? []);
    }

    /// <summary>New ones first, then those that he has, then by the order of the table.</summary>
    void Show(TitleType type, IEnumerable<int> titles)
    {
        presentType = type;
        int[] sorted = [.. titles.OrderByDescending(Model.IsNewGet).ThenByDescending(Model.IsTitleGain)
            .ThenBy(static id => DienstgradConfig.Get(id)?.order)];
        Model.roleTitleList.Clear();
        Model.roleTitleList.AddRange(sorted);
        if (sorted.Length > 0) Model.presentSelectTitle = sorted[0];
        foreach (var (tab, its) in Tabs) (tab.Live() as ButtonEx)?.Owner.Get<Picture>().SetSprite(its == type ? "Title_TabRight" : "Title_TabDark");
        RefreshCells();
        if (m_Controller.Live() is not { } list) return;
        list.Refresh();
        for (int i = 0; i < sorted.Length; i++) list.AddCell(ScrollerDataType.Normal, i, OnTitleItemClick);
        list.Restart();
    }

    void OnTitleItemClick(CellView cell)
    {
        if (cell.index >= Model.roleTitleList.Count) return;
        Model.presentSelectTitle = Model.roleTitleList[cell.index];
        WindowCenter.Instance.Open<TitleDetailsWin>();
        RefreshCells();
    }
}

/// <summary>A title in a list: its picture, what it gives, and what can be done with it.</summary>
public class RoleTitleCell : CellView
{
    const byte Wear = 1, TakeOff = 0;
    const int UnknownQuest = -1;

    Picture? m_TitleIcon, m_BottomImg, m_TitleEquipImg;
    PressButton? m_UseTitleBtn, m_TitleGetBtn;
    Label? m_UseText, m_Gift, m_Below;
    Box? m_ContainerNewGet;

    static TitleModel Model => ModelCenter.Instance.GetModel<TitleModel>();

    public void Display()
    {
        if (index >= Model.roleTitleList.Count) return;
        int id = Model.roleTitleList[index];
        if (DienstgradConfig.Get(id) is not { } row) return;
        if (m_TitleIcon.Live() is { } icon) UIFrame.Show(icon, row.Image);
        m_BottomImg.SetSprite(id == Model.presentSelectTitle ? "Title_RightWindow" : "Title_PopupWindow");
        var (owned, isValid) = (Model.GetGainTitle(id), Model.IsTitleGain(id));
        m_Gift.Write(string.Join(", ",
            row.Gives.Select(static gain => PlayerPropertyConfig.GetFullDescription(new Int2(gain.Property, gain.Value)))));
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
        if (!Model.IsTitleGain(id)) return;
        GameNetSystem.Instance.SendInfo(new C0337_tagCPlayerChangeDienstgrad { GradID = (uint)id, State = Model.GetGainTitle(id)!.isEquiped ? TakeOff
            : Wear });
    }

    /// <summary>The way to where it is earned; for some the story must have come that far.</summary>
    static void Goto(DienstgradConfig row)
    {
        if (row.missionId > 0 && ModelCenter.Instance.GetModel<TaskModel>().GetQuestState(row.missionId) == UnknownQuest)
        {
            var quest = PyTaskConfig.Get(row.missionId) is { name: var name } ? TASKINFOConfig.Get(name)?.show_writing : null;
            SysNotifyMgr.Instance.ShowTip("RoleTitle_1", quest ?? "");
        }
        else WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)row.gotoId);
    }
}

/// <summary>All about one title.</summary>
public class TitleDetailsWin : Window
{
    const float delay = 0.5f;

    PropertyBehaviour?[] m_Propertys = [];
    Label? m_TitleDescription, m_TitleTime, m_SkillDescription;
    Picture? m_TitleIcon;
    Box? m_ContainerSkill;
    PressButton? m_CloseBtn;
    [Kept] string m_SkillNameHexColor = "f3a65c";
    DienstgradConfig? titleConfig;
    float timer;

    static TitleModel Model => ModelCenter.Instance.GetModel<TitleModel>();

    protected override void AddListeners() => m_CloseBtn.AddListener(CloseClick);

    protected override void OnPreOpen()
    {
        titleConfig = DienstgradConfig.Get(Model.presentSelectTitle);
        if (titleConfig is not { } row) return;
        DisplayTitleTime(row);
        m_TitleIcon.SetSprite(row.Image);
        m_TitleDescription.Write(UIHelper.ReplaceNewLine(row.Content));
        var gives = row.Gives.ToArray();
        for (int i = 0; i < m_Propertys.Length; i++)
        {
            m_Propertys[i].SetActive(i < gives.Length);
            if (i < gives.Length) m_Propertys[i].Live()?.DisplayUpper(gives[i].Property, gives[i].Value);
        }
        m_ContainerSkill.SetActive(row.Skills is { Length: > 0 });
        if (row.Skills is [var first, ..] && SkillConfig.Get(first) is { } skill)
            m_SkillDescription.Write(TitleSkillCell.Line(skill, m_SkillNameHexColor));
    }

    protected override void LateUpdate()
    {
        timer += Clocks.Step;
        if (timer < delay || titleConfig is not { Prescription: > 0 } row) return;
        timer = 0;
        DisplayTitleTime(row);
    }

    void DisplayTitleTime(DienstgradConfig row)
    {
        bool isValid = Model.IsTitleGain(row.ID);
        int left = Model.GetTitleSurplusSeconds(row.ID);
        var text = !isValid ? Language.Get("L1057")
            : row.Prescription == 0 ? row.OutTimeDesc is { Length: > 0 } own ? own : Language.Get("L1058")
            : left > 0 ? TimeUtility.SecondsToTitleDHMS(left) + Language.Get("TitleCoolDown") : Language.Get("TitleOutTime");
        m_TitleTime.Write(text, UIHelper.GetUIColor(isValid && (row.Prescription == 0 || left > 0) ? TextColType.Green : TextColType.Red, true));
    }
}

/// <summary>What all titles of the hero give together.</summary>
public class TitleTotalGetWin : Window
{
    const float Unknown = 28, Above = 60;

    Label? m_TitleTotal, m_SkillText;
    PropertyBehaviour?[] m_Propertys = [];
    ScrollerController? m_Controller;
    Box? m_ContainerSkill;
    TreeObject? m_SkillTitle;
    PressButton? m_Close;
    [Kept] float skillContentMinSize = 80, skillContentMaxSize = 240;

    static TitleModel Model => ModelCenter.Instance.GetModel<TitleModel>();

    protected override void AddListeners()
    {
        m_Close.AddListener(CloseClick);
        if (m_Controller.Live() is not { } list) return;
        list.OnRefreshCell += static (_, cell) => (cell as TitleSkillCell)?.Display(cell.index);
        list.OnGetDynamicSize += OnGetDynamicSize;
    }

    protected override void OnPreOpen()
    {
        var titles = Model.GetAllGainTitle();
        m_TitleTotal.Write(Language.Get("L1086", titles.Count));
        DisplayProperties(titles.Keys);
        DisplaySkills([.. titles.Keys.SelectMany(static id => DienstgradConfig.Get(id)?.Skills ?? [])]);
    }

    void DisplayProperties(IEnumerable<int> titles)
    {
        var propertys = new OrderedDictionary<int, int>();
        foreach (int id in titles)
            if (DienstgradConfig.Get(id) is { LightType: { } types, LightAttribute: { } values } row && types.Length == values.Length)
                foreach (var (property, value) in row.Gives) propertys[property] = propertys.GetValueOrDefault(property) + value;
        for (int i = 0; i < m_Propertys.Length; i++)
        {
            m_Propertys[i].SetActive(i < propertys.Count);
            if (i < propertys.Count) m_Propertys[i].Live()?.Display(propertys.GetAt(i).Key, propertys.GetAt(i).Value);
        }
    }

    void DisplaySkills(int[] skills)
    {
        m_ContainerSkill.SetActive(skills.Length > 0);
        m_SkillTitle.Live()?.Active = skills.Length > 0;
        if (m_Controller.Live() is not { } list) return;
        list.Refresh();
        foreach (int skill in skills) list.AddCell(ScrollerDataType.Header, skill);
        if (skills.Length > 0 && m_ContainerSkill.Live() is { } room)
            room.SizeDelta = room.SizeDelta with { Y = Math.Clamp(skills.Sum(Height) + Above, skillContentMinSize, skillContentMaxSize) };
        list.Restart();
    }

    float Height(int skill) => SkillConfig.Get(skill) is { } row && m_SkillText.Live() is { } text ? text.HeightOf(TitleSkillCell.Line(row, ""))
        : Unknown;
    bool OnGetDynamicSize(ScrollerDataType type, int index, out float height)
    {
        height = Height(index);
        return true;
    }
}

/// <summary>A skill that a title brings.</summary>
public class TitleSkillCell : CellView
{
    Label? m_SkillDescription;
    [Kept] string m_SkillNameColorHex = "f3a65c";

    internal static string Line(SkillConfig skill, string colour) =>
        (colour.Length > 0 ? $"<color=#{colour}>{skill.SkillName}：</color>" : skill.SkillName + "：") + skill.Description;

    public void Display(int skillId) { if (SkillConfig.Get(skillId) is { } skill) m_SkillDescription.Write(Line(skill, m_SkillNameColorHex)); }
}
