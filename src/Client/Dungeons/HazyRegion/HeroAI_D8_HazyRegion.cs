using Vexal.UI;

/// <summary>
/// Auto-play for hazy region dungeons. Besides fighting, the hero uses and gathers objects. While the boss is invulnerable, the hero dodges his
/// skills, or lures him away from his chair.
/// </summary>
public class HeroAI_D8_HazyRegion() : HeroAI_Auto(E_HeroAIType.D8_HazyRegion)
{
    const int ChairNpcId = 15237;
    const float AttackRange = 50, GatherRange = 1.4f, GatherDistance = 1, DodgeDistance = 7, LureDistance = 13, DodgeAngle = 1.05f;
    /// <summary>
    /// The hero must stay this near to the boss (squared distance) for so many seconds before the boss follows him away from the chair.
    /// </summary>
    const float LureRangeSquared = 16, LureSeconds = 3;

    float secondsNearBoss;

    static int InvulnerableBuffId => HazyDemonKingModel.Instance.invincibleBuff;

    protected override void OnEnter() => (m_HandupRange, secondsNearBoss) = (AttackRange, 0);

    /// <summary>The NPC that the dungeon's mission names is attacked first.</summary>
    protected override GActorFight? SelectTarget() => Dungeons.mission.npc is [{ NPCID: > 0 and var missionNpcId }, ..]
        && DecideAttackTarget(Hero!.Pos, m_HandupRange, missionNpcId) is { } target
        ? target : base.SelectTarget();

    protected override bool OnUpdate() => Hero is { } hero && (TryGather(hero) || HandleInvulnerableBoss(hero));

    static bool TryGather(GA_Hero hero)
    {
        if (PrepareHandler.Instance.isPreparing) return true;
        var gatherable = GAMgr.Instance.GetAll().OfType<GActorNpcNoFight>()
            .Where(static one => one is (GA_NpcCollect or GA_NpcClientCollect) and { ActorInfo.serverDie: false })
            .MinBy(one => MathUtility.DistanceSqrtXZ(one.Pos, hero.Pos));
        // On maps that the client simulates, objects can't be gathered until their boss is dead.
        if (gatherable is not { NpcConfig.NPCID: var npcId } || gatherable is GA_NpcClientCollect && IsGuarded) return false;
        if (MathUtility.DistanceSqrtXZ(gatherable.Pos, hero.Pos) > GatherRange * GatherRange) hero.MoveToTarget(gatherable, GatherDistance, true);
        else if (hero.IsIdle())
        {
            hero.SelectTarget = gatherable;
            if (gatherable is GA_NpcClientCollect) ClientCollectUtility.HandleCallback((int)E_NpcType.Collect, npcId, gatherable.ServerInstID);
            // Otherwise the request would be repeated in every frame until the server has answered.
            else if (!TaskModel.Instance.IsWaitingForTalk) NPCInteractProcessor.InvokeEvent(E_NpcType.Func, npcId, gatherable.ServerInstID);
        }
        return true;
    }

    static bool IsGuarded => GAMgr.Instance.GetAll().OfType<GA_NpcClientFightBoss>().Any(static one => !one.ActorInfo.serverDie);

    bool HandleInvulnerableBoss(GA_Hero hero)
    {
        if (GAMgr.Instance.GetAll().OfType<GA_NpcFightBoss>().FirstOrDefault(static one => !one.ActorInfo.serverDie) is not { } king
            || StatusMgr.Instance.Get(king.ServerInstID, InvulnerableBuffId) is null)
        {
            secondsNearBoss = 0;
            return false;
        }
        if (GAMgr.Instance.GetAll().OfType<GActorNpcNoFight>().FirstOrDefault(static one => one.NpcConfig?.NPCID == ChairNpcId) is { } chair)
        {
            if (MathUtility.DistanceSqrtXZ(king.Pos, hero.Pos) < LureRangeSquared) secondsNearBoss += Clocks.Step;
            if (secondsNearBoss < LureSeconds) return false;
            hero.MoveToPosition(chair.Pos + GetDirection(chair.Pos, hero.Pos) * LureDistance, 0, true);
            return true;
        }
        if (!king.SkillMgr.DoingPrepareSkill) return false;
        var direction = GetDirection(king.Pos, hero.Pos);
        var (sin, cos) = MathF.SinCos(DodgeAngle);
        hero.MoveToPosition(king.Pos + new Vector3(direction.X * cos - direction.Z * sin, 0, direction.X * sin + direction.Z * cos) * DodgeDistance,
            0, true);
        return true;
    }

    static Vector3 GetDirection(Vector3 from, Vector3 to) =>
        (to - from) with { Y = 0 } is var direction && direction.Length() > 0.1f ? Vector3.Normalize(direction) : Vector3.UnitX;
}
