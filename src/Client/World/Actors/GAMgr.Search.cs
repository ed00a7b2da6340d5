// Finds the nearest actor to attack, to talk to or to gather.
public partial class GAMgr
{
    /// <summary>Types of NPCs in the order in which the hero attacks them.</summary>
    static readonly E_ActorClassType[] targetPriority =
        [E_ActorClassType.NpcFightBoss, E_ActorClassType.NpcClientFightBoss, E_ActorClassType.NpcFightNorm, E_ActorClassType.NpcClientFightNorm];

    /// <summary>Finds the best target for the hero. Returns null in a peaceful area.</summary>
    /// <param name="angle">Angle of the cone in front of the hero, in degrees.</param>
    /// <param name="lockNpcID">Only NPCs with this id in the table; 0 or less for all.</param>
    public GActorFight? FindAtkTarget(Vector3 chkPos, float r, float angle, int lockNpcID)
    {
        if (PlayerDatas.Instance.hero is { } hero && MapArea.IsInMapArea(hero.CurMapArea, GA_Hero.PeacefulAreas)) return null;
        return FindRival(chkPos, r, angle, lockNpcID) ?? FindMonster(chkPos, r, angle, lockNpcID);
    }

    GActorFight? FindRival(Vector3 place, float range, float angle = 360, int npcId = -1) =>
        CanAttackPlayers ? DoFindTarget(GetGroupList(E_ActorGroup.Player), place, range, angle, npcId) : null;

    /// <summary>Finds the best monster for the hero. Without a range it can be anywhere on the map.</summary>
    internal GActorFight? FindMonster(Vector3 place, float range = float.PositiveInfinity, float angle = 360, int npcId = -1)
    {
        foreach (var type in targetPriority) if (DoFindTarget(GetTypeList(type), place, range, angle, npcId) is { } found) return found;
        return null;
    }

    /// <summary>
    /// Finds the best target for a hero who fights by himself in the open country. Bosses don't count, and neither do monsters above this level or
    /// those that have recently killed him.
    /// </summary>
    internal GActorFight? FindCommonTarget(Vector3 place, float range, int maxLevel)
    {
        if (PlayerDatas.Instance.hero is { } hero && MapArea.IsInMapArea(hero.CurMapArea, GA_Hero.PeacefulAreas)) return null;
        return FindRival(place, range) ?? DoFindTarget(GetTypeList(E_ActorClassType.NpcFightNorm), place, range, 360, -1, maxLevel);
    }

    static bool CanAttackPlayers => (E_AttackMode)PlayerDatas.Instance.baseData.AttackMode is E_AttackMode.All or E_AttackMode.Family
        || PlayerDatas.Instance.maliciousAtkPlayer.Count > 0 || ClientCrossServerOneVsOne.isClientCrossServerOneVsOne;

    /// <summary>
    /// An enemy behind a wall counts as this much farther away, because the hero has to run around the wall. Walls are only checked within the
    /// second distance.
    /// </summary>
    const float DetourLength = 8, WallCheckRange = 20;
    /// <summary>An enemy can stand this near the edge of the ground on which the hero can walk.</summary>
    const float EdgeTolerance = 1.5f;

    internal static bool IsBehindWall(GActor actor, Vector3 place) => WalkRay.IsBlocked(place, actor.Pos, out var edge)
        && MathUtility.DistanceSqrtXZ(edge, actor.Pos) > EdgeTolerance * EdgeTolerance;

    static GActorFight? DoFindTarget(List<GActor>? list, Vector3 chkPos, float r, float angle, int lockNpcID, int maxLevel = int.MaxValue)
    {
        if (list is null) return null;
        GActorFight? best = null;
        float nearest = float.PositiveInfinity;
        var ahead = PlayerDatas.Instance.hero?.destForward ?? default;
        foreach (var actor in list)
        {
            float distance = MathF.Sqrt(MathUtility.DistanceSqrtXZ(actor.Pos, chkPos));
            if (distance > r || distance >= nearest || actor.ActorInfo.serverDie || actor is not GActorFight fighter || !fighter.CanAtked()) continue;
            if (actor is IOtherSelectable choice && !choice.CanBeSelected()) continue;
            if (maxLevel < int.MaxValue && actor is GActorNpcFight { NpcConfig: { } npc }
                && (npc.NPCLV > maxLevel || PlayerDeadModel.Instance.IsTooStrong(npc.NPCID))) continue;
            if (lockNpcID > 0 && (actor as GActorNpcFight)?.NpcConfig?.NPCID != lockNpcID || AngleBetween(actor.Pos - chkPos, ahead) > angle / 2)
                continue;
            if (distance < WallCheckRange && IsBehindWall(actor, chkPos)) distance += DetourLength;
            if (distance < nearest) (best, nearest) = (fighter, distance);
        }
        return best;
    }

    /// <summary>Angle on the ground plane in degrees. It is 0 if a direction has no length.</summary>
    static float AngleBetween(Vector3 vector3, Vector3 other)
    {
        var (a, b) = (new Vector2(vector3.X, vector3.Z), new Vector2(other.X, other.Z));
        float lengths = a.Length() * b.Length();
        return lengths == 0 ? 0 : float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector2.Dot(a, b) / lengths, -1, 1)));
    }

    /// <param name="npcId">Only living NPCs with this id in the table; 0 for every actor.</param>
    static GActor? FindNearest(List<GActor>? list, Vector3 place, int npcId = 0)
    {
        if (list is null) return null;
        GActor? nearest = null;
        float nearestDistance = float.PositiveInfinity;
        foreach (var actor in list)
            if (MathUtility.DistanceSqrtXZ(actor.Pos, place) is var distanceSquared && distanceSquared < nearestDistance
                && (npcId == 0 || GetNpcId(actor) == npcId && !actor.ActorInfo.serverDie))
                (nearest, nearestDistance) = (actor, distanceSquared);
        return nearest;
    }

    static int GetNpcId(GActor actor) => actor switch
    {
        GActorNpcFight { NpcConfig: { } row } => row.NPCID,
        GActorNpcNoFight { NpcConfig: { } row } => row.NPCID,
        _ => 0,
    };

    [PublicApi] public GActorFight? GetGroupCloestTarget(Vector3 chkPos, E_ActorGroup group) =>
        FindNearest(GetGroupList(group), chkPos) as GActorFight;
    /// <summary>Finds the nearest living NPC with this id in the table.</summary>
    public GActor? GetCloserNPC(Vector3 pos, int npcID) => npcID <= 0 ? null : FindNearest(m_AllList, pos, npcID);
    public GActor? GetCloserCollectNpc(Vector3 center) => FindNearest(GetTypeList(E_ActorClassType.NpcCollect), center);
    [PublicApi] public GActor? GetCloserFightNpc(Vector3 center) => FindNearest(GetTypeList(E_ActorClassType.NpcFightNorm), center);
}
