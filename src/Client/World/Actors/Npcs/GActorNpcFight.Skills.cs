using Vexal.UI;

// Skills of monsters in fights that this client simulates.
public abstract partial class GActorNpcFight
{
    const float Milliseconds = 0.001f, HalfMetre = 0.5f, WarnAnimationSeconds = 2;
    const int LaneLengthEffect = 2100, WarnEffectSkill = 10009, WarnShapeFactor = 1_000_000, FullShare = 10_000;

    /// <summary>
    /// Turns the monster to the hero and uses the skill. A strong skill is announced first. Nothing happens while the skill is on cooldown.
    /// </summary>
    public virtual void CastSkill(int skillID)
    {
        if (PlayerDatas.Instance.hero is not { } hero || SkillMgr.Get(skillID) is not { skillInfo.config: { } row } skill) return;
        var direction = MathUtility.ForwardXZ(hero.Pos, Pos);
        if (direction != default) Forward = destForward = direction;
        if (!skill.IsValid()) return;
        SkillMgr.CastSkill(ServerInstID, skillID, false);
        if (row.CastTime != 0) Prepare(hero, skill, row);
        else if (row.Skillactmark != 0)
        {
            PlaySkillAnimation(row.Skillactmark);
            Hurt(hero, skill);
        }
    }

    void Prepare(GA_Hero hero, Skill skill, SkillConfig row)
    {
        if (Animator?.FindHook<Warn_300>() is { } warning) warning.nextSkillID = skill.id;
        NextAction = GAStaticDefine.Act_Warn;
        Play(GAStaticDefine.State_WarnHash);
        SetAnimatorSpeed(WarnAnimationSeconds / (row.CastTime * Milliseconds));
        if (row.WarnInfo >= 100) ShowWarningArea(hero, skill, row);
        skill.SkillPreparing = SkillMgr.DoingPrepareSkill = true;
    }

    /// <summary>
    /// Shows the dangerous area: a circle around the monster, or a lane towards the hero that ends at the first wall. Shapes 100 and 310 are
    /// circles. Of a lane, such as 263, the second digit is the length and the last one the width.
    /// </summary>
    void ShowWarningArea(GA_Hero hero, Skill skill, SkillConfig row)
    {
        int shape = row.WarnInfo / WarnShapeFactor;
        if (SFXPlayUtility.Instance.PlayBattleEffect(row.WarnInfo % WarnShapeFactor, Pos, Vector3.UnitZ, 1) is not { } effect) return;
        var zone = effect.Owner.GetOrAdd<WarnEffectController>();
        zone.Init(WarnEffectSkill, row.CastTime, row.CastTime);
        if (shape is 310 or 100) zone.CalculateScale(E_HitTestType.Sector, 1, row.AtkDist);
        if (shape is not (>= 201 and <= 299)) return;
        float length = skill.skillInfo.effectValue.TryGetValue(LaneLengthEffect, out var laneLength) ? laneLength.value1 * HalfMetre
            : shape % 100 / 10;
        var goal = Pos + Forward * (length * HalfMetre);
        CollisionUtility.NM_RayCast(Pos, goal, ref goal);
        (skill.mainTarget, skill.targetPosition) = (hero, goal with { Y = Pos.Y });
        effect.At.Forward = MathUtility.ForwardXZ(hero.Pos, Pos) is var direction && direction != default ? direction : Forward;
        zone.CalculateScale(E_HitTestType.Rect, shape % 10, length);
    }

    /// <summary>
    /// Calculates the damage to the hero. In dungeons that this client simulates, it is a share of his maximum health that depends on the
    /// monster.
    /// </summary>
    void Hurt(GA_Hero hero, Skill skill)
    {
        uint value = 0;
        byte kind = 0;
        AttackHandler.CalculateDamage(this, hero, skill, 0, ref value, ref kind);
        if (ClientDungeonStageUtility.isClientDungeon)
            value = (uint)MathF.Ceiling(PlayerDatas.Instance.extersion.MaxHP * 0.01f * (1 + (NpcConfig?.PoisionAtk ?? 0) / (float)FullShare));
        ulong hp = hero.ActorInfo.Hp;
        skill.hurtClientList.Add(new()
        {
            ObjType = (byte)GameObjType.gotPlayer, ObjID = hero.ServerInstID, clientInstID = hero.ClientInstID,
            AttackType = kind, HurtHP = value, RealHurtHP = value, CurHP = hp > value ? hp - value : 0,
        });
    }
}
