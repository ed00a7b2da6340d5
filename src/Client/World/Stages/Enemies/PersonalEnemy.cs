/// <summary>
/// Enemies that the client moves, but whose health the server stores. Each is linked to an object on the server. The hero's attacks are reported
/// for that object, and the server's records for it are applied to the client's enemy.
/// </summary>
public static partial class PersonalEnemy
{
    const int Monster = 23;
    const uint PlayerSpeed = 150;

    /// <summary>A requested enemy that hasn't appeared yet. The server answers requests for the same NPC in their order.</summary>
    record struct PendingEnemy(int Npc, Vector3 Position, E_ActorGroup Group, GActorPlayerBase.PlayerInfo? Player,
        GA_PVPClientPlayer? HealedPlayer = null);

    static readonly List<PendingEnemy> awaitedNpcs = [], awaitedPlayers = [];

    /// <summary>Client's instance id → server's object id, and the reverse.</summary>
    public static readonly Dictionary<uint, uint> m_CBinSdDict = [], m_SBindCDict = [];

    public static event Action<GA_NpcClientFightNorm>? OnNpcAppear;
    public static event Action<GA_PVPClientPlayer>? OnPlayerAppear;

    /// <summary>Returns the client's instance id for a server object. Other ids are returned unchanged.</summary>
    internal static uint ToClientId(uint sid) => m_SBindCDict.GetValueOrDefault(sid, sid);
    /// <summary>Returns the server's object id for an enemy of the client; 0 if there is none.</summary>
    public static uint GetPersionEnemySID(uint sid) => m_CBinSdDict.GetValueOrDefault(sid);
    /// <summary>Returns the id under which an enemy's statuses are stored. The server adds them to its own object.</summary>
    internal static uint GetStatusOwnerId(uint sid) => m_CBinSdDict.GetValueOrDefault(sid, sid);

    /// <summary>Requests an enemy. If <c>hp</c> and <c>hpEx</c> are both 0, it has full health.</summary>
    public static void Create(int npcID, E_ActorGroup group, Vector3 pos, uint hp, uint hpEx)
    {
        awaitedNpcs.Add(new(npcID, pos, group, null));
        if (hp == 0 && hpEx == 0 && NPCConfig.Get(npcID) is { } npc) (hp, hpEx) = ((uint)npc.DHP, (uint)npc.MaxHPEx);
        SendSummon(npcID, hp, hpEx);
    }

    public static void Create(int npcID, Vector3 pos, GActorPlayerBase.PlayerInfo info)
    {
        awaitedPlayers.Add(new(npcID, pos, E_ActorGroup.Player, info));
        SendSummon(npcID, info.hp, 0);
    }

    /// <summary>A simulated player is healed. The server can't change an object's health, so a new object replaces the old one.</summary>
    public static void Heal(GA_PVPClientPlayer player, float share)
    {
        if (!m_CBinSdDict.Remove(player.ServerInstID, out uint id)) return;
        EndLink(id);
        var info = player.ActorInfo;
        uint health = (uint)Math.Min(info.MaxHp, info.Hp + info.MaxHp * share);
        awaitedPlayers.Add(new(ClientCrossServerOneVsOne.OpponentNpc, player.Pos, E_ActorGroup.Player, new() { maxHp = (uint)info.MaxHp }, player));
        SendSummon(ClientCrossServerOneVsOne.OpponentNpc, health, 0);
    }

    static void SendSummon(int npcID, uint hp, uint hpEx) =>
        GameNetSystem.Instance.SendInfo(new CB40C_tagCMSummonPriWoodPile { NPCID = (uint)npcID, Count = 1, HP = hp, HPEx = hpEx });

    public static void Bind(H0406_tagNPCAppear record) =>
        Bind(record.ObjID, record.NPCID, record.Speed, record.CurLV,
            info => info.ResetHp((int)record.NPCHP, (short)record.NPCHPEx, (int)record.MaxHP, (short)record.MaxHPEx));

    public static void Bind(H0408_tagPlayerSummonNPCAppear record) =>
        Bind(record.ObjID, record.NPCID, record.Speed, record.LV,
        info => info.ResetHp((int)record.HP, (short)record.HPEx, (int)record.MaxHP, (short)record.MaxHPEx));

    static void Bind(uint id, uint npcId, uint speed, ushort level, Action<GActorInfo> setHealth)
    {
        if (m_SBindCDict.TryGetValue(id, out uint clientId) && GAMgr.Instance.GetBySID(clientId) is not null
            || NPCConfig.Get((int)npcId) is not { } npc)
            return;
        if (npc.NPCType != Monster) { BindPlayer(id, npcId, setHealth); return; }
        var summons = TakeRequest(awaitedNpcs, npcId) ?? new((int)npcId, PlayerDatas.Instance.hero?.Pos ?? default, E_ActorGroup.Enemy, null);
        GA_NpcClientFightNorm? enemy = npc.IsBoss > 1
            ? GAMgr.Instance.ReqClntFightNpc<GA_NpcClientFightBoss>(npcId, summons.Group)
            : GAMgr.Instance.ReqClntFightNpc<GA_NpcClientFightNorm>(npcId, summons.Group);
        if (enemy is null) return;
        enemy.Pos = enemy.BornPos = GActor.SnapToGround(summons.Position);
        setHealth(enemy.ActorInfo);
        (enemy.ActorInfo.SyncServerHp, enemy.ActorInfo.SyncServerHpEx) = (enemy.ActorInfo.Hp, enemy.ActorInfo.HpEx);
        enemy.SetSpeed(speed);
        enemy.ActorInfo.LV = level;
        StoreIds(enemy, id);
        Signals.RaiseEach(OnNpcAppear, enemy);
    }

    static void BindPlayer(uint id, uint npcId, Action<GActorInfo> setHealth)
    {
        var request = TakeRequest(awaitedPlayers, npcId);
        if (request is { HealedPlayer: { ActorInfo.serverDie: false } healed })
        {
            setHealth(healed.ActorInfo);
            healed.ActorInfo.MaxHp = request.Value.Player!.maxHp;
            healed.ActorInfo.SyncServerHp = healed.ActorInfo.Hp;
            StoreIds(healed, id);
            return;
        }
        if (request is not { Player: { } playerInfo, HealedPlayer: null } summons)
        {
            LogBook.Warning("PersonalEnemy: nobody asked for {0}", npcId);
            return;
        }
        if (GAMgr.Instance.ReqClntPlayer<GA_PVPClientPlayer>(playerInfo, E_ActorGroup.Player) is not { } player) return;
        setHealth(player.ActorInfo);
        // The server's object can have more health than this player. Its limit would make the player look wounded.
        player.ActorInfo.ResetHp(-1, -1, (int)playerInfo.maxHp, 0);
        player.ActorInfo.LV = playerInfo.level;
        player.SetSpeed(PlayerSpeed);
        player.Pos = GActor.SnapToGround(summons.Position);
        StoreIds(player, id);
        Signals.RaiseEach(OnPlayerAppear, player);
    }

    static PendingEnemy? TakeRequest(List<PendingEnemy> awaited, uint npcId)
    {
        int index = awaited.FindIndex(one => one.Npc == npcId);
        if (index < 0) return null;
        var found = awaited[index];
        awaited.RemoveAt(index);
        return found;
    }

    static void StoreIds(GActor actor, uint id) => (m_CBinSdDict[actor.ServerInstID], m_SBindCDict[id]) = (id, actor.ServerInstID);

    public static void Release(GA_NpcClientFightNorm npc) => Release(npc.ServerInstID, npc);
    [PublicApi] public static void ReleasePlayer(GA_PVPClientPlayer player) => Release(player.ServerInstID, player);

    /// <summary>The actor may already be removed, but the server still has its object.</summary>
    static void Release(uint clientId, GActor? actor)
    {
        if (!m_CBinSdDict.Remove(clientId, out uint id)) return;
        EndLink(id);
        if (actor is null) return;
        actor.ActorInfo.serverDie = true;
        GAMgr.Instance.ServerDie(clientId);
        GAMgr.Instance.Release(actor);
    }

    /// <summary>
    /// Tells the server that its object is no longer needed. The server doesn't report the end of its statuses. Their effects would stay on the
    /// actor, which the next enemy reuses.
    /// </summary>
    static void EndLink(uint id)
    {
        m_SBindCDict.Remove(id);
        StatusMgr.Instance.ReleaseActor(id);
        GameNetSystem.Instance.SendInfo(new CB40F_tagCMRecyclePriWoodPile { ObjID = id });
    }

    public static void ReleaseAll()
    {
        foreach (uint clientId in m_CBinSdDict.Keys.ToArray()) Release(clientId, GAMgr.Instance.GetBySID(clientId));
        awaitedNpcs.Clear();
        awaitedPlayers.Clear();
    }

    /// <summary>Clears the enemies of the previous account.</summary>
    internal static void ClearAccountState()
    {
        m_CBinSdDict.Clear();
        m_SBindCDict.Clear();
        awaitedNpcs.Clear();
        awaitedPlayers.Clear();
    }
}
