// Uses a skill: aims it, plays it and reports it to the server.
public partial class HeroBehaviour
{
    const int Roll = GA_Hero.Roll;
    /// <summary>
    /// Values of the last digit of a skill's tag: the skill needs a target, or it is aimed at the ground. The tens of the tag say who can be the
    /// target.
    /// </summary>
    const int NeedTarget = 1, Ground = 2;
    const int AttackableTargets = 4;
    /// <summary>Skill animations up to this number are common attacks.</summary>
    const int LastCommonAttackMark = 19;

    static PlayerDatas Data => PlayerDatas.Instance;

    /// <summary>Plays the skill at once and reports it. The server decides the result.</summary>
    /// <param name="byPlayer">True if the player pressed the skill. A notice then says when it has no target.</param>
    public void DoAttack(Skill? skill, bool byPlayer = false)
    {
        if (!Data.IsTickVaild() || GA_Hero.s_MapSwitching || hero.ActorInfo.serverDie || skill is not { skillInfo.config: { } row }) return;
        ClearTargets(skill);
        if (skill.skillInfo.soFile is not { } shape)
        {
            DebugEx.LogWarningFormat("技能: {0} 没有配置SoSkill文件, 将没有范围检测能力.", skill.id);
            return;
        }
        AimSkill(skill, row);
        ShowImmunity(row);
        FindTargets(skill, shape);
        bool hitsNobody = skill.hitTargetList.Count == 0, needsTarget = row.Tag % 10 == NeedTarget;
        if (needsTarget && hitsNobody && skill.hitClientBattleTargetList.Count == 0)
        {
            if (byPlayer) SysNotifyMgr.Instance.ShowTip("SkillSelectedTarget");
            return;
        }
        // The server must be informed before the hero dismounts, because the request is sent only while he rides.
        DTC0428_tagPlayerRideHorse.Send_tagPlayerRideHorse(false);
        hero.OnHorse(false);
        bool isCharged = IsCharging(skill, row);
        if (!isCharged) Play(skill, row);
        if (PreFightMission.Instance.IsFinished() && (!needsTarget || !hitsNobody || row.Skillactmark == GAStaticDefine.Act_Roll))
            ReportSkill(skill, row);
        if (!isCharged) DamageClientMonsters(skill);
        Signals.RaiseEach(onCastSkill, skill.id);
    }

    static void ClearTargets(Skill skill)
    {
        if (ClientSceneManager.Instance.IsClientFightMode) skill.ClearServerHurtList();
        (skill.mainTarget, skill.targetPosition) = (null, default);
        skill.hitTargetList.Clear();
        skill.hitClientBattleTargetList.Clear();
    }

    /// <summary>A player who has just been revived can't be hurt. The player gets a notice, but the skill is used anyway.</summary>
    void ShowImmunity(SkillConfig row)
    {
        if (hero.SelectTarget is not { } chosen || !StatusMgr.Instance.IsInvincible(chosen.ServerInstID)) return;
        SysNotifyMgr.Instance.ShowTip("PKFuHuo");
        if (row.Tag / 10 == AttackableTargets && chosen is GActorFight target) GAStaticDefine.PopHp(hero, target, (byte)HurtAttackType.Immune, 0);
    }

    /// <summary>
    /// True if the hero is already charging this skill. The player has released its button now, which only has to be reported to the server.
    /// </summary>
    bool IsCharging(Skill skill, SkillConfig row) => row.CastTime >= 1 && hero.SkillMgr.CurCastSkill == skill && !skill.SkillCompelete;

    void Play(Skill skill, SkillConfig row)
    {
        var skills = hero.SkillMgr;
        if (row.CastTime >= 1)
        {
            // While he charges, the client reports no position to the server.
            hero.StopPathFind();
            skills.CastSkill(hero.ServerInstID, skill.id, false);
            (skill.SkillPreparing, skills.DoingPrepareSkill, hero.NextAction) = (true, true, GAStaticDefine.Act_Show);
            return;
        }
        if (skill.id == Roll)
        {
            hero.StopPathFind();
            hero.State = E_ActorState.Roll;
        }
        skills.CastSkill(hero.ServerInstID, skill.id, false);
        hero.PlaySkillAnimation(row.Skillactmark);
        if (row.Skillactmark is > 0 and <= LastCommonAttackMark) ResetComAtkConnectTime();
    }
}
