/// <summary>Whose side an actor is on, or what he is for.</summary>
public enum E_ActorGroup { User, Player, Enemy, Neutral, Collect, FuncNpc }

/// <summary>Makes, finds and lets go of everything that lives in the world. Whoever is gone waits until another of his kind is needed.</summary>
public partial class GAMgr : SingletonMonobehaviour<GAMgr>
{
    const uint FirstClientId = 1;

    readonly Dictionary<Type, Stack<GActor>> m_Free = [];
    readonly List<GActor> m_AllList = [];
    readonly Dictionary<uint, uint> m_Sid2Cid = [];
    readonly Dictionary<uint, GActor> m_Cid2GA = [];
    uint m_ClientId = FirstClientId;

    /// <summary>With the server's number of a player who appears, and of whoever the server declared dead.</summary>
    public event Action<uint>? OnGActorRequest, OnGActorServerDie;
    /// <summary>With the number in the NPC table of a fighter who appears or goes.</summary>
    public event Action<uint>? OnFightNpcRequest, OnFightNpcRelease;

    public List<GActor> GetAll() => m_AllList;
    /// <summary>Nobody any more, once the server has declared him dead.</summary>
    public GActor? GetBySID(uint serverInstID) => m_Sid2Cid.TryGetValue(serverInstID, out uint id) ? GetByCID(id) : null;
    public GActor? GetByCID(uint clientInstID) => m_Cid2GA.GetValueOrDefault(clientInstID);
    public uint GetCIDBySID(uint serverInstID) => m_Sid2Cid.GetValueOrDefault(serverInstID);

    /// <summary>The hero has the client's number 0.</summary>
    public T RequestPlayer<T>(uint serverInstID, E_ActorGroup group, GameNetPackBasic? package = null) where T : GActorPlayerBase, new()
    {
        var player = Request<T>(serverInstID, typeof(T) == typeof(GA_Hero) ? 0 : NextId(), group, package);
        Signals.RaiseEach(OnGActorRequest, serverInstID);
        return player;
    }

    /// <summary>A pet has the same number here as on the server.</summary>
    public T RequestNPCFight<T>(uint serverInstID, uint npcID, E_ActorGroup group, GameNetPackBasic package) where T : GActorNpcFight, new()
    {
        var npc = Request<T>(serverInstID, typeof(T) == typeof(GA_Pet) ? serverInstID : NextId(), group, package);
        Signals.RaiseEach(OnFightNpcRequest, npcID);
        return npc;
    }

    public T RequestNpcNoFight<T>(uint serverInstID, uint npcID, E_ActorGroup group, GameNetPackBasic package) where T : GActorNpcNoFight, new() =>
        Request<T>(serverInstID, NextId(), group, package);

    uint NextId() => ++m_ClientId;

    T Request<T>(uint serverInstID, uint clientInstID, E_ActorGroup group, GameNetPackBasic? package) where T : GActor, new()
    {
        var actor = m_Free.TryGetValue(typeof(T), out var free) && free.TryPop(out var idle) ? (T)idle : new T();
        actor.Init(serverInstID, clientInstID, group, package);
        m_AllList.Add(actor);
        m_Sid2Cid[serverInstID] = clientInstID;
        m_Cid2GA[clientInstID] = actor;
        return actor;
    }

    public void Release(GActor actor)
    {
        uint npc = (uint)((actor as GActorNpcFight)?.NpcConfig?.NPCID ?? 0);
        actor.UnInit();
        actor.Pos = Constants.Special_Hide_Position;
        if (!m_Free.TryGetValue(actor.GetType(), out var free)) m_Free[actor.GetType()] = free = [];
        if (free.Contains(actor)) DebugEx.LogWarningFormat("执行角色回收, 对象已在回收池里了...");
        else free.Push(actor);
        m_AllList.Remove(actor);
        m_Cid2GA.Remove(actor.ClientInstID);
        if (actor is GActorNpcFight) Signals.RaiseEach(OnFightNpcRelease, npc);
    }

    /// <summary>He still stands there and plays his death.</summary>
    public void ServerDie(uint serverInstID)
    {
        if (m_Sid2Cid.Remove(serverInstID)) Signals.RaiseEach(OnGActorServerDie, serverInstID);
    }

    /// <summary>The map changes: everybody goes but the hero.</summary>
    public void UnInit()
    {
        m_OffLineList.Clear();
        for (int i = m_AllList.Count - 1; i >= 0; i--)
        {
            var actor = m_AllList[i];
            if (actor.ServerInstID == PlayerDatas.Instance.PlayerId) continue;
            m_Sid2Cid.Remove(actor.ServerInstID);
            Release(actor);
        }
        m_ClientId = FirstClientId;
    }
}
