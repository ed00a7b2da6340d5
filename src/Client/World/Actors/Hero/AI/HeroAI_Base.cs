using Vexal.UI;

/// <summary>An automatic behaviour of the hero, with the decisions that all behaviours share.</summary>
public abstract class HeroAI_Base(E_HeroAIType type)
{
    /// <summary>
    /// Effect id of expert skills. A main skill with such an expert skill can be used even if a status, such as a stun, forbids attacks.
    /// </summary>
    internal const int UnstoppableEffect = 4093;
    /// <summary>Skill distances are in half world units.</summary>
    protected const float Half = 0.5f;
    const float PickupRangeSquared = 0.5f;

    SkillModel? m_SkillModel;
    PackModel? m_PlayerBackModel;

    /// <summary>Id of the job's XP skill, a special skill that isn't on the skill bar; 0 for none.</summary>
    protected int xpSkillID;

    protected static GA_Hero? Hero => PlayerDatas.Instance.hero;
    SkillModel Skills => m_SkillModel ??= SkillModel.Instance;
    PackModel PlayerPack => m_PlayerBackModel ??= PackModel.Instance;

    /// <summary>True if this behaviour is the requested one.</summary>
    protected bool IsRequested => Hero?.aiHandler.currentType == type;

    public virtual bool Condition() => IsRequested;
    public abstract void Enter();
    public abstract void Update();
    public abstract void Exit();
    public abstract bool IsOver();

    /// <summary>Chooses the skill to use now: the requested one, else the first usable one of the list, else a common attack.</summary>
    /// <param name="priorSkillId">The requested skill; -1 for none.</param>
    public Skill? DecideUserSkill(int[]? skillList, int priorSkillId)
    {
        if (Hero is not { } hero || !hero.CanCastSkill()) return null;
        if (priorSkillId > 0 && CanCast(priorSkillId, true) && hero.SkillMgr.Get(priorSkillId) is { } prior) return prior;
        return CanCast(skillList) ?? (hero.CanCommonAtk() ? NextCommonAttack(hero) : null);
    }

    /// <summary>The skill to use next. Players press the attack all the time, so it doesn't replace a skill that they have pressed before.</summary>
    protected static int ChooseRequest(int requested, int pressed) => requested > 0 && Hero?.Behaviour.IsComAtk(pressed) == true ? requested : pressed;

    protected static Skill? NextCommonAttack(GA_Hero hero) =>
        hero.GetCommonSkillID(Math.Max(0, hero.nextComAtkIndex)) is > 0 and int id ? hero.SkillMgr.Get(id) : null;

    Skill? CanCast(int[]? skillList)
    {
        foreach (int type in skillList ?? [])
            if (SkillHelper.Instance.GetSkillID(type) is var id && CanCast(id, false))
                return Hero?.SkillMgr.Get(id);
        return null;
    }

    /// <param name="userClick">True if the player has pressed the skill.</param>
    public bool CanCast(int skillID, bool userClick)
    {
        if (!CanCastActiveUse(skillID) || Hero is not { } hero) return false;
        bool isAllowed = SkillHelper.Instance.TryGetExpertSkillEvByMainSkillID(skillID, UnstoppableEffect, out _)
            || SkillHelper.Instance.Get(skillID).config is { } row && StatusMgr.Instance.CanAttack(PlayerDatas.Instance.PlayerId, row);
        if (skillID != xpSkillID) return isAllowed;
        bool isUsedAutomatically = Skills.AutoUseXp() && !GeneralDefine.NoXpDungeons.Contains(PlayerDatas.Instance.baseData.MapID)
            && hero.SelectTarget is not GActorPlayerBase;
        return isAllowed && (isUsedAutomatically || userClick);
    }

    /// <summary>True if the hero has learned the skill, its cooldown is over, and its status from the last use has ended.</summary>
    public static bool CanCastActiveUse(int skillID)
    {
        if (skillID <= 0 || Hero?.SkillMgr.Get(skillID) is not { skillInfo.config: { } row } skill) return false;
        foreach (var known in PlayerDatas.Instance.skill.GetAllSkill().Values)
            if (known.typeID == row.SkillTypeID) return skill.IsValid() && !StatusMgr.Instance.IsExist(PlayerDatas.Instance.PlayerId, skillID);
        return false;
    }

    /// <summary>Returns the target that is already selected, at any distance, or else the best one in range.</summary>
    /// <param name="lockNpcID">Only targets with this NPC id; -1 for all.</param>
    public static GActorFight? DecideAttackTarget(Vector3 searchCenter, float range, int lockNpcID)
    {
        if (Hero?.SelectTarget is not GActorFight { ActorInfo.serverDie: false } chosen || !chosen.CanAtked()) return FindTarget();
        return lockNpcID != -1 && chosen is GActorNpcFight { NpcConfig: { } npc } && npc.NPCID != lockNpcID ? FindTarget() : chosen;

        GActorFight? FindTarget() => GAMgr.Instance.FindAtkTarget(searchCenter, range, 360, lockNpcID) as GActorFight;
    }

    /// <summary>
    /// True if the hero must walk to the target before he uses the skill. The tens of the tag say who can be the target; its last digit says how
    /// the skill is aimed.
    /// </summary>
    public static bool IsSkillNeedMove(int tag, int skillType) => skillType == 1 || tag / 10 is not (0 or 1 or 5) && tag % 10 != 0;

    protected static bool NeedsApproach(Skill skill) =>
        skill.skillInfo.config is { } row && (skill.skillInfo.soFile?.forceMove == true || IsSkillNeedMove(row.Tag, row.SkillType));

    /// <summary>Walks to items on the ground. Returns true while there are items to pick up.</summary>
    protected bool WaitForPickup()
    {
        // A hero who can't walk can still fight. He picks up the items later.
        if (Hero is not { } hero || !StatusMgr.Instance.CanMove(hero.ServerInstID)) return false;
        if (!ClientDropItemUtility.TryGetDropItem(out var dropItem))
        {
            if (!DropItemManager.HandupTryGetHeroItem(out var found) || found.ownerType != SharedOwnerType && CanGuardPickUp()) return false;
            dropItem = found.dropItem;
            found.NoteWait(hero);
        }
        if (dropItem.IfAlive() is not { } drop) return false;
        hero.StopRush();
        if (MathUtility.DistanceSqrtXZ(hero.Pos, drop.Place) > PickupRangeSquared) hero.MoveToPosition(drop.Place, 0, false);
        return true;
    }

    const int SharedOwnerType = 7;

    /// <summary>True if the hero has equipped a guard that picks up items, and the dungeon allows it.</summary>
    bool CanGuardPickUp()
    {
        const int guardSlot = 14;
        if (DungeonOpenTimeConfig.Get(PlayerDatas.Instance.baseData.MapID) is { GuardPick: not 1 }) return false;
        int serverSlot = EquipSet.ClientPlaceToServerPlace(new(0, guardSlot));
        return PlayerPack.GetItemByIndex(PackType.Equip, serverSlot) is { } guard && GeneralDefine.GuardianPickUpID.Contains((int)guard.itemId);
    }

    /// <summary>Uses a charged skill when the player has released its button.</summary>
    /// <returns>True if a skill is still in progress, so that no other can start.</returns>
    protected static bool FinishCast(GA_Hero hero)
    {
        var skills = hero.SkillMgr;
        if (skills.CurCastSkill is not { SkillCompelete: false } casting)
        {
            // No skill is in progress. If a hit or the hero's death has interrupted a charged skill, its preparation ends here too.
            return skills.DoingPrepareSkill = false;
        }
        if (casting is not { CSkillPrepareEnd: true, skillInfo.config.CastTime: > 0 } || !skills.DoingPrepareSkill) return true;
        hero.Behaviour.DoAttack(casting);
        skills.DoingPrepareSkill = false;
        return true;
    }

    protected static void Face(GA_Hero hero, GActor target)
    {
        var direction = MathUtility.ForwardXZ(target.Pos, hero.Pos);
        if (direction != default) hero.Forward = hero.destForward = direction;
    }
}
