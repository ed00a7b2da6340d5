using Vexal.UI;

/// <summary>
/// Base of all auto-fight modes. The hero picks up items, chooses a skill and a target, walks to it and attacks. If the player moves the hero,
/// auto-fight pauses for a while. A skill that the player presses is used next.
/// </summary>
public abstract class HeroAI_Auto(E_HeroAIType type) : HeroAI_Base(type)
{
    protected const int HeavenBattle = MapIds.HeavenBattle;
    /// <summary>Squared distance at which the hero has reached a position.</summary>
    protected const float ArrivedSquared = 0.25f;

    /// <summary>In real time.</summary>
    float m_LastUseSkillTime, m_PauseEndTime, m_PauseResumeTime;
    int[]? m_HandUpSkill;
    DungeonModel? m_DungeonModel;
    protected bool m_IsDungeon;
    /// <summary>Where the player has sent the hero. Null once the hero is there.</summary>
    protected Vector3? m_TargetPos;

    /// <summary>Server id of the target that the player selected last; 0 for none.</summary>
    protected uint m_LockTargetSID;
    /// <summary>NPC id that this mode attacks; 0 for all.</summary>
    protected int m_LockTargetNpcID;
    /// <summary>Id of the skill that the player wants next. -1 is none, and 0 is the next common attack.</summary>
    protected int m_UserClickSkillID = -1;
    protected float m_HandupRange;

    public bool IsPaused { get; private set; }

    protected DungeonModel Dungeons => m_DungeonModel ??= DungeonModel.Instance;
    static SkillModel Skills => SkillModel.Instance;
    protected static int MapId => PlayerDatas.Instance.baseData.MapID;

    protected abstract void OnEnter();
    protected virtual void OnExit() { }
    /// <summary>Runs before the attack. Returns true if the hero has something else to do in this frame.</summary>
    protected virtual bool OnUpdate() => false;
    protected virtual GActorFight? SelectTarget() => DecideAttackTarget(Hero!.Pos, m_HandupRange, -1);

    public override void Enter()
    {
        (m_LastUseSkillTime, m_PauseEndTime, m_LockTargetSID) = (0, 0, 0);
        (m_UserClickSkillID, m_TargetPos, IsPaused) = (-1, null, false);
        if (m_PauseResumeTime == 0) m_PauseResumeTime = ReadPauseSeconds();
        xpSkillID = GetXpSkill(PlayerDatas.Instance.baseData.Job);
        m_HandUpSkill = null;
        OnSkillMatchPageUpdate();
        m_IsDungeon = MapConfig.Get(MapId) is { MapFBType: not 0 };
        if (m_IsDungeon && DungeonOpenTimeConfig.Get(Dungeons.GetDataMapIdByMapId(MapId)) is { DoFight: 1 }) GA_Hero.forceAutoFight = true;
        UserInputHandler.OnCirclePanelTouched += OnActiveInterrupt;
        UserInputHandler.OnClickedFloor += OnClickFloor;
        HeroBehaviour.OnUserClickSkill += OnUserClickSkill;
        GA_Hero.OnLockTargetChanged += OnLockTargetChanged;
        Skills.onSkillMatchPageUpdate += OnSkillMatchPageUpdate;
        OnEnter();
    }

    public override void Exit()
    {
        Hero?.StopRush();
        UserInputHandler.OnCirclePanelTouched -= OnActiveInterrupt;
        UserInputHandler.OnClickedFloor -= OnClickFloor;
        HeroBehaviour.OnUserClickSkill -= OnUserClickSkill;
        GA_Hero.OnLockTargetChanged -= OnLockTargetChanged;
        Skills.onSkillMatchPageUpdate -= OnSkillMatchPageUpdate;
        OnExit();
    }

    static float ReadPauseSeconds()
    {
        const float milliseconds = 0.001f, defaultTime = 2000;
        return (Numbers.TryRead(FuncConfigConfig.Get("HandupResumeTime")?.Numerical1, out float time) ? time : defaultTime) * milliseconds;
    }

    static int GetXpSkill(int job) => ConfigParse.GetDic<int, int>(FuncConfigConfig.Get("XpSkillID")?.Numerical1) is { } skills
        && skills.TryGetValue(job, out int type) ? SkillHelper.Instance.GetSkillID(type) : 0;

    public override bool IsOver() =>
        !IsRequested || Hero is not { ActorInfo.serverDie: false } hero || MapArea.IsInMapArea(hero.CurMapArea, GA_Hero.PeacefulAreas);

    /// <summary>Also waits for the end of all warnings on the ground, because the hero would walk back into the area that he has just left.</summary>
    void PauseAutoFight(Vector3? goal)
    {
        m_PauseEndTime = MathF.Max(Clocks.Real + m_PauseResumeTime, WarnEffectController.LastWarningEndTime);
        (IsPaused, m_TargetPos) = (true, goal);
        Hero!.StopRush();
    }

    protected virtual void OnActiveInterrupt()
    {
        if (Hero is not { } hero) return;
        PauseAutoFight(null);
        hero.StopPathFind();
        if (hero.SkillMgr.CurCastSkill is { SkillCompelete: false }) m_UserClickSkillID = -1;
    }

    protected virtual void OnClickFloor(Vector3 place)
    {
        if (Hero is not { } hero || !StatusMgr.Instance.CanMove(PlayerDatas.Instance.PlayerId) || hero.IsDaZuo()) return;
        m_UserClickSkillID = -1;
        // Otherwise the hero would never arrive and never fight again.
        PathFinder.TryGetValidDest(hero.Pos, place, ref place);
        PauseAutoFight(place);
    }

    protected virtual void OnUserClickSkill(int skillID) => (m_UserClickSkillID, m_TargetPos) = (ChooseRequest(m_UserClickSkillID, skillID), null);
    void OnLockTargetChanged(uint sid) => m_LockTargetSID = sid;

    /// <summary>
    /// Updates the list of skills for auto-fight. The job's XP skill comes first, because it isn't on the skill bar. If the player has set no
    /// order, the skills on the bar follow.
    /// </summary>
    void OnSkillMatchPageUpdate()
    {
        IEnumerable<int> others = Skills.GetSkillMatchs() is { } page ? page
            : PlayerDatas.Instance.skill.GetQuickSkills().Values.OfType<PlayerSkillData>().Select(static skill => skill.typeID);
        m_HandUpSkill = SkillConfig.Get(xpSkillID) is { SkillTypeID: var xpSkillType } ? [xpSkillType, .. others] : [.. others];
    }

    public override void Update()
    {
        if (!DTC0403_tagPlayerLoginLoadOK.finishedLogin)
        {
            DebugEx.LogWarning("登陆流程尚未完成");
            return;
        }
        if (Hero is not { IsPolyMorph: false } hero || GA_Hero.s_MapSwitching || AdventureStage.IsInAdventureStage) return;
        if (hero.SelectTarget == hero) hero.SelectTarget = null;
        if (hero.LockTarget == hero) hero.LockTarget = null;
        if (hero.ActorInfo.serverDie || MapId == HeavenBattle && HeavenBattleModel.IsBattlePrepare) return;
        if (hero.IsCollect() && m_UserClickSkillID < 1 && hero.SelectTarget is GActorNpcNoFight || FinishCast(hero)) return;
        if (IsPaused ? FollowPlayerInput(hero) : HasOtherThingsToDo()) return;
        if (Clocks.Real - m_LastUseSkillTime >= 1 / hero.AtkSpeed) Fight(hero);
    }

    /// <summary>While auto-fight is paused, walks to where the player has sent the hero. Returns true until the hero is there.</summary>
    bool FollowPlayerInput(GA_Hero hero)
    {
        if (m_TargetPos is { } goal)
        {
            if (StatusMgr.Instance.CanMove(PlayerDatas.Instance.PlayerId) && MathUtility.DistanceSqrtXZ(hero.Pos, goal) > ArrivedSquared)
            {
                hero.MoveToPosition(goal, 0, false);
                return true;
            }
            m_TargetPos = null;
        }
        if (Clocks.Real <= m_PauseEndTime) return false;
        IsPaused = false;
        return false;
    }

    bool HasOtherThingsToDo()
    {
        if (WaitForPickup()) return true;
        if (!m_IsDungeon) return OnUpdate();
        var stage = Dungeons.dungeonFightStage;
        if (stage == DungeonFightStage.Prepare && ClientCrossServerOneVsOne.isClientCrossServerOneVsOne) return true;
        return (stage == DungeonFightStage.Normal || MapId == HeavenBattle) && OnUpdate();
    }

    void Fight(GA_Hero hero)
    {
        if (m_UserClickSkillID == 0) m_UserClickSkillID = hero.GetCommonSkillID(Math.Max(0, hero.nextComAtkIndex));
        if (IsPaused && m_UserClickSkillID == -1 || DecideUserSkill(m_HandUpSkill, m_UserClickSkillID) is not { } skill) return;
        var target = ChooseTarget(hero);
        // Without a target, only a skill that the player has pressed is used.
        if (target is null && m_UserClickSkillID == -1) { hero.StopRush(); return; }
        if (NeedsApproach(skill) && (target is { ActorInfo.serverDie: false } || m_UserClickSkillID == -1)) Approach(hero, skill, target);
        else
        {
            hero.Behaviour.DoAttack(skill, byPlayer: skill.id == m_UserClickSkillID);
            m_UserClickSkillID = -1;
        }
    }

    GActorFight? ChooseTarget(GA_Hero hero)
    {
        if (hero.LockTarget is GActorFight locked && locked.CanAtked()) return locked;
        if (HeroControl.Instance.IsDefending) return HeroControl.Instance.FindAttacker(hero);
        if (hero.aiHandler.PriorityNpcID is > 0 and int first) return DecideAttackTarget(hero.Pos, m_HandupRange, first) ?? SelectTarget();
        if (m_LockTargetNpcID > 0) return DecideAttackTarget(hero.Pos, m_HandupRange, m_LockTargetNpcID);
        if (m_LockTargetSID == 0) return SelectTarget();
        if (GAMgr.Instance.GetBySID(m_LockTargetSID) is GActorFight { ActorInfo.serverDie: false } selected && selected.CanAtked()) return selected;
        m_LockTargetSID = 0;
        return null;
    }

    void Approach(GA_Hero hero, Skill skill, GActorFight? target)
    {
        if (target?.CanAtked() != true)
        {
            hero.StopRush();
            return;
        }
        hero.SelectTarget = target;
        var row = skill.skillInfo.config!;
        float range = row.AtkDist * Half, distance = MathUtility.DistanceSqrtXZ(hero.Pos, target.Pos);
        if (distance > range * range)
        {
            if (!StatusMgr.Instance.CanMove(hero.ServerInstID)) return;
            hero.MoveToTarget(target, range, CrossServerUtility.IsCrossServerOneVsOne() || ClientDungeonStageUtility.isClientDungeon);
            if (hero.IsNeedRush(distance)) hero.StartRush();
            return;
        }
        hero.StopRush();
        if (IsSkillNeedMove(row.Tag, row.SkillType)) Face(hero, target);
        if (hero.Behaviour.IsComAtk(skill.id)) hero.Behaviour.DoCommonAttack();
        else hero.Behaviour.DoAttack(skill, byPlayer: skill.id == m_UserClickSkillID);
        if (skill.id == m_UserClickSkillID) m_UserClickSkillID = -1;
        m_LastUseSkillTime = Clocks.Real;
    }
}

/// <summary>The normal mode of auto-fight. The player's settings decide whether the hero stays near one place or follows the monsters.</summary>
public class HeroAI_NormalAuto() : HeroAI_Auto(E_HeroAIType.NormalAuto)
{
    /// <summary>Search ranges, and how far the hero goes from his place if he has to stay near it.</summary>
    const float Sight = 50, NarrowSight = 8, MaxDistanceFromPlace = 10;
    /// <summary>Seconds that the hero waits at a place without monsters. Common monsters respawn sooner, bosses much later.</summary>
    const float MaxWaitSeconds = 30;
    static readonly int[] narrowRangeMaps = [MapIds.DemonGround, MapIds.NarrowGround];

    Vector3 m_LockPos;
    /// <summary>True from the start, or since the player has moved the hero, until a monster is in sight.</summary>
    bool m_IsNewPlace;
    /// <summary>In real time.</summary>
    float m_LastTargetTime;

    static bool StaysNearPlace => HangUpSetModel.Instance.GetBool(HangUpSetModel.HangUpAutoBoolType.curFixedScreen);

    protected override void OnEnter()
    {
        if (Hero is not { } hero) return;
        m_HandupRange = narrowRangeMaps.Contains(MapId) ? NarrowSight : Sight;
        m_LastTargetTime = Clocks.Real;
        (m_LockPos, m_IsNewPlace) = (hero.Pos, hero.aiHandler.HuntedNpcID == 0);
    }

    protected override GActorFight? SelectTarget()
    {
        int npcId = Hero!.aiHandler.HuntedNpcID is > 0 and int hunted ? hunted : -1;
        if (m_IsNewPlace) CheckNewPlace(Hero, npcId);
        var (centre, range) = StaysNearPlace ? (m_LockPos, MaxDistanceFromPlace) : (Hero.Pos, m_HandupRange);
        if (DecideAttackTarget(centre, range, npcId) is { } found) return found;
        // Monsters in a dungeon don't respawn, so the hero moves on to the remaining ones.
        if (npcId == -1 && StaysNearPlace && m_IsDungeon) return MovePlaceToMonster(Hero, -1);
        if (StaysNearPlace && Clocks.Real - m_LastTargetTime > MaxWaitSeconds) UseCurrentPlace();
        // While he waits for the monsters that he hunts, he only defends himself.
        return npcId == -1 ? null : FindBoss(Hero, npcId) ?? HeroControl.Instance.FindAttacker(Hero);
    }

    /// <summary>If no monster is near the hero's new place, he goes on to the next one, because otherwise he would wait forever.</summary>
    void CheckNewPlace(GA_Hero hero, int npcId)
    {
        if (FindNextMonster(hero, npcId) is not { } next) return;
        if (MathUtility.DistanceSqrtXZ(m_LockPos, next.Pos) > MaxDistanceFromPlace * MaxDistanceFromPlace) m_LockPos = next.Pos;
        m_IsNewPlace = false;
    }

    /// <summary>Finds a monster near the hero, else the nearest one in sight.</summary>
    /// <param name="npcId">NPC id, or -1 for any monster.</param>
    GActorFight? FindNextMonster(GA_Hero hero, int npcId) =>
        DecideAttackTarget(hero.Pos, MaxDistanceFromPlace, npcId) ?? DecideAttackTarget(hero.Pos, m_HandupRange, npcId);

    /// <summary>Other players may have lured a boss away from its place. The hero follows it as long as it is within his search range.</summary>
    GActorFight? FindBoss(GA_Hero hero, int boss) => NPCConfig.Get(boss) is { IsBoss: > 0 } ? MovePlaceToMonster(hero, boss) : null;

    /// <summary>Finds the next monster and makes its position the hero's new place. <c>npcId</c> is an NPC id, or -1 for any monster.</summary>
    GActorFight? MovePlaceToMonster(GA_Hero hero, int npcId)
    {
        var next = DecideAttackTarget(hero.Pos, m_HandupRange, npcId);
        if (next is not null) m_LockPos = next.Pos;
        return next;
    }

    protected override bool OnUpdate()
    {
        if (Hero is not { } hero) return false;
        if (hero.SelectTarget is GActorFight { ActorInfo.serverDie: false } target && target.CanAtked()) m_LastTargetTime = Clocks.Real;
        if (!StaysNearPlace
            || MathUtility.DistanceSqrtXZ(m_LockPos, hero.Pos) <= MaxDistanceFromPlace * MaxDistanceFromPlace) return false;
        // A locked target stays selected. Otherwise the window with its health would close and open again all the time.
        if (hero.SelectTarget is { } selectedEnemy && selectedEnemy != hero.LockTarget)
        {
            if (m_LockTargetSID == selectedEnemy.ServerInstID) m_LockTargetSID = 0;
            hero.SelectTarget = null;
        }
        if (hero.LockTarget is { } locked) hero.SelectTarget = locked;
        else hero.MoveToPosition(m_LockPos, 0, false);
        return false;
    }

    void UseCurrentPlace() { if (Hero is { } hero) (m_LockPos, m_IsNewPlace) = (hero.Pos, true); }

    protected override void OnActiveInterrupt()
    {
        UseCurrentPlace();
        base.OnActiveInterrupt();
    }

    protected override void OnClickFloor(Vector3 place)
    {
        base.OnClickFloor(place);
        (m_LockPos, m_IsNewPlace) = (m_TargetPos ?? place, true);
    }

    protected override void OnUserClickSkill(int skillID)
    {
        UseCurrentPlace();
        base.OnUserClickSkill(skillID);
    }
}
