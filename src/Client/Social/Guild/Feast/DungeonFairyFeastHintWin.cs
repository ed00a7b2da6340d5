namespace Vexal.UI;

/// <summary>Panel during the guild feast: tasks, and the ranking of quiz answers.</summary>
public class DungeonFairyFeastHintWin : Window
{
    const int FeastTab = 0, RankingTab = 1;
    static readonly Tint selectedColour = Tint.Parse("#F6E2B0"), normalColour = Tint.Parse("#9FB4BE");

    PressButton m_FairyFeast, m_QuestionRank, m_OpenTransmit, m_GotoFeast;
    Label m_FairyFeastBtnTxt, m_QuestionRankBtnTxt, m_QuestionTime;
    DungeonTargetBehaviour m_TargetBehaviour;
    TreeObject m_ContainerHint, m_ContainerRank, m_ContainerQuestion;
    FairyFeastRankBehaviour[] m_RankBehaviours;
    FairyFeastRankBehaviour m_TopRank;
    int currentSelect;
    /// <summary>True while the hero is near the feast table.</summary>
    bool nearNpc;

    static DungeonModel Dungeons => DungeonModel.Instance;
    static int TableNpcId => FairyModel.Instance.fairyFeastDeskNpc;

    protected override void AddListeners()
    {
        m_FairyFeast.AddListener(() => Select(FeastTab));
        m_QuestionRank.AddListener(() => Select(RankingTab));
        m_OpenTransmit.AddListener(static () => WindowCenter.Instance.Open<FairyFeastTransmitListWin>());
        m_GotoFeast.AddListener(static () => MapTransferUtility.Instance.MoveToNPC(TableNpcId, 0, false));
    }

    protected override void OnPreOpen()
    {
        nearNpc = false;
        Select(FeastTab);
        Dungeons.updateMissionEvent += OnMissionChanged;
        PrepareHandler.Instance.OnShowCollectIcon += OnNpcNear;
        PrepareHandler.Instance.OnHideCollectIcon += OnNpcFar;
        GlobalTimeEvent.Instance.secondEvent += DisplayQuestionTime;
        ShowButtons();
        DisplayQuestionTime();
    }

    protected override void OnPreClose()
    {
        Dungeons.updateMissionEvent -= OnMissionChanged;
        PrepareHandler.Instance.OnShowCollectIcon -= OnNpcNear;
        PrepareHandler.Instance.OnHideCollectIcon -= OnNpcFar;
        GlobalTimeEvent.Instance.secondEvent -= DisplayQuestionTime;
    }

    void OnMissionChanged()
    {
        if (currentSelect == RankingTab) DisplayRank();
        ShowButtons();
    }

    void OnNpcNear(uint sid, int npc) => SetNear(npc, true);
    void OnNpcFar(uint sid, int npc) => SetNear(npc, false);

    void SetNear(int npc, bool near)
    {
        if (npc != TableNpcId) return;
        nearNpc = near;
        ShowButtons();
    }

    void ShowButtons()
    {
        m_OpenTransmit.SetActive(Dungeons.mission.hasSit == 0 && !nearNpc);
        m_GotoFeast.SetActive(Dungeons.mission.hasCollect == 0 && !nearNpc);
    }

    void Select(int index)
    {
        currentSelect = index;
        m_FairyFeastBtnTxt.Colour = index == FeastTab ? selectedColour : normalColour;
        m_QuestionRankBtnTxt.Colour = index == RankingTab ? selectedColour : normalColour;
        m_TargetBehaviour.SetActive(index == FeastTab);
        (m_ContainerHint.Active, m_ContainerRank.Active) = (index == FeastTab, index == RankingTab);
        if (index == RankingTab) DisplayRank(); else m_TargetBehaviour.Init(FairyFeastModel.FeastMap, 0);
    }

    void DisplayRank()
    {
        var ranks = (Dungeons.mission.familyPartyRank ?? []).OrderBy(static one => one.rank).ToArray();
        for (int i = 0; i < m_RankBehaviours.Length; i++)
            if (i < ranks.Length) m_RankBehaviours[i].Display(UIHelper.FormatPlayerText(ranks[i].name), ranks[i].cnt);
            else m_RankBehaviours[i].Display(Language.Get("CeremoneyOutOfPrint"), 0);
        var top = Dungeons.mission.familyPartyTop;
        if (string.IsNullOrEmpty(top.name)) m_TopRank.Display(Language.Get("CeremoneyOutOfPrint"), 0);
        else m_TopRank.Display(UIHelper.FormatPlayerText(top.name), top.cnt);
    }

    void DisplayQuestionTime()
    {
        var now = TimeUtility.ServerNow;
        var left = FairyFeastModel.Instance.TryGetQuestionTime(out var hours)
            ? now.Date.AddMinutes(hours.Value.BeginMinute) - now : default;
        m_ContainerQuestion.Active = left > default(TimeSpan);
        if (left > default(TimeSpan))
            m_QuestionTime.Text = Language.Get("FairyFeastQuestionTime", TimeUtility.SecondsToDHMSCHS((int)Math.Ceiling(left.TotalSeconds)));
    }
}

public class FairyFeastRankBehaviour : Component
{
    Label m_RankName, m_QuestCount;

    public void Display(string name, int count) =>
        (m_RankName.Text, m_QuestCount.Text) = (name, count < 1 ? "" : Language.Get("FairyQuestCount", count));
}
