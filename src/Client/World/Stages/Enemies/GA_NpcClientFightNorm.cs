using Vexal.UI;

/// <summary>A monster that this client plays: an AI moves it, a script may tell it what to do, and the hero's blows hurt it here.</summary>
public partial class GA_NpcClientFightNorm : GActorNpcFight
{
    const int Peaceful = 201;
    /// <summary>Closes the way by standing there.</summary>
    const int Wall = 1002;

    static readonly int openState = MachineAsset.Hash("Open");

    SampleAI? m_AIHandler;
    WalkBlock? m_Obstacle;

    public ProcessManager? ProcessManager { get; set; }
    /// <summary>Whoever has died stays where he lies, until a script or the stage takes him away.</summary>
    public bool dieNoFall { get; set; }
    /// <summary>His health does not fall below that share; at 1 nobody can attack him.</summary>
    public float lockHp { get; set; }
    public bool lockCommonAtk { get; set; }
    /// <summary>What a script wants him to use next; -1 for nothing.</summary>
    public int lockSkillID { get; set; } = -1;
    /// <summary>What one hears of the hero's hits on him, in place of his own voice.</summary>
    public int hitSoundId { get; set; }
    /// <summary>Lights that a script has begun.</summary>
    public readonly Dictionary<int, SFXController> ProcessEffectDict = [];
    /// <summary>While either is so, he does nothing by himself.</summary>
    public bool isTalking { get; set; }
    public bool isStopAI { get; set; }
    public uint LockTargetSID { get; set; }
    /// <summary>The hero has hit him.</summary>
    public bool heroAttacked { get; set; }
    /// <summary>His place around the hero; -1 for none.</summary>
    public int posIndex { get; set; } = -1;

    /// <summary>Whom he hit, or who hit him, and with which skill.</summary>
    public event Action<uint, int>? OnAttackObj, OnBeAttack;
    public event Action? OnAttacked;

    public override Vector3 BornPos
    {
        get => base.BornPos;
        set
        {
            base.BornPos = value;
            if (m_AIHandler is not null) m_AIHandler.BornPos = value;
            PlaceWall();
        }
    }

    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        if (NpcConfig is not { } npc) return;
        var info = ActorInfo;
        (info.Hp, info.HpEx, info.MaxHp, info.MaxHpEx) = ((uint)npc.DHP, (uint)npc.MaxHPEx, (uint)npc.DHP, (uint)npc.MaxHPEx);
        (info.SyncServerHp, info.SyncServerHpEx) = (info.Hp, info.HpEx);
        // Whole numbers first: that is how fast they have always been.
        if (npc.OrgSpeed != 0) info.moveSpeed = 1000 / npc.OrgSpeed * 0.5f;
        (info.PlayerName, info.LV) = (npc.charName, (ushort)npc.NPCLV);
        TurnRandomly();
        (dieNoFall, isTalking, isStopAI) = (false, false, false);
        (lockHp, hitSoundId, heroAttacked) = (0, 0, false);
        AutoAI();
        (ProcessManager ??= new()).Load(this);
        InitAI();
    }

    protected override void OnUnit()
    {
        ProcessManager?.UnLoad();
        m_AIHandler?.UnInit();
        m_AIHandler = null;
        TakeWallAway();
        belongEventID = -1;
        LeaveCell();
        foreach (var light in ProcessEffectDict.Values) SFXPlayUtility.Instance.Release(light);
        ProcessEffectDict.Clear();
        base.OnUnit();
    }

    internal void LeaveCell()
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

    private protected void Follow(SampleAI ai) => m_AIHandler = ai;

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (ActorInfo.serverDie || ActorInfo.RealHp == 0) return;
        ProcessManager?.Update();
        if (!ActorInfo.serverDie) m_AIHandler?.Update();
    }

    /// <summary>Others find their way around him.</summary>
    void PlaceWall()
    {
        if (NpcConfig is not { NPCID: Wall } || ActorInfo.serverDie) return;
        TakeWallAway();
        m_Obstacle = SoMap.CreateImpasse.General(Pos, Root?.Angles ?? default, new Vector3(3, 10, 1));
    }

    void TakeWallAway()
    {
        m_Obstacle.Live()?.Owner.Destroy();
        m_Obstacle = null;
    }

    public override void Die()
    {
        TakeWallAway();
        base.Die();
    }

    public void LockHp(float per) => lockHp = per;
    public void AutoAI() => (lockCommonAtk, lockSkillID) = (false, -1);
    public bool IsState(int stateHash) => Animator?.Current.Hash == stateHash;

    public void AttackObj(uint sid, int skillId) => Signals.RaiseEach(OnAttackObj, sid, skillId);
    [Spare] public void BeAttack(uint sid, int skillId) => Signals.RaiseEach(OnBeAttack, sid, skillId);

    public void BeAttacked()
    {
        Signals.RaiseEach(OnAttacked);
        heroAttacked = true;
    }

    /// <summary>Those who count his blows hear only of those that he really strikes.</summary>
    public override void CastSkill(int skillID)
    {
        bool ready = SkillMgr.Get(skillID)?.IsValid() == true;
        base.CastSkill(skillID);
        if (ready && PlayerDatas.Instance.hero is { } hero) AttackObj(hero.ServerInstID, skillID);
    }

    public override bool CanAtked() => base.CanAtked() && lockHp != 1 && !IsState(openState);
    public override bool CanBeSelected() => NpcConfig is { NPCType: not (19 or 4), Country: not 1 };

    private protected override bool NeverTurns(int ai) => ai == Peaceful;
    private protected override bool KeepsLifeBar => false;

    /// <summary>The hero only looks at him; to fight he must be told.</summary>
    public override void OnClick()
    {
        if (ActorInfo.serverDie || BossShowModel.BossShowing || PlayerDatas.Instance.hero is not { } hero) return;
        if (PathFinder.WalkAble(hero.Pos, Pos, 0.01f) && hero.LockTarget != this) hero.LockTarget = hero.SelectTarget = this;
    }

    [Spare] public virtual void SyncHp() => RefreshLifeBar(ActorInfo.Hp);
}

/// <summary>A boss that this client plays. The panels of the interface follow its health.</summary>
public partial class GA_NpcClientFightBoss : GA_NpcClientFightNorm
{
    const int Striker = 186;

    private protected override Placement? BubbleNode => MP_Stun;

    /// <summary>The boss's number here and in the table, and whether it was marked or let go.</summary>
    public static event Action<uint, int, bool>? s_OnSelect;
    /// <summary>With the health that is left, and the whole.</summary>
    public static event Action<uint, int, ulong, ulong>? s_HpRefresh;

    int Kind => NpcConfig?.NPCID ?? 0;

    protected override void InitAI() => Follow(NpcConfig?.AIType == Striker ? new AI_BossFMT(this, BornPos) : new AI_GreatBeast(this, BornPos));

    public override void PlayHurtAudio(GActorFight attacker)
    {
        base.PlayHurtAudio(attacker);
        PlayHurtCry();
    }

    public override void OnSelect()
    {
        SelectionManager.Request(SelectionManager.E_Type.Red, this, 1);
        Signals.RaiseEach(s_OnSelect, ServerInstID, Kind, true);
    }

    public override void OnUnSelect()
    {
        SelectionManager.Release(SelectionManager.E_Type.Red);
        Signals.RaiseEach(s_OnSelect, ServerInstID, Kind, false);
    }

    public override void RequestName() { }
    public override void ReleaseName() { }
    public override void RequestLifeBar() { }
    public override void ReleaseLifeBar() { }
    protected override void RefreshLifeBar(ulong hp) => Signals.RaiseEach(s_HpRefresh, ServerInstID, Kind, ActorInfo.RealHp, ActorInfo.RealMaxHp);
}
