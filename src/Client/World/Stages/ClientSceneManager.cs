/// <summary>
/// The parts of a map that the client plays by itself. A quest may bind one of the map's rooms: then the monsters of its events
/// come, and the server is only told how many fell.
/// </summary>
public partial class ClientSceneManager : Singleton<ClientSceneManager>
{
    /// <summary>What the server counts besides fallen monsters: the hero left a room, or has taken what lay there.</summary>
    const uint LeftRoom = 10000, PickedUp = 10001;
    const int StateOver = 2;

    readonly Dictionary<int, TriggerHandler> triggers = [];
    readonly Dictionary<int, IEventHandler> events = [];
    readonly Dictionary<int, List<GActor>> eventActors = [];
    /// <summary>Rooms by the quests that opened them. They outlive the map: quests are told before it is loaded.</summary>
    readonly Dictionary<int, int> bindings = [];

    /// <summary>New players' fights are played by the client.</summary>
    public bool IsClientFightMode { get; private set; }
    /// <summary>Where somebody last fell.</summary>
    public Vector3 lastDeadPos { get; set; }
    /// <summary>Something lies there that the hero has to take before he goes on.</summary>
    public bool isWaitPickup { get; private set; }

    static void Count(uint what) => GameNetSystem.Instance.SendInfo(new CA225_tagCMClientTaskCount { CountID = what });

    /// <summary>Some of a quest's values steer the scene.</summary>
    public void Handle_0820(H0820_tagMissionDict value)
    {
        var (quest, number) = ((int)value.MissionID, (int)value.DictValue);
        switch (value.DictKey)
        {
            case "gonpc": MapTransferUtility.Instance.MoveToNPC(number, 0, false); break;
            case "riggerID" when number != 0:
                bindings[quest] = number;
                StartTrigger(number);
                break;
            case "riggerID": EndTriggers(static _ => true); break;
            case "state" when number > StateOver: EndTriggers(one => one == quest); break;
            case "xinshou": SetFightMode(number != 0); break;
        }
    }

    internal void SetFightMode(bool on)
    {
        bool was = IsClientFightMode;
        IsClientFightMode = on;
        if (on) FakePlayerManager.Instance.UnInit(); else if (was) Count(LeftRoom);
    }

    /// <summary>Another player's prologue is nothing to this one.</summary>
    internal void ForgetFightMode() => IsClientFightMode = false;

    /// <summary>The monsters come at once, wherever the hero is.</summary>
    void StartTrigger(int id)
    {
        if (mapData is not { } map || triggers.ContainsKey(id) || Array.Find(map.triggers, one => one.id == id) is not { } room) return;
        triggers[id] = new(room);
        foreach (int number in room.evevntIDs)
            if (!events.ContainsKey(number) && map.eventDict.GetValueOrDefault(number) is { type: Brindle.Evt.E_EventType.Enemy } told)
            {
                events[number] = new EventRefreshNPCHandler();
                events[number].Init(told);
            }
    }

    void EndTriggers(Func<int, bool> ofQuest)
    {
        foreach (var (quest, room) in bindings.Where(one => ofQuest(one.Key)).ToArray())
        {
            bindings.Remove(quest);
            if (!triggers.Remove(room)) continue;
            foreach (int number in Array.Find(mapData?.triggers ?? [], one => one.id == room)?.evevntIDs ?? []) EndEvent(number);
        }
    }

    void EndEvent(int number)
    {
        if (events.Remove(number, out var running)) running.UnInit();
        if (!eventActors.Remove(number, out var actors)) return;
        foreach (var one in actors)
            if (!one.ActorInfo.serverDie)
            {
                GAMgr.Instance.ServerDie(one.ServerInstID);
                GAMgr.Instance.Release(one);
            }
    }

    /// <summary>After a new login the server tells of all quests anew.</summary>
    public void ReConnectClear()
    {
        EndTriggers(static _ => true);
        bindings.Clear();
    }

    void BeginRooms()
    {
        TriggerHandler.OnExit += OnLeaveRoom;
        foreach (int room in bindings.Values.ToArray()) StartTrigger(room);
    }

    void EndRooms()
    {
        TriggerHandler.OnExit -= OnLeaveRoom;
        foreach (var running in events.Values) running.UnInit();
        triggers.Clear();
        events.Clear();
        eventActors.Clear();
        isWaitPickup = false;
    }

    static readonly Func<IEventHandler, bool> over = static running => running.IsCompelete();

    void OnLeaveRoom(int id) { if (triggers.ContainsKey(id)) Count(LeftRoom); }

    void UpdateRooms()
    {
        foreach (var room in triggers.Values) room.Update();
        foreach (var running in events.Values) running.Update();
        while (events.Count > 0 && events.Values.FirstOrDefault(over) is { } done)
        {
            done.UnInit();
            events.Remove(done.GetEventID());
        }
        if (!isWaitPickup || ClientDropItemUtility.AnyLies) return;
        isWaitPickup = false;
        Count(PickedUp);
    }

    /// <summary>Something fell where a quest's room is open: the hero goes on when he has it.</summary>
    internal void AwaitPickup() { if (triggers.Count > 0) isWaitPickup = true; }

    public void NpcBorn(int eventID, GActor actor)
    {
        if (!eventActors.TryGetValue(eventID, out var there)) eventActors[eventID] = there = [];
        if (!there.Contains(actor)) there.Add(actor);
        DebugEx.LogFormat("= 为事件: {0} 增加Npc: {1}", eventID, actor.ServerInstID);
    }

    /// <summary>The event that called him is a step further.</summary>
    public void NpcDead(int eventID, GActor? npc, int npcID)
    {
        if (eventID < 0 || npc is null) return;
        if (events.GetValueOrDefault(eventID) is EventRefreshNPCHandler running) running.NpcDead(npcID);
        eventActors.GetValueOrDefault(eventID)?.Remove(npc);
        lastDeadPos = npc.Pos;
    }
}
