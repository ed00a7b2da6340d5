// Conditions for the hero's actions, and attacks that the player starts.
public partial class GA_Hero
{
    /// <summary>In the prologue the hero always dashes, but only between these squared distances.</summary>
    const float PrologueRushMin = 1, PrologueRushMax = 100;

    static bool IsPrologue => !PreFightMission.Instance.IsFinished();
    static bool IsWaitingForBattle => HeavenBattleModel.IsBattlePrepare;

    public virtual bool CanMove()
    {
        if (IsHurt() || IsRushing || ActorInfo.serverDie || IsDaZuo() || BeBeating || BossShowModel.BossShowing || IsWaitingForBattle) return false;
        return StatusMgr.Instance.CanMove(ServerInstID) && State is E_ActorState.Idle or E_ActorState.AutoRun or E_ActorState.CtrlRun;
    }

    [PublicApi] public virtual bool CanRotate() => State != E_ActorState.Mocked && !IsDaZuo();
    public virtual bool CanCommonAtk() => !IsStun() && IsFreeToAttack();
    public virtual bool CanCastSkill() => State != E_ActorState.Mocked && IsFreeToAttack();

    bool IsFreeToAttack() => CanFight && !IsReacting;
    bool CanFight =>
        !ActorInfo.serverDie && !MapArea.IsInMapArea(CurMapArea, PeacefulAreas) && !IsDaZuo() && !s_MapSwitching && !IsWaitingForBattle;

    /// <summary>True for the moment in which the hero flinches, is knocked back or rolls. What the player presses then comes afterwards.</summary>
    internal bool IsReacting => IsHurt() || BeBeating || State == E_ActorState.Roll;

    bool RefuseInPeacefulArea()
    {
        if (!MapArea.IsInMapArea(CurMapArea, PeacefulAreas)) return false;
        SysNotifyMgr.Instance.ShowTip("NoFighting");
        return true;
    }

    /// <summary>Attacks the selected target, or else the nearest enemy. Without an enemy the hero only plays the attack.</summary>
    public void ComAtk()
    {
        const float straight = 0.01f, prologueSight = 10;
        if (RefuseInPeacefulArea() || !CanFight || IsStun()) return;
        HeroControl.Instance.OnAttackedByHand();
        if (IsPrologue && SelectTarget is { } chosen && !PathFinder.WalkAble(Pos, chosen.Pos, straight))
            SelectTarget = GAMgr.Instance.FindAtkTarget(Pos, prologueSight, 360, -1);
        if (UserInputHandler.isTouched) SelectTargetAhead();
        Behaviour.StartKillUntilDieAI(-1);
    }

    /// <summary>If the player moves the hero while attacking, the target is the enemy in front of him.</summary>
    void SelectTargetAhead()
    {
        const float half = 0.5f, ahead = 90;
        if (SkillConfig.Get(GetCommonSkillID(Math.Max(0, nextComAtkIndex))) is { } attack
            && GAMgr.Instance.FindAtkTarget(Pos, attack.AtkDist * half, ahead, -1) is { } found)
            LockTarget = SelectTarget = found;
    }

    public void CastSkill(int skillID)
    {
        // The first skills come with the treasure. Until then their buttons are hidden, but the keys still reach them.
        if (IsPrologue && skillID != Roll && !PreFightMission.Instance.IsHeroCanCastSkill) return;
        if (IsPrologue && SelectTarget is { } opponent) Forward = destForward = -opponent.Forward;
        if (RefuseInPeacefulArea() || !CanCastSkill() && !(CanFight && IsReacting) && !(IsPrologue && skillID == Roll)) return;
        if (skillID <= 0 || SkillMgr.Get(skillID) is not { skillInfo.config: { } row } skill || !skill.IsValid()) return;
        if (SelectTarget is { } chosen && row.Tag % 10 == 1
            && !AttackHandler.CanAttack((E_SkillCastTarget)(row.Tag / 10), this, chosen as GActorFight))
        {
            // If the target has just died, the player sees why nothing happens.
            if (chosen is not GA_NpcFightNorm { ActorInfo.serverDie: true }) SysNotifyMgr.Instance.ShowTip("SkillSelectedTarget");
            return;
        }
        if (skillID == Roll && State != E_ActorState.Roll && (IsPrologue || !IsReacting) && Behaviour.IsAllowedByStatus(row)
            && SkillMgr.CurCastSkill is { skillInfo.config: { } current } casting
            && JobSetup?.RollBreakSkillList?.Contains(current.SkillTypeID) == true)
        {
            // The roll interrupts the current skill and needs no target.
            casting.SkillCompelete = true;
            Behaviour.DoAttack(skill, byPlayer: true);
        }
        else Behaviour.StartKillUntilDieAI(skillID);
    }

    /// <summary>True if the hero should dash to his target.</summary>
    /// <param name="distanceSqrt">Squared distance.</param>
    public bool IsNeedRush(float distanceSqrt)
    {
        if (IsRushing || JobSetup is not { } job || !IsPrologue && Clocks.Game - m_LastRushTime <= job.RushInterval * TenThousandth) return false;
        bool isMatchingTarget =
            job.RushTargetType switch { 0 => true, 1 => SelectTarget is GA_Player, 2 => SelectTarget is GActorNpcFight, _ => false };
        float minDistance = job.RushMinDist * TenThousandth, maxDistance = job.RushMaxDist * TenThousandth;
        return isMatchingTarget && (IsPrologue ? distanceSqrt is > PrologueRushMin and < PrologueRushMax
            : distanceSqrt > minDistance * minDistance && distanceSqrt < maxDistance * maxDistance);
    }
}
