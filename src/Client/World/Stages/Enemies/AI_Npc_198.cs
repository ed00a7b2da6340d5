/// <summary>A monster that never fights and runs away when it is hit.</summary>
public partial class AI_Npc_198 : RoamingAI
{
    const float CalmSeconds = 5, ArrivalRangeSquared = 0.5f;

    float m_LastBeAtkedTime;
    bool hasDestination;
    Vector3 m_Dest;

    public AI_Npc_198(GA_NpcClientFightNorm owner, Vector3 bornPos) : base(owner, bornPos)
    {
        m_SleepTime = 1;
        owner.OnAttacked += OnAttacked;
    }

    public override void UnInit()
    {
        base.UnInit();
        m_Owner.OnAttacked -= OnAttacked;
    }

    void OnAttacked()
    {
        if (m_AIStatus != E_AIStatus.RunAway) (m_AIStatus, hasDestination) = (E_AIStatus.RunAway, false);
        m_LastBeAtkedTime = Clocks.Real;
    }

    public override void Update()
    {
        if (Clocks.Real - m_LastThinkTime > m_SleepTime)
        {
            m_LastThinkTime = Clocks.Real;
            ChooseStatus();
        }
        switch (m_AIStatus)
        {
            case E_AIStatus.Patrol: Roam(); break;
            case E_AIStatus.MoveToBornPos: GoHome(); break;
            case E_AIStatus.RunAway: RunAway(); break;
        }
    }

    void ChooseStatus()
    {
        float fromHome = MathUtility.DistanceSqrtXZ(m_Owner.Pos, BornPos);
        if (Hero is not { ActorInfo.serverDie: false }) m_AIStatus = fromHome < NearRangeSquared ? E_AIStatus.Patrol : E_AIStatus.MoveToBornPos;
        else if (fromHome > m_KeepBornDistSqrt) m_AIStatus = E_AIStatus.MoveToBornPos;
        else if (m_AIStatus == E_AIStatus.Idle ? Clocks.Real - m_LastBeAtkedTime > CalmSeconds : m_AIStatus != E_AIStatus.RunAway)
            m_AIStatus = E_AIStatus.Patrol;
    }

    void RunAway()
    {
        if (!hasDestination)
        {
            m_Dest = BornPos + GetRandomDirection() * Chance.Float(0, Row.Sight * 0.5f);
            if (GActor.TryGetValidPos(m_Dest, out var walkable)) m_Dest = walkable;
            hasDestination = true;
        }
        if (MathUtility.DistanceSqrtXZ(m_Owner.Pos, m_Dest) > ArrivalRangeSquared) m_Owner.MoveToPosition(m_Dest, 0, false);
        else (m_AIStatus, hasDestination) = (E_AIStatus.Idle, false);
    }
}
