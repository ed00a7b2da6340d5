// One use of a skill: where it goes, whom it hits, and what the server hears of it.
public partial class HeroBehaviour
{
    const int Roll = GA_Hero.Roll;
    /// <summary>The last digit of a skill's tag: it needs a target, it lands on the ground. The tens say whom it is for.</summary>
    const int NeedTarget = 1, Ground = 2;
    const int AtWhomCanBeAttacked = 4;
    /// <summary>Common blows have movements up to here.</summary>
    const int LastBlowMark = 19;

    static PlayerDatas Data => PlayerDatas.Instance;

    /// <summary>The hero plays the skill at once; the server says what it does.</summary>
    /// <param name="byPlayer">The player has pressed it: he is told when it hits nobody.</param>
    public void DoAttack(Skill? skill, bool byPlayer = false)
    {
        if (!Data.IsTickVaild() || GA_Hero.s_MapSwitching || hero.ActorInfo.serverDie || skill is not { skillInfo.config: { } row }) return;
        Forget(skill);
        if (skill.skillInfo.soFile is not { } shape)
        {
            DebugEx.LogWarningFormat("技能: {0} 没有配置SoSkill文件, 将没有范围检测能力.", skill.id);
            return;
        }
        Aim(skill, row);
        TellInvincible(row);
        FindTargets(skill, shape);
        bool hitsNobody = skill.hitTargetList.Count == 0, needsTarget = row.Tag % 10 == NeedTarget;
        if (needsTarget && hitsNobody && skill.hitClientBattleTargetList.Count == 0)
        {
            if (byPlayer) SysNotifyMgr.Instance.ShowTip("SkillSelectedTarget");
            return;
        }
        // The server hears it first: afterwards there is no horse to get off.
        DTC0428_tagPlayerRideHorse.Send_tagPlayerRideHorse(false);
        hero.OnHorse(false);
        Play(skill, row);
        if (PreFightMission.Instance.IsFinished() && (!needsTarget || !hitsNobody || row.Skillactmark == GAStaticDefine.Act_Roll)) Report(skill, row);
        HurtHere(skill);
        Signals.RaiseEach(onCastSkill, skill.id);
    }

    static void Forget(Skill skill)
    {
        if (ClientSceneManager.Instance.IsClientFightMode) skill.ClearServerHurtList();
        (skill.mainTarget, skill.targetPosition) = (null, default);
        skill.hitTargetList.Clear();
        skill.hitClientBattleTargetList.Clear();
    }

    /// <summary>Whoever has just risen again can't be hurt; the blow goes on.</summary>
    void TellInvincible(SkillConfig row)
    {
        if (hero.SelectTarget is not { } chosen || !StatusMgr.Instance.IsInvincible(chosen.ServerInstID)) return;
        SysNotifyMgr.Instance.ShowTip("PKFuHuo");
        if (row.Tag / 10 == AtWhomCanBeAttacked && chosen is GActorFight target) GAStaticDefine.PopHp(hero, target, (byte)HurtAttackType.Immune, 0);
    }

    void Play(Skill skill, SkillConfig row)
    {
        var skills = hero.SkillMgr;
        if (row.CastTime >= 1)
        {
            // The second time it goes off, and the server has that from the request alone.
            if (skills.CurCastSkill == skill && !skill.SkillCompelete) return;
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
        hero.Act(row.Skillactmark);
        if (row.Skillactmark is > 0 and <= LastBlowMark) ResetComAtkConnectTime();
    }
}
