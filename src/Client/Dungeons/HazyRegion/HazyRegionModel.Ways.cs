namespace Vexal.UI;

// Entering and leaving the incidents.
public partial class HazyRegionModel
{
    const double ReopenDelay = 1;

    /// <summary>The adventure that the hero is visiting.</summary>
    public int processingIncidentId { get; private set; }
    /// <summary>Id of the adventure's dialogue. It also determines the NPC.</summary>
    public int adventureDialogueId { get; internal set; }

    /// <summary>The hero is in an incident's dungeon. When he is back on an open map, the region's window opens again.</summary>
    bool isInIncidentDungeon;

    public void SendGotoIncident(int id)
    {
        if (HazyRegionConfig.Get(id) is not { } row || !TryGetIncident(id, out var incident) || incident.state == IncidentState.Complete) return;
        if (CrossServerOneVsOneModel.Instance.IsMatching)
        {
            SysNotifyMgr.Instance.ShowTip("CrossMatching8", row.dungeonId);
            return;
        }
        if (row.incidentType != HazyRegionConfig.Adventure) SendGotoIncidentDungeon(row);
        else RequestAdventure(row, incident.state == IncidentState.UnStart);
    }

    /// <summary>Starts an adventure even if the hazy region isn't open. Called by scripts.</summary>
    public void StartAdventure(int id) { if (HazyRegionConfig.Get(id) is { } row) RequestAdventure(row, isNew: false); }

    void RequestAdventure(HazyRegionConfig row, bool isNew)
    {
        if (!AdventureStage.IsDownloaded) InGameDownLoad.Instance.TryDownLoad(InGameDownLoad.Dominant.Whole);
        else if (ClientDungeonStageUtility.CanEnterFromHere())
            ClientDungeonStageUtility.RequestStartClientDungeon(0, 0, (_, isAllowed) => { if (isAllowed) BeginAdventure(row, isNew); });
    }

    public void SendGotoIncidentDungeon(HazyRegionConfig row)
    {
        bool isClientOnly = row.dungeonType == HazyRegionConfig.ClientOnly
            || satisfyFakeOpen && row.incidentType is HazyRegionConfig.Grass or HazyRegionConfig.DemonKing;
        if (isClientOnly)
            ClientDungeonStageUtility.GotoNormalClientDungeon(ClientDungeonStageUtility.GetClientMapId(row.dungeonId), row.dungeonId, row.lineId);
        else if (row.dungeonType == HazyRegionConfig.CrossServer)
            GameNetSystem.Instance.SendInfo(new CC105_tagCMEnterCrossServer { DataMapID = (uint)row.dungeonId, LineID = (ushort)row.lineId });
        else Dungeons.SingleChallenge(row.dungeonId, row.lineId);
    }

    /// <summary>The hero's value for the condition of an adventure.</summary>
    internal static long GetHeroValue(int kind) => kind switch
    {
        HazyRegionConfig.Level => Hero.LV,
        HazyRegionConfig.Realm => Hero.realmLevel,
        HazyRegionConfig.Strength => Hero.FightPoint,
        HazyRegionConfig.Luck => PlayerDatas.Instance.extersion.luckValue,
        _ => 0,
    };

    void BeginAdventure(HazyRegionConfig row, bool isNew)
    {
        int part = TryGetAdventure(row.id, out var adventureInfo)
            ? HazyRegionConfig.ChooseStoryPart(adventureInfo.gear, GetHeroValue(row.ConditionType), adventureInfo.condition) : 0;
        if ((AdventureDialogueConfig.Get(row.lineId, part) ?? AdventureDialogueConfig.Get(row.lineId, 0)) is not { } dialogue)
        {
            LogBook.Error("Nobody waits in the incident {0}", row.id);
            ClientDungeonStageUtility.RequestExitClientDungeon();
            return;
        }
        (processingIncidentId, adventureDialogueId) = (row.id, dialogue.id);
        WindowCenter.Instance.CloseAll(WindowCenter.CloseAllIgnoreType.BaseAndCustom);
        AdventureStage.Enter();
        if (isNew) SendSwitchAdventureState(row.id, (int)IncidentState.Processing);
    }

    public int GetAdventureNpcId() => AdventureDialogueConfig.Get(adventureDialogueId)?.npcId ?? 0;

    void IntroduceAdventureNpc() => BossShowModel.Instance.Start(0, GetAdventureNpcId());

    public void StartAdventureDialogue()
    {
        WindowCenter.Instance.Close<MainInterfaceWin>();
        WindowCenter.Instance.Open<HazyRegionDialogueWin>();
    }

    /// <summary>Called after a reconnect. If the server doesn't allow the adventure to continue, the hero leaves it.</summary>
    internal static void ResumeAfterReconnect()
    {
        if (AdventureStage.IsInAdventureStage)
            ClientDungeonStageUtility.RequestStartClientDungeon(0, 0, static (_, isAllowed) =>
            {
                if (isAllowed) AdventureStage.Resume(); else AdventureStage.Exit();
            });
    }

    /// <summary>Called after each map change. Opens the region's window when the hero returns from an incident.</summary>
    void OnMapLoaded()
    {
        bool isOnOpenMap = !MapUtility.IsDungeon(Hero.MapID);
        if (isInIncidentDungeon && isOnOpenMap) ReopenWindowSoon();
        isInIncidentDungeon = !isOnOpenMap && IsIncidentDungeon();
    }

    void ReopenWindowSoon() => Clock.AlarmAfter(ReopenDelay, () =>
    {
        bool heroContinues = auto && HeroControl.Instance.IsAutoOn;
        if (playing && !heroContinues && HasIncidentsLeft && !MapUtility.IsDungeon(Hero.MapID) && !AdventureStage.IsInAdventureStage
            && !StageLoad.Instance.isLoading)
            WindowCenter.Instance.Open<HazyRegionFrameWin>();
    });
}
