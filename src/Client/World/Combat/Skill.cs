/// <summary>One skill of one actor: how long it rests, and whom its present use hurts.</summary>
public partial class Skill(uint ownerID, int id, int elementID = 0)
{
    const float Milliseconds = 0.001f;
    /// <summary>A use whose movement never said that it is over is over after so many seconds.</summary>
    const float LongestUse = 3.2f;
    /// <summary>A stage of trials that the client plays although the server knows of it.</summary>

    float m_SkillStartTime;

    public uint OwnerID { get; } = ownerID;
    public int id { get; } = id;
    /// <summary>The form that the caster gave the skill; effects differ by it.</summary>
    public int SkillElementID { get; internal set; } = elementID;
    public SkillHelper.SkillInfo skillInfo { get; } = SkillHelper.Instance.Get(id);
    /// <summary>Seconds until it can be used again.</summary>
    public float cd { get; set; }
    public bool IsValid() => cd == 0;

    /// <summary>What the server said of the present use and nobody has seen yet.</summary>
    public List<AttackHandler.HurtObjs> hurtServerList { get; } = [];
    /// <summary>What this client reckoned of it: of those whom the server knows too, and of its own monsters.</summary>
    public List<AttackHandler.HurtObjs> hurtClientList { get; } = [];
    public List<AttackHandler.HurtObjs> hurtClntFightNpcList { get; } = [];
    /// <summary>Whom the hero's present use hits: the server decides of them, this client decides.</summary>
    public List<uint> hitTargetList { get; } = [];
    public List<uint> hitClientBattleTargetList { get; } = [];
    /// <summary>What lay on the caster when he used it.</summary>
    public List<int> cacheBuffList { get; } = [];
    /// <summary>Where the ground warned of it.</summary>
    public List<Vector3> warnPosList { get; } = [];
    public GActorFight? mainTarget { get; set; }
    public Vector3 targetPosition { get; set; }
    /// <summary>The last use is over; a new skill has none.</summary>
    public bool SkillCompelete { get; set; } = true;
    public bool SkillPreparing { get; set; }
    /// <summary>The player's bar of it is full.</summary>
    public bool CSkillPrepareEnd { get; set; }
    public E_SkillPrepareStatus SSkillPrepareStatus { get; internal set; }
    public enum E_SkillPrepareStatus { None, Begin, End, Fail }

    /// <summary>With whoever gathers his strength for it.</summary>
    public event Action<uint>? OnPreparingEnd, OnPreparingFail;
    public event Action? OnPreparingCast;

    /// <summary>The hero may use it again.</summary>
    public static event Action<int>? OnSkillCDFinished;
    /// <summary>Somebody uses one.</summary>
    public static event Action<uint, int>? OnSkillCast;
    /// <summary>A skill, the seconds that it still has to rest, and those that it rests in all.</summary>
    public static event Action<int, float, float>? RefreshCD;
    internal static bool IsRefreshHeard => RefreshCD is not null;
    internal static void RaiseRefreshCD(int id, float left, float whole) => Signals.RaiseEach(RefreshCD, id, left, whole);

    GActorFight? Owner => GAMgr.Instance.GetBySID(OwnerID) as GActorFight;
    bool IsHeros => OwnerID == PlayerDatas.Instance.PlayerId;

    public void Cast(uint userSID)
    {
        m_SkillStartTime = Clocks.Game;
        if (skillInfo.config is null) return;
        Signals.RaiseEach(OnSkillCast, userSID, id);
        if (RestsByItself(userSID)) Rest();
    }

    /// <summary>Where no server says that it has seen the use.</summary>
    static bool RestsByItself(uint userSID) => !PreFightMission.Instance.IsFinished() || PlayerDatas.Instance.baseData.MapID == MapIds.OwnJarHall
        || userSID != PlayerDatas.Instance.PlayerId || ClientDungeonStageUtility.isClientDungeon || ClientSceneManager.Instance.IsClientFightMode
        || AdventureStage.IsInAdventureStage;

    void Rest()
    {
        cd = (skillInfo.config?.CoolDownTime ?? 0) * Milliseconds;
        if (IsHeros) RaiseRefreshCD(id, cd, cd);
    }

    /// <summary>The server has seen it; only now does it rest.</summary>
    public void OnRecv_SkillCast() { if (skillInfo.config is not null) Rest(); }

    internal void ResetCD()
    {
        if (skillInfo.config is not { } row) return;
        cd = 0;
        RaiseRefreshCD(id, 0, row.CoolDownTime * Milliseconds);
    }

    /// <summary>Its movement has hits of its own that are still to come. On a slow line the hero's blow may be over before the server answers.</summary>
    internal bool ShowsHitsLater => skillInfo.HasHitEvent && !(Owner is GA_Hero && SkillCompelete);

    public void ClearServerHurtList() => hurtServerList.Clear();

    internal void ClearClientHurts()
    {
        hurtClientList.Clear();
        hurtClntFightNpcList.Clear();
    }

    /// <summary>Victims of a summon that the server has declared dead and that still stand fall now.</summary>
    public void ClearSkillKillTargets()
    {
        if (hurtServerList.Count == 0 || Owner is not GA_NpcSummonFight summon) return;
        foreach (var hurt in Enumerable.Reverse(hurtServerList).ToArray())
        {
            if (GAMgr.Instance.GetByCID(hurt.clientInstID) is not GActorFight { ActorInfo.serverDie: true,
                NextAction: not GAStaticDefine.Act_Dead } victim)
                continue;
            GAStaticDefine.PopHp(summon, victim, hurt.AttackType, (int)hurt.HurtHP);
            victim.Die();
        }
    }

    public void DoPreparingEnd(uint serverObjId)
    {
        Signals.RaiseEach(OnPreparingEnd, serverObjId);
        SSkillPrepareStatus = E_SkillPrepareStatus.End;
    }

    /// <summary>Whoever has not even begun to gather his strength is free as well.</summary>
    public void DoPreparingFail(uint serverObjId)
    {
        Signals.RaiseEach(OnPreparingFail, serverObjId);
        SSkillPrepareStatus = E_SkillPrepareStatus.Fail;
        if (!SkillPreparing) return;
        SkillPreparing = false;
        if (GAMgr.Instance.GetBySID(serverObjId) is not GActorFight actor) return;
        actor.SkillMgr.DoingPrepareSkill = false;
        if (actor.NextAction == GAStaticDefine.Act_Show) actor.Idle();
    }

    [Spare] public void DoPreparingCast() => Signals.RaiseEach(OnPreparingCast);

    public void Update()
    {
        if (cd > 0 && (cd = MathF.Max(0, cd - Clocks.Step)) == 0 && IsHeros) Signals.RaiseEach(OnSkillCDFinished, id);
        if (SkillCompelete || Clocks.Game - m_SkillStartTime <= LongestUse) return;
        SkillCompelete = true;
        // Nobody has answered, or a blow came between: its caster is free for the next one.
        if (Owner is not GActorFight { SkillMgr: { } skills } || skills.CurCastSkill != this) return;
        SkillPreparing = skills.DoingPrepareSkill = false;
    }

    public void UnInit()
    {
        hurtServerList.Clear();
        ClearClientHurts();
        hitTargetList.Clear();
        hitClientBattleTargetList.Clear();
        (mainTarget, SkillCompelete) = (null, true);
    }
}
