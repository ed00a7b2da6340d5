public partial class GAMgr
{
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
}
