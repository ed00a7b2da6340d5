using Vexal.UI;

/// <summary>Whoever fights and is no player: monsters, bosses, pets, what somebody summoned.</summary>
public abstract partial class GActorNpcFight : GActorFight, IOtherSelectable
{
    /// <summary>On whose side the villages are.</summary>
    const int OwnCountry = 1;
    /// <summary>Kinds that nobody can mark, and those that nobody can strike.</summary>
    const int Prop = 19, Ghost = 4, Talker = 0, Find = 14, Guard = 16, Helper = 20;

    /// <summary>Ways to fight in which nobody turns them.</summary>
    const int Tower = 49, Turret = 50, Wheel = 201;

    LifeBar? m_LifeBar;
    float m_LastAtkTime;

    public NPCConfig? NpcConfig { get; private set; }
    private protected virtual InstanceResourcesLoader.Default StandIn => InstanceResourcesLoader.Default.FightNpc;

    private protected override float Radius => NpcConfig?.ModelRadius ?? base.Radius;

    /// <summary>Its kind and its body. False for one that the table lacks; it stays without a body.</summary>
    protected bool Appear(uint npcId)
    {
        ActorType = GameObjType.gotNPC;
        NpcConfig = NPCConfig.Get((int)npcId);
        if (NpcConfig is not { } npc)
        {
            DebugEx.LogError("配置异常....: " + npcId);
            return false;
        }
        SetBody(NpcFigure.Take(this, npc, StandIn));
        if (CanBeSelected()) NpcFigure.LetClick(this, npc.ModleHeight, npc.ModelRadius);
        IdleImmediate();
        return true;
    }

    /// <summary>Appears beside his master, or where the server says, and keeps step with him.</summary>
    protected void Follow(uint owner, ushort x, ushort y)
    {
        (ActorInfo.ownerSID, ActorInfo.serverBornPos) = (owner, new(x, y));
        ActorInfo.moveSpeed = GAMgr.Instance.GetBySID(owner)?.ActorInfo.moveSpeed ?? 1;
        AdjustPos(x, y, true);
    }

    protected override void OnUnit()
    {
        StatusMgr.Instance.ReleaseActor(ServerInstID);
        ReleaseName();
        ReleaseLifeBar();
        ReleaseDialogueBubble();
        if (NpcConfig is { } npc) NpcFigure.Return(npc, StandIn, Body);
        SetBody(null);
        base.OnUnit();
    }

    public override void Die()
    {
        if (Animator is null) { GAMgr.Instance.Release(this); return; }
        if (NextAction == GAStaticDefine.Act_Dead) return;
        PlayerDatas.Instance.hero?.Forget(this);
        StatusMgr.Instance.ReleaseActor(ServerInstID);
        base.Die();
    }

    /// <summary>He strikes: for a while he does not turn to those who hit him.</summary>
    public void StartCantAtkedRotate() => m_LastAtkTime = Clocks.Game;

    public override bool CanAtked() => base.CanAtked() && NpcConfig is { NPCType: not (Talker or Find or Guard or Helper) } npc
        && (npc.Country == 0 || npc.Country != PlayerDatas.Instance.baseData.faction);
    public override bool CanHurted() => NpcConfig is { hurtFeedback: 1 } && base.CanHurted() && !Busy;
    /// <summary>What weighs nothing in the table cannot be moved.</summary>
    public override bool CanPushedBack() => NpcConfig is { weight: not 0 } && (IsHurt() || IsIdle());
    public override bool CanAtkedRotate() => NpcConfig is { NPCType: not Prop, AIType: not (Tower or Turret or Wheel) } npc && !IsRun() && !Busy
        && Clocks.Game - m_LastAtkTime > npc.AtkInterval * 0.001f + 1;
    public virtual bool CanBeSelected() =>
        NpcConfig is { NPCType: not (Prop or Ghost), Country: not OwnCountry } && !StatusMgr.Instance.IsInvisible(ServerInstID);

    /// <summary>A skill of his is being prepared or cast.</summary>
    bool Busy => SkillMgr.DoingPrepareSkill || SkillMgr.CurCastSkill is { SkillCompelete: false };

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

    /// <summary>The player means him.</summary>
    public virtual void OnClick()
    {
        if (ActorInfo.serverDie || BossShowModel.BossShowing || StatusMgr.Instance.IsInvisible(ServerInstID)) return;
        PlayerDatas.Instance.hero?.Attack(this);
    }

    public override void RequestName()
    {
        ReleaseName();
        if (NpcConfig is { } npc && PlayerDatas.Instance.hero?.SelectTarget == this) HangName(HeadUpName.Pattern.Monster)?.SetMonsterInfo(npc.NPCID, ActorInfo.LV);
    }

    public override void RequestLifeBar()
    {
        ReleaseLifeBar();
        if (MP_Name is null) return;
        m_LifeBar = LifeBar.RequireLifeBar(MP_Name, 0, CameraController.Instance?.CameraObject);
        m_LifeBar?.Set(ActorInfo.RealHp, ActorInfo.RealMaxHp);
    }

    public override void ReleaseLifeBar() { LifeBar.Recycle(m_LifeBar); m_LifeBar = null; }
    protected override void RefreshLifeBar(ulong hp) => m_LifeBar.Live()?.Show(ActorInfo.RealHp, ActorInfo.RealMaxHp);
}
