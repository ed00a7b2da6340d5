/// <summary>A monster or player prepares a strong skill: the positions that it will hit, the full and the remaining time in milliseconds.</summary>
public class HB404_tagMCNPCSkillWarn : GameNetPackBasic
{
    [DWORD] public uint ObjID, NPCID, SkillID;
    [WORD] public ushort WarnTime, RemainTime;
    [BYTE] public byte WarnPosCnt;
    [Many(nameof(WarnPosCnt))] public tagMCNPCSkillWarnPos[] WarnPosList;

    public class tagMCNPCSkillWarnPos
    {
        [WORD] public ushort PosX, PosY;
    }
}

/// <summary>Shows on the ground where a skill will hit while its caster prepares it.</summary>
public class DTCB404_tagMCNPCSkillWarn : DtcBasic<HB404_tagMCNPCSkillWarn>
{
    const int SummonWarningType = 3;
    /// <summary>The table has the shape and the effect of a warning in one number: shape × 1,000,000 + effect.</summary>
    const int ShapeFactor = 1000000;
    const float Milliseconds = 0.001f, Tenth = 0.1f;
    /// <summary>Length of the warning animation in seconds at normal speed.</summary>
    const float WarnAnimationSeconds = 2;

    public override void Done(HB404_tagMCNPCSkillWarn record)
    {
        if (GAMgr.Instance.GetBySID(record.ObjID) is GActorPlayerBase) { ShowPlayerWarning(record); return; }
        if (GAMgr.Instance.GetBySID(record.ObjID) is not GActorNpcFight npc || npc.SkillMgr.Get((int)record.SkillID) is not { } skill) return;
        NotifyBossSkill(skill.id);
        var places = (record.WarnPosList ?? []).Select(one => GActor.ToWorld(one.PosX, one.PosY) with { Y = npc.Pos.Y }).ToArray();
        if (places.Length > 0) npc.Forward = npc.destForward = MathUtility.ForwardXZ(places[0], npc.Pos);
        skill.warnPosList.Clear();
        int info = skill.skillInfo.config?.WarnInfo ?? 0;
        var (shape, effect) = info >= 100 ? (info / ShapeFactor, info % ShapeFactor) : (info, 0);
        if (effect != 0) foreach (var place in places) ShowWarningArea(record, npc, skill, place, shape, effect);
        if (shape is 11 or 400) npc.DoFlashRed(record.RemainTime * Milliseconds, record.WarnTime * Milliseconds);
        PlayWarnAnimation(npc, record.WarnTime, record.RemainTime);
    }

    static void ShowPlayerWarning(HB404_tagMCNPCSkillWarn record)
    {
        foreach (var pos in record.WarnPosList ?? [])
            WarnEffectController.ShowCircle(GA_PVPClientPlayer.WarningEffect, GActor.ToWorld(pos.PosX, pos.PosY), GA_PVPClientPlayer.WarningRadius,
                record.RemainTime, (int)record.SkillID);
    }

    static void NotifyBossSkill(int skillId)
    {
        if (bossSkillTipsConfig.Get(skillId) is not { } tip) return;
        BossNotify.Instance.Notify(skillId);
        if (tip.type == SummonWarningType) GAMgr.Instance.CreateBossTipReleaseHandler(skillId);
    }

    static void ShowWarningArea(HB404_tagMCNPCSkillWarn record, GActorNpcFight npc, Skill skill, Vector3 place, int shape, int effect)
    {
        skill.warnPosList.Add(place);
        if (SFXPlayUtility.Instance.PlayBattleEffect(effect, place, Vector3.UnitZ, 1) is not { } warning) return;
        var zone = warning.Owner.GetOrAdd<WarnEffectController>();
        zone.Init(skill.id, record.WarnTime, record.RemainTime);
        float length = shape % 100 * Tenth;
        if (shape is 310 or (>= 100 and <= 199) or (>= 400 and <= 499)) zone.CalculateScale(E_HitTestType.Sector, 1, length);
        else if (shape is >= 201 and <= 299)
        {
            var direction = (place - npc.Pos) with { Y = 0 };
            (warning.At.Position, warning.At.Forward) = (npc.Pos, direction == default ? npc.Forward : direction);
            zone.CalculateScale(E_HitTestType.Rect, shape % 10, length);
        }
    }

    static void PlayWarnAnimation(GActorNpcFight npc, int total, int remaining)
    {
        npc.StopPathFind();
        npc.SkillMgr.DoingPrepareSkill = true;
        // Without a duration there is no animation.
        if (total == 0) return;
        npc.Play(GAStaticDefine.State_WarnHash, Math.Max(0, total - remaining) / (float)total);
        npc.SetAnimatorSpeed(WarnAnimationSeconds / (total * Milliseconds));
    }
}
