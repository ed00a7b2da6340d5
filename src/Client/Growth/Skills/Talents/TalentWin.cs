namespace Vexal.UI;

/// <summary>The talents with one page for each series, and the details of the selected talent.</summary>
public partial class TalentWin : Window
{
    TalentSeriesBehaviour?[] m_TalentSeries = [];
    TalentTreeScriptable?[] m_TalentConfigs = [];
    UIRect m_ContainerSelect;
    PressButton m_TalentTypeSelect, m_ResetPoint, m_AddPoint;
    TreeObject m_AddPointDot;
    Label m_TalentType, m_TalentTitle, m_AddPointBtnText, m_SurplusPoint;
    float m_AutoSelectOffset = 62;
    ScrollArea m_Scroller;
    List<TalentSkillBehaviour> m_TalentSkills = [];
    List<Picture> m_Arrows = [];
    /// <summary>Talent points are only given back for a book, so a second press before the answer must not spend another one.</summary>
    readonly PriceChangeGuard pointGuard = new();

    static TalentModel Model => TalentModel.Instance;
    static int Job => PlayerDatas.Instance.baseData.Job;
    static bool HasResetBook => PackModel.Instance.GetItemCountByID(PackType.Item, Model.talentResetBook, true) > 0;
    /// <summary>The talent type that isn't shown.</summary>
    static int OtherType => Model.GetTalentType(Model.selectTalentType == Model.GetTalentType(0) ? 1 : 0);

    protected override void AddListeners()
    {
        m_TalentTypeSelect.AddListener(static () => { if (Model.talentTypeCount > 1) Model.selectTalentType = OtherType; });
        m_ResetPoint.AddListener(ResetPoint);
        m_AddPoint.AddListener(AddPoint);
    }

    protected override void OnPreOpen()
    {
        Model.selectSeries = 1;
        Model.selectTalentType = Model.GetTalentType(0);
        foreach (var series in m_TalentSeries) series.IfAlive()?.Display();
        DisplaySkills();
        DisplayTalentType();
        DisplaySelectSkill();
        DisplayTalentPoint();
        Model.selectTalentTypeEvnet += OnTypeChosen;
        Model.selectSeriesEvent += OnSeriesChosen;
        Model.selectSkillEvent += DisplaySelectSkill;
        Model.talentSkillUpdate += OnTalentUpdate;
        Model.talentPointUpdate += DisplayTalentPoint;
        PlayerDatas.Instance.playerDataRefreshEvent += OnPlayerDataRefresh;
        PlayerSkillDatas.OnRefreshSkill += DisplayConditions;
    }

    protected override void OnPreClose()
    {
        Model.selectTalentTypeEvnet -= OnTypeChosen;
        Model.selectSeriesEvent -= OnSeriesChosen;
        Model.selectSkillEvent -= DisplaySelectSkill;
        Model.talentSkillUpdate -= OnTalentUpdate;
        Model.talentPointUpdate -= DisplayTalentPoint;
        PlayerDatas.Instance.playerDataRefreshEvent -= OnPlayerDataRefresh;
        PlayerSkillDatas.OnRefreshSkill -= DisplayConditions;
        foreach (var series in m_TalentSeries) series.IfAlive()?.Dispose();
        foreach (var talent in m_TalentSkills) talent.Dispose();
    }

    void OnTypeChosen()
    {
        Model.selectSeries = 1;
        OnSeriesChosen();
        DisplayTalentType();
    }

    void OnSeriesChosen()
    {
        DisplaySkills();
        DisplaySelectSkill();
    }

    /// <summary>The selected talent's conditions may depend on any other talent.</summary>
    void OnTalentUpdate(int id)
    {
        pointGuard.OnAnswer();
        if (id == Model.selectSkill) DisplaySelectSkill(); else DisplayConditions();
        ShowSpentPoints();
    }

    void OnPlayerDataRefresh(PlayerDataType type)
    {
        if (type is PlayerDataType.STR or PlayerDataType.PNE or PlayerDataType.PHY or PlayerDataType.CON
            or (>= PlayerDataType.CDBPlayerRefresh_Mater and <= PlayerDataType.CDBPlayerRefresh_Earth)) DisplayConditions();
    }

    void DisplaySkills()
    {
        Model.TryGetTalents(Job, Model.selectTalentType, Model.selectSeries, out var known);
        List<int> talents = [.. (known ?? []).OrderBy(static id => TalentConfig.Get(id)?.order)];
        var page = Array.Find(m_TalentConfigs, static one => one.IfAlive()?.Belong(Job, Model.selectTalentType, Model.selectSeries) == true);
        if (page is not null) DisplayTalentLayout(page);
        Model.selectSkill = talents.FirstOrDefault();
        if (page is not null && m_Scroller.IfAlive() is { } view)
            view.VerticalPosition = page.GetPercentBySkillElement(0, view.Get<UIRect>()!.Height, m_AutoSelectOffset);
        foreach (var (index, button) in m_TalentSkills.Index())
        {
            button.SetActive(index < talents.Count);
            if (index < talents.Count) button.Display(talents[index]); else button.Dispose();
        }
        ShowSpentPoints();
    }

    void ShowSpentPoints() => m_TalentTitle.Write(Language.Get("Talent_Spent", Language.Get($"TalentSeries_{Model.selectSeries}"),
        Model.GetSeriesPoint(Model.selectTalentType, Model.selectSeries)));

    void DisplayTalentLayout(TalentTreeScriptable page)
    {
        if (m_Scroller.IfAlive()?.Content.IfAlive() is { } content) content.SizeDelta = page.contentSizeDelta;
        int known = Math.Min(page.skillCount, m_TalentSkills.Count);
        for (int i = 0; i < known; i++) m_TalentSkills[i].At.LocalPosition = page.GetTalentElement(i).position;
        for (int i = 0; i < m_Arrows.Count; i++)
        {
            m_Arrows[i].SetActive(i < page.arrowCount);
            if (i >= page.arrowCount) continue;
            var arrow = page.GetArrowElement(i);
            (m_Arrows[i].At.LocalPosition, m_Arrows[i].At.LocalAngles, m_Arrows[i].Rect.SizeDelta) =
                (arrow.position, arrow.rotation, arrow.sizeDelta);
            if (arrow.iconKey != "") m_Arrows[i].SetSprite(arrow.iconKey);
        }
    }

    void DisplayTalentType()
    {
        m_ContainerSelect.SetActive(Model.talentTypeCount > 1);
        if (Model.talentTypeCount > 1) m_TalentType.Write($"{Language.Get($"TalentBtnType_{OtherType}")}（{Model.GetTalentTypePoint(OtherType)}）");
    }

    void DisplayTalentPoint()
    {
        m_SurplusPoint.Write($"{Model.talentPoint}");
        m_ResetPoint.Owner.FindBelow<Label>(true).Write(HasResetBook ? Language.Get("Talent_ResetItem")
            : Language.Get("Talent_ResetPaid", Model.talentResetBookCost));
        ShowSpentPoints();
        DisplayAddPointDot();
    }

    void AddPoint()
    {
        int talent = Model.selectSkill;
        if (!Model.TryGetTalent(talent, out _)) return;
        if (!Model.SatisfyLevelUp(talent, out int error)) Model.ProcessLevelUpError(talent, error);
        else if (pointGuard.TryBeginWithoutPause()) GameNetSystem.Instance.SendInfo(new C0304_tagCAddSkillPoint { SkillID = (ushort)talent });
    }

    static void ResetPoint()
    {
        if (Model.GetAllTalentPoint() < 1) { SysNotifyMgr.Instance.ShowTip("NoNeedResetTalentPoint"); return; }
        var name = ItemConfig.Get(Model.talentResetBook)?.ItemName ?? "";
        if (HasResetBook)
            ConfirmCancel.ShowItemConfirm(Language.Get("TalentResetRequire", name), Model.talentResetBook, 1, Send);
        else
        {
            int price = Model.talentResetBookCost;
            var question = Language.Get("LackTalentBook", name, price);
            ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), question, ok => { if (ok && Diamonds.CanPay(price)) Send(); });
        }

        static void Send() => GameNetSystem.Instance.SendInfo(new CA550_tagCMResetMasterSkill());
    }
}
