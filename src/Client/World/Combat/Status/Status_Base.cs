using Vexal.UI;

/// <summary>A status on one actor, positive or negative. Its skill in the table says what it does.</summary>
public partial class Status_Base
{
    public const ushort sNoMove = 1, sNoRide = 2, sNoCollect = 4, sNoSit = 8, sNoCatch = 16, sNoFish = 32, sNoDance = 64, sNoLook = 128,
        sNoUseItem = 256;
    const int NoSkillsFlag = 2, LinkEffect = 1090;

    /// <summary>Server ids of the actor that has the status and of its caster.</summary>
    public uint Sid { get; set; }
    public uint CasterSid { get; set; }
    public int SkillID { get; set; }
    /// <summary>The kind, a value of <see cref="E_BuffType"/>. The server can end all statuses of one kind at once.</summary>
    public int BuffType { get; set; }
    /// <summary>Milliseconds, only for display. The server decides when the status ends.</summary>
    public int LastTime { get; set; }
    public DateTime receiveTime { get; set; }
    /// <summary>True after the manager has removed the status.</summary>
    internal bool HasEnded;

    protected SkillConfig? m_SkillConfig;
    protected SFXController? m_Effect;

    protected GActor? AffectedActor => GAMgr.Instance.GetBySID(Sid);

    /// <summary>Called when the status starts, and again when it is renewed.</summary>
    public virtual void Init(uint sid, int skillId, uint srcSid, int type, int lastTime)
    {
        (Sid, SkillID, CasterSid) = (sid, skillId, srcSid);
        (BuffType, LastTime, receiveTime) = (type, lastTime, TimeUtility.ServerNow);
        m_SkillConfig = SkillConfig.Get(skillId);
        if (m_SkillConfig is not { } row)
        {
            DebugEx.LogWarningFormat("配置是否出错: {0}", skillId);
            return;
        }
        // In fights that this client simulates, another actor may represent the one that the server means.
        var candidate = PersonalEnemy.m_SBindCDict.TryGetValue(sid, out uint clientId) ? GAMgr.Instance.GetBySID(clientId) : AffectedActor;
        if (candidate is not GActorFight actor) return;
        if (row.BuffEffectID > 0 && (actor is not GA_Player || BattleEffectPlayRule.Instance.CanPlay(sid))) PlayEffect(row.BuffEffectID, actor);
        if ((E_BuffType)type == E_BuffType.bfActionBuff && actor is GActorPlayerBase player) ApplyActionLimits(player, row);
        if (skillId == SkillStatus.Stunned) actor.EndRedGlow();
        if (SkillHelper.Instance.Get(skillId).effectValue.ContainsKey(LinkEffect)) LinkToCaster();
    }

    void PlayEffect(int effect, GActorFight actor)
    {
        EndEffect();
        if (Sid != PlayerDatas.Instance.PlayerId && (!actor.ShowOrHide || SystemSetting.GetCurrentQualityLevel() == GameQuality.Low)) return;
        m_Effect = SFXPlayUtility.Instance.PlayBattleEffect(effect, actor, 1);
        if (m_Effect is { } played) played.m_OnFinished += OnEffectOver;
    }

    /// <summary>The effect has ended by itself and returned to the pool. Another actor may use it next.</summary>
    void OnEffectOver(SFXController sfc)
    {
        sfc.m_OnFinished -= OnEffectOver;
        if (m_Effect == sfc) m_Effect = null;
    }

    void EndEffect()
    {
        if (m_Effect.IfAlive() is { } played)
        {
            played.m_OnFinished -= OnEffectOver;
            if (played.Owner.Get<FoTransmitController>() is { } link) link.Enabled = false;
            SFXPlayUtility.Instance.Release(played);
        }
        m_Effect = null;
    }

    /// <summary>Applies what the status does to a player's actions: it can stop movements and force an animation.</summary>
    static void ApplyActionLimits(GActorPlayerBase player, SkillConfig row)
    {
        if ((row.ClientActionLimit & sNoMove) != 0)
        {
            player.Dismount();
            player.StopRush();
            if (player.State == E_ActorState.AutoRun) player.StopPathFind();
            (player as GA_Player)?.StopMoveToPosition();
            player.IdleImmediate();
        }
        if (row.CtrlActionID == 0) return;
        player.Dismount();
        player.NextAction = row.CtrlActionID;
        if (player.SkillMgr.CurCastSkill is { } cast) cast.SkillCompelete = true;
    }

    void LinkToCaster()
    {
        if (m_Effect.IfAlive() is not { } played || GAMgr.Instance.GetBySID(CasterSid) is not { } caster || AffectedActor is not { } affected) return;
        FoTransmitController.Connect(played, caster.MP_Hit, affected.MP_Hit);
    }

    /// <summary>Called when the status ends.</summary>
    /// <param name="buffType">Kind of the status; 0 if the actor itself was released.</param>
    public virtual void UnInit(uint objID, uint buffType)
    {
        EndEffect();
        if ((byte)buffType != (byte)E_BuffType.bfActionBuff || m_SkillConfig is not { CtrlActionID: not 0 }) return;
        if (GAMgr.Instance.GetBySID(objID) is not GActorFight actor || actor.NextAction == GAStaticDefine.Act_Dead) return;
        actor.NextAction = GAStaticDefine.Act_Idle;
        actor.IdleImmediate();
    }

    public virtual void Update() { }
    /// <summary>True if the status ends by itself. Statuses of the server never do.</summary>
    public virtual bool IsComplete() => false;

    // A status that isn't in the table forbids nothing.
    bool AllowsAction(int flag) => ((m_SkillConfig?.ClientActionLimit ?? 0) & flag) == 0;
    public virtual bool CanMove() => AllowsAction(sNoMove);
    public virtual bool CanRide() => AllowsAction(sNoRide);
    public virtual bool CanCollect() => AllowsAction(sNoCollect);
    public virtual bool CanSit() => AllowsAction(sNoSit);
    public virtual bool CanCatch() => AllowsAction(sNoCatch);
    public virtual bool CanFish() => AllowsAction(sNoFish);
    public virtual bool CanDance() => AllowsAction(sNoDance);
    public virtual bool CanLook() => AllowsAction(sNoLook);
    public virtual bool CanUseItem() => AllowsAction(sNoUseItem);
    public virtual bool CanAttack(int skillSeries) => (skillSeries & (m_SkillConfig?.ClientSkillSeriesLimit ?? 0)) == 0;
    public bool CanUseSkill() => ((m_SkillConfig?.ClientSkillSeriesLimit ?? 0) & NoSkillsFlag) == 0;
}

/// <summary>A status that only does what its skill in the table says.</summary>
public partial class Status_Normal : Status_Base;
