using EffectValue = SkillHelper.EffectValue;

/// <summary>Kinds of statuses. The server can end all statuses of one kind at once.</summary>
public enum E_BuffType { bfBuff = 1, bfDeBuff, bfAura, bfIncBuff, btPassiveBuf, bfEquipBuff, bfMapBuff, bfActionBuff, bfProcessBuff,
    bfProcessDeBuff, btBufMax }

/// <summary>All statuses of all actors, in the order in which they started. They decide what each actor can do.</summary>
public partial class StatusMgr : SingletonMonobehaviour<StatusMgr>
{
    public record struct ZhongJiInfo(int rate, bool onlyFirstTarget);

    internal const int StackEffect = 4012, HeavyHitEffect = 4526, InvisibleEffect = 1302, InvincibleEffect = 2004, PolymorphEffect = 1063,
        BurningEffect = 1043;
    /// <summary>Kind of stack that forces an actor to attack the one who has taunted it.</summary>
    const int TauntKind = 6;
    const float Milliseconds = 0.001f;

    readonly Dictionary<uint, List<Status_Base>> m_StatusDict = [];
    readonly List<Status_Base> m_AllStatus = [];
    /// <summary>Copy of the list for updates, because an update can end statuses.</summary>
    readonly List<Status_Base> m_UpdateList = [];

    /// <summary>The hero's chances of a heavy hit, by the status that gives them.</summary>
    public readonly Dictionary<int, ZhongJiInfo> ZhongJiDict = [];
    /// <summary>Statuses that change a player's name or sign: a boss's items belong to him, he has killed players, or he has attacked one.</summary>
    public int bossBelongBuffID, redNameBuffID, yellowNameBuffID, ZhongJiRate;

    /// <summary>Raised with the skill's id when the hero gets a positive status.</summary>
    public event Action<int>? OnGainStatus;
    /// <summary>Raised when a status forbids the hero to use skills, with its seconds.</summary>
    public event Action<float>? OnGainCantCastSkillStatus;
    /// <summary>Raised when a status that forbids the hero to use skills has ended.</summary>
    public event Action? OnReleaseCantCastSkillStatus;
    /// <summary>Raised with the skill's id when a status starts or is renewed on any actor.</summary>
    public event Action<int>? onReceiveStatus;

    static uint HeroID => PlayerDatas.Instance.PlayerId;
    static Dictionary<int, EffectValue> GetEffects(int skill) => SkillHelper.Instance.Get(skill).effectValue;

    public void Init()
    {
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent -= OnServerPrepareOk;
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent += OnServerPrepareOk;
        var row = FuncConfigConfig.Get("BuffCPInterface");
        bossBelongBuffID = ParseStatusId(row?.Numerical1, "BOSSAscription");
        redNameBuffID = ParseStatusId(row?.Numerical2, "RedName");
        yellowNameBuffID = ParseStatusId(row?.Numerical3, "YellowName");
    }

    static int ParseStatusId(string? cell, string name) =>
        cell?.Split('_') is [var id, var label, ..] && label == name && Numbers.TryRead(id, out int number) ? number : 0;

    void OnServerPrepareOk()
    {
        ReleaseActor(HeroID);
        ZhongJiDict.Clear();
    }

    public void Request(H0605_tagObjAddBuff add)
    {
        var effects = GetEffects(add.SkillID);
        if (effects.TryGetValue(StackEffect, out var stack) && GAMgr.Instance.GetBySID(add.ObjID) is { ActorInfo: var info })
            AddStack(info, (byte)stack.value1, add.OwnerID);
        bool isHero = add.ObjID == HeroID;
        if (isHero && effects.TryGetValue(HeavyHitEffect, out var heavy)) ZhongJiDict[add.SkillID] = new(heavy.value1, heavy.value2 == 1);
        var status = Get(add.ObjID, add.SkillID) ?? CreateStatus(add.SkillID, isHero);
        status.Init(add.ObjID, add.SkillID, add.OwnerID, add.BuffType, (int)add.LastTime);
        AddStatus(status);
        if (isHero && (E_BuffType)add.BuffType is E_BuffType.bfBuff or E_BuffType.bfProcessBuff) Signals.RaiseEach(OnGainStatus, (int)add.SkillID);
        if (isHero && !status.CanUseSkill()) Signals.RaiseEach(OnGainCantCastSkillStatus, add.LastTime * Milliseconds);
        Signals.RaiseEach(onReceiveStatus, (int)add.SkillID);
    }

    internal static void AddStack(GActorInfo info, byte kind, uint caster)
    {
        if (!info.status4012.TryGetValue(kind, out var counts)) info.status4012[kind] = counts = [];
        counts[caster] = info.GetStatusCount(kind, caster) + 1;
    }

    void AddStatus(Status_Base status)
    {
        if (!m_StatusDict.TryGetValue(status.Sid, out var statuses)) m_StatusDict[status.Sid] = statuses = [];
        if (!statuses.Contains(status)) statuses.Add(status);
        if (!m_AllStatus.Contains(status)) m_AllStatus.Add(status);
    }

    Status_Base CreateStatus(int skill, bool isHero)
    {
        if (SkillConfig.Get(skill) is { } row && Status_Polymorph.GetFirstValue(row, StackEffect) == TauntKind)
        {
            if (isHero) DebugEx.Log("得到了一个嘲讽buff");
            return new Status_Mocking();
        }
        if (skill == bossBelongBuffID) return new Status_BossBelong();
        if (skill == redNameBuffID) return new Status_RedName();
        var effects = GetEffects(skill);
        return effects.ContainsKey(InvisibleEffect) ? new Status_InVisible() : effects.ContainsKey(PolymorphEffect) ? new Status_Polymorph()
            : new Status_Normal();
    }

    public void Release(H0606_tagObjDelBuff record)
    {
        var status = Get(record.ObjID, record.SkillID);
        if (record.ObjID == HeroID) ZhongJiDict.Remove(record.SkillID);
        if (status is null)
        {
            DebugEx.LogWarningFormat("删除 {0} 的 buff: {1} 的时候发现这个在客户端不存在.", record.ObjID, record.SkillID);
            return;
        }
        RemoveStack(status);
        End(status, record.ObjID, record.BuffType);
        if (!status.CanUseSkill() && GAMgr.Instance.GetBySID(record.ObjID) is GA_Hero) Signals.RaiseEach(OnReleaseCantCastSkillStatus);
    }

    /// <summary>Removes one stack that the status's caster has put on the actor.</summary>
    static void RemoveStack(Status_Base status)
    {
        if (!GetEffects(status.SkillID).TryGetValue(StackEffect, out var stack) || GAMgr.Instance.GetBySID(status.Sid) is not { ActorInfo: var info }
            || !info.status4012.TryGetValue((byte)stack.value1, out var counts))
            return;
        if (counts.GetValueOrDefault(status.CasterSid) > 0) counts[status.CasterSid]--; else counts.Remove(status.CasterSid);
    }

    void End(Status_Base status, uint objID, uint type)
    {
        status.HasEnded = true;
        m_AllStatus.Remove(status);
        m_StatusDict.GetValueOrDefault(status.Sid)?.Remove(status);
        status.UnInit(objID, type);
    }

    public void Release(uint objID, byte type)
    {
        if (!m_StatusDict.TryGetValue(objID, out var statuses)) return;
        for (int i = statuses.Count - 1; i >= 0; i--)
        {
            if (i >= statuses.Count || (byte)statuses[i].BuffType != type) continue;
            var status = statuses[i];
            RemoveStack(status);
            End(status, objID, type);
            if (!status.CanUseSkill()) Signals.RaiseEach(OnReleaseCantCastSkillStatus);
        }
    }

    /// <summary>Ends all statuses of an actor.</summary>
    public void ReleaseActor(uint sid)
    {
        if (!m_StatusDict.Remove(sid, out var statuses)) return;
        foreach (var status in statuses.ToArray()) if (!status.HasEnded) End(status, sid, 0);
    }

    /// <summary>Adds a status that only this client calculates. Several with the same skill can be active at once.</summary>
    public void AddClientBuff(uint sid, int skillId, uint srcSid, int type, int lastTime)
    {
        var status = new ClientStatus();
        status.Init(sid, skillId, srcSid, type, lastTime);
        AddStatus(status);
    }

    /// <summary>
    /// The hero's skill puts its status on a monster that only this client knows. If the status is already active, its time starts again.
    /// </summary>
    internal void AddSkillStatus(GActorFight monster, SkillConfig? skill)
    {
        if (SkillStatus.Get(skill) is not { } effect) return;
        var status = Get(monster.ServerInstID, effect.Id) as MonsterStatus ?? new();
        status.Start(monster.ServerInstID, effect);
        AddStatus(status);
    }

    /// <summary>Called every frame while the hero is in a map.</summary>
    public void DoUpdate()
    {
        if (m_AllStatus.Count == 0) return;
        m_UpdateList.Clear();
        m_UpdateList.AddRange(m_AllStatus);
        for (int i = m_UpdateList.Count - 1; i >= 0; i--)
        {
            var status = m_UpdateList[i];
            if (!status.HasEnded) status.Update();
            if (!status.HasEnded && status.IsComplete()) End(status, status.Sid, (uint)status.BuffType);
        }
        m_UpdateList.Clear();
    }
}
