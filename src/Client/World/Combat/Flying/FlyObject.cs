/// <summary>A projectile as <see cref="FlyObjectManager"/> uses it.</summary>
public interface IFlyObject
{
    bool Initialize(FlyObject.InitInfo initInfo);
    void Update();
    bool IsOver();
    void OnOver();
    void UnInitialize();
}

/// <summary>Base of all projectiles. Targets and damage are already known when the projectile starts; it applies them when it hits.</summary>
public abstract partial class FlyObject : IFlyObject
{
    public class InitInfo
    {
        public Vector3 position, forward;
        public int skillId, configId;
        public bool isLastShoot;
        public uint casterServerObjID, mainTargetClientInstID;
    }

    const float Milliseconds = 0.001f;
    /// <summary>Assumed radius of a target.</summary>
    const float BodyRadius = 0.5f;

    protected InitInfo m_InitInfo = new();
    /// <summary>The lists of the skill itself, so that targets which the server reports during the flight count too.</summary>
    protected List<AttackHandler.HurtObjs>? m_HurtClientList, m_HurtServerList;
    readonly List<AttackHandler.HurtObjs> m_CopiedClientList = [], m_CopiedServerList = [];
    readonly List<uint> m_HasHitTargetIDList = [];
    readonly Dictionary<uint, float> m_IdToLastHitTime = [];
    protected SoFlyObject? m_Config;
    protected GActorFight? m_Owner;
    protected Vector3 m_Position, m_Direction, m_MoveDistance;
    protected float m_HSpeed, m_VSpeed, m_StartTime;
    protected int m_HitCount;
    protected SFXController? m_Ammo;
    /// <summary>True if the skill has ended and this projectile must apply the remaining damage.</summary>
    bool m_AppliesRemainingHurts;

    /// <summary>Distance that is set for a projectile that couldn't be initialized.</summary>
    static readonly Vector3 failedDistance = new(1000, 0, 1000);

    public virtual bool Initialize(InitInfo initInfo)
    {
        (m_HitCount, m_StartTime, m_MoveDistance) = (0, Clocks.Game, default);
        (m_InitInfo, m_Position, m_Direction) = (initInfo, initInfo.position, initInfo.forward);
        m_HasHitTargetIDList.Clear();
        m_IdToLastHitTime.Clear();
        (m_Config, m_AppliesRemainingHurts) = (ScriptableObjectLoader.LoadSoFlyObject(initInfo.configId), false);
        m_Owner = GAMgr.Instance.GetBySID(initInfo.casterServerObjID) as GActorFight;
        if (initInfo.skillId > 0 && m_Owner?.SkillMgr.Get(initInfo.skillId) is { } skill && m_Config is not null)
        {
            m_HurtServerList = skill.hurtServerList;
            m_HurtClientList = GetClientHurts(skill);
            PlayEffect();
            return true;
        }
        (m_Owner, m_HurtServerList, m_HurtClientList) = (null, null, null);
        m_MoveDistance = failedDistance;
        return false;
    }

    /// <summary>Returns the targets whose damage this client has calculated, or else those of the server.</summary>
    static List<AttackHandler.HurtObjs> GetClientHurts(Skill skill) => skill.hurtClientList.Count > 0 ? skill.hurtClientList
        : skill.hurtClntFightNpcList.Count > 0 ? skill.hurtClntFightNpcList : skill.hurtServerList;

    protected virtual void PlayEffect()
    {
        if (m_Config is not { ammoEffectId: > 0 } config) return;
        m_Ammo = SFXPlayUtility.Instance.PlayBattleEffect(config.ammoEffectId, m_Position, m_Direction == default ? Vector3.UnitZ : m_Direction, 1);
        if (m_Ammo is { } ammo) ammo.duration = 0;
    }

    public void Update()
    {
        if (m_Config is null) return;
        int left = Clocks.ShortSteps;
        float seconds = Clocks.Step / left;
        do
        {
            OnUpdate(seconds);
            MovingHitted();
        }
        while (--left > 0 && !IsOver());
    }

    protected abstract void OnUpdate(float seconds);

    protected virtual void MovingHitted()
    {
        if (m_HurtClientList is not { } clientHits || m_HurtServerList is not { } serverHits || m_Owner is not { } caster
            || m_Config is not { } config) return;
        ApplyHits(clientHits, caster, config);
        if (serverHits != clientHits) ApplyHits(serverHits, caster, config);
    }

    void ApplyHits(List<AttackHandler.HurtObjs> hurts, GActorFight caster, SoFlyObject config)
    {
        float reachSquared = (config.radius + BodyRadius) * (config.radius + BodyRadius);
        for (int i = 0; i < hurts.Count && m_HitCount < config.maxHitCount; i++)
        {
            var hurt = hurts[i];
            if (GAMgr.Instance.GetByCID(hurt.clientInstID) is not GActorFight target
                || MathUtility.DistanceSqrtXZ(target.Pos, m_Position) >= reachSquared)
                continue;
            if (config.hurtInterval == 0 && m_HasHitTargetIDList.Contains(hurt.clientInstID)) continue;
            if (m_IdToLastHitTime.TryGetValue(target.ClientInstID, out float last) && Clocks.Game - last < config.hurtInterval * Milliseconds)
                continue;
            ulong health = target.ActorInfo.RealHp, left = hurt.CurHP + (ulong)hurt.CurHPEx * GActorInfo.FullHp;
            int realDamage = health >= left ? STM_BaseAttack.CalculateShare((uint)Math.Min(uint.MaxValue, health - left), config.floodPercent) : 1;
            AttackHandler.HandlerAttackTarget(caster, target, STM_BaseAttack.CalculateShare(hurt.HurtHP, config.floodPercent), realDamage,
                hurt.AttackType,
                m_InitInfo.skillId, m_InitInfo.configId, config, target.ActorInfo.serverDie);
            m_HasHitTargetIDList.Add(hurt.clientInstID);
            m_IdToLastHitTime[target.ClientInstID] = Clocks.Game;
            m_HitCount++;
        }
    }

    internal bool BelongsTo(Skill skill) => m_HurtServerList is not null && m_HurtServerList == skill.hurtServerList;

    /// <summary>Called when the skill ends and clears its lists. The projectile continues with copies.</summary>
    internal void CopyHurts(Skill skill, bool appliesRest)
    {
        m_CopiedServerList.Clear();
        m_CopiedClientList.Clear();
        m_CopiedServerList.AddRange(skill.hurtServerList);
        m_CopiedClientList.AddRange(m_HurtClientList == skill.hurtClntFightNpcList ? skill.hurtClntFightNpcList : skill.hurtClientList);
        m_HurtClientList = m_HurtClientList == m_HurtServerList ? m_CopiedServerList : m_CopiedClientList;
        (m_HurtServerList, m_AppliesRemainingHurts) = (m_CopiedServerList, appliesRest);
    }

    public virtual bool IsOver() => m_Config is not { } config || config.disppearWhenHitFinished && m_HitCount >= config.maxHitCount;

    public virtual void OnOver()
    {
        if (m_Config is { blastEffectId: not 0 } config)
            SFXPlayUtility.Instance.PlayBattleEffect(config.blastEffectId, m_Position, m_Direction == default ? Vector3.UnitZ : m_Direction, 1);
        if (!m_AppliesRemainingHurts || m_HurtServerList is not { } hurtList) return;
        // Targets that the projectile didn't reach lose their health too, because the server has already subtracted it.
        STM_BaseAttack.ApplyReportedHealth(m_Owner, hurtList, m_HitCount == 0 ? m_Config?.floodPercent ?? 0 : 0);
        m_AppliesRemainingHurts = false;
    }

    public virtual void UnInitialize()
    {
        m_Config = null;
        m_Owner = null;
        m_HurtClientList = null;
        m_HurtServerList = null;
        SFXPlayUtility.Instance.Release(m_Ammo);
        m_Ammo = null;
    }
}

/// <summary>A projectile that flies straight ahead.</summary>
public partial class FoNormal : FlyObject
{
    protected Vector3 m_PrevPosition;
    SoFoNormal? m_FoNormal;
    /// <summary>Distance flown so far. At the maximum distance the flight ends, even if the projectile only circles around its target.</summary>
    float m_FlownDistance;

    public override bool Initialize(InitInfo initInfo)
    {
        bool isInitialized = base.Initialize(initInfo);
        m_FoNormal = m_Config as SoFoNormal;
        (m_PrevPosition, m_FlownDistance) = (m_Position, 0);
        if (m_FoNormal is not { } settings) return false;
        (m_HSpeed, m_VSpeed) = (settings.hspeed, settings.vspeed);
        return isInitialized;
    }

    protected override void OnUpdate(float seconds)
    {
        if (m_FoNormal is not { } toTarget) return;
        m_PrevPosition = m_Position;
        var step = m_Direction * (m_HSpeed * seconds);
        float left = MathF.Max(0, toTarget.distance - m_FlownDistance), length = step.Length();
        (m_MoveDistance, m_FlownDistance) = (m_MoveDistance + step, m_FlownDistance + length);
        // The last step ends at the maximum distance.
        m_Position += length > left ? step * (left / length) : step;
        m_Position.Y += m_VSpeed * seconds;
        UpdateAmmo();
        (m_HSpeed, m_VSpeed) = (m_HSpeed + toTarget.acceleration, m_VSpeed + toTarget.gravity);
    }

    protected virtual void UpdateAmmo() { if (m_Ammo.IfAlive() is { } ammo) ammo.At.Position = m_Position; }
    public override bool IsOver() => base.IsOver() || m_FoNormal is not { } settings || m_FlownDistance >= settings.distance || m_Owner is null;

    public override void UnInitialize()
    {
        base.UnInitialize();
        m_FoNormal = null;
    }
}

/// <summary>A projectile that follows its target. If the target disappears, it continues straight ahead.</summary>
public partial class FoFollow : FoNormal
{
    protected override void OnUpdate(float seconds)
    {
        if (GAMgr.Instance.GetByCID(m_InitInfo.mainTargetClientInstID) is GActorFight { MP_Hit: { } hitPoint }
            && hitPoint.Position - m_Position is var toTarget
            && toTarget != default)
            m_Direction = Vector3.Normalize(toTarget);
        base.OnUpdate(seconds);
    }

    protected override void UpdateAmmo()
    {
        if (m_Ammo.IfAlive() is not { } ammo) return;
        if (m_Position - ammo.At.Position is var direction && direction != default) ammo.At.Forward = direction;
        base.UpdateAmmo();
    }
}
