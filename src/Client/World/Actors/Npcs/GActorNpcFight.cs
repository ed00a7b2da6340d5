using Vexal.UI;

/// <summary>Base of all fighters that aren't players: monsters, bosses, pets and summoned fighters.</summary>
public abstract partial class GActorNpcFight : GActorFight, IOtherSelectable
{
    /// <summary>Value of <see cref="NPCConfig.Country"/> for the hero's side.</summary>
    const int HeroCountry = 1;
    /// <summary>Values of <see cref="NPCConfig.NPCType"/>. Props and ghosts can't be selected, the others can't be attacked.</summary>
    const int Prop = 19, Ghost = 4, Talkative = 0, Gatherable = 14, Guard = 16, Helper = 20;

    /// <summary>Values of <see cref="NPCConfig.AIType"/> for fighters that don't turn to their attackers.</summary>
    const int TowerAI = 49, TurretAI = 50, WheelAI = 201;

    LifeBar? m_LifeBar;
    float m_LastCantAtkedTime;
    readonly PooledModel m_PooledModel = new();
    bool m_LoadDefaultRes;

    public NPCConfig? NpcConfig { get; protected set; }
    /// <summary>True after the actor was released. A model that finishes loading later is ignored.</summary>
    protected bool IsUnInit { get; private set; }
    /// <summary>Effect that plays when the actor appears. A part of it can have its own death animation.</summary>
    protected SFXController? m_AppearEffect;
    private protected virtual InstanceResourcesLoader.Default FallbackModel => InstanceResourcesLoader.Default.FightNpc;

    private protected override float Radius => NpcConfig?.ModelRadius ?? base.Radius;

    /// <summary>Game time of the last cry of pain.</summary>
    float m_LastHurtCryTime;

    /// <summary>From time to time plays the boss's cry of pain.</summary>
    private protected void PlayHurtCry()
    {
        const int hurt = 1;
        if (Clocks.Game - m_LastHurtCryTime <= GeneralDefine.PlayBossHurtInterval) return;
        m_LastHurtCryTime = Clocks.Game;
        if (NpcConfig?.Sounds is { Length: > hurt } sounds) PlaySkillAudio(sounds[hurt]);
    }

    /// <summary>Sets the actor's row in the table. For NPCs that exist only on this client it is called before <see cref="GActor.Init"/>.</summary>
    public virtual void InitNpcConfig(int npcID) { if (npcID > 0 && NpcConfig?.NPCID != npcID) NpcConfig = NPCConfig.Get(npcID); }

    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        (m_LoadDefaultRes, IsUnInit) = (false, false);
        int id = NpcFigure.GetNpcId(package);
        InitNpcConfig(id);
        ActorType = GameObjType.gotNPC;
        if (NpcConfig is not { } npc)
        {
            DebugEx.LogError("配置异常....: " + id);
            return;
        }
        NpcFigure.PrepareRoot(this, npc, CanBeSelected());
        RequestShadow();
    }

    private protected override void OnInited()
    {
        if (NpcConfig is { } npc) InstanceResourcesLoader.AsyncLoadNpc(npc.NPCID, UnlessReused(OnPrefabLoadFinished));
    }

    void OnPrefabLoadFinished(bool result, LiveObject? asset)
    {
        if (IsUnInit || NpcConfig is not { } npc) return;
        if (!result || asset.IfAlive() is not TreeObject template)
        {
            if (m_LoadDefaultRes) DebugEx.LogErrorFormat("加载Npc模型资源出错: {0}", npc.NPCID);
            else
            {
                m_LoadDefaultRes = true;
                InstanceResourcesLoader.AsyncLoad(FallbackModel, UnlessReused(OnPrefabLoadFinished));
            }
            return;
        }
        if (this is not GA_Pet) GAMgr.Instance.AddNeedDestroyPrefab(template);
        if (!NpcFigure.AttachModel(m_PooledModel, this, npc, template, m_LoadDefaultRes, FallbackModel)) return;
        SetBody(m_PooledModel.Model);
        OnMainModelLoaded();
        PlayAppearEffect(npc);
    }

    /// <summary>Called when the model is loaded, with its animator and its points for names and hits.</summary>
    protected virtual void OnMainModelLoaded()
    {
        IdleImmediate();
        if (PlayerDatas.Instance.hero?.SelectTarget != this) return;
        RequestName();
        RequestLifeBar();
    }

    /// <summary>Plays the effect of the actor's appearance, unless its owner is hidden.</summary>
    void PlayAppearEffect(NPCConfig npc)
    {
        uint ownerId = ActorInfo.ownerSID;
        if (npc.NPCEffect == 0 || ownerId != PlayerDatas.Instance.PlayerId && GAMgr.Instance.GetBySID(ownerId) is GA_Player { ShowOrHide: false })
            return;
        m_AppearEffect = SFXPlayUtility.Instance.PlayBattleEffect(npc.NPCEffect, this, 1);
        if (EffectConfig.Get(npc.NPCEffect) is { audio: > 0 and var sound }) PlaySkillAudio(sound);
    }

    /// <summary>Places a pet or summoned fighter where the server said, and gives it the speed of its owner.</summary>
    protected void PlaceForOwner(uint owner, ushort x, ushort y)
    {
        (ActorInfo.ownerSID, ActorInfo.serverBornPos) = (owner, new(x, y));
        ActorInfo.moveSpeed = GAMgr.Instance.GetBySID(owner)?.ActorInfo.moveSpeed ?? 1;
        AdjustPos(x, y, true);
    }

    protected override void OnUnit()
    {
        HideEffect();
        StatusMgr.Instance.ReleaseActor(ServerInstID);
        ReleaseShadow();
        ReleaseName();
        ReleaseLifeBar();
        ReleaseDialogueBubble();
        SFXPlayUtility.Instance.Release(m_AppearEffect);
        m_AppearEffect = null;
        SetBody(null);
        m_PooledModel.Release();
        IsUnInit = true;
        base.OnUnit();
    }

    public override void Die()
    {
        if (Animator is null) { GAMgr.Instance.Release(this); return; }
        if (NextAction == GAStaticDefine.Act_Dead) return;
        PlayerDatas.Instance.hero?.ClearTarget(this);
        ReleaseDialogueBubble();
        ReleaseShadow();
        StatusMgr.Instance.ReleaseActor(ServerInstID);
        m_AppearEffect.IfAlive()?.Owner.FindDeep("Animation")?.Get<AnimationStateMachine>()?.Play(GAStaticDefine.State_DeadHash);
        // If only the server reported the death, KillerPos is unknown, and the killer's current position is used.
        var killer = KillerPos != default ? KillerPos : GAMgr.Instance.GetBySID(KillerServerInstID)?.Pos ?? Pos;
        if (Animator.FindHook<Dead_4>() is { } deadState)
            (deadState.killServerInstID, deadState.killerPos, deadState.killHurtType) = (KillerServerInstID, killer, killHurtType);
        base.Die();
        if (this is GA_NpcFightBoss or GA_NpcClientFightBoss && NpcConfig?.Sounds is [_, _, var cry, ..]) PlaySkillAudio(cry);
    }

    /// <summary>Called when the actor attacks. For a while it doesn't turn to its attackers.</summary>
    public void StartCantAtkedRotate() => m_LastCantAtkedTime = Clocks.Game;

    public override bool CanAtked() => base.CanAtked() && NpcConfig is { NPCType: not (Talkative or Gatherable or Guard or Helper) } npc
        && (npc.Country == 0 || npc.Country != PlayerDatas.Instance.baseData.faction);
    public override bool CanHurted() => NpcConfig is { hurtFeedback: 1 } && base.CanHurted() && !IsUsingSkill;
    /// <summary>Actors without weight in the table can't be pushed.</summary>
    public override bool CanPushedBack() => NpcConfig is { weight: not 0 } && (IsHurt() || IsIdle());
    /// <summary>True for fighters that never turn to their attackers.</summary>
    private protected virtual bool NeverTurns(int ai) => ai is TowerAI or TurretAI or WheelAI;
    public override bool CanAtkedRotate() => NpcConfig is { NPCType: not Prop } npc && !NeverTurns(npc.AIType) && !IsRun() && !IsUsingSkill
        && Clocks.Game - m_LastCantAtkedTime > npc.AtkInterval * 0.001f + 1;
    public virtual bool CanBeSelected() =>
        NpcConfig is { NPCType: not (Prop or Ghost), Country: not HeroCountry } && !StatusMgr.Instance.IsInvisible(ServerInstID);

    /// <summary>True while a skill is being prepared or is in progress.</summary>
    bool IsUsingSkill => SkillMgr.DoingPrepareSkill || SkillMgr.CurCastSkill is { SkillCompelete: false };

    public virtual void OnSelect()
    {
        SelectionManager.Request(SelectionManager.E_Type.Red, this, (NpcConfig?.ModelRadius ?? 0.5f) * 2);
        RequestName();
        RequestLifeBar();
    }

    public virtual void OnUnSelect()
    {
        SelectionManager.Release(SelectionManager.E_Type.Red);
        ReleaseName();
        ReleaseLifeBar();
    }

    /// <summary>Called when the player clicks on the actor.</summary>
    public virtual void OnClick()
    {
        if (ActorInfo.serverDie || BossShowModel.BossShowing || StatusMgr.Instance.IsInvisible(ServerInstID)) return;
        PlayerDatas.Instance.hero?.Attack(this);
    }

    public override void RequestName()
    {
        ReleaseName();
        if (NpcConfig is { } npc && PlayerDatas.Instance.hero?.SelectTarget == this)
            ShowName(HeadUpName.Pattern.Monster)?.SetMonsterInfo(npc.NPCID, ActorInfo.LV);
    }

    /// <summary>True if the health bar is shown as long as the actor is selected. False if it disappears a few seconds after the last hit.</summary>
    private protected virtual bool KeepsLifeBar => true;

    public override void RequestLifeBar()
    {
        ReleaseLifeBar();
        if (MP_Name is null) return;
        m_LifeBar = LifeBar.RequireLifeBar(MP_Name, 0, CameraController.Instance?.CameraObject);
        if (m_LifeBar is not { } bar) return;
        bar.neverHide = KeepsLifeBar;
        bar.Set(ActorInfo.RealHp, ActorInfo.RealMaxHp);
    }

    public override void ReleaseLifeBar() { LifeBar.Recycle(m_LifeBar); m_LifeBar = null; }
    protected override void RefreshLifeBar(ulong hp) => m_LifeBar.IfAlive()?.Show(ActorInfo.RealHp, ActorInfo.RealMaxHp);
}
