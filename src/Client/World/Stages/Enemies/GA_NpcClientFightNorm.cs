using Vexal.UI;

/// <summary>
/// A monster that the client simulates. An AI moves it, and a script can control it. The damage of the hero's attacks is applied here.
/// </summary>
public partial class GA_NpcClientFightNorm : GActorNpcFight
{
    const int PeacefulAi = 201;
    /// <summary>NPC id of a monster that blocks the way.</summary>
    const int WallNpcId = 1002;

    static readonly int openState = MachineAsset.Hash("Open");

    SampleAI? m_AIHandler;
    WalkBlock? m_Obstacle;
    bool isSlowed;

    public ProcessManager? ProcessManager { get; set; }
    /// <summary>The dead monster stays visible until a script or the stage removes it.</summary>
    public bool dieNoFall { get; set; }
    /// <summary>Lowest share of health to which the monster can fall. With 1 it can't be attacked.</summary>
    public float lockHp { get; set; }
    public bool lockCommonAtk { get; set; }
    /// <summary>The skill that a script wants the monster to use next; -1 if there is none.</summary>
    public int lockSkillID { get; set; } = -1;
    /// <summary>Sound that is played when the hero hits the monster; 0 for its usual one.</summary>
    public int hitSoundId { get; set; }
    /// <summary>Effects that a script has started, by their id.</summary>
    public readonly Dictionary<int, SFXController> ProcessEffectDict = [];
    /// <summary>While one of these is true, the AI is off.</summary>
    public bool isTalking { get; set; }
    public bool isStopAI { get; set; }
    public uint LockTargetSID { get; set; }
    /// <summary>The hero has attacked the monster.</summary>
    public bool heroAttacked { get; set; }
    /// <summary>Index of its position in <see cref="HeroRoundGird"/>; -1 if it has none.</summary>
    public int posIndex { get; set; } = -1;

    /// <summary>Raised with the other actor and the skill: the monster has attacked, or was attacked.</summary>
    public event Action<uint, int>? OnAttackObj, OnBeAttack;
    public event Action? OnAttacked;

    public override Vector3 BornPos
    {
        get => base.BornPos;
        set
        {
            base.BornPos = value;
            if (m_AIHandler is not null) m_AIHandler.BornPos = value;
            CreateObstacle();
        }
    }

    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        if (NpcConfig is not { } npc) return;
        var info = ActorInfo;
        info.Hp = (uint)npc.DHP;
        info.HpEx = (uint)npc.MaxHPEx;
        info.MaxHp = (uint)npc.DHP;
        info.MaxHpEx = (uint)npc.MaxHPEx;
        (info.SyncServerHp, info.SyncServerHpEx) = (info.Hp, info.HpEx);
        // The division by OrgSpeed is an integer division on purpose, because the speeds depend on it.
        if (npc.OrgSpeed != 0) info.moveSpeed = 1000 / npc.OrgSpeed * 0.5f;
        (info.PlayerName, info.LV) = (npc.charName, (ushort)npc.NPCLV);
        TurnRandomly();
        (dieNoFall, isTalking, isStopAI) = (false, false, false);
        (lockHp, hitSoundId, heroAttacked, isSlowed) = (0, 0, false, false);
        AutoAI();
        (ProcessManager ??= new()).Load(this);
        InitAI();
    }

    protected override void OnUnit()
    {
        ProcessManager?.UnLoad();
        m_AIHandler?.UnInit();
        m_AIHandler = null;
        RemoveObstacle();
        belongEventID = -1;
        ReleasePosition();
        foreach (var effect in ProcessEffectDict.Values) SFXPlayUtility.Instance.Release(effect);
        ProcessEffectDict.Clear();
        base.OnUnit();
    }

    internal void ReleasePosition()
    {
        if (posIndex == -1) return;
        HeroRoundGird.Instance.Release(posIndex);
        posIndex = -1;
    }

    protected virtual void InitAI() => m_AIHandler = NpcConfig?.AIType switch
    {
        1 or 202 => new AI_Npc_200(this, BornPos),
        196 => new AI_Npc_198(this, BornPos),
        _ => null,
    };

    private protected void SetAI(SampleAI ai) => m_AIHandler = ai;

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (ActorInfo.serverDie || ActorInfo.RealHp == 0) return;
        ProcessManager?.Update();
        if (ActorInfo.serverDie) return;
        uint statusOwner = PersonalEnemy.GetStatusOwnerId(ServerInstID);
        SetSlowed(StatusMgr.Instance.IsExist(statusOwner, SkillStatus.Slowed));
        // While a script controls the monster, it can't be stopped.
        if (isStopAI || StatusMgr.Instance.CanMove(statusOwner)) m_AIHandler?.Update(); else m_AIHandler?.UpdateStunned();
    }

    void SetSlowed(bool isSlowed)
    {
        if (isSlowed == this.isSlowed) return;
        this.isSlowed = isSlowed;
        ActorInfo.moveSpeed *= isSlowed ? 1f / SkillStatus.SlowFactor : SkillStatus.SlowFactor;
    }

    /// <summary>Other actors walk around this monster.</summary>
    void CreateObstacle()
    {
        if (NpcConfig is not { NPCID: WallNpcId } || ActorInfo.serverDie) return;
        RemoveObstacle();
        m_Obstacle = SoMap.CreateImpasse.General(Pos, Root?.Angles ?? default, new Vector3(3, 10, 1));
    }

    void RemoveObstacle()
    {
        m_Obstacle.IfAlive()?.Owner.Destroy();
        m_Obstacle = null;
    }

    public override void Die()
    {
        RemoveObstacle();
        base.Die();
    }

    public void LockHp(float per) => lockHp = per;
    public void AutoAI() => (lockCommonAtk, lockSkillID) = (false, -1);
    public bool IsState(int stateHash) => Animator?.Current.Hash == stateHash;

    public void AttackObj(uint sid, int skillId) => Signals.RaiseEach(OnAttackObj, sid, skillId);
    [PublicApi] public void BeAttack(uint sid, int skillId) => Signals.RaiseEach(OnBeAttack, sid, skillId);

    public void BeAttacked()
    {
        Signals.RaiseEach(OnAttacked);
        heroAttacked = true;
    }

    /// <summary>The event for an attack is only raised if the skill is really used.</summary>
    public override void CastSkill(int skillID)
    {
        bool isReady = SkillMgr.Get(skillID)?.IsValid() == true;
        base.CastSkill(skillID);
        if (isReady && PlayerDatas.Instance.hero is { } hero) AttackObj(hero.ServerInstID, skillID);
    }

    public override bool CanAtked() => base.CanAtked() && lockHp != 1 && !IsState(openState);
    public override bool CanBeSelected() => NpcConfig is { NPCType: not (19 or 4), Country: not 1 };

    private protected override bool NeverTurns(int ai) => ai == PeacefulAi;
    private protected override bool KeepsLifeBar => false;

    public override void OnClick()
    {
        if (ActorInfo.serverDie || PlayerDatas.Instance.hero is not { } hero || !PathFinder.WalkAble(hero.Pos, Pos, 0.01f)) return;
        // In the prologue the player doesn't know yet that the first click on a monster only selects it.
        if (!PreFightMission.Instance.IsFinished()) hero.LockTarget = this;
        base.OnClick();
    }

    [PublicApi] public virtual void SyncHp() => RefreshLifeBar(ActorInfo.Hp);
}

/// <summary>A boss that the client simulates. The interface shows its health bar.</summary>
public partial class GA_NpcClientFightBoss : GA_NpcClientFightNorm
{
    const int SimpleAttackAi = 186;

    private protected override Transform? BubbleNode => MP_Stun;

    /// <summary>Raised with the boss's instance id and NPC id, and whether it was selected or deselected.</summary>
    public static event Action<uint, int, bool>? s_OnSelect;
    /// <summary>Raised with the boss's instance id and NPC id, the remaining health and the full health.</summary>
    public static event Action<uint, int, ulong, ulong>? s_HpRefresh;

    int NpcId => NpcConfig?.NPCID ?? 0;

    protected override void InitAI() =>
        SetAI(NpcConfig?.AIType == SimpleAttackAi ? new AI_BossFMT(this, BornPos) : new AI_ClientBoss(this, BornPos));

    public override void PlayHurtAudio(GActorFight attacker)
    {
        base.PlayHurtAudio(attacker);
        PlayHurtCry();
    }

    public override void OnSelect()
    {
        SelectionManager.Request(SelectionManager.E_Type.Red, this, 1);
        Signals.RaiseEach(s_OnSelect, ServerInstID, NpcId, true);
    }

    public override void OnUnSelect()
    {
        SelectionManager.Release(SelectionManager.E_Type.Red);
        Signals.RaiseEach(s_OnSelect, ServerInstID, NpcId, false);
    }

    public override void RequestName() { }
    public override void ReleaseName() { }
    public override void RequestLifeBar() { }
    public override void ReleaseLifeBar() { }
    protected override void RefreshLifeBar(ulong hp) => Signals.RaiseEach(s_HpRefresh, ServerInstID, NpcId, ActorInfo.RealHp, ActorInfo.RealMaxHp);
}
