/// <summary>
/// Parts of a map that the client simulates for quests. A quest can open a room of the map. Then the monsters of its events appear, and the
/// server is only told what has been killed.
/// </summary>
public partial class ClientSceneManager : Singleton<ClientSceneManager>
{
    /// <summary>Values that the client reports besides killed monsters: the hero has left the room, or has picked up the drops.</summary>
    const uint LeftRoom = 10000, PickedUp = 10001;
    const int LastActiveState = 2;

    readonly Dictionary<int, TriggerHandler> triggers = [];
    readonly Dictionary<int, IEventHandler> events = [];
    readonly Dictionary<int, List<GActor>> eventActors = [];
    /// <summary>Room by quest id. It is kept during a map change, because the server sends quests before the map is loaded.</summary>
    readonly Dictionary<int, int> roomsByQuest = [];

    /// <summary>In the prologue the client simulates all fights.</summary>
    public bool IsClientFightMode { get; private set; }
    /// <summary>Where an NPC died last.</summary>
    public Vector3 lastDeadPos { get; set; }
    /// <summary>The hero must pick up drops before the quest continues.</summary>
    public bool isWaitPickup { get; private set; }

    static void ReportEvent(uint value) => GameNetSystem.Instance.SendInfo(new CA225_tagCMClientTaskCount { CountID = value });

    /// <summary>Some values of a quest control the scene.</summary>
    public void Handle_0820(H0820_tagMissionDict value)
    {
        var (quest, number) = ((int)value.MissionID, (int)value.DictValue);
        // These are the server's spellings. "riggerID" is a trigger, and "xinshou" means beginner.
        switch (value.DictKey)
        {
            case "gonpc": MapTransferUtility.Instance.MoveToNPC(number, 0, false); break;
            case "riggerID" when number != 0:
                roomsByQuest[quest] = number;
                StartTrigger(number);
                break;
            case "riggerID": EndTriggers(static _ => true); break;
            case "state" when number > LastActiveState: EndTriggers(one => one == quest); break;
            case "xinshou": SetFightMode(number != 0); break;
        }
    }

    internal void SetFightMode(bool on)
    {
        bool wasOn = IsClientFightMode;
        IsClientFightMode = on;
        if (on) FakePlayerManager.Instance.UnInit(); else if (wasOn) ReportEvent(LeftRoom);
    }

    /// <summary>Called when another account logs in. The mode belongs to the previous hero.</summary>
    internal void ForgetFightMode() => IsClientFightMode = false;

    /// <summary>Opens a room. Its monsters appear at once, wherever the hero is.</summary>
    void StartTrigger(int id)
    {
        if (mapData is not { } map || triggers.ContainsKey(id) || Array.Find(map.triggers, one => one.id == id) is not { } room) return;
        triggers[id] = new(room);
        foreach (int number in room.evevntIDs)
            if (!events.ContainsKey(number) && map.eventDict.GetValueOrDefault(number) is { type: Brindle.Evt.E_EventType.Enemy } eventData)
            {
                events[number] = new EventRefreshNPCHandler();
                events[number].Init(eventData);
            }
    }

    void EndTriggers(Func<int, bool> ofQuest)
    {
        foreach (var (quest, room) in roomsByQuest.Where(one => ofQuest(one.Key)).ToArray())
        {
            roomsByQuest.Remove(quest);
            if (!triggers.Remove(room)) continue;
            foreach (int number in Array.Find(mapData?.triggers ?? [], one => one.id == room)?.evevntIDs ?? []) EndEvent(number);
        }
    }

    void EndEvent(int number)
    {
        if (events.Remove(number, out var running)) running.UnInit();
        if (!eventActors.Remove(number, out var actors)) return;
        foreach (var actor in actors)
            if (!actor.ActorInfo.serverDie)
            {
                GAMgr.Instance.ServerDie(actor.ServerInstID);
                GAMgr.Instance.Release(actor);
            }
    }

    /// <summary>After a reconnect the server sends all quests again.</summary>
    public void ReConnectClear()
    {
        EndTriggers(static _ => true);
        roomsByQuest.Clear();
    }

    void StartQuestRooms()
    {
        TriggerHandler.OnExit += OnRoomLeft;
        foreach (int room in roomsByQuest.Values.ToArray()) StartTrigger(room);
    }

    void EndQuestRooms()
    {
        TriggerHandler.OnExit -= OnRoomLeft;
        foreach (var running in events.Values) running.UnInit();
        triggers.Clear();
        events.Clear();
        eventActors.Clear();
        isWaitPickup = false;
    }

    static readonly Func<IEventHandler, bool> isComplete = static running => running.IsCompelete();

    void OnRoomLeft(int id) { if (triggers.ContainsKey(id)) ReportEvent(LeftRoom); }

    void UpdateQuestRooms()
    {
        foreach (var room in triggers.Values) room.Update();
        foreach (var running in events.Values) running.Update();
        while (events.Count > 0 && events.Values.FirstOrDefault(isComplete) is { } done)
        {
            done.UnInit();
            events.Remove(done.GetEventID());
        }
        if (!isWaitPickup || ClientDropItemUtility.HasDrops) return;
        isWaitPickup = false;
        ReportEvent(PickedUp);
    }

    /// <summary>Called when drops appear. If a room is open, the quest waits until the hero has picked them up.</summary>
    internal void AwaitPickup() { if (triggers.Count > 0) isWaitPickup = true; }

    public void NpcBorn(int eventID, GActor actor)
    {
        if (!eventActors.TryGetValue(eventID, out var actors)) eventActors[eventID] = actors = [];
        if (!actors.Contains(actor)) actors.Add(actor);
        DebugEx.LogFormat("= 为事件: {0} 增加Npc: {1}", eventID, actor.ServerInstID);
    }

    /// <summary>Informs the event that has created the NPC.</summary>
    public void NpcDead(int eventID, GActor? npc, int npcID)
    {
        if (eventID < 0 || npc is null) return;
        if (events.GetValueOrDefault(eventID) is EventRefreshNPCHandler running) running.NpcDead(npcID);
        eventActors.GetValueOrDefault(eventID)?.Remove(npc);
        lastDeadPos = npc.Pos;
    }
}
