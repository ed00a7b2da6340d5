using Vexal.UI;

/// <summary>Keeps the hero's target up to date while the player fights manually, and switches to the next target on request.</summary>
public class Bhv_FindEnemy : Component
{
    /// <summary>Seconds between two checks of the target.</summary>
    const float reDoInterval = 0.3f;
    const float DefaultRange = 15;

    /// <summary>
    /// The first is the range for new targets; a locked target outside of it is unlocked. A selected target that is farther away than the second
    /// is replaced by the nearest one.
    /// </summary>
    float reSetLockTargetDist, reFindSelectTargetDist;
    float m_LastChkTime;
    /// <summary>Server ids of the targets that the player has already switched through.</summary>
    readonly List<uint> m_SelectedTarget = [];
    readonly List<GActor> nearbyTargets = [];
    static readonly Comparison<GActor> byDistance = CompareDistance;

    static GA_Hero? Hero => PlayerDatas.Instance.hero;

    protected override void OnCreated()
    {
        reSetLockTargetDist = Numbers.TryRead(FuncConfigConfig.Get("MaxTargetRange")?.Numerical1, out float range) ? range : DefaultRange;
        reFindSelectTargetDist = (JobSetupConfig.Get(PlayerDatas.Instance.baseData.Job)?.MaxSwitchTargetDist ?? 0) * 0.0001f;
    }

    protected override void OnStep()
    {
        if (Clocks.Game - m_LastChkTime < reDoInterval) return;
        m_LastChkTime = Clocks.Game;
        if (Hero is not { } hero) return;
        if (hero.LockTarget is { } locked) DoIfClearLockTarget(hero, locked);
        else if (!hero.aiHandler.IsAuto() || hero.aiHandler.IsPause()) DoReFindSelectTarget(hero);
    }

    static bool IsBoss(GActor actor) => actor is GA_NpcFightBoss or GA_NpcClientFightBoss;
    static float Distance(GA_Hero hero, GActor actor) => MathUtility.DistanceSqrtXZ(actor.Pos, hero.Pos);

    /// <summary>A boss stays locked at any distance.</summary>
    void DoIfClearLockTarget(GA_Hero hero, GActor locked)
    {
        if (IsBoss(locked)) return;
        if (Distance(hero, locked) > reSetLockTargetDist * reSetLockTargetDist || StatusMgr.Instance.IsInvisible(locked.ServerInstID))
            hero.LockTarget = null;
    }

    void DoReFindSelectTarget(GA_Hero hero)
    {
        var chosen = hero.SelectTarget;
        if (chosen is not null)
        {
            float limit = reFindSelectTargetDist;
            if (chosen is GA_NpcCollect && PlayerDatas.Instance.baseData.MapID == MapIds.SoulsDungeon) limit++;
            if (Distance(hero, chosen) <= limit * limit) return;
        }
        var found = GAMgr.Instance.FindAtkTarget(hero.Pos, reSetLockTargetDist, 360, -1);
        if (found is null) hero.SelectTarget = null;
        else if (found.CanAtked())
        {
            hero.SelectTarget = found;
            // In the open country the hero also passes bosses that the player doesn't want to fight.
            if (chosen is not null && IsBoss(found) && hero.IsDungeon()) hero.LockTarget ??= found;
        }
    }

    /// <summary>
    /// Selects the next target: first players if the hero may attack them, then monsters. It is always the nearest one that the player hasn't
    /// switched through yet.
    /// </summary>
    public void SwitchTarget()
    {
        if (Hero is not { IsRushing: false } hero) return;
        if (hero.SelectTarget is { } chosen && !m_SelectedTarget.Contains(chosen.ServerInstID)) m_SelectedTarget.Add(chosen.ServerInstID);
        uint firstPlayer = 0, firstEnemy = 0, next = 0;
        if (CanAttackPlayers && DungeonOpenTimeConfig.CanSelectPlayers) next = FindNextTarget(hero, E_ActorGroup.Player, ref firstPlayer);
        if (next == 0) next = FindNextTarget(hero, E_ActorGroup.Enemy, ref firstEnemy);
        if (next == 0)
        {
            m_SelectedTarget.Clear();
            next = firstPlayer != 0 ? firstPlayer : firstEnemy;
        }
        if (next == 0) return;
        m_SelectedTarget.Add(next);
        hero.SelectTarget = hero.LockTarget = GAMgr.Instance.GetBySID(next);
        if (hero.LockTarget is not null) GA_Hero.CallLockTargetChanged(next);
    }

    static bool CanAttackPlayers =>
        (E_AttackMode)PlayerDatas.Instance.baseData.AttackMode is E_AttackMode.All or E_AttackMode.Family or E_AttackMode.Contest
        || PlayerDatas.Instance.maliciousAtkPlayer.Count > 0;

    uint FindNextTarget(GA_Hero hero, E_ActorGroup group, ref uint first)
    {
        nearbyTargets.Clear();
        foreach (var actor in GAMgr.Instance.GetGroupList(group) ?? [])
            if (actor is GActorFight rival && rival.CanAtked() && Distance(hero, actor) <= reSetLockTargetDist * reSetLockTargetDist)
                nearbyTargets.Add(actor);
        nearbyTargets.Sort(byDistance);
        foreach (var actor in nearbyTargets)
        {
            if (first == 0) first = actor.ServerInstID;
            if (!m_SelectedTarget.Contains(actor.ServerInstID)) return actor.ServerInstID;
        }
        return 0;
    }

    /// <summary>Sorts by distance to the hero, nearest first.</summary>
    public static int CompareDistance(GActor a, GActor b) => Hero is { } hero ? Distance(hero, a).CompareTo(Distance(hero, b)) : 0;
}
