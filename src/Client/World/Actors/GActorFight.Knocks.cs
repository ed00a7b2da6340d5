// A blow throws him back, or draws him near.
public abstract partial class GActorFight
{
    SoBodyControl? m_Push;
    uint m_AttackerSID;
    Vector3 m_BeatDirection, m_StartBeatPos;
    /// <summary>How far at most, or how near; how much of the curve passes in a second; and when it began.</summary>
    float m_LimitDistance, m_Factor, m_BeatStartTime;

    /// <summary>He is on his way through the air.</summary>
    public bool BeBeating { get; protected set; }

    /// <param name="configID">How: the number of its data.</param>
    /// <param name="direction">From the attacker towards him.</param>
    /// <param name="ExtDis">So much farther than the data say.</param>
    public void StartBeatBack(uint attacker, int configID, Vector3 direction, HurtAttackType atkType, float ExtDis)
    {
        if (ScriptableObjectLoader.LoadSoBodyControl(configID) is not { curve.Count: > 0, duration: > 0 } push) return;
        (m_Push, m_AttackerSID, m_LimitDistance) = (push, attacker, push.limitDistance + ExtDis);
        m_BeatDirection = push.pushOrPull ? direction : -direction;
        float farther = GeneralDefine.AtkTypeIncreasePushDis.GetValueOrDefault((int)atkType, 1);
        m_Factor = push.curve[push.curve.Count - 1].Time * farther / push.duration;
        if (this is GActorNpcFight { NpcConfig.weight: > 0 and var weight }) m_Factor /= weight;
        (m_StartBeatPos, m_BeatStartTime) = (Pos, Clocks.Game);
        (BeBeating, needSyncGroundHeight) = (true, false);
    }

    void BeatBack()
    {
        if (!BeBeating) return;
        // How the dead fly is another matter.
        if (NextAction == GAStaticDefine.Act_Dead || ActorInfo.serverDie) { BeBeating = false; return; }
        if (m_Push is null || GAMgr.Instance.GetBySID(m_AttackerSID) is not { } attacker) { Land(); return; }
        float past = Clocks.Game - m_BeatStartTime, way = past * m_Factor;
        var goal = Limit(m_StartBeatPos + m_BeatDirection * way, attacker, out bool there);
        if (WalkRay.Blocked(m_StartBeatPos with { Y = 0 }, goal with { Y = 0 }, out var edge)) goal = edge;
        if (this is GActorNpcFight && TryGetValidPos(goal, out var free)) goal = free;
        Pos = PrevPos = goal with { Y = m_StartBeatPos.Y + m_BeatDirection.Y * way + m_Push.curve.At(way) };
        if (there || past > m_Push.duration) Land();
    }

    /// <summary>Not farther than the data say, and nobody is drawn through the one who draws him.</summary>
    Vector3 Limit(Vector3 goal, GActor attacker, out bool there)
    {
        there = false;
        if (m_Push!.pushOrPull)
            return MathUtility.DistanceSqrtXZ(m_StartBeatPos, goal) > m_LimitDistance * m_LimitDistance ? m_StartBeatPos + m_BeatDirection * m_LimitDistance : goal;
        var stop = attacker.Pos - m_BeatDirection * m_LimitDistance;
        there = Vector3.Dot((goal - stop) with { Y = 0 }, m_BeatDirection) > 0 || MathUtility.DistanceSqrtXZ(attacker.Pos, goal) < m_LimitDistance * m_LimitDistance;
        return there ? stop : goal;
    }

    /// <summary>The ground has him again.</summary>
    void Land() => (BeBeating, needSyncGroundHeight, m_Push) = (false, true, null);
}
