/// <summary>Side or role of an actor.</summary>
public enum E_ActorGroup { User, Player, Enemy, Neutral, Collect, FuncNpc }

/// <summary>Creates, finds and releases all actors of the world. Released actors are pooled by class.</summary>
public partial class GAMgr : SingletonMonobehaviour<GAMgr>
{
    const uint FirstClientId = 1, FirstSimulatedServerId = 900000;

    readonly IDFactory m_ClientId = new(FirstClientId), m_SimulateServerID = new(FirstSimulatedServerId);
    readonly Dictionary<E_ActorClassType, Stack<GActor>> m_Free = [];
    readonly Dictionary<E_ActorGroup, List<GActor>> m_Group = [];
    readonly Dictionary<E_ActorClassType, List<GActor>> m_Type = [];
    readonly List<GActor> m_AllList = [];
    readonly Dictionary<uint, uint> m_Sid2Cid = [];
    readonly Dictionary<uint, GActor> m_Cid2GA = [];

    /// <summary>Raised with the server id of a player who has appeared, and of an actor that the server has declared dead.</summary>
    public event Action<uint>? OnGActorRequest, OnGActorServerDie;
    /// <summary>Raised with the NPC id (from the table) of a fighter that has appeared or was released.</summary>
    public event Action<uint>? OnFightNpcRequest, OnFightNpcRelease;

    // Callers must not change these lists.
    public List<GActor> GetAll() => m_AllList;
    public List<GActor>? GetTypeList(E_ActorClassType type) => m_Type.GetValueOrDefault(type);
    public List<GActor>? GetGroupList(E_ActorGroup group) => m_Group.GetValueOrDefault(group);

    /// <summary>Returns null once the server has declared the actor dead.</summary>
    public GActor? GetBySID(uint serverInstID) => m_Sid2Cid.TryGetValue(serverInstID, out uint id) ? GetByCID(id) : null;
    public GActor? GetByCID(uint clientInstID) => m_Cid2GA.GetValueOrDefault(clientInstID);
    public uint GetCIDBySID(uint serverInstID) => m_Sid2Cid.GetValueOrDefault(serverInstID);

    /// <summary>The hero always has client id 0.</summary>
    public T RequestPlayer<T>(uint serverInstID, E_ActorGroup group, GameNetPackBasic? package = null) where T : GActorPlayerBase, new()
    {
        var player = GetFromPool<T>();
        player.Init(serverInstID, typeof(T) == typeof(GA_Hero) ? 0 : CreateClientId(), group, package);
        BuildManagerRelation(player);
        Signals.RaiseEach(OnGActorRequest, serverInstID);
        return player;
    }

    /// <summary>A pet has the same id on the client as on the server, unless that client id is already taken.</summary>
    public T RequestNPCFight<T>(uint serverInstID, uint npcID, E_ActorGroup group, GameNetPackBasic? package) where T : GActorNpcFight, new()
    {
        var npc = GetFromPool<T>();
        bool keepsServerId = typeof(T) == typeof(GA_Pet) && !m_Cid2GA.ContainsKey(serverInstID);
        npc.Init(serverInstID, keepsServerId ? serverInstID : CreateClientId(), group, package);
        BuildManagerRelation(npc);
        Signals.RaiseEach(OnFightNpcRequest, npcID);
        return npc;
    }

    public T RequestNpcNoFight<T>(uint serverInstID, uint npcID, E_ActorGroup group, GameNetPackBasic? package) where T : GActorNpcNoFight, new()
    {
        var npc = GetFromPool<T>();
        npc.Init(serverInstID, CreateClientId(), group, package);
        BuildManagerRelation(npc);
        return npc;
    }

    /// <summary>Creates a fighter that exists only on this client.</summary>
    public T ReqClntFightNpc<T>(uint npcID, E_ActorGroup group) where T : GActorNpcFight, new()
    {
        var npc = GetFromPool<T>();
        npc.InitNpcConfig((int)npcID);
        npc.Init(m_SimulateServerID.Request(), CreateClientId(), group, null);
        BuildManagerRelation(npc);
        return npc;
    }

    /// <summary>Creates a peaceful NPC that exists only on this client.</summary>
    public T ReqClntNoFightNpc<T>(uint npcID, E_ActorGroup group) where T : GActorNpcNoFight, new()
    {
        var npc = GetFromPool<T>();
        npc.InitNpcConfig((int)npcID);
        npc.Init(m_SimulateServerID.Request(), CreateClientId(), group, null);
        BuildManagerRelation(npc);
        return npc;
    }

    /// <summary>Creates a player who exists only on this client.</summary>
    public T ReqClntPlayer<T>(GActorPlayerBase.PlayerInfo info, E_ActorGroup group) where T : GActorPlayerBase, new()
    {
        var player = GetFromPool<T>();
        player.Init(m_SimulateServerID.Request(), CreateClientId(), info, group);
        BuildManagerRelation(player);
        return player;
    }

    /// <summary>Skips ids that are taken, because pets use their server id as client id.</summary>
    uint CreateClientId()
    {
        uint id = m_ClientId.Request();
        while (m_Cid2GA.ContainsKey(id)) id = m_ClientId.Request();
        return id;
    }

    T GetFromPool<T>() where T : GActor, new()
    {
        var type = ActorClass<T>.Type;
        var actor = m_Free.TryGetValue(type, out var free) && free.TryPop(out var idle) ? (T)idle : new T { ClassType = type };
        if (actor.Root is not { Owner.IsDestroyed: false } root) return actor;
        root.SetParent(null, true);
        root.Owner.KeepBetweenScenes();
        return actor;
    }

    void BuildManagerRelation(GActor actor)
    {
        GetOrAddList(m_Group, actor.Group).Add(actor);
        GetOrAddList(m_Type, actor.ClassType).Add(actor);
        m_AllList.Add(actor);
        m_Sid2Cid[actor.ServerInstID] = actor.ClientInstID;
        m_Cid2GA[actor.ClientInstID] = actor;
    }

    static List<GActor> GetOrAddList<T>(Dictionary<T, List<GActor>> lists, T key) where T : notnull =>
        lists.TryGetValue(key, out var list) ? list : lists[key] = [];

    public void Release(GActor actor)
    {
        uint npc = (uint)((actor as GActorNpcFight)?.NpcConfig?.NPCID ?? 0);
        bool isTeamOrGuildMember = actor is GA_Player && PlayerDatas.Instance.hero is { ActorInfo: var actorInfo }
            && (actorInfo.teamID == actor.ActorInfo.teamID || actorInfo.familyID == actor.ActorInfo.familyID);
        actor.UnInit();
        if (!m_Free.TryGetValue(actor.ClassType, out var free)) m_Free[actor.ClassType] = free = [];
        if (free.Contains(actor)) DebugEx.LogWarningFormat("执行角色回收, 对象已在回收池里了...");
        else free.Push(actor);
        actor.Pos = Constants.Special_Hide_Position;
        actor.Root?.SetParent(At, true);
        RemoveFromLists(actor);
        if (actor is GActorNpcFight) Signals.RaiseEach(OnFightNpcRelease, npc);
        if (isTeamOrGuildMember) OnPlayerSyncCountChange();
    }

    void RemoveFromLists(GActor actor)
    {
        m_Group.GetValueOrDefault(actor.Group)?.Remove(actor);
        m_Type.GetValueOrDefault(actor.ClassType)?.Remove(actor);
        m_AllList.Remove(actor);
        m_ReAdjustList.Remove(actor);
        if (GetByCID(actor.ClientInstID) == actor) m_Cid2GA.Remove(actor.ClientInstID);
    }

    [PublicApi] public void ReleaseAll() => ReleaseAllBut(static _ => false);

    internal void ReleaseAllBut(Func<GActor, bool> isKept)
    {
        for (int i = m_AllList.Count - 1; i >= 0; i--) if (i < m_AllList.Count && !isKept(m_AllList[i])) Release(m_AllList[i]);
    }

    /// <summary>The server has declared an actor dead. The actor stays in the scene until its death animation is over.</summary>
    public void ServerDie(uint serverInstID)
    {
        if (m_Sid2Cid.Remove(serverInstID)) Signals.RaiseEach(OnGActorServerDie, serverInstID);
    }

    /// <summary>Releases all actors but the hero when the map changes, and everything that refers to them.</summary>
    public void UnInit()
    {
        FlyObjectManager.Instance.ReleaseAll();
        PlayerSitHandler.Instance.Clear();
        m_OffLineList.Clear();
        uint heroId = PlayerDatas.Instance.PlayerId;
        ReleaseAllBut(one => one.ServerInstID == heroId);
        // Client ids start again at 1 on the next map, so an old entry would lead to the wrong actor.
        foreach (uint sid in m_Sid2Cid.Keys.Where(sid => sid != heroId).ToArray()) m_Sid2Cid.Remove(sid);
        ReleaseModels();
        m_ClientId.Clear();
        m_SimulateServerID.Clear();
    }
}
