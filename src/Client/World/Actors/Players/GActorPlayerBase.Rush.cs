// A dash: players run faster towards a target that is far away.
public abstract partial class GActorPlayerBase
{
    private protected const float TenThousandth = 0.0001f;
    const int RushEffect = 50401;
    static readonly Tint trailColour = Tint.FromBytes(120, 200, 255);

    /// <summary>Start of the last dash, and duration of the current one.</summary>
    protected float m_LastRushTime, m_RushTime;
    float m_GhostCreateInterval;
    float m_SpeedBefore;
    SFXController? m_RushEffect;

    public void StartRush()
    {
        if (IsRushing || JobSetup is not { RushSpeed: > 0 } job) return;
        (m_RushTime, IsRushing, m_LastRushTime) = (0, true, Clocks.Game);
        if (this is GA_Hero) DTC0428_tagPlayerRideHorse.Send_tagPlayerRideHorse(false);
        m_SpeedBefore = ActorInfo.moveSpeed;
        ActorInfo.moveSpeed = job.RushSpeed * TenThousandth;
        SetAnimatorSpeed(job.RushAnimatorSpeed * TenThousandth);
        if (m_RushEffect is not null || this is not GA_Hero && !BattleEffectPlayRule.Instance.CanPlay(ServerInstID)) return;
        m_RushEffect = SFXPlayUtility.Instance.PlayEffectAsync(RushEffect, this, 1);
        if (m_RushEffect is not null) m_RushEffect.duration = 0;
    }

    /// <summary>Leaves fading copies of the model behind during a dash.</summary>
    protected void UpdateRush()
    {
        if (!IsRushing || JobSetup is not { } job || Clocks.Game - m_GhostCreateInterval <= job.ShadowCreateInterval * TenThousandth) return;
        m_GhostCreateInterval = Clocks.Game;
        XRayShadow.Request(Body, trailColour, 1, job.ShadowLastTime * TenThousandth);
    }

    /// <summary>Ends the dash. For the hero, the server is informed of the new position.</summary>
    public void StopRush()
    {
        if (!IsRushing) return;
        EndRush();
        SetAnimatorSpeed(1);
        if (this is not GA_Hero) { ActorInfo.moveSpeed = m_SpeedBefore; return; }
        // The speed may have changed during the dash.
        CalculateMoveSpeed((ushort)PlayerDatas.Instance.extersion.SpeedValue);
        PrevPos = Pos;
        if (!PreFightMission.Instance.IsFinished() || ClientDungeonStageUtility.isClientDungeon) return;
        var (x, y) = UserInputHandler.ToServerCell(Pos);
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
