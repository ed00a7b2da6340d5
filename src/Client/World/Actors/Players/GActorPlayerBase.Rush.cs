// A dash towards an enemy who is too far away to walk.
public abstract partial class GActorPlayerBase
{
    private protected const float TenThousandth = 0.0001f;
    const int RushEffect = 50401;
    static readonly Tint trail = Tint.FromBytes(120, 200, 255);

    /// <summary>When the last dash began, and how long the present one has lasted.</summary>
    protected float m_LastRushTime, m_RushTime;
    float m_GhostCreateInterval;
    float m_SpeedBefore;
    SFXController? m_RushEffect;

    public void StartRush()
    {
        if (IsRushing || JobSetup is not { RushSpeed: > 0 } job) return;
        (m_RushTime, IsRushing, m_LastRushTime) = (0, true, Clocks.Game);
        if (MovingState == E_MovingState.Ride) DTC0428_tagPlayerRideHorse.Send_tagPlayerRideHorse(false);
        m_SpeedBefore = ActorInfo.moveSpeed;
        ActorInfo.moveSpeed = job.RushSpeed * TenThousandth;
        SetAnimatorSpeed(job.RushAnimatorSpeed * TenThousandth);
        if (m_RushEffect is not null || this is not GA_Hero && !BattleEffectPlayRule.Instance.CanPlay(ServerInstID)) return;
        m_RushEffect = SFXPlayUtility.Instance.PlayEffectAsync(RushEffect, this, 1);
        if (m_RushEffect is not null) m_RushEffect.duration = 0;
    }

    /// <summary>Leaves pictures of himself behind.</summary>
    protected void UpdateRush()
    {
        if (!IsRushing || JobSetup is not { } job || Clocks.Game - m_GhostCreateInterval <= job.ShadowCreateInterval * TenThousandth) return;
        m_GhostCreateInterval = Clocks.Game;
        XRayShadow.Request(Body, trail, 1, job.ShadowLastTime * TenThousandth);
    }

    /// <summary>Ends a dash. The server hears where the hero's has brought him.</summary>
    public void StopRush()
    {
        if (!IsRushing) return;
        EndRush();
        SetAnimatorSpeed(1);
        if (this is not GA_Hero) { ActorInfo.moveSpeed = m_SpeedBefore; return; }
        // It may have changed meanwhile.
        CalculateMoveSpeed((ushort)PlayerDatas.Instance.extersion.SpeedValue);
        PrevPos = Pos;
        if (!PreFightMission.Instance.IsFinished() || ClientDungeonStageUtility.isClientDungeon) return;
        var (x, y) = UserInputHandler.ToServer(Pos);
        GA_Hero.recordServerPos = new(x, 0, y);
        GameNetSystem.Instance.SendToHeroServer(new CB404_tagCMRush { ObjID = SelectTarget?.ServerInstID ?? 0, PosX = x, PosY = y });
    }

    void EndRush()
    {
        IsRushing = false;
        SFXPlayUtility.Instance.Release(m_RushEffect);
        m_RushEffect = null;
    }
}
