namespace Vexal.UI;

/// <summary>Details of the selected incident: NPC, conditions, rewards, and the buttons to start it.</summary>
public class HazyRegionIncidentPanel : Component
{
    const double HelpCallSeconds = 10;

    ModelView m_Figure;
    Label m_Name, m_Kind, m_Words, m_Energy, m_Condition, m_GoText;
    RewardPreviewGroup m_Rewards;
    PressButton m_Go, m_Help, m_Team;

    int id, shownNpc;
    static double nextHelpCall;

    static HazyRegionModel Model => HazyRegionModel.Instance;

    public void Display(int id)
    {
        this.id = id;
        if (HazyRegionConfig.Get(id) is not { } row || !Model.TryGetIncident(id, out var incident)) return;
        bool isDone = incident.state == HazyRegionModel.IncidentState.Complete;
        m_Name.Text = row.name;
        m_Kind.Text = Language.Get($"Hazy_Kind_{row.incidentType}");
        m_Words.Text = DungeonConfig.Get(DungeonModel.Instance.GetDungeonId(row.dungeonId, row.lineId))?.Description
            ?? Language.Get("Hazy_Guest");
        m_Energy.Text = Language.Get("Hazy_Takes", row.energy);
        ShowCondition(row);
        m_Rewards.Display(row.rewards);
        m_GoText.Text = Language.Get(isDone ? "Hazy_Done" : "Hazy_Go");
        m_Go.Interactable = !isDone;
        m_Go.SetListener(StartIncident);
        bool isTeamIncident = row.incidentType == HazyRegionConfig.Team && !isDone;
        m_Help.SetActive(isTeamIncident);
        m_Team.SetActive(isTeamIncident);
        m_Help.SetListener(CallForHelp);
        m_Team.SetListener(() => GroupDungeonChallengeProcessor.Instance.GroupChallengeDungeon(row.dungeonId, row.lineId, false));
        if (row.incidentType == HazyRegionConfig.DemonKing)
            MapModel.Instance.RequestQueryMapLineState(row.dungeonId, [(byte)row.lineId], false);
        if (shownNpc != row.npcId) UI3DModelExhibition.Instance.ShowNPC(m_Figure, new() { npcId = shownNpc = row.npcId });
    }

    /// <summary>The part of the adventure's story that the hero will hear, or what he needs to hear it.</summary>
    void ShowCondition(HazyRegionConfig row)
    {
        bool hasCondition = Model.TryGetAdventure(row.id, out var adventureInfo) && row.ConditionType != 0;
        m_Condition.SetActive(hasCondition);
        if (!hasCondition) return;
        long heroValue = HazyRegionModel.GetHeroValue(row.ConditionType);
        bool isMet = heroValue >= adventureInfo.condition;
        object required = row.ConditionType == HazyRegionConfig.Realm ? UIHelper.GetNumberedRealm((int)adventureInfo.condition)
            : adventureInfo.condition;
        m_Condition.Text = isMet ? Language.Get("Hazy_StoryGoesOn", adventureInfo.gear)
            : Language.Get($"Hazy_Asks_{row.ConditionType}", heroValue, required, adventureInfo.gear);
        m_Condition.Colour = UIHelper.GetUIColor(isMet ? TextColType.Green : TextColType.Red, true);
    }

    protected override void OnDisabled() => shownNpc = 0;

    void StartIncident()
    {
        GA_Hero.startAutoHazyRegion = true;
        Model.SendGotoIncident(id);
    }

    void CallForHelp()
    {
        if (HazyRegionConfig.Get(id) is not { } row) return;
        if (PlayerDatas.Instance.baseData.FamilyId == 0) { SysNotifyMgr.Instance.ShowTip("DailyQuestwinUnionLimit"); return; }
        if (Clocks.ExactReal < nextHelpCall) return;
        nextHelpCall = Clocks.ExactReal + HelpCallSeconds;
        DungeonAssistModel.Instance.SendTeamAssist(row.dungeonId, row.lineId);
    }
}
