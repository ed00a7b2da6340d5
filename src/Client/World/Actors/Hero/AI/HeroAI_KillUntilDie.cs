/// <summary>
/// Attacks the enemy that the player has chosen. The hero walks to it, uses the requested skill once, and continues with common attacks until the
/// enemy is dead or the player moves the hero.
/// </summary>
public class HeroAI_KillUntilDie() : HeroAI_Base(E_HeroAIType.KillUntilDie)
{
    /// <summary>Seconds between two attacks at normal attack speed.</summary>
    const float SecondsBetweenSkills = 0.8f;
    /// <summary>In the prologue the hero goes this much closer to his target, but never closer than the minimum.</summary>
    const float PrologueCloserBy = 1, MinTargetDistance = 0.5f;
    /// <summary>Value of <see cref="SkillConfig.FuncType"/> for common attacks.</summary>
    const int CommonAttackFuncType = 8;

    uint m_TargetID;
    int m_FirstSkill = -1;
    float m_LastUseSkillTime;
    /// <summary>
    /// m_LimitOnce: the hero has attacked at least once or doesn't have to any more. m_ActiveInterrupt: the player has moved the hero.
    /// </summary>
    bool m_LimitOnce, m_ActiveInterrupt;
    /// <summary>True if the target has died after the player pressed the skill. He needs no notice then that the skill has no target.</summary>
    bool m_HasTargetDied;

    public override void Enter()
    {
        (m_LimitOnce, m_ActiveInterrupt, m_HasTargetDied) = (false, false, false);
        (m_TargetID, m_FirstSkill) = (0, -1);
        if (Hero is not { } hero) return;
        var data = hero.aiHandler.KillData;
        (m_TargetID, m_FirstSkill) = (data.targetServerInstID, data.defaultSkillID);
        UserInputHandler.OnCirclePanelTouched += OnActiveInterrupt;
        UserInputHandler.OnClickedFloor += OnClickFloor;
        HeroBehaviour.OnUserClickSkill += OnUserClickSkill;
        HeroBehaviour.OnStartHandupAI += OnStartHandupAI;
        GA_Hero.OnLockTargetChanged += OnLockTargetChanged;
        MapTransferUtility.s_OnHeroStartMoveToNPC += OnStartMoveToNpc;
    }

    public override void Exit()
    {
        UserInputHandler.OnCirclePanelTouched -= OnActiveInterrupt;
        UserInputHandler.OnClickedFloor -= OnClickFloor;
        HeroBehaviour.OnUserClickSkill -= OnUserClickSkill;
        HeroBehaviour.OnStartHandupAI -= OnStartHandupAI;
        GA_Hero.OnLockTargetChanged -= OnLockTargetChanged;
        MapTransferUtility.s_OnHeroStartMoveToNPC -= OnStartMoveToNpc;
        (m_TargetID, m_FirstSkill) = (0, -1);
        Hero?.StopRush();
    }

    GActorFight? Target => GAMgr.Instance.GetBySID(m_TargetID) as GActorFight;

    void CancelRequest() { if (IsRequested) Hero!.aiHandler.currentType = E_HeroAIType.None; }

    void OnActiveInterrupt()
    {
        m_ActiveInterrupt = true;
        if (m_FirstSkill < 0) CancelRequest();
    }

    void OnClickFloor(Vector3 place)
    {
        m_ActiveInterrupt = true;
        CancelRequest();
    }

    void OnUserClickSkill(int skillID)
    {
        // Other enemies can have come nearer since the last press.
        if (Hero?.aiHandler.KillData.targetServerInstID is > 0 and var target) m_TargetID = target;
        if (Target is not { ActorInfo.serverDie: false }) return;
        (m_FirstSkill, m_HasTargetDied) = (ChooseRequest(m_FirstSkill, skillID), false);
        // A dodge is used once, also if the player steers now. Any other press after he has steered is a new order.
        if (skillID == GA_Hero.Roll) m_LimitOnce = false; else m_ActiveInterrupt = false;
    }

    void OnLockTargetChanged(uint sid) => m_TargetID = Hero!.aiHandler.KillData.targetServerInstID = sid;
    void OnStartHandupAI() => m_LimitOnce = true;

    void OnStartMoveToNpc()
    {
        CancelRequest();
        m_LimitOnce = true;
    }

    public override bool IsOver()
    {
        if (Hero is { } hero && !m_ActiveInterrupt && IsRequested && Target?.CanAtked() == true) return false;
        return m_LimitOnce || Hero is null || MapArea.IsInMapArea(Hero.CurMapArea, GA_Hero.PeacefulAreas);
    }

    public override void Update()
    {
        if (!DTC0403_tagPlayerLoginLoadOK.finishedLogin || Hero is not { ActorInfo.serverDie: false } hero || !hero.CanCastSkill()
            || HeroControl.Instance.IsInScene) return;
        var target = Target;
        if (target is { ActorInfo.serverDie: false }) hero.aiHandler.KillData.lastFightTime = Clocks.Real;
        else m_HasTargetDied |= m_TargetID != 0;
        if (target is null)
        {
            m_TargetID = 0;
            CancelRequest();
            hero.StopRush();
        }
        if (Clocks.Game - m_LastUseSkillTime < SecondsBetweenSkills / hero.AtkSpeed || FinishCast(hero)) return;
        var skill = m_FirstSkill > 0 ? hero.SkillMgr.Get(m_FirstSkill) : NextCommonAttack(hero);
        if (skill is not { skillInfo.config: { } row } || !skill.IsValid())
        {
            m_FirstSkill = -1;
            return;
        }
        if (row.FuncType == CommonAttackFuncType && !hero.CanCommonAtk()) return;
        bool mustApproach = target is not null && (hero.IsRushing || NeedsApproach(skill));
        if (mustApproach && !ApproachTarget(hero, target!, row)) return;
        if (mustApproach) Face(hero, target!);
        if (mustApproach && (m_FirstSkill == -1 || hero.Behaviour.IsComAtk(m_FirstSkill))) hero.Behaviour.DoCommonAttack();
        else hero.Behaviour.DoAttack(skill, byPlayer: m_FirstSkill > 0 && !m_HasTargetDied);
        (m_LimitOnce, m_FirstSkill, m_LastUseSkillTime) = (true, -1, Clocks.Game);
    }

    /// <summary>Walks to the target.</summary>
    /// <returns>True if the hero is near enough to attack.</returns>
    bool ApproachTarget(GA_Hero hero, GActorFight target, SkillConfig row)
    {
        float range = row.AtkDist * Half;
        if (!PreFightMission.Instance.IsFinished()) range = MathF.Max(MinTargetDistance, range - PrologueCloserBy);
        var goal = target.Pos;
        PathFinder.TryGetValidDest(hero.Pos, target.Pos, ref goal);
        float distance = MathUtility.DistanceSqrtXZ(hero.Pos, goal);
        if (distance < range * range)
        {
            hero.StopRush();
            return true;
        }
        if (!StatusMgr.Instance.CanMove(hero.ServerInstID)) return false;
        hero.MoveToTarget(target, range, false);
        if (hero.IsNeedRush(distance)) hero.StartRush();
        if (hero.IsRushing || !UserInputHandler.isTouched && !m_ActiveInterrupt) return false;
        m_LimitOnce = true;
        hero.StopPathFind();
        return false;
    }
}
