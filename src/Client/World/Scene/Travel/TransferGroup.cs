using Brindle;

/// <summary>
/// A path on which the hero jumps. When he enters one of its points, he runs to the middle of the point and jumps: from the first point forward
/// to the last one, from any other point back to the first. A hero who fights automatically or walks to another place only passes the point.
/// </summary>
public partial class TransferGroup
{
    enum Step : byte { Watch, TakeOff, Fly, Landed, Passing, Approach = 11 }

    const int TrailEffect = 1180, DustEffect = 1181;
    /// <summary>Squared distances at which the hero has reached a point, on the ground and in the air.</summary>
    const float GroundRangeSquared = 0.01f, AirRangeSquared = 0.05f;
    /// <summary>Squared distance. If somebody else moves the hero by more than this during a jump, the server has put him elsewhere.</summary>
    const float MovedSquared = 1;

    readonly MapTrasfer m_Data;
    readonly List<SFXController> m_EffectList = [];
    Step m_Step;
    int startPoint, targetPoint = -1;
    bool isPositive = true;
    float m_InCreaseTime;
    Vector3 m_StartPos, lastPos;
    SFXController? m_FlyingEffect;

    static MapTransferUtility Travel => MapTransferUtility.Instance;
    MapTransferPoint[] Points => m_Data.transferPoints;
    /// <summary>The point that the hero leaves. It has the settings of the jump.</summary>
    MapTransferPoint Departure => Points[isPositive ? targetPoint - 1 : targetPoint + 1];
    float FlyTime => isPositive ? Departure.flyTimeFront : Departure.flyTimeBack;

    public TransferGroup(MapTrasfer data)
    {
        m_Data = data;
        foreach (var point in data.transferPoints)
            if (point.effectID > 0 && SFXPlayUtility.Instance.PlayBattleEffect(point.effectID, GActor.SnapToGround(point.position), Vector3.UnitZ,
                1) is { } effect)
                m_EffectList.Add(effect);
    }

    /// <summary>Called once a frame.</summary>
    public void Update()
    {
        if (PlayerDatas.Instance.hero is not { } hero || Points.Length == 0) return;
        if (hero.ActorInfo.serverDie)
        {
            AbortJump(hero);
            return;
        }
        switch (m_Step)
        {
            case Step.Watch: Watch(hero); break;
            case Step.Approach: Approach(hero); break;
            case Step.TakeOff: TakeOff(hero); break;
            case Step.Fly: Fly(hero); break;
            case Step.Landed: if (!IsInside(hero.Pos, Points[targetPoint])) StartMoveTo(); break;
            case Step.Passing: if (!IsInside(hero.Pos, Points[targetPoint]) || IsTripTo(Points[targetPoint])) StartMoveTo(); break;
        }
    }

    static bool IsInside(Vector3 place, MapTransferPoint point) => MathUtility.DistanceSqrtXZ(point.position, place) < point.radius * point.radius;

    /// <summary>True if the hero fights automatically, or is on his way to a place outside the point.</summary>
    static bool IsPassing(GA_Hero hero, MapTransferPoint point) =>
        (hero.aiHandler.IsAuto() || !UserInputHandler.isTouched && (hero.State == E_ActorState.AutoRun || Travel.IsOnTrip)) && !IsTripTo(point);
    static bool IsTripTo(MapTransferPoint point) => Travel.PlaceOfTrip is { } place && IsInside(place, point);

    void Watch(GA_Hero hero)
    {
        if (GA_Hero.s_MapSwitching || GA_Hero.s_Flying || Array.FindIndex(Points, point => IsInside(hero.Pos, point)) is not (>= 0 and var entered))
            return;
        if (IsPassing(hero, Points[entered]))
        {
            (m_Step, targetPoint) = (Step.Passing, entered);
            return;
        }
        Travel.OnJumpStarted();
        GA_Hero.s_MapSwitching = GA_Hero.s_Flying = true;
        hero.StopPathFind();
        hero.Behaviour.StopKillUntilDieAI();
        (startPoint, targetPoint, isPositive) = (entered, entered == 0 ? 1 : entered - 1, entered == 0);
        m_Step = Step.Approach;
    }

    void Approach(GA_Hero hero)
    {
        var point = Points[startPoint];
        if (!IsInside(hero.Pos, point))
        {
            LandWhereServerHasHero(hero);
            return;
        }
        var toCentre = (point.position - hero.Pos) with { Y = 0 };
        float left = toCentre.Length(), step = MathF.Min(hero.ActorInfo.moveSpeed * Clocks.Step, left);
        if (left > 0)
        {
            hero.Pos = GActor.SnapToGround(hero.Pos + toCentre * (step / left));
            hero.Forward = hero.destForward = toCentre / left;
        }
        hero.Run();
        if (MathUtility.DistanceSqrtXZ(point.position, hero.Pos) >= GroundRangeSquared) return;
        m_StartPos = hero.Pos = GActor.SnapToGround(point.position);
        DTC0428_tagPlayerRideHorse.Send_tagPlayerRideHorse(false);
        hero.OnHorse(false);
        SFXPlayUtility.Instance.PlayBattleEffect(DustEffect, m_StartPos, Vector3.UnitZ, 1);
        hero.SwitchHeadNameBindNode(true);
        hero.needSyncGroundHeight = false;
        (m_Step, m_InCreaseTime) = (Step.TakeOff, 0);
    }

    void TakeOff(GA_Hero hero)
    {
        if (m_Data.transferType != MapTrasfer.E_TransferType.Current || targetPoint < 0 || targetPoint >= Points.Length)
        {
            DebugEx.LogErrorFormat("数据异常: (m_Data.transferPoints.Length = {0}, index = {1})", Points.Length, targetPoint);
            // The path's data is wrong, so the hero stays and can move freely.
            targetPoint = startPoint;
            Land(hero);
            return;
        }
        var goal = Points[targetPoint].position;
        GameNetSystem.Instance.SendInfo(
            new CB40B_tagCMMoveByType { PosX = (ushort)(goal.X * 2 + GA_Hero.MapOffset.X), PosY = (ushort)(goal.Z * 2 + GA_Hero.MapOffset.Z) });
        SFXPlayUtility.Instance.Release(m_FlyingEffect);
        m_FlyingEffect = SFXPlayUtility.Instance.PlayBattleEffect(TrailEffect, hero, 1);
        (m_Step, lastPos) = (Step.Fly, hero.Pos);
        hero.Idle();
        hero.Play(MachineAsset.Hash(isPositive ? Departure.stateNameFront : Departure.stateNameBack));
        hero.SetAnimatorSpeed(1 / MathF.Max(FlyTime * 0.5f, 0.1f));
        CameraController.Instance.IfAlive()?.SetLookTarget(hero.Root?.Owner.FindDeep(GAStaticDefine.MountPointBoneName)?.At ?? hero.Root);
    }

    /// <summary>Moves the hero along an arc. The camera follows more closely towards the end.</summary>
    void Fly(GA_Hero hero)
    {
        if (MathUtility.DistanceSqrtXZ(lastPos, hero.Pos) > MovedSquared)
        {
            LandWhereServerHasHero(hero);
            return;
        }
        var goal = GActor.SnapToGround(Points[targetPoint].position);
        m_InCreaseTime = MathF.Min(1, m_InCreaseTime + Clocks.Step / MathF.Max(FlyTime, 0.1f));
        hero.Forward = hero.destForward = MathUtility.ForwardXZ(goal, hero.Pos);
        float t = m_InCreaseTime, arc = Constants.hurtAniCurve?.animationCurve?.ValueAt(t) ?? 0, fall = m_StartPos.Y - goal.Y;
        float height = fall > 0 ? fall * arc + fall * (1 - t) : -fall * arc;
        hero.Pos = Vector3.Lerp(m_StartPos, goal with { Y = goal.Y + height }, t) + new Vector3(0, GetExtraHeight(goal) * 4 * t * (1 - t), 0);
        lastPos = hero.Pos;
        if (CameraController.Instance.IfAlive() is { } camera) camera.MoveDamping = float.Lerp(camera.MoveDamping, 0, t);
        if (MathUtility.DistanceSqrtXZ(goal, hero.Pos) >= AirRangeSquared) return;
        m_StartPos = hero.Pos = hero.PrevPos = goal;
        hero.IdleImmediate();
        int next = targetPoint + (isPositive ? 1 : -1);
        if (next < 0 || next >= Points.Length) { Land(hero); return; }
        (targetPoint, m_InCreaseTime, m_Step) = (next, 0, Step.TakeOff);
    }

    /// <summary>Extra height of the arc. Without it, a jump over level ground would look like sliding.</summary>
    float GetExtraHeight(Vector3 goal) => MathF.Min(3, Vector3.Distance(m_StartPos, goal) * 0.2f);

    void Land(GA_Hero hero)
    {
        GA_Hero.s_MapSwitching = false;
        hero.IdleImmediate();
        EndJump(hero);
    }

    /// <summary>
    /// The server has just moved the hero, for example after a reconnect. If he stands in a point now, he must leave it before he can jump again.
    /// </summary>
    void LandWhereServerHasHero(GA_Hero hero)
    {
        targetPoint = Math.Max(0, Array.FindIndex(Points, point => IsInside(hero.Pos, point)));
        Land(hero);
    }

    /// <summary>The hero has died during the jump. He is placed where the server already has him.</summary>
    void AbortJump(GA_Hero hero)
    {
        if (m_Step is Step.Watch or Step.Landed or Step.Passing) return;
        // The trip is cancelled, so that the hero doesn't continue it after his revival.
        Travel.Clear();
        if (m_Step == Step.Fly) hero.Pos = hero.PrevPos = GActor.SnapToGround(Points[targetPoint].position);
        GA_Hero.s_MapSwitching = false;
        EndJump(hero);
    }

    void EndJump(GA_Hero hero)
    {
        m_Step = Step.Landed;
        GA_Hero.s_Flying = false;
        hero.needSyncGroundHeight = true;
        hero.SetAnimatorSpeed(1);
        SFXPlayUtility.Instance.Release(m_FlyingEffect);
        m_FlyingEffect = null;
        hero.SwitchHeadNameBindNode(false);
        if (CameraController.Instance.IfAlive() is not { } camera) return;
        camera.SetLookTarget(hero.Root);
        camera.MoveDamping = 0.1f;
    }

    /// <summary>Called when the hero wants to jump back or has left the point.</summary>
    public void StartMoveTo() { if (m_Step is Step.Landed or Step.Passing) (m_Step, m_InCreaseTime, targetPoint) = (Step.Watch, 0, -1); }

    public void UnInit()
    {
        // The map changed during the jump.
        if (m_Step is Step.TakeOff or Step.Fly && PlayerDatas.Instance.hero is { } hero) EndJump(hero);
        foreach (var effect in m_EffectList) SFXPlayUtility.Instance.Release(effect);
        m_EffectList.Clear();
        SFXPlayUtility.Instance.Release(m_FlyingEffect);
        m_FlyingEffect = null;
    }
}
