using System.Text;

namespace Vexal.UI;

// What waits for the hero in the hazy region today, and the way into it.
public partial class HazyRegionModel
{
    const byte AdventureReward = 27;

    public enum IncidentState { UnStart = 1, Processing, Complete }

    public struct Incident
    {
        public IncidentState state;
        /// <summary>How far the hero has come with an adventure, and the value that it asks for.</summary>
        public int gear;
        public uint condition;
    }

    readonly SortedDictionary<int, Incident> incidents = [];

    /// <summary>The one that he visits.</summary>
    public int processingIncidentId { get; private set; }
    /// <summary>Who receives him in the adventure, and with which words.</summary>
    public int adventureDialogueId { get; private set; }

    public List<int> GetAllIncidents() => [.. incidents.Keys];
    public bool IsAllIncidentComplete() => incidents.Values.All(static one => one.state == IncidentState.Complete);
    public bool TryGetIncident(int id, out Incident incident) => incidents.TryGetValue(id, out incident);

    void KeepIncidents(HA306_tagMCFairyDomainInfo record)
    {
        if (record.IsAll == 1) incidents.Clear();
        foreach (var one in record.InfoList ?? []) incidents[one.EventID] = incidents.GetValueOrDefault(one.EventID) with { state = (IncidentState)one.EventState };
    }

    void KeepAdventures(HA307_tagMCFairyAdventuresInfo record)
    {
        foreach (var one in record.InfoList ?? [])
            incidents[one.EventID] = incidents.GetValueOrDefault(one.EventID) with { gear = one.Gear, condition = one.Condition };
    }

    public int GetIncidentId(int mapId, int lineId) => incidents.Keys.FirstOrDefault(id => HazyRegionConfig.Get(id) is { } row && (row.dungeonId, row.lineId) == (mapId, lineId));

    public bool HasIncidentByMapID(int mapId) =>
        incidents.Any(one => one.Value.state != IncidentState.Complete && HazyRegionConfig.Get(one.Key)?.dungeonId == mapId);

    public void SendGotoIncident(int id)
    {
        if (HazyRegionConfig.Get(id) is not { } row || !TryGetIncident(id, out var incident) || incident.state == IncidentState.Complete) return;
        processingIncidentId = id;
        if (row.incidentType == HazyRegionConfig.Adventure)
            ClientDungeonStageUtility.RequestStartClientDungeon(0, 0, (_, open) => { if (open) BeginAdventure(row, incident); });
        else if (row.incidentType == HazyRegionConfig.OwnDungeon) ClientDungeonStageUtility.GotoNormalClientDungeon(row.dungeonId, row.dungeonId, row.lineId);
    }

    void BeginAdventure(HazyRegionConfig row, Incident incident)
    {
        adventureDialogueId = (AdventureDialogueConfig.Get(row.lineId, incident.gear) ?? AdventureDialogueConfig.Get(row.lineId, 0))?.id ?? 0;
        WindowCenter.Instance.CloseAll(WindowCenter.CloseAllIgnoreType.BaseAndCustom);
        PlayerDatas.Instance.hero?.StopAll();
        AdventureStage.Enter();
        if (incident.state == IncidentState.UnStart) SendSwitchAdventureState(row.id, (int)IncidentState.Processing);
    }

    public int GetAdventureNpcId() => AdventureDialogueConfig.Get(adventureDialogueId)?.npcId ?? 0;

    public void StartAdventureDialogue()
    {
        WindowCenter.Instance.Close<MainInterfaceWin>();
        WindowCenter.Instance.Open<HazyRegionDialogueWin>();
    }

    public void SendSwitchAdventureState(int incidentId, int state)
    {
        var text = state.ToString();
        GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward
        {
            RewardType = AdventureReward, DataEx = (uint)incidentId, DataExStr = text, DataExStrLen = (byte)Encoding.UTF8.GetByteCount(text),
        });
    }

    /// <summary>The line was gone: the server opens the adventure again, or the hero leaves it.</summary>
    internal static void GoOnAfterLogin()
    {
        if (AdventureStage.IsInAdventureStage) ClientDungeonStageUtility.RequestStartClientDungeon(0, 0, static (_, open) => { if (!open) AdventureStage.Exit(); });
    }
}
