// Creates the monsters and barriers of each step.
public partial class PreFightMission
{
    /// <summary>Effect from which the stones appear.</summary>
    const int DustEffect = 1099;
    static readonly int openState = MachineAsset.Hash("Open");

    /// <summary>Creates what the map has for a quest. The stones are created by their own step.</summary>
    void HandlerMission(uint id)
    {
        if (!missionNpcDict.ContainsKey(id)) missionNpcDict[id] = [];
        if (id == Stones || s_MissionDict.ContainsKey(id) || GetMissionTrigger(id) is not { } trigger) return;
        StartWaves(trigger);
        foreach (var wall in trigger.createImpasseList) CreateBarrier(id, wall);
    }

    static SoMap.MissionTrigger? GetMissionTrigger(uint id) =>
        ScriptableObjectLoader.LoadSoMapObjectGenerate(PlayerDatas.Instance.baseData.MapID)?.missionTriggerList.Find(one => one.id == id);

    void StartWaves(SoMap.MissionTrigger trigger)
    {
        foreach (var wave in trigger.refreshNPCList) StartWaves(SoMap.E_TriggerType.Mission, (uint)trigger.id, wave);
    }

    void StartWaves(SoMap.E_TriggerType type, uint id, SoMap.RefreshNPC data)
    {
        var handler = new RefreshNpcHandler(type, id);
        handler.Init(data);
        refreshNpcHandlerList.Add(handler);
    }

    void CreateBarrier(uint key, SoMap.CreateImpasse data)
    {
        if (!s_MissionImpasseDict.TryGetValue(key, out var walls)) s_MissionImpasseDict[key] = walls = [];
        walls.Add(SoMap.CreateImpasse.General(data.position, data.eulerAngles, data.localScale));
    }

    /// <summary>Called when the hero enters an area of the scene.</summary>
    public void GeneralRefreshNpc(int type, int id, SoMap.RefreshNPC data) => StartWaves((SoMap.E_TriggerType)type, (uint)id, data);
    public void GeneralCreateImpasse(int type, int id, SoMap.CreateImpasse data) => CreateBarrier((uint)data.id, data);

    /// <summary>Creates the monsters of steps that began before the map was loaded.</summary>
    void CreateMissingMonsters()
    {
        foreach (var mission in s_MissionDict.Values.ToArray())
            if (mission.status == Accepted && !missionNpcDict.ContainsKey(mission.id))
            {
                s_MissionDict.Remove(mission.id);
                HandlerMission(mission.id);
                s_MissionDict[mission.id] = mission;
            }
    }

    /// <summary>True if the quest's fight has started, all waves have appeared, and all monsters are dead.</summary>
    public bool IsCleared(int mission) => updateAI && refreshNpcHandlerList.TrueForAll(static wave => wave.IsOver())
        && missionNpcDict.GetValueOrDefault((uint)mission) is { Count: > 0 } monsterIds
        && !monsterIds.Exists(static id => Actors.GetBySID((uint)id) is { ActorInfo.serverDie: false });

    internal void RegisterNpc(uint mission, GActor npc)
    {
        if (!missionNpcDict.TryGetValue(mission, out var monsterIds)) missionNpcDict[mission] = monsterIds = [];
        if (!monsterIds.Contains((int)npc.ServerInstID)) monsterIds.Add((int)npc.ServerInstID);
    }

    /// <summary>Creates a monster or boss at this position. The table decides which of the two it is.</summary>
    internal static GA_NpcClientFightNorm? CreateMonster(int npcID, Vector3 position, Vector3 eulerAngles)
    {
        GA_NpcClientFightNorm? npc = NPCConfig.Get(npcID) is { IsBoss: > 1 }
            ? Actors.ReqClntFightNpc<GA_NpcClientFightBoss>((uint)npcID, E_ActorGroup.Enemy)
            : Actors.ReqClntFightNpc<GA_NpcClientFightNorm>((uint)npcID, E_ActorGroup.Enemy);
        if (npc is null) return null;
        SetPosition(npc, position, eulerAngles, exact: true);
        npc.BornPos = npc.Pos;
        return npc;
    }

    static void SetPosition(GActor npc, Vector3 position, Vector3 eulerAngles, bool exact)
    {
        npc.AdjustPos((ushort)(position.X * 2), (ushort)(position.Z * 2), !exact);
        if (npc.Root is { } body) body.Angles = eulerAngles;
        npc.destForward = npc.Forward;
    }

    static GA_NpcClientFunc? CreateFuncNpc(int npcID, Vector3 position, Vector3 eulerAngle)
    {
        var npc = Actors.ReqClntNoFightNpc<GA_NpcClientFunc>((uint)npcID, E_ActorGroup.FuncNpc);
        if (npc is not null) SetPosition(npc, position, eulerAngle, exact: false);
        return npc;
    }

    static GA_NpcClientFightNorm? CreateClntNorm(int npcID, Vector3 position, Vector3 eulerAngle) => CreateMonster(npcID, position, eulerAngle);
    static GA_NpcClientFightBoss? CreateClntBoss(int npcID, Vector3 position, Vector3 eulerAngle) =>
        CreateMonster(npcID, position, eulerAngle) as GA_NpcClientFightBoss;

    /// <summary>Plays the animation in which the stone comes out of the ground.</summary>
    internal static void PlayAppear(GActor npc)
    {
        npc.Play(openState);
        Effects.PlayBattleEffect(DustEffect, npc.Pos, Vector3.UnitZ, 1);
    }

    static void RemoveNpc(GActor npc)
    {
        Actors.ServerDie(npc.ServerInstID);
        Actors.Release(npc);
    }

    static void RemoveAllNpcs(E_ActorClassType type) { if (Actors.GetTypeList(type) is { } all) for (int i = all.Count - 1; i >= 0; i--) if (i < all.Count) RemoveNpc(all[i]); }

    /// <summary>Called by the Lua script of the prologue.</summary>
    public void CallSmallOnes() { if (m_Boss is { } boss) Create8SmallBoss(boss.Pos); }

    /// <summary>The guardian creates eight small guardians around him. Nothing happens while some are still alive.</summary>
    public void Create8SmallBoss(Vector3 position)
    {
        const int small = 1006, count = 8;
        const float distance = 3;
        if (Actors.GetAll().OfType<GActorNpcFight>().Any(static one => one.NpcConfig?.NPCID == small && !one.ActorInfo.serverDie)) return;
        for (int i = 0; i < count; i++)
        {
            var (x, z) = MathF.SinCos(i * MathF.Tau / count);
            var place = position + new Vector3(x, 0, z) * distance;
            // The guardian may be at the edge of the cloud. The hero couldn't reach a small one beside it.
            CollisionUtility.NM_RayCast(position, place, ref place);
            CreateClntNorm(small, place, new(0, i * 360 / count, 0));
        }
    }
}
