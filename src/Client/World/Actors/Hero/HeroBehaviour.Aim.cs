// Chooses the position and the targets of a skill.
public partial class HeroBehaviour
{
    /// <summary>Skill distances are in half world units.</summary>
    const float Half = 0.5f;
    /// <summary>Effect ids: how many targets a skill hits, and how many more a modifier skill adds.</summary>
    const int TargetCountEffect = 1200, ExtraTargetsEffect = 4036;
    const int FlashMove = 10;
    /// <summary>Enemies within this distance are always hit, whatever the shape of the skill's area.</summary>
    const float AlwaysHitRange = 1;

    readonly List<GActor> m_Candidates = [];
    Vector3 m_SkillPosition;
    Comparison<GActor>? m_ByDistance;

    void AimSkill(Skill skill, SkillConfig row)
    {
        var goal = GetPositionAhead(skill, row);
        var (locked, chosen) = (AsAttackable(hero.LockTarget), hero.SelectTarget);
        switch (row.Tag % 10)
        {
            case Ground: if (row.Skillactmark != GAStaticDefine.Act_Roll && row.AtkType != FlashMove) goal = (locked ?? chosen)?.Pos ?? goal; break;
            case NeedTarget:
                if ((locked ?? chosen) is not { } target) break;
                float radius = AsAttackable(target) is GActorNpcFight { NpcConfig: { } npc } ? npc.ModelRadius : Half;
                (goal, skill.mainTarget) = (target.Pos + MathUtility.ForwardXZ(hero.Pos, target.Pos) * radius, target as GActorFight);
                break;
            default: if (skill.id != Roll && chosen is not null) goal = LimitLeap(goal, chosen); break;
        }
        if (goal != default && PathFinder.AdjustPosition(goal) is var walkable) goal = goal with { X = walkable.X, Z = walkable.Z };
        if (skill.id != Roll) goal = KeepOutOfPeacefulAreas(goal);
        skill.targetPosition = StatusMgr.Instance.CanMove(hero.ServerInstID) ? goal : hero.Pos;
    }

    /// <summary>Position in front of the hero at the skill's range, or at the first obstacle.</summary>
    Vector3 GetPositionAhead(Skill skill, SkillConfig row)
    {
        if (UserInputHandler.isTouched && hero.destForward != default) hero.Forward = hero.destForward;
        var direction = skill.id == Roll ? hero.destForward : hero.Forward;
        if (!UserInputHandler.isTouched && hero.aiHandler.IsAuto() && (AsAttackable(hero.LockTarget) ?? hero.SelectTarget) is { } target
            && MathUtility.ForwardXZ(target.Pos, hero.Pos) is var towards && towards != default)
            hero.Forward = direction = towards;
        if (direction == default) direction = hero.Root?.Forward ?? Vector3.UnitZ;
        var goal = hero.Pos + direction * (row.AtkDist * Half);
        if (WalkRay.IsBlocked(hero.Pos with { Y = 0 }, goal with { Y = 0 }, out var edge)) goal = edge;
        return goal with { Y = hero.Pos.Y };
    }

    /// <summary>A leap ends shortly behind a boss or a player, not far beyond.</summary>
    Vector3 LimitLeap(Vector3 goal, GActor chosen)
    {
        if (chosen.ActorType == GameObjType.gotNPC && chosen is not GActorNpcFight { NpcConfig.IsBoss: >= 2 }) return goal;
        float maxDistance = (hero.JobSetup?.MoveLimitDist ?? 0) * TenThousandth;
        if (MathUtility.DistanceSqrtXZ(chosen.Pos, goal) <= maxDistance * maxDistance) return goal;
        var direction = MathUtility.ForwardXZ(chosen.Pos, hero.Pos);
        return chosen.Pos + (direction == default ? hero.Root?.Forward ?? Vector3.UnitZ : direction) * maxDistance;
    }

    /// <summary>
    /// An attack that moves the hero ends in front of a peaceful area. He couldn't fight there, and his enemy would go home and be healed.
    /// </summary>
    Vector3 KeepOutOfPeacefulAreas(Vector3 goal)
    {
        const int steps = 16;
        if (goal == default || !MapArea.IsPeacefulAt(goal)) return goal;
        for (int i = steps - 1; i > 0; i--)
            if (Vector3.Lerp(hero.Pos, goal, i / (float)steps) is var nearer && !MapArea.IsPeacefulAt(nearer)) return nearer;
        return hero.Pos;
    }

    int GetMaxTargets(Skill skill)
    {
        if ((E_AttackMode)Data.baseData.AttackMode == E_AttackMode.Contest) return 1;
        int maxTargets = skill.skillInfo.effectValue.TryGetValue(TargetCountEffect, out var count) ? count.value1 : 1;
        foreach (var special in SkillHelper.Instance.GetSpSkill(skill.id))
            if (special.effectValue.TryGetValue(ExtraTargetsEffect, out var more)) maxTargets += more.value1;
        return maxTargets;
    }

    /// <summary>The selected target comes first, then the enemies nearest to the skill's position.</summary>
    void FindTargets(Skill skill, SoSkill shape)
    {
        if (hero.SelectTarget is GActorFight chosen && CheckCanAttackTarget(chosen, skill, shape, skill.targetPosition)) AddTarget(skill, chosen);
        int maxTargets = GetMaxTargets(skill);
        m_SkillPosition = skill.targetPosition;
        m_Candidates.Clear();
        foreach (var actor in GAMgr.Instance.GetAll()) if (actor is GActorFight) m_Candidates.Add(actor);
        m_Candidates.Sort(m_ByDistance ??= (a, b) => MathUtility.DistanceSqrtXZ(a.Pos, m_SkillPosition)
            .CompareTo(MathUtility.DistanceSqrtXZ(b.Pos, m_SkillPosition)));
        foreach (var actor in m_Candidates)
        {
            if (skill.hitTargetList.Count + skill.hitClientBattleTargetList.Count >= maxTargets) break;
            if (CheckCanAttackTarget((GActorFight)actor, skill, shape, skill.targetPosition)) AddTarget(skill, (GActorFight)actor);
        }
        m_Candidates.Clear();
    }

    /// <summary>
    /// Monsters that only this client simulates are in a separate list, because this client also calculates their damage. If a server NPC is
    /// linked to such a monster, the server's list is used.
    /// </summary>
    static void AddTarget(Skill skill, GActorFight target)
    {
        bool isSimulated = target is GA_NpcFightSgzcZZ || target is GA_NpcClientFightNorm
            && PersonalEnemy.GetPersionEnemySID(target.ServerInstID) == 0;
        if (isSimulated) AddToHitClientBattleTargetList(skill, target); else AddToHitTargetList(skill, target);
    }

    public static void AddToHitTargetList(Skill skill, GActor target) => Add(skill.hitTargetList, target);
    public static void AddToHitClientBattleTargetList(Skill skill, GActor target) => Add(skill.hitClientBattleTargetList, target);
    static void Add(List<uint> list, GActor target) { if (!list.Contains(target.ClientInstID)) list.Add(target.ClientInstID); }

    /// <summary>True if the skill can have this actor as a target and the actor is within its area.</summary>
    public bool CheckCanAttackTarget(GActorFight? actor, Skill skill, SoSkill? soSkill, Vector3 position)
    {
        if (actor is null || actor.ActorInfo.serverDie || actor.ServerInstID == hero.ServerInstID
            || !CanTarget(skill.skillInfo.config?.Tag ?? 0, actor)) return false;
        if (soSkill is null) return true;
        if (soSkill.chkDistance == 0) return false;
        bool isAimedAtPosition = soSkill.hitTestType == E_HitTestType.Sector && skill.skillInfo.config!.Tag % 10 != 0 && soSkill.chkRange == 0;
        var centre = isAimedAtPosition ? position : hero.Pos;
        if (MathUtility.DistanceSqrtXZ(centre, actor.Pos) <= AlwaysHitRange) return true;
        return soSkill.hitTestType switch
        {
            E_HitTestType.Sector => CollisionUtility.IsPointInSector2(centre, hero.destForward, soSkill.chkDistance,
                soSkill.chkRange == 0 ? 360 : soSkill.chkRange, actor.Pos),
            E_HitTestType.Rect => CollisionUtility.IsPointInRectangle(centre, hero.destForward, soSkill.chkRange, soSkill.chkDistance, actor.Pos),
            _ => true,
        };
    }

    static bool CanTarget(int tag, GActorFight actor)
    {
        const int personalEnemy = 23;
        bool isMonster = actor is GActorNpcFight { NpcConfig: { } npc }
            && (npc.NPCType == personalEnemy || actor.Group == E_ActorGroup.Enemy && npc.Country != 1);
        if (actor is GActorNpcFight && !isMonster) return false;
        return (tag / 10) switch
        {
            13 => isMonster,
            8 => isMonster && actor.ActorType == GameObjType.gotNPC,
            AttackableTargets => actor.ActorType == GameObjType.gotPlayer
                ? actor is not (GA_Player or GA_PVPClientPlayer) || actor.CanAtked() : actor is GA_NpcFightSgzcZZ || isMonster,
            _ => true,
        };
    }
}
