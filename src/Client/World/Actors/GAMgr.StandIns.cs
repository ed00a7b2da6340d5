public partial class GAMgr
{
    /// <summary>Whom the hero had best fight: the nearest enemy in reach.</summary>
    [StandIn("the choice of targets")]
    public GActor? FindAtkTarget(Vector3 chkPos, float r, float angle, int lockNpcID)
    {
        GActor? best = null;
        float nearest = r * r;
        foreach (var one in m_AllList)
        {
            if (one is not GActorNpcFight { Group: E_ActorGroup.Enemy } foe || !foe.CanAtked() || !foe.CanBeSelected()) continue;
            if (lockNpcID > 0 && foe.NpcConfig?.NPCID != lockNpcID || MathUtility.DistanceSqrtXZ(one.Pos, chkPos) is var distance && distance > nearest) continue;
            (best, nearest) = (one, distance);
        }
        return best;
    }

    /// <summary>The living one of that kind who is nearest to the place.</summary>
    [StandIn("the search for actors")]
    public GActor? GetCloserNPC(Vector3 pos, int npcID)
    {
        GActor? nearest = null;
        float near = float.MaxValue;
        foreach (var one in m_AllList)
        {
            int kind = (one as GActorNpcFight)?.NpcConfig?.NPCID ?? (one as GActorNpcNoFight)?.NpcConfig?.NPCID ?? 0;
            if (kind != npcID || one.ActorInfo.serverDie || MathUtility.DistanceSqrtXZ(one.Pos, pos) is var far && far >= near) continue;
            (nearest, near) = (one, far);
        }
        return nearest;
    }

    [StandIn("the search for actors")] public GActor? GetCloserCollectNpc(Vector3 center) => null;
    [StandIn("the search for actors")] public GActor? GetCloserFightNpc(Vector3 center) => null;
    [StandIn("the search for actors")] public GActorFight? GetGroupCloestTarget(Vector3 chkPos, E_ActorGroup group) => null;
    [StandIn("the crowd around the hero")] public void OnQualityLevelChange() { }
}
