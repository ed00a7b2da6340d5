// Hits that push the actor away or pull it towards the attacker.
public abstract partial class GActorFight
{
    SoBodyControl? m_PushSettings;
    uint m_AttackerSID;
    Vector3 m_BeatDirection, m_StartBeatPos;
    /// <summary>The greatest distance of a push or the smallest of a pull, and the speed along the curve per second.</summary>
    float m_LimitDistance, m_Factor;
    double m_BeatStartTime;

    /// <summary>True while the actor is being pushed or pulled.</summary>
    public bool BeBeating { get; protected set; }

    /// <param name="configID">Id of the push settings.</param>
    /// <param name="direction">From the attacker to this actor.</param>
    /// <param name="ExtDis">Distance that is added to the limit in the settings.</param>
    public void StartBeatBack(uint attacker, int configID, Vector3 direction, HurtAttackType atkType, float ExtDis)
    {
        if (ScriptableObjectLoader.LoadSoBodyControl(configID) is not { curve.Count: > 0, duration: > 0 } push) return;
        (m_PushSettings, m_AttackerSID, m_LimitDistance) = (push, attacker, push.limitDistance + ExtDis);
        m_BeatDirection = push.pushOrPull ? direction : -direction;
        float distanceFactor = GeneralDefine.AtkTypeIncreasePushDis.GetValueOrDefault((int)atkType, 1);
        m_Factor = push.curve[push.curve.Count - 1].Time * distanceFactor / push.duration;
        if (this is GActorNpcFight { NpcConfig.weight: > 0 and var weight }) m_Factor /= weight;
        (m_StartBeatPos, m_BeatStartTime) = (Pos, Clocks.ExactGame);
        (BeBeating, needSyncGroundHeight) = (true, false);
    }

    void UpdatePush()
    {
        if (!BeBeating) return;
        // Dead actors are thrown by their animation state, <c>Dead_4</c>.
        if (NextAction == GAStaticDefine.Act_Dead || ActorInfo.serverDie) { BeBeating = false; return; }
        if (m_PushSettings is null || GAMgr.Instance.GetBySID(m_AttackerSID) is not { } attacker) { EndPush(); return; }
        float elapsed = (float)(Clocks.ExactGame - m_BeatStartTime), distance = elapsed * m_Factor;
        var goal = LimitPush(m_StartBeatPos + m_BeatDirection * distance, attacker, out bool isReached);
        if (WalkRay.IsBlocked(m_StartBeatPos with { Y = 0 }, goal with { Y = 0 }, out var edge)) goal = edge;
        // The hero would follow a monster into a peaceful area, where he can't fight.
        if (MapArea.IsPeacefulAt(goal) && !MapArea.IsPeacefulAt(Pos)) goal = Pos;
        if (this is GActorNpcFight && TryGetValidPos(goal, out var walkable)) goal = walkable;
        Pos = PrevPos = goal with { Y = m_StartBeatPos.Y + m_BeatDirection.Y * distance + m_PushSettings.curve.ValueAt(distance) };
        if (isReached || elapsed > m_PushSettings.duration) EndPush();
    }

    /// <summary>Limits the push to the distance in the settings. A pull ends in front of the attacker.</summary>
    Vector3 LimitPush(Vector3 goal, GActor attacker, out bool isReached)
    {
        isReached = false;
        if (m_PushSettings!.pushOrPull)
            return MathUtility.DistanceSqrtXZ(m_StartBeatPos, goal) > m_LimitDistance * m_LimitDistance
                ? m_StartBeatPos + m_BeatDirection * m_LimitDistance : goal;
        var stop = attacker.Pos - m_BeatDirection * m_LimitDistance;
        isReached = Vector3.Dot((goal - stop) with { Y = 0 }, m_BeatDirection) > 0
            || MathUtility.DistanceSqrtXZ(attacker.Pos, goal) < m_LimitDistance * m_LimitDistance;
        return isReached ? stop : goal;
    }

    /// <summary>Ends the push. The actor's height follows the ground again.</summary>
    void EndPush() => (BeBeating, needSyncGroundHeight, m_PushSettings) = (false, true, null);
}
