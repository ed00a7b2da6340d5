using Vexal.UI;

/// <summary>One automatic behaviour of the hero, and the decisions that all of them share.</summary>
public abstract class HeroAI_Base(E_HeroAIType type)
{
    /// <summary>An expert's form of a skill that works whatever holds its caster.</summary>
    internal const int Unstoppable = 4093;
    /// <summary>Distances of skills are told in halves of a unit of the world.</summary>
    protected const float Half = 0.5f;
    const float DropReach = 0.5f;

    SkillModel? m_SkillModel;
    PackModel? m_PlayerBackModel;

    protected int xpSkillID;

    protected static GA_Hero? Hero => PlayerDatas.Instance.hero;
    SkillModel Skills => m_SkillModel ??= SkillModel.Instance;
    PackModel Packs => m_PlayerBackModel ??= PackModel.Instance;

    /// <summary>Nobody asks for another one.</summary>
    protected bool IsWanted => Hero?.aiHandler.currentType == type;

    public virtual bool Condition() => IsWanted;
    public abstract void Enter();
    public abstract void Update();
    public abstract void Exit();
    public abstract bool IsOver();

    /// <summary>The skill to use now: the one that is asked for, else the first of the list that can be used, else a common blow.</summary>
    /// <param name="priorSkillId">-1 for none.</param>
    public Skill? DecideUserSkill(int[]? skillList, int priorSkillId)
    {
        if (Hero is not { } hero || !hero.CanCastSkill()) return null;
        if (priorSkillId > 0 && CanCast(priorSkillId, true) && hero.SkillMgr.Get(priorSkillId) is { } prior) return prior;
        return CanCast(skillList) ?? (hero.CanCommonAtk() ? NextCommonAttack(hero) : null);
    }

    protected static Skill? NextCommonAttack(GA_Hero hero) =>
        hero.GetCommonSkillID(Math.Max(0, hero.nextComAtkIndex)) is > 0 and int id ? hero.SkillMgr.Get(id) : null;

    Skill? CanCast(int[]? skillList)
    {
        foreach (int type in skillList ?? [])
            if (SkillHelper.Instance.GetSkillID(type) is var id && CanCast(id, false)) return Hero?.SkillMgr.Get(id);
        return null;
    }

    /// <param name="userClick">The player wants it, and not the behaviour.</param>
    public bool CanCast(int skillID, bool userClick)
    {
        if (!CanCastActiveUse(skillID) || Hero is not { } hero) return false;
        bool allowed = SkillHelper.Instance.TryGetExpertSkillEvByMainSkillID(skillID, Unstoppable, out _)
            || SkillHelper.Instance.Get(skillID).config is { } row && StatusMgr.Instance.CanAttack(PlayerDatas.Instance.PlayerId, row);
        if (skillID != xpSkillID) return allowed;
        bool byItself = Skills.AutoUseXp() && !GeneralDefine.NoXpDungeons.Contains(PlayerDatas.Instance.baseData.MapID)
            && hero.SelectTarget is not GActorPlayerBase;
        return allowed && (byItself || userClick);
    }

    /// <summary>He has learned it, it has rested, and what it put on him last time is over.</summary>
    public static bool CanCastActiveUse(int skillID)
    {
        if (skillID <= 0 || Hero?.SkillMgr.Get(skillID) is not { skillInfo.config: { } row } skill) return false;
        foreach (var known in PlayerDatas.Instance.skill.GetAllSkill().Values)
            if (known.typeID == row.SkillTypeID) return skill.IsValid() && !StatusMgr.Instance.IsExist(PlayerDatas.Instance.PlayerId, skillID);
        return false;
    }

    /// <summary>Whom he has chosen already, however far, else the best in reach.</summary>
    /// <param name="lockNpcID">Only this kind counts; -1 for all.</param>
    public static GActorFight? DecideAttackTarget(Vector3 searchCenter, float range, int lockNpcID)
    {
        if (Hero?.SelectTarget is not GActorFight { ActorInfo.serverDie: false } chosen || !chosen.CanAtked()) return Find();
        return lockNpcID != -1 && chosen is GActorNpcFight { NpcConfig: { } npc } && npc.NPCID != lockNpcID ? Find() : chosen;

        GActorFight? Find() => GAMgr.Instance.FindAtkTarget(searchCenter, range, 360, lockNpcID) as GActorFight;
    }

    /// <summary>He has to walk up to his target for it. The tag's tens say whom a skill is for, its last digit how it is aimed.</summary>
    public static bool IsSkillNeedMove(int tag, int skillType) => skillType == 1 || tag / 10 is not (0 or 1 or 5) && tag % 10 != 0;

    protected static bool NeedsApproach(Skill skill) =>
        skill.skillInfo.config is { } row && (skill.skillInfo.soFile?.forceMove == true || IsSkillNeedMove(row.Tag, row.SkillType));

    /// <summary>He goes for what lies on the ground first.</summary>
    protected bool WaitForPickup()
    {
        if (Hero is not { } hero) return false;
        if (!ClientDropItemUtility.TryGetDropItem(out var lying))
        {
            if (!DropItemManager.HandupTryGetHeroItem(out var found) || found.ownerType != Shared && GuardPicksUp()) return false;
            lying = found.dropItem;
            if (hero.PathFindStatus == GActor.E_PathFindStatus.Stop) found.awaited += Clocks.Step;
        }
        if (lying.Live() is not { } drop) return false;
        hero.StopRush();
        if (MathUtility.DistanceSqrtXZ(hero.Pos, drop.Place) > DropReach) hero.MoveToPosition(drop.Place, 0, false);
        return true;
    }

    const int Shared = 7;

    /// <summary>The little guard at his side fetches things for him, where that is allowed.</summary>
    bool GuardPicksUp()
    {
        const int guardPlace = 14;
        if (DungeonOpenTimeConfig.Get(PlayerDatas.Instance.baseData.MapID) is { GuardPick: not 1 }) return false;
        int place = EquipSet.ClientPlaceToServerPlace(new(0, guardPlace));
        return Packs.GetItemByIndex(PackType.Equip, place) is { } guard && GeneralDefine.GuardianPickUpID.Contains((int)guard.itemId);
    }

    /// <summary>A charged skill goes off when the player has let go of it.</summary>
    /// <returns>Something is still going on; nothing else begins.</returns>
    protected static bool FinishCast(GA_Hero hero)
    {
        var skills = hero.SkillMgr;
        if (skills.CurCastSkill is not { SkillCompelete: false } casting)
        {
            // A blow or his death has ended what he gathered his strength for.
            return skills.DoingPrepareSkill = false;
        }
        if (casting is not { CSkillPrepareEnd: true, skillInfo.config.CastTime: > 0 } || !skills.DoingPrepareSkill) return true;
        hero.Behaviour.DoAttack(casting);
        skills.DoingPrepareSkill = false;
        return true;
    }

    protected static void Face(GA_Hero hero, GActor target)
    {
        var way = MathUtility.ForwardXZ(target.Pos, hero.Pos);
        if (way != default) hero.Forward = hero.destForward = way;
    }
}
