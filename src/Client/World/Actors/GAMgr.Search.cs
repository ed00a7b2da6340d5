// Finds the nearest actor to attack, to talk to or to gather.
public partial class GAMgr
{
    /// <summary>
    /// Types of NPCs in the order in which the hero attacks them. In the open country bosses come last. Otherwise an attack on the monsters beside
    /// the hero would lead him to a boss who kills him.
    /// </summary>
    static readonly E_ActorClassType[] bossesFirst =
        [E_ActorClassType.NpcFightBoss, E_ActorClassType.NpcClientFightBoss, E_ActorClassType.NpcFightNorm, E_ActorClassType.NpcClientFightNorm],
        bossesLast = [.. bossesFirst.Reverse()];

    /// <summary>Finds the best target for the hero. Returns null in a peaceful area.</summary>
    /// <param name="angle">Angle of the cone in front of the hero, in degrees.</param>
    /// <param name="lockNpcID">Only NPCs with this id in the table; 0 or less for all.</param>
    public GActorFight? FindAtkTarget(Vector3 chkPos, float r, float angle, int lockNpcID)
    {
        if (PlayerDatas.Instance.hero is { } hero && MapArea.IsInMapArea(hero.CurMapArea, GA_Hero.PeacefulAreas)) return null;
        var rival = CanAttackPlayers ? DoFindTarget(GetGroupList(E_ActorGroup.Player), chkPos, r, angle, lockNpcID) : null;
        return rival ?? FindMonster(chkPos, r, angle, lockNpcID);
    }

    /// <summary>Finds the best monster for the hero. Without a range it can be anywhere on the map.</summary>
    internal GActorFight? FindMonster(Vector3 place, float range = float.PositiveInfinity, float angle = 360, int npcId = -1)
    {
        foreach (var type in PlayerDatas.Instance.hero?.IsDungeon() == true ? bossesFirst : bossesLast)
            if (DoFindTarget(GetTypeList(type), place, range, angle, npcId) is { } found) return found;
        return null;
    }

    static bool CanAttackPlayers => (E_AttackMode)PlayerDatas.Instance.baseData.AttackMode is E_AttackMode.All or E_AttackMode.Family
        || PlayerDatas.Instance.maliciousAtkPlayer.Count > 0 || ClientCrossServerOneVsOne.isClientCrossServerOneVsOne;

    static GActorFight? DoFindTarget(List<GActor>? list, Vector3 chkPos, float r, float angle, int lockNpcID)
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
            if (lockNpcID > 0 && (actor as GActorNpcFight)?.NpcConfig?.NPCID != lockNpcID || AngleBetween(actor.Pos - chkPos, ahead) > angle / 2)
                continue;
            (best, nearest) = (fighter, distance);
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
