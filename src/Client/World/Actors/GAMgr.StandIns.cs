public enum E_ActorClassType { Hero = 1, Player = 2, NpcCollect = 7 }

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

    [StandIn("lists of actors")] public List<GActor>? GetGroupList(E_ActorGroup group) => [.. m_AllList.Where(one => one.Group == group)];
    [StandIn("lists of actors")] public List<GActor>? GetTypeList(E_ActorClassType type) => null;
    [StandIn("lists of actors")] public GActor? GetCloserCollectNpc(Vector3 place) => null;
}
