namespace Vexal.UI;

/// <summary>Window during a guild war, with a tab for the state of both sides and one for the ranking of the players.</summary>
public class DungeonFairyLeagueMissionWin : Window
{
    PressButton m_ResourceBtn, m_IntegralRankBtn;
    Label m_ResourceBtnTxt, m_IntegralRankBtnTxt;
    TreeObject m_ContainerLeagueResource, m_ContainerIntegral;

    protected override void AddListeners()
    {
        m_ResourceBtn.AddListener(OnResource);
        m_IntegralRankBtn.AddListener(OnIntegral);
    }

    protected override void OnPreOpen() => OnResource();

    void OnResource() => ShowTab(resource: true);
    void OnIntegral() => ShowTab(resource: false);

    void ShowTab(bool resource)
    {
        m_ContainerLeagueResource.Active = resource;
        m_ContainerIntegral.Active = !resource;
        (m_ResourceBtnTxt.Colour, m_IntegralRankBtnTxt.Colour) =
            (Theme.Colour(resource ? "goldHi" : "dim"), Theme.Colour(resource ? "dim" : "goldHi"));
    }
}

/// <summary>Labels with the resources of one side.</summary>
public class CampResource : Component
{
    public FairyCampType campType;
    public Label m_SpeedTxt, m_ResourceTxt, m_MemberCntTxt, m_CrystalCntTxt, m_BuffCntTxt, m_AttrPromoteTxt;
}

/// <summary>Resources of both sides; the hero's own side is shown first.</summary>
public class FairyLeagueDungeonResourceBehaviour : Component
{
    const float Percent = 100;

    CampResource[] campRes = [];

    static FairyLeagueModel Model => FairyLeagueModel.Instance;

    protected override void OnEnabled()
    {
        Model.UpdateFairyWarHelpEvent += UpdateMissionEvent;
        UpdateMissionEvent();
    }

    protected override void OnDisabled() => Model.UpdateFairyWarHelpEvent -= UpdateMissionEvent;

    public void UpdateMissionEvent()
    {
        foreach (var (i, side) in (Model.fairyLeagueHelp.fairyWarHelpInfos ?? []).Index())
            if (Array.Find(campRes, one => (int)one.campType == i + 1) is { } panel) Show(panel, i + 1, side);
    }

    static void Show(CampResource panel, int camp, FairyWarHelpInfo side)
    {
        bool isOwnSide = camp == PlayerDatas.Instance.baseData.faction;
        if (isOwnSide) panel.At.MoveFirst();
        string GetLabel(string key) => Language.Get("FamilyMatch" + key);
        panel.m_ResourceTxt.Text =
            $"{GetLabel(isOwnSide ? "OurResources" : "EnimyResources")}{(int)side.ResPoint}/{Model.Rules.fairyWarResUpperLimit}";
        panel.m_MemberCntTxt.Text = $"{GetLabel("NumOfPeople")}{side.MemCount}";
        panel.m_CrystalCntTxt.Text = $"{GetLabel("Resources")}{Model.fairyLeagueHelp.fairyWarCrystalDict.GetValueOrDefault(camp)?.Length ?? 0}";
        panel.m_BuffCntTxt.Text = $"{GetLabel("BuffResources")}{side.BuffResPoint}";
        float attackBonus = GetAttributeBonus(camp, side) / Percent;
        panel.m_AttrPromoteTxt.SetActive(attackBonus > 0);
        panel.m_AttrPromoteTxt.Text = Language.Get("FamilyMatchAttUp", attackBonus);
        panel.m_SpeedTxt.SetActive(side.BuffResPointPer > 0);
        panel.m_SpeedTxt.Text = Language.Get("FamilyMatchBuffAccelerate", side.BuffResPointPer / (int)Percent);
    }

    /// <summary>
    /// Attribute bonus of a side in hundredths of a percent. It gets one against a guild on a winning streak, and one from pickups.
    /// </summary>
    static float GetAttributeBonus(int camp, FairyWarHelpInfo side)
    {
        int streak = Model.fairyLeagueHelp.GetOpponentStreak(camp);
        bool hasStreakBonus = streak > 0 && (Model.fairyLeagueSession == 1 || Model.BattleChampion());
        return GetIncrease(hasStreakBonus ? FairyLeagueModel.GetBuffAtLevel(KingFairyModel.Instance.multipleWinBuffTypeId, streak) : null)
            + GetIncrease(side.BuffAttrLV > 0 ? FairyLeagueModel.GetRandomAttrBuff(side.BuffAttrLV) : null);
    }

    /// <summary>The first effect value of such a skill is the attribute's id, the second the increase.</summary>
    static float GetIncrease(SkillConfig? skill) => skill?.EffectValue12 ?? 0;
}

/// <summary>Ranking of the players in the current battle. The reward for the hero's own place is shown below.</summary>
public class DungeonIntegralRankBehaviour : Component
{
    ScrollerController scrollerController;
    Label m_SelfRankTxt, m_SelfNameTxt, m_SelfIntegralTxt;
    AwardItemUI m_AwardItem;

    static FairyLeagueModel Model => FairyLeagueModel.Instance;

    protected override void OnCreated() => scrollerController.OnRefreshCell += static (_, cell) => ((IntegralRankCell)cell).Show();

    protected override void OnEnabled()
    {
        Model.UpdateWarRankEvent += RefreshRank;
        RefreshRank();
    }

    protected override void OnDisabled() => Model.UpdateWarRankEvent -= RefreshRank;

    public void RefreshRank()
    {
        scrollerController.Refresh();
        for (int i = 0; i < Model.fairyLeagueResults.Count; i++) scrollerController.AddCell(ScrollerDataType.Header, i);
        scrollerController.Restart();
        RefreshSelf();
    }

    public void RefreshSelf()
    {
        int place = Model.fairyLeagueResults.FindIndex(static one => one.PlayerId == PlayerDatas.Instance.PlayerId) + 1;
        m_SelfRankTxt.Text = place == 0 ? Language.Get("FamilyMatchUnBeOnList") : $"{place}";
        m_SelfIntegralTxt.Text = $"{(place == 0 ? 0 : Model.fairyLeagueResults[place - 1].Integral)}";
        m_SelfNameTxt.Text = PlayerDatas.Instance.baseData.PlayerName;
        if (Model.Rules.GetPlayerAward(place, Model.fairyLeagueGroupId) is { } gift) m_AwardItem.Init(gift.id, gift.count, gift.bind);
    }
}

/// <summary>One player of the ranking, in the colour of his side.</summary>
public class IntegralRankCell : CellView
{
    Label m_RankTxt, m_NameTxt, m_IntegralTxt;

    internal void Show()
    {
        if (FairyLeagueModel.Instance.fairyLeagueResults.ElementAtOrDefault(index) is not { PlayerName: not null } line) return;
        (m_RankTxt.Text, m_NameTxt.Text, m_IntegralTxt.Text) = ($"{index + 1}", line.PlayerName, $"{line.Integral}");
        m_NameTxt.Colour = Theme.Colour(line.Faction == (int)FairyCampType.Blue ? "sky" : "red");
    }
}
