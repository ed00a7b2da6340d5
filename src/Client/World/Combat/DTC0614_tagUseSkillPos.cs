using Hurt = H0614_tagUseSkillPos.tagSkillPosHurtObj;

/// <summary>A skill takes effect, with all its targets.</summary>
public class H0614_tagUseSkillPos : GameNetPackBasic
{
    [DWORD] public uint ObjID;
    [BYTE] public byte ObjType, BattleType;
    [WORD] public ushort SkillID, PosX, PosY, HurtCount;
    [Many(nameof(HurtCount))] public tagSkillPosHurtObj[] HurtList;
    [WORD] public ushort SkillElementID;

    public class tagSkillPosHurtObj
    {
        [BYTE] public byte ObjType;
        [DWORD] public uint ObjID;
        [BYTE] public byte AttackType;
        /// <summary>CurHP and CurHPEx are the health that is left. CurHPEx counts units of 100 million.</summary>
        [DWORD] public uint HurtHP, CurHP, CurHPEx;
    }
}

/// <summary>
/// A skill takes effect, with all its targets. If the skill's animation has its own hits, the damage is stored until these; otherwise it is shown
/// at once.
/// </summary>
public partial class DTC0614_tagUseSkillPos : DtcBasic<H0614_tagUseSkillPos>
{
    /// <summary>Skill type whose targets are added to those of the last record instead of replacing them.</summary>
    const int MultiHurt = 15;
    const int ProjectileAtkType = 3;

    static PlayerDatas Data => PlayerDatas.Instance;

    public override void Done(H0614_tagUseSkillPos cast)
    {
        if (GAMgr.Instance.GetBySID(cast.ObjID) is not GActorFight caster) return;
        Hurt[] hurts = cast.HurtList ?? [];
        var mainTarget = hurts.Length > 0 ? GAMgr.Instance.GetBySID(hurts[0].ObjID) as GActorFight : null;
        if (hurts.Length > 0) SetTarget(caster, mainTarget, hurts[0], cast.SkillID);
        if (caster.SkillMgr.Get(cast.SkillID, cast.SkillElementID) is not { } skill) return;
        skill.ClearSkillKillTargets();
        if (hurts.Length == 0 && caster.ActorInfo.ownerSID != 0
            && (ClientDungeonStageUtility.isClientDungeon || ClientSceneManager.Instance.IsClientFightMode))
        {
            DamageNearHero(skill);
            return;
        }
        if (skill.skillInfo.config?.SkillType != MultiHurt) skill.ClearServerHurtList();
        skill.cacheBuffList.Clear();
        StatusMgr.Instance.GetBuffIds(cast.ObjID, skill.cacheBuffList);
        skill.OnRecv_SkillCast();
        if (HasNoAnimation(skill.skillInfo.config)) PlayInstantSkill(cast, caster, skill, hurts, mainTarget);
        else PlaySkill(cast, caster, skill, hurts, mainTarget);
        skill.warnPosList.Clear();
    }

    static void SetTarget(GActorFight caster, GActorFight? mainTarget, Hurt first, int skillId)
    {
        if (caster is not GA_Hero) caster.SelectTarget = mainTarget;
        if (RuntimeLogUtility.s_ShowZZAtkValue && caster is GA_NpcFightZZPlayer)
            LogBook.Info("<color=yellow> 助战:{0} 使用技能: {5} 攻击 NPC:{1}, 伤害: {2}, 剩余血量: {3}, 剩余血量Ex: {4}</color>",
                caster.ServerInstID, first.ObjID, first.HurtHP, first.CurHP, first.CurHPEx, skillId);
    }

    /// <summary>True for passive skills and for skills without an animation of the caster.</summary>
    static bool HasNoAnimation(SkillConfig? skill) =>
        skill is null or { SkillType: 7 or 16 or 17 or 18 or 20 or 21 or 22 } or { Skillactmark: < 10 or > 100 };

    static void PlayInstantSkill(H0614_tagUseSkillPos cast, GActorFight caster, Skill skill, Hurt[] hurts, GActorFight? mainTarget)
    {
        if (skill.skillInfo.config is { } row)
        {
            if (GeneralDefine.PassiveSkillShow.Contains(row.SkillID) && caster.MP_Name1 is { } node)
                Vexal.UI.HeadUpSkillName.Popup(row.SkillID, node.Position, CameraController.Instance?.CameraObject);
            int effect = JobSetupConfig.GetExpertSkillChangeEffect(row.SkillID);
            if (row.EffectName > 0) SFXPlayUtility.Instance.PlayBattleEffect(effect >= 1 ? effect : row.EffectName, caster, 1);
        }
        foreach (var hurt in hurts) ApplyHurt(cast, caster, skill, hurt, hasAnimation: false);
        if (skill.skillInfo.config is { AtkType: ProjectileAtkType }) CreateProjectile(cast, caster, mainTarget);
    }

    static void CreateProjectile(H0614_tagUseSkillPos cast, GActorFight caster, GActorFight? mainTarget)
    {
        if (ScriptableObjectLoader.LoadSoFlyObject(cast.SkillID) is not { } settings) return;
        FlyObjectManager.Instance.Create(new()
        {
            isLastShoot = true, casterServerObjID = cast.ObjID, configId = cast.SkillID, skillId = cast.SkillID,
            mainTargetClientInstID = mainTarget?.ClientInstID ?? 0,
            position = (settings.shootNode == "" ? null : caster.Root?.Owner.FindDeep(settings.shootNode))?.At.Position ?? caster.Pos,
            forward = caster.Forward,
        });
    }
}
